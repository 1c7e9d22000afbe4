#include "game/screens/shop/StoreItem.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/interface/Label.h"
#include "engine/interface/ScrollView.h"
#include "game/common/config/ConfigAnalyse.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/common/Screens.h"
#include "game/screens/shop/GiftPacks.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/bridge/DataController.h"

namespace game {

REGISTER(StoreItem)

static std::string nameOf(int itemId) { return ItemManager::instance->GetItem(itemId)->name; }
static std::string formatYuan(float money) { return toString(money) + translate("元"); }
static std::string amount(int itemId, int count) { return nameOf(itemId) + " + " + std::to_string(count); }

// ---- Showing the entry ---------------------------------------------------------------------------
void StoreItem::onEnable() { scrollRect = object().getInParents<ScrollView>(); }
void StoreItem::onContentCheck() {
  std::vector<Item> items;
  FileUtil::loadConfig("items", items, {}, true);
  if (ItemId && std::ranges::find(items, ItemId, &Item::itemId) == items.end())
    engine::Log::error("'" + object().path() + "' sells item " + std::to_string(ItemId) + ", which doesn't exist");
}
static bool hasAllOf(int pack) {
  if (pack == StoreItem::Heroes) return RoleManager::instance().IsAllRoleUnlock();
  return pack == StoreItem::Pets && PetManager::SharedPetManager()->IsAllPetGot();
}
// Updates the price, but not the name.
void StoreItem::showPrice() {
  if (auto price = object().getInChildren<PriceItem>(true))
    return price->Refresh([id = ItemId] { return ItemManager::instance->GetItem(id)->price; }, 0, "");
  bool isPack = m_GiftID == Heroes || m_GiftID == Pets;
  float yuan = isPack ? PaymentManager::FindItemBuyMoney(m_GiftID, 1) : 0;
  if (yuan > 0) priceText->text = formatYuan(yuan);
}
void StoreItem::Init() {
  greyWhile(priceText, [pack = m_GiftID, goods = ConfigAnalyse::ChangeStringToItems(m_GiftReward)] {
    return goods.empty() ? hasAllOf(pack) : ownsAllPermanently(goods);
  });
  if (m_isSpecialGift) return showPrice();
  if (!PaymentManager::instance) return;
  auto& payment = *PaymentManager::instance;
  auto pack = Is_Gift ? payment.FindChargeItemByTag(m_GiftTag) : nullptr;
  if (Is_Gift && (!pack || pack->content.empty())) return;
  auto charge = Is_Gift ? payment.getChargeItem(pack->content.front().chargeId)
                        : payment.getChargeConfig(ChargeType::ITEM, ItemId, buyCount);
  if (!charge) return;
  priceText->text = formatYuan(charge->money);
  contentTex->text = Is_Gift ? nameOf(m_GiftID) : std::to_string(buyCount) + nameOf(ItemId);
}
bool StoreItem::showIfAvailable() {
  if (!Is_Gift || (m_GiftID != Suit && m_GiftID != SuperPrivilege)) return true;
  bool isOffered = m_GiftID == Suit
                       ? !DataController::IsIos && !DataController::IsBoughtZhuanshuGift()
                       : DataController::IsShowSuperPrivilegeGift() && !DataController::IsSuperPrivilegeBought();
  object().setActive(isOffered);
  return isOffered;
}

// ---- Buying --------------------------------------------------------------------------------------
// The StoreItem may already have been destroyed when a purchase is completed, so the callbacks don't rely on it.
void StoreItem::OnClick() {
  playClickSound();
  Is_Gift ? buyGift() : buyCurrency();
}
void StoreItem::buyGift() {
  std::string tip = "恭喜获得";
  auto goods = ConfigAnalyse::ChangeStringToItems(m_GiftReward);
  if (goods.empty()) {
    tip = translate(tip) + nameOf(m_GiftID);
    goods = {ItemManager::instance->CloneItem(ItemId, buyCount)};
  }
  for (auto& item : goods) tip += "\n" + amount(item->itemId, item->Count());
  if (ownsAllPermanently(goods)) return refuse("已拥有专属套装");

  PayTools::Sell({
      .type = ChargeType::MULTIPLE,
      .itemId = m_GiftID,
      .tag = m_GiftTag,
      .price = PayPrice::money(),
      .log = [id = m_GiftID] { LogSender::SaveIntentPayInfo(PayReason::Buy, id, -1, -1, PayPos::商店界面); },
      .grant =
          [goods, tip, entry = Ref(this)] {
            addItems(goods);
            showTip(tip);
            setVisible(entry, false);
          },
  });
}
void StoreItem::buyCurrency() {
  std::string count = std::to_string(buyCount);
  LogSender::Press("商店界面", "购买按钮", "ItemId = " + std::to_string(ItemId) + "buyCount = " + count);
  PayTools::Sell({
      .itemId = ItemId,
      .number = buyCount,
      .price = PayPrice::money(),
      .log = [id = ItemId, n = buyCount] { LogSender::SaveIntentPayInfo(PayReason::Buy, id, 1, n, PayPos::商店界面); },
      .onResult =
          [tip = amount(ItemId, buyCount)](bool isBought) {
            if (isBought) showTip(tip);
          },
      .request = PayCodes::Store,
  });
}
void StoreItem::OnPropClick() {
  playClickSound();
  buyCount = 4;
  auto item = ItemManager::instance->GetItem(ItemId);
  LogSender::Press("商店界面", "购买" + item->name + "按钮");
  PayTools::BuyItem(ItemId, item->price, buyCount, PayPos::商店界面, [tip = amount(ItemId, buyCount)](bool isBought) {
    if (isBought) showTip(tip);
  });
}

// ---- Goods of a pack, and packs with their own screens -------------------------------------------
void StoreItem::OnGiftClick() {
  if (m_GiftID == SuperPrivilege) return showTip(amount(ItemId, buyCount));
  std::string tip;
  for (auto& item : ConfigAnalyse::ChangeStringToItems(m_GiftReward)) tip += amount(item->itemId, item->Count()) + "\n";
  showTip(tip);
}
void StoreItem::OnRoleGift() {
  if (hasAllOf(Heroes)) return refuse("已获得Vort家族!");
  LogSender::Press("选人界面", "角色礼包按钮");
  jueselibao::Show(priorityAbove(500));
}
void StoreItem::OnPetGift() {
  if (hasAllOf(Pets)) return refuse("宠物已全部解锁");
  LogSender::Press("选人界面", "宠物礼包按钮");
  chongwulibao::Show(priorityAbove(1000));
}

// ---- Drags ---------------------------------------------------------------------------------------
void StoreItem::OnBeginDrag(const Pointer& finger) {
  if (scrollRect) scrollRect->startDrag(finger);
}
void StoreItem::OnDrag(const Pointer& finger) {
  if (scrollRect) scrollRect->drag(finger);
}
void StoreItem::OnEndDrag(const Pointer& finger) {
  if (scrollRect) scrollRect->endDrag(finger);
}

}  // namespace game
