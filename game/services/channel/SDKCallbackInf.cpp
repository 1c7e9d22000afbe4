/*
 * Turns the account module's text messages into typed events for the game. Each handler logs the
 * raw text, parses it and passes the result to `callback`; without a callback, the parsed event is
 * dropped. Rewards and CD keys share `giveReward`, while package lists go straight to QBZSDK.
 */
#include "game/services/channel/SDKCallbackInf.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/common/log/Log.h"
#include "game/services/centre/SDKUtils.h"
#include "game/services/channel/QBZSDK.h"

namespace game {

REGISTER(SDKCallbackInf)

static GRewardType rewardType(int type, int id) {
  // The item ID matters only for type 3, where it selects which levels are unlocked: -1, 0 or 1.
  // Other combinations become 类型未知 and are still passed on.
  if (type == 1) return GRewardType::添加物品;
  if (type == 2) return GRewardType::升级物品;
  if (type == 3 && id == -1) return GRewardType::开启全关卡;
  if (type == 3 && id == 0) return GRewardType::解锁后面关卡;
  if (type == 3 && id == 1) return GRewardType::解锁到指定关卡;
  return GRewardType::类型未知;
}
// Parses numbers separated by underscores. Missing or invalid numbers become -1.
static std::vector<int> parseIntFields(const std::string& text, size_t count) {
  std::vector<int> fields;
  for (auto& part : splitText(text, '_')) fields.push_back(SDKUtils::parseInt(part).value_or(-1));
  // Guarantees exactly `count` fields, so callers can index them without a check. With a count of
  // 3, "1_5" becomes {1, 5, -1}.
  fields.resize(count, -1);
  return fields;
}

void SDKCallbackInf::onMailCountChanged(std::string data) {
  Log::e("SDKCallbackInf onMailCountChanged:" + data);
  int count;
  // `count` has no value until `readText` succeeds, so text that isn't a number must stop here.
  if (callback && readText(count, data)) callback->OnMailCountChanged(count);
}
void SDKCallbackInf::UseUIMode(std::string data) {
  Log::e("SDKCallbackInf UseUIMode:" + data);
  int mode;
  if (callback && readText(mode, data)) callback->UseUIMode(mode);
}
void SDKCallbackInf::jumpPage(std::string data) {
  Log::e("SDKCallbackInf jumpPage : " + data);
  if (callback) callback->JumpPage(data);
}
void SDKCallbackInf::commonMethod(std::string data) {
  Log::e("SDKCallbackInf commonMethod:" + data);
  auto call = Json::parse(data);
  Log::d("commonMethod:" + call["method"].toText() + "," + call["param"].toText());
}

void SDKCallbackInf::giveUserReward(std::string data) {
  Log::e("SDKCallbackInf giveUserReward:" + data);
  giveReward(data);
}
void SDKCallbackInf::giveReward(const std::string& data) {
  if (data.empty()) return;
  auto answer = Json::parse(data);
  if (!answer.isObject()) return Log::e("解析出来的数据 = ");
  if (answer["status"].toText() == "0") return;
  std::vector<GRewardItem> items;
  auto entries = answer["data"];
  // If `data` isn't an array, the loop is skipped and the event is still forwarded with no items.
  for (size_t i = 0; entries.isArray() && i < entries.size(); ++i) {
    auto fields = parseIntFields(entries[i].toText(), 3);
    // The text has the type first, but GRewardItem starts with the ID and count: "1_5_3" becomes
    // item 5, count 3, type 1.
    items.push_back({fields[1], fields[2], fields[0], rewardType(fields[0], fields[1])});
  }
  forward(data, items);
}
void SDKCallbackInf::reduceUserItems(std::string data) {
  Log::e("SDKCallbackInf reduceUserItems:" + data);
  auto fields = parseIntFields(data, 2);
  // The count keeps its sign, so only 消耗物品 tells the listener to take the items away: "12_3" means
  // three of item 12.
  forward(data, {{fields[0], fields[1], 0, GRewardType::消耗物品}});
}
void SDKCallbackInf::forward(const std::string& data, const std::vector<GRewardItem>& items) {
  if (callback) callback->OnGotServerData(data, items);
}

void SDKCallbackInf::onGotPackListData(std::string data) {
  Log::e("SDKCallbackInf onGotPackListData:" + data);
  QBZSDK::GotPackListData(data);
}
void SDKCallbackInf::onGotCDKey(std::string data) {
  Log::e("SDKCallbackInf onGotCDKey:" + data);
  auto answer = Json::parse(data);
  if (answer.isObject() && answer["status"].toText() != "0") {
    Log::d("giveUserReward:" + data);
    giveReward(data);
  } else if (QBZSDK::mInf) {
    // The tip goes to the callback held by QBZSDK, not to this component's own `callback`, which
    // receives the rewards.
    QBZSDK::mInf->ShowTips("Invalid Code");
  }
}

}  // namespace game
