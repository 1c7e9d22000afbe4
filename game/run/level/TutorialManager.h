// Runs the tutorial of the first level, which teaches the gestures. Until it is over, a swipe only has an effect if the
// tutorial asks for it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/run/level/Gesture.h"
#include "game/run/movement/SwipeDir.h"

namespace game {

class TutorialManager final : public Component {
 public:
  COMPONENT(TutorialManager, Component, slowTime, skipTotorial, isEnableInput, IsTutorial, isShowUI, showGesture,
            ShowTutorial, ShowTutorialTip, InputCorrect, EndTutorial)
  static Ref<TutorialManager> Instance();  // null if the scene has none
  void onFrame() override;                 // slows time down until the player makes the requested gesture

  void Initialize();
  bool IsTutorialByStoredSetting() const;
  void IsTutorialByStoredSetting(bool);
  void HandelInput(SwipeDir& swipe);  // changes `swipe` to `None` unless the tutorial asks for it
  void ShowTutorial(Gesture gesture, Ref<SceneObject> clickTarget);
  void ShowTutorialTip(std::string text, float seconds);
  void InputCorrect();  // closes the prompt and ends the slow motion
  void EndTutorial();

  float slowTime = 1;
  bool skipTotorial = false;
  bool isEnableInput = false;  // whether the tutorial is waiting for `showGesture`; also set to true when it ends
  bool IsTutorial = false;
  bool isShowUI = false;
  Gesture showGesture = Gesture::Left;

 private:
  bool canPlayerRespond() const;
  float timeScale_ = 1;   // used while the tutorial is waiting for a gesture
  float promptTime_ = 0;  // seconds of real time since the gesture was requested, without pauses
};

// ---- Triggers on the road. They fire once each time they are enabled. ----
class TutorialShow final : public Component {
 public:
  COMPONENT(TutorialShow, Component, gesture, clickTarget, isTriggered)
  void onEnable() override { isTriggered = false; }
  void onTriggerEnter(Ref<Collider>) override;
  Gesture gesture = Gesture::Left;
  Ref<SceneObject> clickTarget;
  bool isTriggered = false;
};
class TutorialEnd final : public Component {
 public:
  COMPONENT(TutorialEnd, Component, isTriggered)
  void onEnable() override { isTriggered = false; }
  void onTriggerEnter(Ref<Collider>) override;
  bool isTriggered = false;
};

}  // namespace game
