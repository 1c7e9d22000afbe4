// The advert module's own log lines: silent unless somebody looks for a fault.
//
//   set LogHelper.openLog true         in the console; then `log`
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct LogHelper {
  RECORD(LogHelper, openLog, useSDKLog)
  static inline bool openLog = false;
  static inline bool useSDKLog = false;  // into the service's log instead of the game's
  static void logI(const std::string& text);
  static void logE(const std::string& text);
  static void logFault(const std::string& text);  // also while the log is closed
};

}  // namespace game
