#include "game/common/log/Log.h"

#include "engine/core/Log.h"

namespace game {

REGISTER(Log)

void Log::onCreate() { object().keepOnLoad(); }

void Log::SetPrintLogTypes(PrintLogLevel type) {
  auto has = [type](PrintLogLevel level) { return (int(type) & int(level)) != 0; };
  isShownDebug = has(PrintLogLevel::Debug);
  isShownWarning = has(PrintLogLevel::Warining);
  isShowError = has(PrintLogLevel::Error);
}

void Log::d(const std::string& message) {
  if (isShownDebug) engine::Log::info(message);
}
void Log::w(const std::string& message) {
  if (isShownWarning) engine::Log::warning(message);
}
void Log::e(const std::string& message) {
  if (isShowError) engine::Log::error(message);
}
void Log::e(const std::exception_ptr& problem) {
  if (!problem) return;
  try {
    std::rethrow_exception(problem);
  } catch (const std::exception& x) { e(x.what()); } catch (...) {
    e("unknown exception");
  }
}

}  // namespace game
