// Touches, the mouse and keys: the state of the frame.
//
// Whatever is fed, by the window or the console, takes effect together at the start of the next frame and holds
// for the whole of it. Nothing gets lost between two frames: a touch or key that comes and goes in between is there for
// one frame and ends in the next. Places are pixels of the screen, y from the bottom.
#pragma once
#include "engine/core/Math.h"

namespace engine {

// The values are the key codes that content and settings may hold. A device's back key is Escape; a TV remote's
// confirm key comes as Confirm or as a joystick's first button.
ENUM(Key, None, Backspace = 8, Tab = 9, Confirm = 10, Return = 13, Escape = 27, Back = 27, Space = 32, Digit0 = 48,
     Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, A = 97, B, C, D, E, F, G, H, I, J, K, L, M,
     N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Delete = 127, Up = 273, Down, Right, Left, Home = 278, End, F1 = 282, F2,
     F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, RightShift = 303, LeftShift, RightControl, LeftControl, RightAlt,
     LeftAlt, Menu = 319, JoystickButton0 = 330, JoystickButton1, Joystick1Button0 = 350, Joystick1Button1)

ENUM(TouchPhase, Began, Moved, Stationary, Ended, Cancelled)

struct Touch {
  RECORD(Touch, id, phase, position, delta)
  int id = 0;
  TouchPhase phase = TouchPhase::Began;
  Vec2 position, delta;  // delta: since the frame before
};

class Input {
 public:
  RECORD(Input, isMultiTouch, touches, pointer, isPointerDown, releaseAll)

  // ---- Touches in the order in which they began; the mouse with its left button down is one, too ----
  static const std::vector<Touch>& touches();
  static int touchCount() { return int(touches().size()); }
  static bool isMultiTouch;  // if not, fingers beside the first are ignored

  // ---- One pointer: the first touch, or the mouse, which has a place without a button, too ----
  static Vec2 pointer();        // stays where it was last
  static bool isPointerDown();  // true in the frame of the press, false in that of the release
  static bool wasPointerPressed();
  static bool wasPointerReleased();

  // ---- Keys; those of letters, digits and the like are up while somebody types (Keyboard.h) ----
  static bool isDown(Key);
  static bool wasPressed(Key);  // in this frame; a held key counts once
  static bool wasReleased(Key);
  static const std::string& typed();  // text of this frame, as the keyboard's layout gives it

  // When the present row of quick presses began, each at most half a second behind the one before, of the same key or at
  // the same place; now, if there is none. What has appeared since then may stand where something else was meant.
  static double rowBegan();
  static bool isRowOlderThan(double moment);  // one goes on that had begun by then

  // ---- Feeding ----
  static void key(Key, bool down);
  static bool key(std::string_view name, bool down);  // "Left", "escape", "a"; false if there is none
  static void type(std::string_view text);
  static void touch(int id, TouchPhase, Vec2 position);
  static void hover(Vec2 position);                       // the mouse without its button
  static void swipe(Vec2 from, Vec2 to, int frames = 4);  // a finger that moves there over so many frames
  static void releaseAll();  // the program lost the focus: touches are cancelled, keys go up
};

}  // namespace engine
