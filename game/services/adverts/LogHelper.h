// Logging for the advert module. Most messages are disabled by default. These console commands show them:
//
//   set LogHelper.openLog true
//   log
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct LogHelper {
  RECORD(LogHelper, openLog, useSDKLog)
  static inline bool openLog = false;
  static inline bool useSDKLog = false;  // writes to the advert service's log instead of the game's
  static void logI(const std::string& text);
  static void logE(const std::string& text);
  static void logAlways(const std::string& text);  // logs the text even if `openLog` is false
};

}  // namespace game
