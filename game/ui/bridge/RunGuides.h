// Shows instructions for the player during a run.
#pragma once
#include "game/common/Common.h"

namespace game {

class TutorialUI;
enum class Gesture : int;
enum class ShootTutorialStep : int;

class RunGuides {
 public:
  // ---- Gestures and tips ----
  // Returns false if the tutorial panel can't be opened.
  static bool ShowGesture(Gesture, Ref<SceneObject> clickTarget, float seconds);
  static void ShowRunTip(const std::string& text, float seconds);  // only shows the text before the first "_"
  static void HideGesture();                                       // also hides tips

  // ---- Instructions for fights ----
  // These functions show instructions and slow the run to a stop. When the instructions disappear, the run continues
  // and `onDone` is called. The functions return false if nothing is shown.
  static bool ShowShootingGuide(ShootTutorialStep, CallBack_Void onDone);
  static bool ShowWeakPointGuide(Ref<SceneObject> point, CallBack_Void onDone);

 private:
  static Ref<TutorialUI> openTutorial();
  static inline Ref<TutorialUI> tutorialUI;
};

}  // namespace game
