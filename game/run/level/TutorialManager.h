// The first level teaches the gestures: swipes count only when one is asked for.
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
  static Ref<TutorialManager> Instance();  // the scene's, or none
  void onFrame() override;                 // slows time while a gesture is asked for

  void Initialize();
  bool IsTutorialByStoredSetting() const;
  void IsTutorialByStoredSetting(bool);
  void HandelInput(SwipeDir& swipe);  // a swipe that isn't asked for becomes none
  void ShowTutorial(Gesture gesture, Ref<SceneObject> clickTarget);
  void ShowTutorialTip(std::string text, float seconds);
  void InputCorrect();  // closes the prompt: time goes on as ever
  void EndTutorial();

  float slowTime = 1;
  bool skipTotorial = false;
  bool isEnableInput = false;  // the asked gesture is awaited
  bool IsTutorial = false;
  bool isShowUI = false;
  Gesture showGesture = Gesture::Left;

 private:
  bool canBeAnswered() const;
  float pace_ = 1;  // of time, while a gesture is asked for
};

// ---- On the road: each once an activation ----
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
