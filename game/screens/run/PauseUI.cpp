#include "game/screens/run/PauseUI.h"

#include "engine/interface/Label.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/run/level/RunKeeper.h"
#include "game/screens/common/Screens.h"
#include "game/screens/heroes/RoleUpgradePanel.h"
#include "game/screens/run/GameRunUI.h"
#include "game/screens/run/HeroOnStage.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/loading/LoadGameSceneUI.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(PauseUI)

void PauseUI::Show(EnterPauseType type, int remainHealth) {
  UIManager::instance->ShowPanel(PanelNames::GamePausePanel());
  if (!instance) return;
  instance->enterType = type;
  instance->health = remainHealth;
  instance->RefreshPage();
}
void PauseUI::onFrame() {  // closes the panel if another screen has resumed the run or the run has ended
  bool shouldClose = KVUIInterface::instance->IsGameRunState() || RunKeeper::hasEnded();
  if (shouldClose) UIManager::instance->HidePanel(PanelNames::GamePausePanel());
}
void PauseUI::RefreshPage() {
  int role = GameDataManager::getCurrentRoleId();
  currentCoin->text = std::to_string(GameDataManager::getVali(G_DataType::Coin_Collection));
  currentKill->text = std::to_string(GameDataManager::getVali(G_DataType::Tmp_Data1));
  if (health == 0)
    if (auto full = RoleManager::instance().getRoleLevelAttr(role, RoleManager::instance().GetRoleLevel(role)))
      health = int(full->blood);
  showHealth(health);
  putHeroOnStage(rolePos, Pose::Idle);
}
void PauseUI::showHealth(int hearts) {
  health = hearts;
  currentDistance->text = std::to_string(health);
}
void PauseUI::ContinueGame() {
  playClickSound();
  UIManager::instance->HidePanel(PanelNames::GamePausePanel());
  if (GameRunUI::instance) GameRunUI::instance->ShowPauseTimeCount();
}
void PauseUI::openBackMainPanel() {
  playClickSound();
  showPanel(PanelNames::BackMainPanel, priorityAbove(500));
}
void PauseUI::OnMenu() { LoadGameSceneUI::Show(false, 0); }
void PauseUI::OnMeneuConfirm(bool result) {
  if (!result) return;
  playClickSound();
  LoadGameSceneUI::Show(false, 1);
}
void PauseUI::OnUpgradeRole() {
  playClickSound();
  RoleUpgradePanel::Show(GameDataManager::getCurrentRoleId());
}

}  // namespace game
