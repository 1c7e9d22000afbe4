#include "game/ui/bridge/UnusedOffers.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/run/level/RunKeeper.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/SDKManager.h"
#include "game/services/centre/ServerData.h"
#include "game/services/logs/LogSender.h"
#include "game/services/payment/PayConfig.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/ItemDropMgr.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIManager.h"

namespace game {

static ItemManager& items() { return *ItemManager::instance; }
static void useInRun(PropType prop) { UIManager::instance->CallPanelFunction(PanelNames::GameRun(), "UseProp", prop); }
static void report(ItemID prop, int count) {
  if (auto store = SDKManager::instance) store->sdkInstance.buy(items().GetItem(prop)->name, count, "钻石", 20);
}

// ---- Props for diamonds --------------------------------------------------------------------------------
void UnusedOffers::PayBuyProp(PropType prop, PayPos pos) {
  auto item = items().GetItem(int(prop));
  LogSender::SaveIntentPayInfo(PayReason::Buy, item->itemId, item->Level(), 1, pos);
  auto price = PayConfigManager::getPayConfig(item->price);
  int diamonds = !price ? 0 : price->priceInCoin > 0 ? price->priceInCoin : std::max(price->priceInDiamond, 0);
  if (!price || !items().UseItem(ItemID::Diamond, diamonds)) return;
  int count = prop == PropType::Shield ? 2 : 4;
  items().AddItem(int(prop), count);
  report(ItemID(prop), count);
  useInRun(prop);
}
void UnusedOffers::PayBuyPropInStore(PropType prop, PayPos pos) {
  struct Product {
    PropType prop;
    int count;
    const char* tip;
  };
  static const Product products[] = {{PropType::Shield, 2, "获得2个护盾"},
                                     {PropType::StartRideShark, 4, "获得4个鲨鱼冲刺"},
                                     {PropType::Magnet, 4, "获得4个吸铁石"}};
  auto product = std::ranges::find(products, prop, &Product::prop);
  if (product == std::end(products)) return;
  LogSender::SaveIntentPayInfo(PayReason::Buy, int(prop), 0, product->count, pos);
  constexpr int diamonds = 20;
  if (!items().UseItem(ItemID::Diamond, diamonds)) return;
  items().AddItem(int(prop), product->count);
  Replies::give(Reply::Gained, product->tip);
  report(ItemID(prop), product->count);
}
std::shared_ptr<Item> UnusedOffers::CalcResurrecCost() {
  auto price = PayConfigManager::getPayConfig(items().GetItem(ItemID::Resurrect)->price);
  if (price && price->priceInCoin > 0) return items().CloneItem(ItemID::Coin, price->priceInCoin);
  if (price && price->priceInDiamond > 0) return items().CloneItem(ItemID::Diamond, price->priceInDiamond);
  return items().CloneItem(-1, 0);
}

void UnusedOffers::AddPlayerSingleRoundCurrency(ItemID, int num) {
  auto& run = *KVUIInterface::instance->mInf;
  run.addCoin(run.isDoubleCoin() ? 2 * num : num);
}
void UnusedOffers::OnPayEvent(bool isReq) {
  auto& screens = *KVUIInterface::instance;
  if (isReq && screens.IsGameRunState()) screens.SaveGameStateAndPause();
}
int UnusedOffers::GetNextCardDistance() {
  return ItemDropMgr::instance ? ItemDropMgr::instance->GetNextCardDistance() : 0;
}
void UnusedOffers::PlayerCancelSurrection() { RunKeeper::slowTime(KVUIInterface::instance, 1); }
void UnusedOffers::TestAddItem() const { items().AddItem(itemid, addCount); }
void UnusedOffers::PrintId() {
  VelkarLog::Log("weapon strat Id is   " + std::to_string(1100) + "equip " + std::to_string(850));
}

// ---- Granting what was bought, by request code ---------------------------------------------------------
void UnusedOffers::OnPayResult(int requestCode, int resultCode, int, bool) {
  auto& screens = *KVUIInterface::instance;
  auto isIn = [&](std::initializer_list<int> codes) { return std::ranges::find(codes, requestCode) != codes.end(); };
  auto revive = [&](const char* panel, int diamonds) {
    screens.PayPlayerResurrection(nullptr);
    if (panel) UIManager::instance->HidePanel(panel);
    if (diamonds) items().AddItem(ItemID::Diamond, diamonds);
  };
  constexpr int bought = 1;
  if (resultCode != bought) {
    bool isOverRun = !isIn({1, 2, 3, 4, 5, 10, 11, 12, 13, 20, 30, 31, 32, 33, 34, 50, 130, 140, 141, 150});
    if (isOverRun) screens.ReverseGameState();
    return;
  }
  constexpr PayPos store = PayPos(12);
  switch (requestCode) {
    case 1:
    case 2:
    case 3:
    case 4:
    case 5:
    case 10:
    case 12:
    case 13:
    case 140:
    case 150: return;
    case 11: return screens.UpgradeRole(upgradeRoleId);
    case 20: return screens.UpgradeMax(upgradeRoleId);
    case 30: items().UseItem(ItemID::Resurrect, 1); return revive(nullptr, 10);
    case 31: return revive(PanelNames::BuyDiamondTipOnResurrection6, 10);
    case 32: return revive(PanelNames::BuyDiamondTipOnResurrection6, 40);
    case 33: return revive(PanelNames::BuyDiamondTipOnResurrection12, 70);
    case 34: return revive(nullptr, 0);
    case 40: useInRun(PropType::StartRideShark); break;
    case 41: useInRun(PropType::Magnet); break;
    case 42: useInRun(PropType::Shield); break;
    case 43: PayBuyPropInStore(PropType::StartRideShark, store); break;
    case 44: PayBuyPropInStore(PropType::Magnet, store); break;
    case 45: PayBuyPropInStore(PropType::Shield, store); break;
    case 46:
      if (KVUIInterface::IsDravo()) screens.mInf->setDoubleCoin(true);
      break;
    case 50:
      Replies::give(Reply::Gained, "获得护盾x5 \n吸铁石x5 \n鲨鱼冲刺x5 \n钻石x20");
      for (int prop : {3, 20, 21}) items().AddItem(prop, 5);
      items().AddItem(ItemID::Diamond, 20);
      break;
    case 141:
      for (int pet = 31; pet <= 34; ++pet)
        if (!items().GetItem(pet)->Count()) items().AddItem(pet, 1);
      UIManager::instance->HidePanel(PanelNames::GifPanel);
      break;
    default: break;
  }
  screens.ReverseGameState();
}

// ---- Lucky offers --------------------------------------------------------------------------------------
bool UnusedOffers::GetLuckIsOpen(UILuckType type) {
  auto root = PravikManager::instance;
  bool hasPaid = PaymentManager::instance && PaymentManager::instance->getChargeCount() > 0;
  if (hasPaid || (root && root->pravikSDK && root->pravikSDK->IsCX())) return false;
  std::string sent = ServerData::GetStringParam("UILuckyTyesId", "");
  if (sent.empty()) return false;
  luckOpenTypes.clear();
  for (auto& text : splitText(sent, ','))
    if (int id = 0; readText(id, text)) luckOpenTypes.push_back(id);
  return std::ranges::find(luckOpenTypes, int(type)) != luckOpenTypes.end();
}
static std::string beginKey(UILuckType type) { return "UILuckeyBeginTime" + toString(type); }
DateTime UnusedOffers::GetLuckBeginTime(UILuckType type) {
  return DateUtil::FromTicks(PlayerUtils::GetString(beginKey(type), "0"));
}
void UnusedOffers::SetLuckBeginTime(UILuckType type, DateTime begin) {
  PlayerUtils::Save(beginKey(type), std::to_string(DateUtil::ToTicks(begin)));
}

}  // namespace game
