// Connects text fields with the keyboard.
//
// A text field calls `open` when editing starts and `close` when it ends. In between, the platform code shows the
// device's on-screen keyboard or, if that isn't available, lets the window receive the text.
#pragma once
#include <string>

#include "engine/core/SceneObject.h"

namespace engine {

struct Keyboard {
  RECORD(Keyboard, taker, text, most, editsText, isTyping)
  static inline Ref<SceneObject> taker;  // the object that receives the text; null if no text is being edited
  static inline std::string text;        // the text that the on-screen keyboard edits
  static inline int most = 0;            // maximum length in characters
  // Set by the platform code. If true, the on-screen keyboard edits `text` itself. If false, the text field must add
  // the characters of `Input::typed`.
  static inline bool editsText = false;

  static bool isTyping() { return bool(taker); }  // if true, `Input::isDown` and `wasPressed` ignore character keys
  static void open(const Ref<SceneObject>& by, std::string with, int letters) {
    taker = by, text = std::move(with), most = letters;
    editsText = false;
  }
  static void close() { taker = nullptr; }
};

}  // namespace engine
