// What the running program is, for whoever has to ask.
#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace engine {

ENUM(Platform, Desktop, Android, IPhone, TvBox)

struct Program {
  RECORD(Program, platform, isPlaying, isDebugBuild, hasQuit)
  static inline Platform platform = Platform::Desktop;
  static inline bool isPlaying = true;  // false in edit mode, where scenes are made
  static inline bool isDebugBuild = false;
  static inline bool hasQuit = false;  // the player has left: the window closes, the console plays on
  static void quit() { hasQuit = true; }
};

}  // namespace engine
