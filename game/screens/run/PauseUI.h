#pragma once
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Label;
}

namespace game {

ENUM(EnterPauseType, PauseSuccess = 1, PauseFail)

class PauseUI final : public IptvPanel {  // the run's pause screen
 public:
  COMPONENT(PauseUI, IptvPanel, currentCoin, currentDistance, currentKill, rolePos, enterType, health, RefreshPage,
            ContinueGame, OnClose, OnMenu, OnMeneuConfirm, OnUpgradeRole, openBackMainPanel)
  static inline Ref<PauseUI> instance;
  Ref<Label> currentCoin, currentKill;
  Ref<Label> currentDistance;  // shows the hero's health, despite its name
  Ref<SceneObject> rolePos;
  EnterPauseType enterType = EnterPauseType::PauseSuccess;
  int health = 0;  // in hearts; 0 means full health
  void onCreate() override { instance = this; }
  void onFrame() override;

  static void Show(EnterPauseType, int remainHealth);
  void RefreshPage();
  void showHealth(int hearts);
  void ContinueGame();  // starts the countdown after which the run continues
  void OnClose() { ContinueGame(); }
  void openBackMainPanel();          // asks whether to leave the run; if confirmed, grants the run's coins
  void OnMenu();                     // leaves the run immediately, without granting its coins; not used by the game
  void OnMeneuConfirm(bool result);  // goes to the hero screen if `result` is true; not used by the game
  void OnUpgradeRole();
  void OnUpgrade() {}
};

}  // namespace game
