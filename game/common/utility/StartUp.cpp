#include "game/common/utility/StartUp.h"

#include <map>

#include "game/common/log/VelkarLog.h"

namespace game {

// The map is a local variable, so that it exists when static StartUp objects add their steps before `main` is called.
static std::map<StartStep, CallBack_Void>& steps() {
  static std::map<StartStep, CallBack_Void> all;
  return all;
}

StartUp::StartUp(StartStep step, CallBack_Void start) { steps()[step] = std::move(start); }

static void runStep(std::string_view name, const CallBack_Void& start) {
  if (!start) return VelkarLog::Log("start-up", name, "skipped");
  VelkarLog::Log("start-up", name);
  try {
    start();
  } catch (const std::exception& e) { VelkarLog::Error("start-up", name, e.what()); }
}
void StartUp::run() {
  for (auto [name, value] : typeOf<StartStep>()->names) {
    auto step = steps().find(StartStep(value));
    runStep(name, step == steps().end() ? nullptr : step->second);
  }
}

}  // namespace game
