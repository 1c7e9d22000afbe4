/*
 * Builds analytics records from the player's data and sends them to the platform's log service.
 * `Initialize` subscribes to payments and item changes, which send their records by themselves;
 * runs, collected items and page changes are reported by direct calls. Each record is sent in the
 * same order: `InitLog`, the whole-record function, the single fields, then `SendLog`. Spending
 * and payment records also describe the intent in `curPayLog`, so `SaveIntentPayInfo` has to run
 * before the purchase. Without internet, records are dropped rather than queued, except for page
 * records.
 */
#include "game/services/logs/LogSender.h"

#include <variant>

#include "engine/data/Json.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/SDKManager.h"
#include "game/services/centre/ServerLibControl.h"
#include "game/services/payment/PaymentManager.h"

namespace game {

REGISTER(PayLogInfo)
REGISTER(LogSender)

using Field = std::pair<const char*, std::variant<int, float, std::string>>;
// The type held by each value selects the `CallMethod` overload: int, float or string. Changing a
// variable's type in a list therefore changes which overload the service receives.
static void sendFields(std::initializer_list<Field> fields) {
  for (auto& [method, value] : fields)
    std::visit([&](auto& v) { ServerLibControl::getLog().CallMethod(method, v); }, value);
}
// Joins the numbers with underscores and keeps signs: {12, -1} gives "12_-1".
static std::string joined(std::initializer_list<int> numbers) {
  std::string text;
  for (int n : numbers) text += (text.empty() ? "" : "_") + std::to_string(n);
  return text;
}

// ---- Start and end ----
void LogSender::Initialize() {
  // The subscription is checked because a second one would send every payment record twice. If
  // there is no PaymentManager yet, payments stay unsubscribed until a later call.
  if (PaymentManager::instance && !payResultSubscription)
    payResultSubscription = PaymentManager::instance->onPayResult.subscribe(whileAlive(this, &LogSender::OnPayResult));
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &LogSender::OnItemCountListener});
  GameEventDispatcher::addListener(G_StartGameEvent::EVT_TAG, {this, &LogSender::OnStartGameListener});
  // The device's log service looks up its Java class here. Until that has succeeded, it ignores
  // all calls.
  ServerLibControl::getLog().doInitLog();
}
void LogSender::onDestroy() {
  // PaymentManager may already be gone when this component is destroyed.
  if (PaymentManager::instance) PaymentManager::instance->onPayResult.unsubscribe(payResultSubscription);
  // The object and function must be the same pair that `Initialize` added.
  GameEventDispatcher::removeListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                      {this, &LogSender::OnItemCountListener});
  GameEventDispatcher::removeListener(G_StartGameEvent::EVT_TAG, {this, &LogSender::OnStartGameListener});
}
void LogSender::OnPayResult(int, int resultCode, int chargeId, bool) {
  if (resultCode == PaymentResultCode::PAYMENT_SUCCESS) sendPaymentLog(chargeId);
}
void LogSender::OnItemCountListener(Ref<Object>, const GameEvent& evt) {
  auto& change = static_cast<const ItemCountChangeEvent&>(evt);
  bool isCurrency = change.itemId == ItemID::Diamond || change.itemId == ItemID::Coin;
  // Only spent diamonds and coins are recorded, and only if the event asks for it. The change is
  // negative, so -50 is sent as a cost of 50. The item ID -1 makes `sendConsumeLog` use the item
  // from the saved intent.
  if (change.isConsume && change.needSendLog && isCurrency) sendConsumeLog(-change.nums, int(change.itemId), -1);
}

// ---- Records ----
void LogSender::InitLog(LogType type) { ServerLibControl::getLog().InitLog(type); }
void LogSender::SendLog(LogType type) { ServerLibControl::getLog().SendLog(type); }

// Returns a JSON array of "id_count" texts. If two of item 7 were used, it is ["7_2"].
static std::string costItems() {
  auto costs = Json::array();
  for (auto& [id, item] : GameDataManager::getCostItems()) costs.add(joined({id, item->Count()}));
  return costs.write();
}
void LogSender::sendPlayLog(int code) {
  if (!IsHaveInternet()) return;
  auto slot = [](G_DataType type) { return GameDataManager::getVali(type); };
  float run = DynamicData::RunDistance();
  // Falls back to the stored distance when the current run has none. The fraction is cut off, so
  // 812.9 becomes 812.
  int distance = int(run > 0 ? run : GameDataManager::getValf(G_DataType::Distance_Game));
  int score = slot(G_DataType::Score_Game), stars = slot(G_DataType::Game_Star);
  int coins = slot(G_DataType::Coin_Collection), level = slot(G_DataType::Game_Level);
  int revivals = slot(G_DataType::Resurrect_Count), difficulty = slot(G_DataType::游戏难度);
  int diamonds = ItemManager::instance->GetItem(ItemID::Diamond)->Count(), seconds = int(DynamicData::RunTime());
  std::string hero = ParseHeroId(true), costs = costItems(), items = ItemManager::instance->GetItemDataString();

  InitLog(LogType::死亡日志);
  // The record is passed twice, once as a whole and once field by field; the services in ILog.cpp
  // use only the fields. Most arguments here are ints, so swapping two of them would still
  // compile. Their order must follow `ILog::sendPlayLog`, where the difficulty comes last as the
  // path.
  ServerLibControl::getLog().sendPlayLog(hero, score, stars, coins, distance, level, revivals, costs, diamonds, code,
                                         items, seconds, difficulty);
  Log::d("游戏星级：" + std::to_string(stars));
  sendFields({{"setDeathHeroId", hero},
              {"setDeathScore", score},
              {"setDeathGameStar", stars},
              {"setDeathCoinCollection", coins},
              {"setDeathDistance", distance},
              {"setDeathRoadName", level},
              {"setDeathRevieveCount", revivals},
              {"setDeathItemCosts", costs},
              {"setDeathDiamondNum", diamonds},
              {"setDeathResult", code},
              {"setDeathItems", items},
              {"setDeathGameTime", seconds},
              {"setDeathPath", difficulty}});
  SendLog(LogType::死亡日志);
}

void LogSender::sendConsumeLog(int cost, int costItemId, int itemId) {
  if (!IsHaveInternet()) return;
  // A caller that doesn't know what was bought passes -1, and the item of the last saved intent is
  // used.
  if (itemId <= 0) itemId = curPayLog.itemId;
  std::string hero = ParseHeroId(false);
  InitLog(LogType::消费日志);
  // Only the reason `Buy` counts as a purchase; other reasons are reported as a different kind of
  // spending.
  ServerLibControl::getLog().sendConsumeLog(curPayLog.type == int(PayReason::Buy), hero, costItemId, itemId, CurLevel(),
                                            cost, curPayLog.path, MaxLevel());
  // `setConsumeDistance` carries the current level, and `setConsumeCardNum` the ID of the currency
  // that was spent.
  sendFields({{"setConsumeHeroId", hero},
              {"setConsumeCardNum", costItemId},
              {"setConsumeItemId", itemId},
              {"setConsumeDistance", CurLevel()},
              {"setConsumeDiamondNum", cost},
              {"setConsumePath", curPayLog.path},
              {"setConsumeMaxLevel", MaxLevel()}});
  SendLog(LogType::消费日志);
}

void LogSender::sendPaymentLog(int chargeId) {
  if (!IsHaveInternet()) return;
  auto charge = PaymentManager::instance->getChargeItem(chargeId);
  // An unknown charge ends the function before `InitLog`, so no half-filled record is started.
  if (!charge) return Log::d("sendPaymentLog Exception ====no charge " + std::to_string(chargeId));
  // This SDK is told about the payment separately and gets the amount as a whole number. The
  // record below keeps `money` as it is.
  if (auto sdk = SDKManager::Instance()) sdk->sdkInstance.pay(int(charge->money), charge->count, charge->desc, 1);

  std::string hero = ParseHeroId(false);
  InitLog(LogType::计费日志);
  ServerLibControl::getLog().sendPaymentLog(chargeId, hero, charge->money, CurLevel(), curPayLog.path, MaxLevel());
  sendFields({{"setChargeId", chargeId},
              {"setChargeHeroId", hero},
              {"setChargeMoney", charge->money},
              {"setChargeLevel", CurLevel()},
              {"setChargePath", curPayLog.path},
              {"setChargeMaxLevel", MaxLevel()}});
  SendLog(LogType::计费日志);
}

void LogSender::SendCollectInfo(const std::vector<std::shared_ptr<Item>>& items, int type) {
  if (!IsHaveInternet()) return;
  std::string message;
  // Each entry ends with a comma, including the last: "12_3,7_1,". An empty list gives an empty
  // message.
  for (auto& item : items) message += joined({item->itemId, item->Count()}) + ",";
  int mode = GameDataManager::getVali(G_DataType::Game_Mode);
  InitLog(LogType::产出日志);
  ServerLibControl::getLog().SendCollectInfo(type, message, mode);
  sendFields({{"setOutPutType", type}, {"setOutPutItems", message}, {"setOutPutGamemode", mode}});
  SendLog(LogType::产出日志);
}

void LogSender::Press(const std::string& page, const std::string& button, const std::string& detail) {
  auto& manager = PravikManager::instance;
  // Lets callers report a button without holding a LogSender. If none exists, the press is
  // ignored. `false` marks the record as a button press, which is sent as page type 2.
  if (manager && manager->logSender) manager->logSender->SendPageLog(false, page, button, detail);
}
void LogSender::SendPageLog(bool isPage, const std::string& from, const std::string& to, const std::string& mark) {
  Log::d("发送界面跳转日志 ： " + from + "__" + to + "__" + mark);
  // Unlike the other records, this one is started without checking for internet.
  InitLog(LogType::页面跳转日志);
  ServerLibControl::getLog().SendPageLog(isPage, from, to, mark);
  sendFields({{"setPageType", isPage ? 1 : 2}, {"setPageFrom", from}, {"setPageTo", to}, {"setPageRemark", mark}});
  SendLog(LogType::页面跳转日志);
}

// ---- Intent ----
void LogSender::SaveIntentPayInfo(PayReason reason, int itemId, int itemLevel, int param2, PayPos path,
                                  const std::string& extra) {
  // Replaces the whole intent, so nothing remains from an earlier purchase. Later spending and
  // payment records read it until the next call.
  curPayLog = {int(reason), itemId, itemLevel, param2, extra, int(Time::realNow), int(path)};
}
std::string LogSender::getExtraData() {
  float now = float(Time::realNow);
  // The same intent may be used again within 0.1 seconds, because one purchase can need the text
  // more than once. A repeat after two seconds, for example, suggests that the intent wasn't saved
  // again. This only logs a message; the text is still returned.
  if (now - lastTime > 0.1f && lastPayInfo == curPayLog)
    Log::e(
        "Current log-info equal with last , Are you sure have call SaveIntentPayInfo for this SendLog , please check "
        "your code ! ");
  lastTime = now;
  lastPayInfo = curPayLog;
  auto text =
      joined({curPayLog.type, curPayLog.itemId, curPayLog.level, curPayLog.pos,
              GameDataManager::getVali(G_DataType::Game_Mode), GameDataManager::getVali(G_DataType::Game_Level)});
  // The extra text comes last, after the six numbers: "1_20_3_0_2_15" with the extra "x" becomes
  // "1_20_3_0_2_15_x".
  return curPayLog.extra.empty() ? text : text + "_" + curPayLog.extra;
}

// ---- Player data in the records ----
static int levelOf(int itemId) { return itemId > 0 ? ItemManager::instance->GetItem(itemId)->Level() : -1; }

// Returns one of two layouts. During a run, it has nine numbers: the IDs and levels of the role,
// pet, weapon and mount, then the mode. Otherwise, it has six: the saved intent's type, item and
// level, two zeros and the mode.
std::string LogSender::ParseHeroId(bool isGaming) {
  int mode = GameDataManager::getVali(G_DataType::Game_Mode);
  if (!isGaming) return joined({curPayLog.type, curPayLog.itemId, curPayLog.level, 0, 0, mode});

  int role = GameDataManager::getCurrentRoleId(), pet = GameDataManager::getCurrentPetId();
  int weapon = GameDataManager::getVali(G_DataType::Weapon_Id);
  int rider = GameDataManager::getCurrentRiderId(), board = GameDataManager::getCurrentSnowboardId();
  Log::e(std::to_string(board) + "__" + std::to_string(rider));
  if (role <= 0) Log::w("roleId < 0 ? " + std::to_string(role));
  // Rider and snowboard share one place in the record, and the rider takes priority. Rider 0 with
  // board 5 gives 5; rider 3 with board 5 gives 3. If neither is set, the level becomes -1.
  int mount = rider <= 0 && board > 0 ? board : rider;
  return joined({role, levelOf(role), pet, levelOf(pet), weapon, levelOf(weapon), mount, levelOf(mount), mode});
}
bool LogSender::IsHaveInternet() {
  auto sdk = get<PravikSDK>();
  // A missing SDK counts as offline.
  return sdk && sdk->IsHaveInternet();
}
int LogSender::CurLevel() {
  // -9999 marks records made outside a run, so they can't be confused with a real level.
  return GameDataManager::CurrentGaming() ? GameDataManager::getVali(G_DataType::Game_Level) : -9999;
}
int LogSender::MaxLevel() {
  if (!ItemManager::instance || !GameDataManager::HasEnterLevelMode()) return 0;
  // One is added to the stored count, so a count of 11 gives 12. The result 0 is kept for players
  // who haven't entered level mode, or when there is no ItemManager.
  return ItemManager::instance->GetItem(ItemID::GameLevel)->Count() + 1;
}

}  // namespace game
