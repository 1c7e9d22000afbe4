// Global information about the running program.
#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace engine {

ENUM(Platform, Desktop, Android, IPhone, TvBox)

struct Program {
  RECORD(Program, platform, isPlaying, isDebugBuild, hasQuit)
  static inline Platform platform = Platform::Desktop;
  static inline bool isPlaying = true;  // set it to false to edit levels instead of playing them
  static inline bool isDebugBuild = false;
  static inline bool hasQuit = false;  // if true, the window closes; in console mode, the program keeps running
  static void quit() { hasQuit = true; }
};

}  // namespace engine
