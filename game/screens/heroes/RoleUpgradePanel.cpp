#include "game/screens/heroes/RoleUpgradePanel.h"

#include "engine/interface/Label.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/screens/common/Screens.h"
#include "game/screens/gear/CharacterWidgets.h"
#include "game/screens/heroes/HeroLevels.h"
#include "game/screens/run/GameRessurectPanel.h"
#include "game/screens/showroom/UIAnimatorControl.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/IptvManager.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(RoleUpgradePanel)

// Only the first upgrade of the first hero is free.
static bool isFree(int role) { return role == 100 && HeroLevels{role}.level() == 1; }
static void logPress(const char* button) { LogSender::Press("人物升级页面", button); }

void RoleUpgradePanel::Show(int roleId) {
  auto screen = showScreen<RoleUpgradePanel>(PanelNames::RoleUpgradePanel(), priorityAbove(500));
  if (!screen) return;
  screen->roleID = roleId;
  screen->initPage();
}
void RoleUpgradePanel::onCreate() {
  instance = this;
  GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, {this, &RoleUpgradePanel::OnItemUpgrade});
}
void RoleUpgradePanel::initPage() {
  setVisible(UpgradeEffect, false);
  createModel();
  RefrePage();
}
void RoleUpgradePanel::createModel() {
  if (roleModel) destroy(roleModel);
  playerAni = nullptr;
  auto model = RoleManager::instance().GetRoleModelWithWeapon(roleID);
  if (!model) return;
  roleModel = UI_TransformExtension::AddChild(rolePos, model);
  UI_TransformExtension::SetRecursivelyLayer(roleModel, Layer::UI);
  playerAni = roleModel->get<UIAnimatorControl>();
  if (playerAni) playerAni->PlayIdle(roleID);
}
void RoleUpgradePanel::RefrePage() {
  HeroLevels hero{roleID};
  int level = hero.level();
  NameText->text = ItemManager::instance->GetItem(roleID)->name;
  setVisible(fingerObj, isFree(roleID) && !DataController::IsIPTV);  // on TVs, IptvManager shows a pointing finger
  setVisible(upgradeObj, hero.canUpgrade());
  setVisible(maxObj, !hero.canUpgrade());
  if (!hero.canUpgrade()) return;
  for (auto& pips : {CurHp, CurDmg}) pips->UpdateHearts(level);
  for (auto& pips : {NextHp, NextDmg}) pips->UpdateHearts(level + 1);
  upgradePrice->Refresh([hero] { return hero.nextLevelPrice(); }, "");
  oneKeyPeice->Refresh([hero] { return hero.maxLevelPriceId(); }, roleID, DataController::AddButtonWord(false),
                       ChargeType::ONEKEY_UPGRADE);
}

// ---- Buttons and events --------------------------------------------------------------------------
static void updateReviveHint() {
  if (auto& revive = GameRessurectPanel::instance) revive->ResetMaskAndFinger();
}
void RoleUpgradePanel::OnUpgrade() {
  playClickSound();
  logPress("购买人物升级按钮");
  auto& remote = IptvManager::Instance;
  if (isFree(roleID) && remote) remote->Up();  // selects the close button, because the next upgrade may cost money
  HeroLevels hero{roleID};
  if (hero.canUpgrade())
    PayTools::UpgradeItem(roleID, hero.nextLevelPriceId(), hero.level() + 1, PayPos::升级界面, nullptr);
  updateReviveHint();
}
void RoleUpgradePanel::OnMaxUpgrade() {
  playClickSound();
  logPress("购买人物一键升级按钮");
  HeroLevels hero{roleID};
  if (hero.canUpgrade())
    PayTools::UpgradeMaxLevel(roleID, hero.maxLevel, hero.maxLevelPriceId(), PayPos::升级界面, nullptr);
  updateReviveHint();
}
void RoleUpgradePanel::OnClose() {
  playClickSound();
  hidePanel(PanelNames::RoleUpgradePanel());
  updateReviveHint();  // the revive screen should stop suggesting an upgrade, even if the player hasn't bought one
}
void RoleUpgradePanel::OnItemUpgrade(Ref<Object>, const GameEvent&) {
  if (!object().isActive()) return;
  RefrePage();
  if (MusicManager::instance) MusicManager::instance->PlayRoleUpgrade(roleID);
  if (playerAni) playerAni->PlayUpgrade(roleID);
  replay(UpgradeEffect);
}

}  // namespace game
