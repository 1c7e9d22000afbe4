#pragma once
#include "engine/core/Names.h"
#include "engine/interface/Control.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

// Published when the player swipes far enough to turn a page, or presses A or D.
struct UISliderEvent : GameEvent {
  static constexpr const char* EvtTag = "UISliderEvent";
  explicit UISliderEvent(bool isRight) : GameEvent(EvtTag), isRight(isRight) {}
  bool isRight;
};
// Published repeatedly during a swipe, until it turns the page, and while A, D or the left or right arrow key is held.
struct UILittleSliderEvent : GameEvent {
  static constexpr const char* EvtTag = "UILittleSliderEvent";
  explicit UILittleSliderEvent(float sliderLength) : GameEvent(EvtTag), sliderLength(sliderLength) {}
  float sliderLength;  // pixels; positive towards the page on the right
};

// Lets the player turn pages by swiping or with the A and D keys.
// Swiping left turns to the page on the right.
class UIInputManager final : public Component {
 public:
  COMPONENT(UIInputManager, Component, mouseUp, angleValue, length, arrowSpeed, lockPos)
  Vec2 mouseUp{0, 1};       // the vertical direction; vertical swipes are ignored
  float angleValue = 0.6f;  // a swipe is ignored if at least this fraction of its length is vertical
  float length = 40;        // length of a swipe that turns a page, in pixels
  float arrowSpeed = 10;    // sliderLength of the events that are published while a key is held
  bool lockPos = false;     // set this to ignore the rest of the current swipe; it is reset automatically
  void onFrame() override;

  void OnLeftSlider() { turn(false); }
  void OnRightSlider() { turn(true); }
  void OnLittleSlider(float length);
  bool isTurningPage() const;  // whether the current touch has turned a page, or will do so in this frame

 private:
  bool isHorizontal(Vec2 way) const;
  bool turnsPage(Vec2 way) const;  // whether a swipe of this many pixels turns a page
  void turn(bool isRight);
  void processKeys();
  void processTouch();
  Vec2 mouse;               // where the touch began
  int finger = 0;           // the touch's ID
  bool _active = true;      // false if the current touch has already turned a page
  bool startTouch = false;  // whether `mouse` has been set
};

// Placed on a screen whose pages can be turned by swiping. A swipe that starts on a button turns the page and doesn't
// press the button, which would already belong to the next page.
class PageSwipe final : public Control {
 public:
  COMPONENT(PageSwipe, Control)
  bool blocksPointer() const override { return false; }
  bool acceptsDrag(Vec2 way) const override;
};

}  // namespace game
