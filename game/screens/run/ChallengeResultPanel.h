// Shows the result of a challenge. This file also declares two small panels that lead from a run back to the menu.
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
  float targetPercent = 0;  // wins as a fraction of the wins required; the progress bar moves towards it
  bool success = false;
  void onCreate() override { instance = this; }
  void onFrame() override;

  // Call this only once per run, because each success counts as a win. A success also grants the run's coins.
  static void Show(bool isSuccess, int depth);
  static void Hide();
  void OnClose();
  void OnCotinue();
  void OnClickChest();

 private:
  void initPage();
  void grantRunCoins() const;
  bool isComplete() const;
  std::shared_ptr<SpecialLevelConfig> sLevelCfg;  // null if the run wasn't a challenge
};

class BackMenuUI final : public IptvPanel {  // asks whether to leave the run; if confirmed, grants the run's coins
 public:
  COMPONENT(BackMenuUI, IptvPanel, OnConfirm, OnClose, UpdateRole)
  void OnConfirm();
  void OnClose();
  Routine UpdateRole();  // makes `StartSceneCtrl` show the selected hero; not used by the game
};

class GamePushPanel final : public IptvPanel {  // has a button that returns to the hero screen; not used by the game
 public:
  COMPONENT(GamePushPanel, IptvPanel, modelPos, OnMenu)
  Ref<SceneObject> modelPos;
  void OnMenu();
};

}  // namespace game
