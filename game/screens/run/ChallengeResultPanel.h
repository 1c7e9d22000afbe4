// The end of a challenge, and the way out of a run's pause.
#pragma once
#include "game/progression/levels/SpecialLevelConfig.h"
#include "game/ui/framework/IptvPanel.h"

namespace engine {
class Button;
class Label;
class Slider;
}  // namespace engine

namespace game {

class ChallengeResultPanel final : public IptvPanel {
 public:
  COMPONENT(ChallengeResultPanel, IptvPanel, (PercentLbl, "needed"), (PercentSlider, "needed"),
            (SuccessTitel, "needed"), (FailTitle, "needed"), (continueBtn, "needed"), curChId, targetPercent, success,
            OnClose, OnCotinue, OnClickChest)
  static inline Ref<ChallengeResultPanel> instance;
  Ref<Label> PercentLbl;
  Ref<Slider> PercentSlider;
  Ref<SceneObject> SuccessTitel, FailTitle;
  Ref<Button> continueBtn;
  int curChId = 0;
  float targetPercent = 0;  // of the times that it is to be won; the bar moves there
  bool success = false;
  void onCreate() override { instance = this; }
  void onFrame() override;

  static void Show(bool isSuccess, int depth);  // once a run: a success pays its coins and is counted
  static void Hide();
  void OnClose();
  void OnCotinue();
  void OnClickChest();

 private:
  void initPage();
  void payCoins() const;
  bool isComplete() const;
  std::shared_ptr<SpecialLevelConfig> sLevelCfg;  // none without a challenge
};

class BackMenuUI final : public IptvPanel {  // does he leave the run? Its coins are his
 public:
  COMPONENT(BackMenuUI, IptvPanel, OnConfirm, OnClose, UpdateRole)
  void OnConfirm();
  void OnClose();
  Routine UpdateRole();  // the menu's stage shows the chosen hero, a second later
};

class GamePushPanel final : public IptvPanel {  // only the way back
 public:
  COMPONENT(GamePushPanel, IptvPanel, modelPos, OnMenu)
  Ref<SceneObject> modelPos;
  void OnMenu();
};

}  // namespace game
