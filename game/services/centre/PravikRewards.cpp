// The parts of PravikSDK that give, take or sell items: redemption codes, rewards, deductions and offers.
#include <strings.h>

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/data/Settings.h"
#include "engine/data/Templates.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/Consent.h"
#include "game/services/centre/ChargeConditions.h"
#include "game/services/centre/IPravi.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/SDKUtils.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

namespace {

LanguageInf& texts() { return *PravikManager::mLanguageInf; }

// ---- Rewards: "type_id_count" ----
enum RewardType { Items = 1, Levels = 2, CampaignLevels = 3 };

// Returns how many campaign levels are unlocked. This can be more than the count of the item `GameLevel`, because the
// first level is unlocked from the start.
int countUnlockedLevels() {
  int open = PravikSDK::countOpenLevels ? PravikSDK::countOpenLevels() : 0;
  return open > 0 ? open : ItemManager::instance->GetItem(ItemID::GameLevel)->Count();
}
std::string unlockLevels(int id, int number) {
  enum { All = -1, More, UpTo };
  auto& items = *ItemManager::instance;
  if (id == All) {
    items.AddItem(ItemID::GameLevel, 1000);
    return texts().getOpenAllLevelTip();
  }
  int before = countUnlockedLevels(), counted = items.GetItem(ItemID::GameLevel)->Count();
  int64_t wanted = id == More ? int64_t(before) + number : id == UpTo ? number : 0;
  if (wanted <= std::max(before, counted)) return "";
  items.AddItem(ItemID::GameLevel, int(std::min<int64_t>(wanted - counted, INT32_MAX)));
  int opened = countUnlockedLevels() - before;
  return opened > 0 ? texts().getOpenLevelTip(opened) : "";  // there may be no more levels to open
}
bool isOneOf(const std::string& tag, std::initializer_list<const char*> tags) {
  for (auto* t : tags)
    if (strcasecmp(tag.c_str(), t) == 0) return true;
  return false;
}
// Grants a reward and returns the message that announces it, or an empty string if nothing was granted. If an item has
// level 0 and a tag from `readyTags`, it is upgraded to level 1, so that it can be used immediately.
std::string grantReward(const std::string& reward, std::initializer_list<const char*> readyTags) {
  auto fields = SDKUtils::parseInts(reward, 3);
  if (!fields) return "";
  int type = (*fields)[0], id = (*fields)[1], number = (*fields)[2];
  if (type == CampaignLevels) return unlockLevels(id, number);
  if (number <= 0) return "";
  auto& items = *ItemManager::instance;
  auto item = items.GetItem(id);
  if (type == Levels) {
    int before = item->Level();
    items.UpgradeItem(id, number);
    return item->Level() > before ? texts().getUpgradeTip(id, item->name, number) : "";
  }
  if (type != Items) return "";
  int before = item->Count();
  items.AddItem(id, number);
  if (item->Count() <= before) return "";  // the item doesn't exist or can't be owned
  if (item->Level() <= 0 && isOneOf(item->tag, readyTags)) items.UpgradeItem(id, 1);
  return texts().getAddItemTip(id, item->name, number);
}
void grantRewards(const std::vector<std::string>& rewards, std::initializer_list<const char*> readyTags) {
  std::string lines;
  for (auto& reward : rewards)
    if (auto line = grantReward(reward, readyTags); !line.empty()) lines += line + "\n";
  if (!lines.empty()) PravikManager::ShowAlertTip(lines);
}

// Hides most of a redemption code, so that nobody can copy it from the log and redeem it.
std::string masked(const std::string& code) {
  size_t shown = code.size() / 4;
  return std::string(code.size() - shown, '*') + code.substr(code.size() - shown);
}

constexpr double duplicateWindow = 1;  // identical answers within this many real seconds are duplicates
constexpr const char* codesKey = "___sentCodes";
std::vector<std::string> loadCodes() {
  std::vector<std::string> codes;
  fromJson(*typeOf<std::vector<std::string>>(), &codes, Json::parse(PlayerUtils::GetString(codesKey, "[]")));
  return codes;
}
void storeCodes(const std::vector<std::string>& codes) {
  PlayerUtils::Save(codesKey, toJson(*typeOf<std::vector<std::string>>(), &codes).write());
}
bool isRejection(const std::string& data) {
  return data.empty() || SDKUtils::toText(Json::parse(data)["status"]) == "0";
}

}  // namespace

// ---- Codes ---------------------------------------------------------------------------------------
void PravikSDK::getCDKeyData(const std::string& cdKey, CallBack_Void_S callback) {
  engine::Log::info("getCDKeyData>" + masked(cdKey));
  if (!IsHaveInternet()) return PravikManager::ShowAlertTip(texts().getNetErrorTip());
  // The game centre isn't started until the player has accepted the privacy notice. Start it now, because the player
  // wants to use it.
  if (!Consent::isGiven()) ServerLibControl::getPravi().doInitPravi(appId);
  mGetCDKeyCallback = std::move(callback);
  isRetry = false;
  redeem(cdKey);
  startRoutine(warnIfUnanswered(cdKey));
}
Routine PravikSDK::warnIfUnanswered(std::string code) {
  co_await realSeconds(15);
  if (std::ranges::find(codes, code) != codes.end())
    PravikManager::ShowAlertTip("兑换码还没有结果，\n重新启动游戏后会再次兑换");
}
// The code is stored before it is sent, and removed in the same write that stores its reward. If the program is killed
// in between, `resendStoredCodes` sends the code again the next time the game starts.
void PravikSDK::redeem(const std::string& code) {
  auto before = codes;
  std::erase(codes, code);
  codes.push_back(code);
  storeCodes(codes);
  if (!Settings::flush()) {  // if the code can't be stored, the reward couldn't be stored either
    storeCodes(codes = before);
    return PravikManager::ShowAlertTip("存储空间不足或被锁定，\n暂时无法兑换");
  }
  ++pendingCodeCount;
  lastCodeResponse.reset();
  ServerLibControl::getPravi().getCDKeyData(code, whileAlive(this, &PravikSDK::onGotCDKeyData));
}
// Resends the codes that were still waiting for a response when the program last ended. If the service has already
// marked a code as used, it doesn't grant the reward again.
Routine PravikSDK::resendStoredCodes() {
  codes = loadCodes();
  for (auto& code : std::vector(codes)) {
    co_await realSeconds(2 * duplicateWindow);
    if (pendingCodeCount || !IsHaveInternet()) co_return;  // try again the next time the game starts
    isRetry = true;
    redeem(code);
  }
}
void PravikSDK::onGotCDKeyData(std::string data) {
  engine::Log::info("onGotCDKeyData>" + data);
  if (auto callback = mGetCDKeyCallback) callback(data);
  // Different codes can have the same reward, so an identical answer is a duplicate only if it arrives within a second.
  bool isDuplicate = lastCodeResponse == data && Time::realNow - lastCodeResponseTime < duplicateWindow;
  if (!pendingCodeCount || isDuplicate)
    return engine::Log::warning("ignored an unexpected or repeated answer to a code");
  --pendingCodeCount;
  lastCodeResponse = data;
  lastCodeResponseTime = Time::realNow;
  if (!codes.empty()) codes.pop_back();
  storeCodes(codes);
  if (isRetry && isRejection(data)) return;
  if (data.empty()) return PravikManager::ShowAlertTip(texts().getInvalidTip());
  Log::d("onGotCDKeyData:" + data);
  giveUserReward(std::move(data));
}

// ---- Rewards and deductions ----------------------------------------------------------------------
void PravikSDK::giveUserReward(std::string data) {
  Log::d("giveUserReward:" + data);
  if (isRejection(data)) return PravikManager::ShowAlertTip(texts().getInvalidTip());
  Json answer = Json::parse(data);
  if (!answer.has("status") || !answer["data"].isArray()) return;
  std::vector<std::string> rewards;
  for (size_t i = 0; i < answer["data"].size(); ++i) rewards.push_back(answer["data"][i].toText());
  grantRewards(rewards, {"role", "pet", "rider", "weapon"});
}
void PravikSDK::ParseReward(const std::string& data) { grantRewards(splitText(data, ','), {"role", "weapon"}); }

void PravikSDK::reduceUserItems(std::string value) {  // `value` has the form "id_count"
  Log::d("reduceUserItems:" + value);
  auto fields = SDKUtils::parseInts(value, 2);
  if (!fields) return;
  int id = (*fields)[0], number = (*fields)[1];
  if (id <= 0 || number <= 0 || !ItemManager::instance->UseItem(id, number)) return;
  PravikManager::ShowAlertTip(texts().getCostItemTip(id, ItemManager::instance->GetItem(id)->name, number));
}

// ---- Offers --------------------------------------------------------------------------------------
// `onResult` captures the reward, because a later offer may change `rewardItem` before this one has been paid for.
void PravikSDK::DealDiscount(const std::string& data, std::shared_ptr<CallBack_Void_B> listener, CallBack_Void then) {
  Json offer = Json::parse(data);
  auto chargeId = SDKUtils::parseInt(SDKUtils::toText(offer["chargeId"]));
  if (!chargeId) {
    if (listener) FeedBackPayResult(false);
    return;
  }
  rewardItem = SDKUtils::toText(offer["data"]);
  reqCode = SDKUtils::GetVal(offer, "reqCode", 0);
  LogSender::SaveIntentPayInfo(PayReason::Buy, -1, -1, -1, PayPos::AD, "");
  auto onResult = [reward = rewardItem, listener, then](bool isPaid, int, int) {
    if (isPaid && !reward.empty()) ParseReward(reward);
    if (auto callback = listener ? std::exchange(*listener, nullptr) : nullptr) callback(isPaid);
    if (then) then();
  };
  PaymentManager::instance->StartPayment(*chargeId, PayCodes::None, onResult, rewardItem);
}
void PravikSDK::discount(std::string data) { DealDiscount(data, nullptr, {}); }
void PravikSDK::discountForLottery(std::string data) {
  auto goOn = whileAlive(this, [this, scene = Scenes::currentName] {
    if (Scenes::currentName == scene) ShowLotteryPage();  // otherwise the player has left the menu, and may be in a run
  });
  DealDiscount(data, nullptr, goOn);
}
void PravikSDK::CallDiscount(const std::string& data, CallBack_Void_B callback) {
  mOnCallDiscountCallback = std::make_shared<CallBack_Void_B>(std::move(callback));
  DealDiscount(data, mOnCallDiscountCallback, {});
}
void PravikSDK::FeedBackPayResult(bool result) {
  auto listener = std::exchange(mOnCallDiscountCallback, nullptr);
  if (auto callback = listener ? std::exchange(*listener, nullptr) : nullptr) callback(result);
}

bool PravikSDK::CanDoCharge(int chargeId) {
  auto payment = PaymentManager::instance;
  auto charge = payment ? payment->getChargeItem(chargeId) : nullptr;
  return !charge ||
         isChargeAllowed(charge->validateMessage, [&](int) { return payment->GetPaySuccessTimes(chargeId) > 0; });
}
void PravikSDK::IsCanDoCharge(std::string data) { ServerLibControl::getPravi().IsCanDoCharge(data); }

}  // namespace game
