// The common library's log: three kinds of lines, each switched on its own and off at first. Where this
// header is included, the engine's own log is engine::Log.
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

  static void SetPrintLogTypes(PrintLogLevel type);  // any sum of the levels
  static void d(const std::string& message);
  static void w(const std::string& message);
  static void e(const std::string& message);
  static void e(const std::exception_ptr&);  // std::current_exception(); nothing for none
};

}  // namespace game
