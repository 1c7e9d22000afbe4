// The loading screen between the menu and a run: a pair of doors that close over everything, and a progress bar. After
// a run, the doors open again when the menu has been loaded. Before a run, this screen is removed when the run has been
// loaded, and similar doors on the run's screen (GameRunUI) open. In the TV-box edition, the doors are simply shown and
// hidden.
//
// Before a run, the bar also advances by itself. The run starts when the bar has reached OpenPercent and the scene has
// been loaded.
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
  // Shows the loading screen. If `_isEnterGame` is false, this also leaves the run and loads the menu. The menu opens
  // with the hero screen if `_toPos` is 1 and the run wasn't a race. Otherwise, it opens with the title screen.
  static void Show(bool _isEnterGame, int _toPos);
  static void Hide();
  // Returns whether the loading screen is shown. Panels that are opened during this time may be closed again.
  static bool isShown() { return instance && instance->object().isActive(); }
  void returnToHeroScreen();  // loads the menu again; called if the run can't be loaded
  static void ClearPanels();  // destroys all other panels

  Ref<Label> text;
  // These animations are played when the doors close, and in reverse when they open.
  std::vector<Ref<SimpleTweenAni>> ForeDoorMoveAnis, BackDoorMoveAnis, CircleAnis;
  Ref<SceneObject> ProgressObj;
  Ref<Slider> ProgressSlider;
  float OpenPercent = 0.8f;  // progress required before the run may start; at most 0.9
  void onCreate() override;
  void onDestroy() override;
  void onFrame() override;

  // ---- Called when the doors have stopped moving ----
  void showSlider();
  void showCircle();
  void hidePanel();  // destroys this panel if the doors have opened

  bool isEnterGame = false;  // true before a run, false after it
  bool isShowing = false;    // whether the bar is visible
  bool openFlagF = false;    // whether the run may start
  bool openFlagB = false;    // whether the doors are opening or have opened
  int toPos = 0;             // see `Show`
  // Progress from 0 to 1. `uptime` increases with time. The other two also depend on how much has been loaded.
  float uptime = 0, targetProgress = 0, progress = 0;
  float closingDuration() const;  // how long the doors take to close, in seconds

 private:
  bool isClosedOrClosing() const { return object().isActive() && !openFlagB; }
  void initPage();
  void initDoorAnis();
  void open();
  void SetProgress(float);
  void OnMenuLoaded();
  void onHidden();
  int subscription = 0;
};

}  // namespace game
