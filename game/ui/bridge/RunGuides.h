// What teaches the player during a run.
#pragma once
#include "game/common/Common.h"

namespace game {

class TutorialUI;
enum class Gesture : int;
enum class ShootTutorialStep : int;

class RunGuides {
 public:
  // ---- Gestures and tips, on a panel of their own ----
  static bool ShowGesture(Gesture, Ref<SceneObject> clickTarget, float seconds);  // false, logged: there is no panel
  static void ShowRunTip(const std::string& text, float seconds);                 // "_" parts its pages
  static void HideGesture();                                                      // a tip, too

  // ---- Guides that halt a run which is shot through; `onDone`: the player has followed. False: none is shown ----
  static bool GuideShooting(ShootTutorialStep, CallBack_Void onDone);
  static bool GuideToWeakPoint(Ref<SceneObject> point, CallBack_Void onDone);

 private:
  static Ref<TutorialUI> openTutorial();
  static inline Ref<TutorialUI> tutorialUI;
};

}  // namespace game
