// The state of touches, the mouse and keys in the current frame.
//
// Events from the window or from console commands are queued and take effect at the start of a frame, never in the
// middle of one. If a touch or key press begins and ends between two frames, it isn't lost: it is reported as begun in
// one frame and as ended in the next. Positions are in screen pixels, with the origin at the bottom left.
#pragma once
#include "engine/core/Math.h"

namespace engine {

// Content files use these names. A device's back key is reported as Escape, and the confirm key of a TV remote as
// either Confirm or the first joystick button.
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
  Vec2 position;
  Vec2 delta;  // movement since the previous frame
};

class Input {
 public:
  RECORD(Input, isMultiTouch, touches, pointer, isPointerDown, releaseAll)

  // ---- Touches, oldest first. The mouse counts as a touch while its left button is down. ----
  static const std::vector<Touch>& touches();
  static int touchCount() { return int(touches().size()); }
  static bool isMultiTouch;  // if false, new touches are ignored while a finger is touching the screen

  // ---- The pointer: the oldest touch or, if there is none, the mouse ----
  static Vec2 pointer();        // keeps its position when the last finger is lifted
  static bool isPointerDown();  // true in the frame of the press, false in the frame of the release
  static bool wasPointerPressed();
  static bool wasPointerReleased();

  // ---- Keys. While the player types text (see Keyboard.h), `isDown` and `wasPressed` ignore character keys. ----
  static bool isDown(Key);
  static bool wasPressed(Key);  // whether the key went down in this frame; key repeat is ignored
  static bool wasReleased(Key);
  static bool wasTapped();  // whether any touch has ended or any key went down, which is when buttons react
  // The text entered in this frame, in UTF-8. While Backspace is held, it contains "\b" for each character to delete.
  static const std::string& typed();

  // Real seconds for judging how quickly the player presses after another press or a change on the screen. A frame
  // counts for at most 0.1 seconds, because in a longer one, nothing changes, and presses are noticed only after it.
  static double now();

  // ---- Queueing events for the next frame ----
  static void key(Key, bool down);
  static bool key(std::string_view name, bool down);  // ignores the case of the name; returns false if it is unknown
  static void type(std::string_view text);
  static void touch(int id, TouchPhase, Vec2 position);
  static void hover(Vec2 position);                       // moves the mouse while its button is up
  static void swipe(Vec2 from, Vec2 to, int frames = 4);  // simulates a finger that moves for `frames` frames
  static void cancelTouches();
  static void releaseAll();  // cancels all touches and releases all keys
};

}  // namespace engine
