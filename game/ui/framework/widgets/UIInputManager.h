#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

struct UISliderEvent : GameEvent {  // a page is turned
  static constexpr const char* EvtTag = "UISliderEvent";
  explicit UISliderEvent(bool isRight) : GameEvent(EvtTag), isRight(isRight) {}
  bool isRight;
};
struct UILittleSliderEvent : GameEvent {  // a finger is on its way to that
  static constexpr const char* EvtTag = "UILittleSliderEvent";
  explicit UILittleSliderEvent(float sliderLength) : GameEvent(EvtTag), sliderLength(sliderLength) {}
  float sliderLength;
};

// Swipes to the side, A, D and the arrows turn pages. A finger that moves to the left turns to the right.
class UIInputManager final : public Component {
 public:
  COMPONENT(UIInputManager, Component, mouseUp, angleValue, length, arrowSpeed, lockPos)
  Vec2 mouseUp{0, 1};
  float angleValue = 0.6f;  // how much of a swipe may go along `mouseUp`
  float length = 40;        // pixels that turn a page
  float arrowSpeed = 10;
  bool lockPos = false;  // the finger on the screen counts anew
  void onFrame() override;

  void OnLeftSlider() { turn(false); }
  void OnRightSlider() { turn(true); }
  void OnLittleSlider(float length);

 private:
  void turn(bool isRight);
  void readKeys();
  void readTouch();
  Vec2 mouse;           // where the touch began
  bool _active = true;  // it has turned no page yet
  bool startTouch = false;
};

}  // namespace game
