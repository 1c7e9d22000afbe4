// The engine's log. Listeners receive every line; the last ones are kept for the console.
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
  static void warning(std::string_view);  // the same one again: its 2nd, 4th, 8th … time is told
  static void error(std::string_view);
  // Logs the exception being handled. One that returns every frame is told at its 1st, 2nd, 4th, 8th … time.
  static void exception(std::string_view where);

  static int listen(Listener);  // gives the id for `unlisten`
  static void unlisten(int id);
  static std::vector<LogLine> last(size_t count);
  static void toStandardError(LogLevel least);  // what is also printed there; Warning at first

 private:
  static void add(LogLevel, std::string_view);
};

}  // namespace engine
