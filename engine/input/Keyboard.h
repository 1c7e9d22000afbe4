// Typing: who takes text, and through which keyboard. The platform opens the device's own as soon as there is a taker
// and closes it afterwards; on the desktop letters only then pass through the system's input methods.
#pragma once
#include <string>

#include "engine/core/SceneObject.h"

namespace engine {

struct Keyboard {
  RECORD(Keyboard, taker, text, most, editsText, isTyping)
  static inline Ref<SceneObject> taker;
  static inline std::string text;  // the taker's
  static inline int most = 0;      // letters
  // By the platform: a device's keyboard keeps `text` up to date itself. Else letters come as `Input::typed`.
  static inline bool editsText = false;
  static inline bool isWantedByTools = false;  // a developer's panel takes letters

  static bool isTyping() { return bool(taker); }  // such keys are letters now, and steer nothing
  static void open(const Ref<SceneObject>& by, std::string with, int letters) {
    taker = by, text = std::move(with), most = letters;
    editsText = false;
  }
  static void close() { taker = nullptr; }
};

}  // namespace engine
