#include "game/screens/offers/MissionOrderLogic.h"

#include <algorithm>

#include "engine/core/Program.h"
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/screens/common/Screens.h"
#include "game/screens/shop/GiftsPushManager.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(MissionOrderLogic)
REGISTER(RecoverPlayerData)

// ---- The goods for each charge ID ----------------------------------------------------------------
// `PaymentManager` grants the goods for all charge IDs that aren't in `grants`.
namespace {

using Grant = void (*)(int count);

void showReward(const std::string& what) { congratulate("恭喜您获得 " + what, showTipVerbatim); }
void add(ItemID currency, int amount, int count, const char* unit) {
  int sum = int(std::min<int64_t>(int64_t(amount) * count, INT32_MAX));
  ItemManager::instance->AddItem(currency, sum);
  showReward(std::to_string(sum) + unit);
}
template <int amount> void grantCoins(int count) { add(ItemID::Coin, amount, count, "金币"); }
template <int amount> void grantDiamonds(int count) { add(ItemID::Diamond, amount, count, "钻石"); }

void addItems(int item, int count = 1) {
  ItemManager::instance->AddItem(item, count);
  showReward(ItemManager::instance->GetItem(item)->name + " X" + std::to_string(count));
}
template <int item> void grantOne(int) { addItems(item); }
void grantIfMissing(int item) {
  if (!isOwned(item)) addItems(item);
}
// Shows a single message, because one for each item wouldn't fit on the screen.
void grantAllWithTag(const char* tag, const char* description) {
  if (auto items = ItemManager::instance->getItemsByTag(tag))
    for (auto& item : *items) addMissingItems(item->itemId, 1);
  showReward(description);
}

void grantHeroes(int) {
  GiftsPushManager::SetGiftBuyed(PushGiftType::RoleGift);
  if (auto heroes = ItemManager::instance->getItemsByTag("role"))
    for (auto& hero : *heroes) grantIfMissing(hero->itemId);
}
void grantPets(int) {
  GiftsPushManager::SetGiftBuyed(PushGiftType::PetGift);
  grantAllWithTag("pet", "全部宠物");
}
void grantWeapons(int) { grantAllWithTag("equip", "全部武器"); }
void grantArmour(int) { grantAllWithTag("armor", "全部机甲"); }
void grantDevices(int) { grantAllWithTag("device", "全部变身器"); }
void grantStarterPack(int) {
  GiftsPushManager::SetGiftBuyed(PushGiftType::NewbieGift);
  KVUIInterface::UINewPlayerGifFirst.setHappened();
  grantIfMissing(306);
  ItemManager::instance->AddItem(ItemID::Diamond, 20);
  showReward("20 钻石");
  ItemManager::instance->AddItem(ItemID::Coin, 3888);
  showReward("3888 金币");
}
void grantSuitPack(int) {
  GiftsPushManager::SetGiftBuyed(PushGiftType::RobotGift);
  ItemManager::instance->AddItem(1050, 1);
  for (int item : {104, 31, 854, 304}) grantIfMissing(item);
}
void grantRevivals(int count) { addItems(int(ItemID::Resurrect), count); }
void grantPrivilegePack(int) {
  ItemManager::instance->AddItem(1021, 1);
  ItemManager::instance->AddItem(ItemID::Coin, 500);
  showReward("500 金币");
}

// A paid order doesn't say which items were upgraded, so this function upgrades the items for which the player most
// recently requested an upgrade.
void upgrade(const char* listOfItems, int count) {
  auto& items = *ItemManager::instance;
  for (int item : DataController::GetUpgradeItemId(listOfItems, count)) {
    items.UpgradeItemTo(item, std::max(items.GetItem(item)->Level(), KVUIInterface::GetRoleMaxLevel()));
    congratulate(items.GetItem(item)->name + "升级成功", showTipVerbatim);
  }
}
void upgradeHeroes(int count) { upgrade("QUICKUPGRADE_ROLES", count); }
void evolveItems(int count) { upgrade("OnKeyEvolution", count); }
void grantNothing(int) {}

// The index is the charge ID.
constexpr Grant grants[] = {
    grantNothing,       grantCoins<10000>, grantCoins<50000>, grantDiamonds<20>, grantDiamonds<70>,  grantDiamonds<180>,
    grantDiamonds<600>, grantOne<104>,     grantHeroes,       grantOne<34>,      grantPets,          grantOne<803>,
    grantStarterPack,   upgradeHeroes,     evolveItems,       grantRevivals,     grantPrivilegePack, grantSuitPack,
    grantOne<500>,      grantWeapons,      grantArmour,       grantDevices};

bool hasGrant(int code) { return code > 0 && code < int(std::size(grants)); }
bool canGrantOrders() {
  return ItemManager::instance && UIManager::instance && GiftsPushManager::instance && KVUIInterface::instance;
}

}  // namespace

// ---- Storing paid orders -------------------------------------------------------------------------
static constexpr const char* ordersKey = "MissionOrders";

static std::map<int, int> readOrders(const std::string& data) {
  std::map<int, int> orders;
  Json all = Json::parse(data);
  if (!all.isObject()) return orders;
  for (auto& key : all.keys())
    if (int code = 0, count = 0; readText(code, key) && readText(count, all[key].toText()) && count > 0)
      orders[code] = count;
  return orders;
}
void MissionOrderLogic::store(const std::map<int, int>& orders) {
  Json all = Json::object();
  for (auto [code, count] : orders) all.set(std::to_string(code), count);
  OrderBolbData = orders.empty() ? "" : all.write();
  PlayerUtils::Save(ordersKey, OrderBolbData);
}

void MissionOrderLogic::onCreate() {
  instance = this;
  OrderBolbData = PlayerUtils::GetString(ordersKey, "");
  PaymentManager::grantOrder = [self = Ref(this)](int chargeId, int count) {
    return self && self->keep(chargeId, count);
  };
}
void MissionOrderLogic::onStart() {
  if (Program::platform == Platform::Desktop && !m_MissonOrderStr.empty()) MissionOrders(m_MissonOrderStr);
}
void MissionOrderLogic::MissionOrders(std::string data) {
  Log::e("SDKLinkUI 调用传入补单数据 ==" + data);
  if (PaymentManager::instance) PaymentManager::instance->SettleOrders(data);
}
bool MissionOrderLogic::keep(int code, int count) {
  if (!hasGrant(code)) return false;
  auto orders = readOrders(OrderBolbData);
  orders[code] += count;
  store(orders);
  cancelCalls("InitMissionOrders");
  callLater("InitMissionOrders", 0);  // wait until all paid orders have been reported
  return true;
}

// ---- Granting paid orders ------------------------------------------------------------------------
void MissionOrderLogic::InitMissionOrders() {
  Log::e("游戏补单功能 数据：" + OrderBolbData);
  if (isOrder) return Log::d("已补单：");
  auto orders = readOrders(OrderBolbData);
  if (orders.empty()) return;
  if (!canGrantOrders()) return Log::e("不能补单");
  while (!orders.empty()) {  // each order is removed and granted in the same frame, so that it can't be granted twice
    auto [code, count] = *orders.begin();
    orders.erase(orders.begin());
    store(orders);
    if (hasGrant(code)) grants[code](count);
  }
  isOrder = true;
}

}  // namespace game
