// Writes messages to the engine's log if their level is switched on. By default, all three levels are off.
//
// In files that include this header, `Log` means this class; write `engine::Log` for the engine's log.
#pragma once
#include <exception>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(PrintLogLevel, NONE = 0, Debug = 1, Warining = 2, Error = 4, ALL = 7)

class Log final : public Component {
 public:
  COMPONENT(Log, Component, isShownDebug, isShownWarning, isShowError, SetPrintLogTypes)
  static inline bool isShownDebug = false, isShownWarning = false, isShowError = false;
  void onCreate() override;

  // `type` can be a sum of levels, such as PrintLogLevel(5) for Debug and Error.
  static void SetPrintLogTypes(PrintLogLevel type);
  static void d(const std::string& message);
  static void w(const std::string& message);
  static void e(const std::string& message);
  static void e(const std::exception_ptr&);  // pass std::current_exception(); a null pointer is ignored
};

}  // namespace game
