#include "game/screens/shop/PushOneKeyPanel.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/ShowroomModels.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/heroes/RolePropertyManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/common/Screens.h"
#include "game/screens/heroes/HeroLevels.h"
#include "game/screens/heroes/RolesPanel.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/motion/SimpleTweenAni.h"

namespace game {

REGISTER(PushOneKeyPanel)

void PushOneKeyPanel::Show(int roleId, int depth) {
  auto screen = showScreen<PushOneKeyPanel>(PanelNames::PushOneKeyPanel(), depth);
  if (!screen) return;
  screen->roleId = roleId;
  screen->wait_.start();
  screen->initPage();
}
void PushOneKeyPanel::Hide() { hideScreen(instance); }
static bool isAtMaxLevel(int role) {
  auto& heroes = RoleManager::instance();
  return heroes.GetRoleLevel(role) >= heroes.GetRoleMaxLevel();
}

// ---- Showing the hero ----------------------------------------------------------------------------
void PushOneKeyPanel::initPage() {
  panelAnis = object().getAll<SimpleTweenAni>();
  if (!panelAnis.empty()) panelAnis.front()->PlayForward();
  RoleName->text = ItemManager::instance->GetItem(roleId)->name;
  for (auto& shown : {OneKeyPrice, OneKeyUpPrice})
    shown->Refresh([hero = HeroLevels{roleId}] { return hero.maxLevelPriceId(); }, roleId,
                   DataController::AddButtonWord(false), ChargeType::ONEKEY_UPGRADE);
  greyWhile(OneKeyUpPrice, [role = roleId] { return isAtMaxLevel(role); });
  showModels();
  auto values = RolePropertyManager::instance->GetFightValueConfig(roleId);
  targetFgValue = values ? int(values->GetBaseValue(RoleManager::instance().GetRoleLevel(roleId))) : 0;
  curFgValue = 0;
  FightValueLbl->text = std::to_string(curFgValue);
  stopRoutine("countUp");
  startRoutine(countUp());
}
void PushOneKeyPanel::showModels() {
  UI_TransformExtension::DeleteAllChild(RolePos);
  UI_TransformExtension::DeleteAllChild(WeaponPos);
  if (auto model = RoleManager::instance().GetRoleModelWithWeapon(roleId)) {
    auto hero = UI_TransformExtension::AddChild(RolePos, model);
    if (auto moves = hero->get<UIAnimatorControl>()) moves->PlaySelect(roleId - 100, true, true, true);
  }
  auto weapon = EquipManagerV2::instance->GetEquipModel(EquipManagerV2::GetEquipidByRole(roleId), WeaponPos);
  if (auto parts = weapon ? weapon->get<UIWeaponModelController>() : nullptr) parts->SetPars(false);
}
Routine PushOneKeyPanel::countUp() {
  co_await realSeconds(panelAnis.empty() ? 0 : panelAnis.front()->duration);
  while (curFgValue < targetFgValue) {
    co_await endOfFrame();
    curFgValue = std::min(curFgValue + FightValueChangeSpeed, targetFgValue);
    FightValueLbl->text = std::to_string(curFgValue);
  }
}

// ---- Buying the upgrade --------------------------------------------------------------------------
void PushOneKeyPanel::OnBuyClick() {
  if (!wait_.isOver()) return Replies::reportAccidentalTap();
  auto& heroes = RoleManager::instance();
  constexpr PayPos pos{50};
  if (isAtMaxLevel(roleId)) return refuse("已满级");
  int price = heroes.getRoleAttr(roleId)->oneKeyUpgradePrice;
  PayTools::UpgradeMaxLevel(roleId, heroes.GetRoleMaxLevel(), price, pos,
                            [screen = Ref(this), hero = roleId](bool isBought) {
                              if (!isBought) return;
                              addMissingItems(EquipManagerV2::GetEquipidByRole(hero), 1);
                              if (screen && screen->object().isActive()) screen->OnBuyResult(true);
                            });
}
void PushOneKeyPanel::OnBuyResult(bool isBought) {
  if (!isBought) return;
  OnClose();
  RolesPanel::Show(roleId, true);
}
void PushOneKeyPanel::OnClose() {
  if (panelAnis.size() < 2) return Hide();
  panelAnis[1]->PlayForward();  // calls `CloseDelay` when it ends
}

}  // namespace game
