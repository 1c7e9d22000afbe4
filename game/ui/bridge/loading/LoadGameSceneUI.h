// The door between the scenes. It shuts over whatever is shown, and opens again on the menu; the run's interface has doors
// of its own. On the way into a run a bar goes on by itself, and tells when the run's scene may enter.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game {

class SimpleTweenAni;

class LoadGameSceneUI final : public Component {
 public:
  COMPONENT(LoadGameSceneUI, Component, text, isEnterGame, ForeDoorMoveAnis, BackDoorMoveAnis, ProgressObj,
            ProgressSlider, OpenPercent, CircleAnis, openFlagF, openFlagB, toPos, isShowing, uptime, targetProgress,
            progress, showSlider, showCircle, hidePanel)
  static inline Ref<LoadGameSceneUI> instance;
  // Into the run, or back to the menu: there to the heroes (toPos 1) or to the first screen (0).
  static void Show(bool _isEnterGame, int _toPos);
  static void Hide();
  static bool isThere() { return instance && instance->object().isActive(); }  // what opens now is cleared away
  void turnBack();            // there is no run to be entered: to the heroes
  static void ClearPanels();  // all others go, with what they hold

  Ref<Label> text;
  std::vector<Ref<SimpleTweenAni>> ForeDoorMoveAnis, BackDoorMoveAnis, CircleAnis;  // they shut from `from` to `to`
  Ref<SceneObject> ProgressObj;
  Ref<Slider> ProgressSlider;
  float OpenPercent = 0.8f;  // of the bar, at most 0.9: then the run's scene enters
  void onCreate() override;
  void onDestroy() override;
  void onFrame() override;

  // ---- At the end of the doors' ways ----
  void showSlider();
  void showCircle();
  void hidePanel();  // if they have opened

  bool isEnterGame = false, isShowing = false;  // is the bar going?
  bool openFlagF = false, openFlagB = false;    // does the run's scene enter; do the doors open?
  int toPos = 0;
  float uptime = 0, targetProgress = 0, progress = 0;  // shares of the bar
  float shutDuration() const;

 private:
  bool isShut() const { return object().isActive() && !openFlagB; }  // or about to be
  void initPage();
  void initDoorAnis();
  void open();
  void SetProgress(float);
  void OnMenuLoaded();
  void onHidden();
  int hearing = 0;
};

}  // namespace game
