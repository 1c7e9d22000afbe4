#include "game/spare/ui/UIActivityManager.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/DateUtil.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/ServerData.h"
#include "game/services/payment/PaymentSDK.h"
#include "game/spare/ui/UIAvatarManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(ActivityRankItem)
REGISTER(UIActivityManager)
REGISTER(UIActivityListPanel)

UIActivityManager& UIActivityManager::Instance() {
  static UIActivityManager one;
  return one;
}
void UIActivityManager::Initialize() {
  UIAvatarManager::Initialize();
  OnGotActivityRankDataCallback = nullptr;
}

// ---- The ranking ---------------------------------------------------------------------------------------
static int number(const Json& entry, const char* key) {
  if (!entry[key].isNumber() && !entry[key].isText()) throw std::runtime_error(std::string(key) + " is missing");
  return entry[key].toInt();
}
static ActivityRankItemPtr readEntry(const Json& entry) {
  auto item = std::make_shared<ActivityRankItem>();
  item->attack = number(entry, "fight");
  item->score = number(entry, "score");
  item->rank = number(entry, "rank");
  item->userId = number(entry, "uid");
  item->nickName = entry["nickname"].toText();
  return item;
}
ActivityRankItemPtr UIActivityManager::ParseRankItem(const Json& entry) const {
  auto item = readEntry(entry);
  if (int n = int(UIAvatarManager::GetAllAvatars().size())) item->avatarId = (n + item->userId % n + 1) % n + 1;
  return item;
}
ActivityRankItemPtr UIActivityManager::parseOwnRankItem(const Json& entry) const {
  ActivityRankItemPtr own;
  try {
    own = readEntry(entry);
  } catch (const std::exception& e) {
    VelkarLog::Error("解析自己数据的时候报错 ：" + std::string(e.what()));
    own = std::make_shared<ActivityRankItem>();
    own->userId = 99999;
    own->rank = 99999999;
    if (auto root = PravikManager::instance; root && root->pravikSDK) own->nickName = root->pravikSDK->getNickName();
  }
  own->isMine = true;
  own->avatarId = Avatarid;
  return own;
}
void UIActivityManager::add(ActivityRankItemPtr item) {
  if (!mRankData.rankMaps.emplace(item->userId, item).second)
    throw std::runtime_error("user " + std::to_string(item->userId) + " is listed twice");
  mRankData.rankItems.push_back(std::move(item));
}
void UIActivityManager::ParseData(const std::string& answer) {
  auto notify = [this](bool isRead) {
    if (OnGotActivityRankDataCallback) OnGotActivityRankDataCallback(isRead);
  };
  if (answer.empty()) return notify(false);
  mRankData = {};
  try {
    Json all = Json::parse(answer), data = all["data"], ranks = data["fightRank"];
    int status = number(all, "status");
    constexpr int open = 1, openToo = -101;
    isActivityOpen = status == open || status == openToo;
    selfUserId = number(data, "id");
    for (auto& key : ranks.keys()) add(ParseRankItem(ranks[key]));
    auto own = parseOwnRankItem(data["myRank"]);
    add(own);
    mRankData.selfRank = own;
  } catch (const std::exception& e) {
    mRankData = {};  // don't keep incomplete data
    return VelkarLog::Error("解析竞技场数据出错了 : " + std::string(e.what()));
  }
  notify(true);
}
ActivityRankItemPtr UIActivityManager::GetRankData(int userId) const {
  auto found = mRankData.rankMaps.find(userId);
  return found == mRankData.rankMaps.end() ? nullptr : found->second;
}
static ActivityRankItemPtr randomElement(const std::vector<ActivityRankItemPtr>& items) {
  return items.empty() ? nullptr : items[size_t(Random::range(0, int(items.size())))];
}
ActivityRankItemPtr UIActivityManager::GetRandomData() const { return randomElement(mRankData.rankItems); }
void UIActivityManager::IgnoreRanks() {
  if (mRankData.rankItems.size() <= 6) OnGotActivityRankDataCallback = nullptr;
}

// ---- Opponents -----------------------------------------------------------------------------------------
std::vector<ActivityRankItemPtr> UIActivityManager::GetChanllenges(CallBack_Void_B callback) {
  if (PaymentSDK::isHaveInternet() && !HaveData()) {
    OnGotActivityRankDataCallback = std::move(callback);
    return {};
  }
  auto& all = mRankData.rankItems;
  if (all.size() < 4) return all;
  std::vector<ActivityRankItemPtr> chosen;
  for (auto& item : all)
    if (item->rank < mRankData.selfRank->rank) chosen.push_back(item);
  for (auto& item : all)
    if (chosen.size() < 3 && std::ranges::find(chosen, item) == chosen.end()) chosen.push_back(item);
  Random::shuffle(chosen);
  chosen.resize(3);
  return chosen;
}
ActivityRankItemPtr UIActivityManager::FindPerfectRank(int rank, const ActivityRankData& ranks) const {
  auto found = std::make_shared<ActivityRankItem>();
  found->rank = rank;
  auto& items = ranks.rankItems;
  if (items.size() <= 1) {
    ActivityRankItem last = HaveData() ? *mRankData.rankItems.back() : ActivityRankItem();
    found->score = last.score + Random::range(500, 3000);
    found->attack = last.attack + Random::range(500, 3000);
    return found;
  }
  ActivityRankItemPtr better, worse;  // the entries with the closest ranks
  for (auto& item : items)
    if (item->rank <= rank)
      better = better && better->rank >= item->rank ? better : item;
    else
      worse = worse && worse->rank <= item->rank ? worse : item;
  if (!better) better = randomElement(items);
  if (!worse) worse = randomElement(items);
  int lowScore = worse->score, highScore = better->score, lowAttack = worse->attack, highAttack = better->attack;
  auto shouldWidenRange = [] { return Random::range(0, 100) <= 9; };
  if (shouldWidenRange() && lowAttack > 1000) lowAttack -= Random::range(0, 1000);
  if (shouldWidenRange()) highAttack += Random::range(0, highAttack / 10);
  if (shouldWidenRange()) highScore += Random::range(0, highScore / 10);
  found->score = Random::range(lowScore, highScore);
  found->attack = Random::range(lowAttack, highAttack);
  return found;
}

// ---- The player and the server parameters --------------------------------------------------------------
static std::string competitionCountKey() { return "hasCompetitionTimes_" + DateUtil::DayKey(); }
int UIActivityManager::HasCompetitionTimes() { return PlayerUtils::GetInt(competitionCountKey(), 0); }
void UIActivityManager::SetHasCompetitionTimes(int times) { PlayerUtils::Save(competitionCountKey(), times); }

std::shared_ptr<Item> UIActivityManager::ChanllengePrice() {
  auto parts = splitText(ServerData::GetStringParam("chanllengePrice", "1_5_3"), '_');
  int id = 0, count = 0, quality = 0;
  if (parts.size() < 3 || !readText(id, parts[0]) || !readText(count, parts[1]) || !readText(quality, parts[2]))
    id = int(ItemID::Diamond), count = 5, quality = 3;
  auto price = ItemManager::instance->CloneItem(id, count);
  price->quality = quality;
  return price;
}
bool UIActivityManager::IsNeedUpdateUserInfo() { return ServerData::GetBoolParam("isNeedUpdateUserInfo", true); }
int UIActivityManager::GetVSUnLockRolrRate() { return ServerData::GetIntParam("useUnlockRoleRateInVS", 70); }
int UIActivityManager::CanCompetitionTimeTotal() { return ServerData::GetIntParam("getCompetitionTimesTotal", 3); }
std::string UIActivityManager::GetRankReward() { return ServerData::GetStringParam("rankRewardData", "24|1_1_10"); }

// ---- The list of activities ----------------------------------------------------------------------------
void UIActivityListPanel::OnClose() { UIManager::instance->HidePanel(Name); }
void UIActivityListPanel::OnEnterLottery() { UIManager::instance->ShowPanel(PanelNames::LotteryPanel); }

}  // namespace game
