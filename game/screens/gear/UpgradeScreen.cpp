#include "game/screens/gear/UpgradeScreen.h"

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/ui/bridge/DataController.h"

namespace game {

REGISTER(UpgradeScreen)

static int levelOf(int itemId) { return ItemManager::instance->GetItem(itemId)->Level(); }
static bool isMaxLevel(int itemId) { return levelOf(itemId) >= UpgradeScreen::maxLevel; }

void UpgradeScreen::showCurrentOffer() {
  Offer t = currentOffer();
  bool has = isOwned(t.itemId), canUpgrade = has && !isMaxLevel(t.itemId);
  setVisible(buyInfo, !has);
  setVisible(buyBtn, !has);
  setVisible(upgradeInfo, has);
  setVisible(upPart, canUpgrade);
  setVisible(topPart, !canUpgrade);
  setVisible(upgradeBtn, canUpgrade);
  buyBtn->caption = DataController::GetButtonWord(false);
  Ref screen(this);
  buyPrice->Refresh([=] { return screen->currentOffer().buyPrice; }, t.itemId, "");
  upgradePrice->Refresh([=] { return screen->currentOffer().levelPrice; }, t.itemId, "", ChargeType::UPGRADE);
  oneKeyPrice->Refresh([=] { return screen->currentOffer().oneKeyPrice; }, t.itemId,
                       DataController::AddButtonWord(false), ChargeType::ONEKEY_UPGRADE);
  curValue->text = t.now;
  nextValue->text = t.next;
  topValue->text = t.best;
}

// ---- Buttons. Results arrive as events, also for purchases in other screens ----------------------
void UpgradeScreen::OnBuyClick() {
  Offer t = currentOffer();
  playClickSound();
  log("购买按钮", t.name + std::to_string(t.itemId));
  PayTools::BuyItem(t.itemId, t.buyPrice, 1, t.pos, nullptr);
}
void UpgradeScreen::OnUpgradeClick() {
  Offer t = currentOffer();
  playClickSound();
  if (isMaxLevel(t.itemId)) return refuse("已满级", showSingleTip);
  log("升级按钮");
  PayTools::UpgradeItem(t.itemId, t.levelPrice, levelOf(t.itemId) + 1, t.pos, nullptr);
}
void UpgradeScreen::OnBottonBtnClick() {
  int item = currentOffer().itemId;
  if (isMaxLevel(item)) return;
  isOwned(item) ? OneKeyMax() : OnBuyClick();
}
void UpgradeScreen::OneKeyMax() {
  Offer t = currentOffer();
  if (!isOwned(t.itemId)) return;
  playClickSound();
  log("一键满级按钮");
  PayTools::UpgradeMaxItem(t.itemId, t.oneKeyPrice, maxLevel, t.pos, nullptr);
}

// ---- Events --------------------------------------------------------------------------------------
void UpgradeScreen::OnItemCountChange(int itemId) {
  GearScreen::OnItemCountChange(itemId);
  auto item = ItemManager::instance->GetItem(itemId);
  if (!object().isActive() || item->tag != tag()) return;
  if (item->Count() > 0) showTip("恭喜你获得" + item->name);  // otherwise, the server has taken the item back
  RefreshPage();
}
void UpgradeScreen::OnItemUpgrade(int itemId) {
  if (!object().isActive() || itemId != currentOffer().itemId) return;
  showSingleTip("升级成功");
  playUpgradeEffect();
  RefreshPage();
}

}  // namespace game
