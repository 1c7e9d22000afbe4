#include "game/screens/gear/WingsPanel.h"

#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/WingsManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/screens/offers/AdvertGifts.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/CommonDefine.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

REGISTER(WingsPanel)

void WingsPanel::onCreate() {
  instance = this;
  UpgradeScreen::onCreate();
}
void WingsPanel::Show(int roleId, int depth) {
  auto screen = showScreen<WingsPanel>(PanelNames::WingsPanel(), depth);
  if (!screen) return;
  setVisible(screen->upgradeEffect, false);
  ShowWingsGift();
  screen->RefreshCurrency();
  screen->showPage(roleId);
}
void WingsPanel::Hide() { hidePanel(PanelNames::WingsPanel()); }
void WingsPanel::ShowWingsGift() {
  constexpr int offersPerDay = 3, bestWings = 506;
  if (!DataController::IsIos) return;
  auto& offers = CommonDefine::CurrentOpenWingGiftUICount;
  offers = offers + 1;
  if (offers <= offersPerDay && !isOwned(bestWings)) WingsGiftUI::Show();
}

// ---- The page ------------------------------------------------------------------------------------
GearScreen::Pages WingsPanel::pages() const { return {100, RoleManager::instance().GetRoleCount()}; }
bool WingsPanel::ownsItemOnPage(int role) const { return isOwned(WingsManager::GetWingsIdByRole(role)); }
void WingsPanel::showPage(int role) {
  roleId = role;
  wingsId = WingsManager::GetWingsIdByRole(role);
  if (auto& stage = DemoSceneManager::instance) stage->SetChoiceRole(roleId, true);
  blockPageChanges();
  RefreshPage();
}
void WingsPanel::RefreshPage() {
  RefreshNodels();
  auto wCfg = WingsManager::instance->GetWingsConfig(wingsId);
  if (!wCfg) return;
  showInfo(wingsId, ItemManager::instance->GetItem(wingsId)->description, wCfg->targetRoleId, wCfg->QualityImg);
  showCurrentOffer();
}
UpgradeScreen::Offer WingsPanel::currentOffer() const {
  auto wCfg = WingsManager::instance->GetWingsConfig(wingsId);
  if (!wCfg) return {};
  int level = ItemManager::instance->GetItem(wingsId)->Level();
  auto value = [&](int l) { return std::to_string(wCfg->GetLevelValue(l)); };
  return {.itemId = wingsId,
          .pos = PayPos(61),
          .buyPrice = wCfg->payConfigId,
          .levelPrice = wCfg->GetLevelUpgradePrice(level),
          .oneKeyPrice = wCfg->OneKeyPriceId,
          .now = value(level),
          .next = value(level + 1),
          .best = value(maxLevel)};
}

// ---- Buttons and events --------------------------------------------------------------------------
void WingsPanel::playUpgradeEffect() {
  if (auto& stage = DemoSceneManager::instance) stage->ShowRoleUpgrade(roleId);
  replay(upgradeEffect);
}
void WingsPanel::OnRotateBtnDown(bool isRight) {
  auto& stage = DemoSceneManager::instance;
  if (stage && stage->canRotateModel()) stage->rotateAlways(isRight);
}
void WingsPanel::OnRotateBtnUp() {
  if (auto& stage = DemoSceneManager::instance) stage->isRotateAlways = false;
}
void WingsPanel::OnClose() {
  if (!object().isActive()) return;
  playClickSound();
  if (isClick) return;
  Hide();
  goBack(roleId);
}

}  // namespace game
