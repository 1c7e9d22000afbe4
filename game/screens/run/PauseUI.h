#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}

namespace game {

ENUM(EnterPauseType, PauseSuccess = 1, PauseFail)

class PauseUI final : public IptvPanel {  // covers a run that the player has paused
 public:
  COMPONENT(PauseUI, IptvPanel, currentCoin, currentDistance, currentKill, rolePos, enterType, health, RefreshPage,
            ContinueGame, OnClose, OnMenu, OnMeneuConfirm, OnUpgradeRole, openBackMainPanel)
  static inline Ref<PauseUI> instance;
  Ref<Label> currentCoin, currentKill;
  Ref<Label> currentDistance;  // shows the health
  Ref<SceneObject> rolePos;
  EnterPauseType enterType = EnterPauseType::PauseSuccess;
  int health = 0;  // 0: all that the hero can have
  void onCreate() override { instance = this; }
  void onFrame() override;

  static void Show(EnterPauseType, int remainHealth);
  void RefreshPage();
  void showHealth(int hearts);
  void ContinueGame();  // after the 3-2-1
  void OnClose() { ContinueGame(); }
  void openBackMainPanel();          // which asks, and keeps the run's coins
  void OnMenu();                     // at once, and without them
  void OnMeneuConfirm(bool result);  // to the heroes
  void OnUpgradeRole();
  void OnUpgrade() {}
};

}  // namespace game
