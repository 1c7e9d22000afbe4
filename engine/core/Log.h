// The engine's log. Listeners receive every line. The console command `log` shows the most recent lines.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace engine {

ENUM(LogLevel, Info, Warning, Error)

struct LogLine {
  RECORD(LogLine, level, text)
  LogLevel level = LogLevel::Info;
  std::string text;
};

class Log {
 public:
  using Listener = std::function<void(LogLevel, std::string_view)>;
  static void info(std::string_view);
  static void warning(std::string_view);  // a repeated warning is only logged the 1st, 2nd, 4th, 8th … time
  static void error(std::string_view);
  // Logs the exception that is currently being handled. `where` says what failed. A repeated exception is only logged
  // the 1st, 2nd, 4th, 8th … time.
  static void exception(std::string_view where);

  static int addListener(Listener);  // returns an ID for `removeListener`
  static void removeListener(int id);
  static std::vector<LogLine> last(size_t count);
  // Also prints lines at this level or above to stderr; default: Warning.
  static void setMinPrintedLevel(LogLevel least);

 private:
  static void add(LogLevel, std::string_view);
};

}  // namespace engine
