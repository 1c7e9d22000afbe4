#include "game/common/utility/NewDay.h"

#include <algorithm>
#include <optional>

#include "engine/core/Log.h"
#include "game/common/utility/DateUtil.h"

namespace game {

namespace {

struct Daily {
  std::optional<Ref<Component>> who;  // the component that owns the callback; if not set, the callback is never removed
  CallBack_Void begin;
  bool isDestroyed() const { return who && !*who; }
  bool isActive() const { return !who || (*who && (*who)->isLive()); }
};
std::vector<Daily> all;  // in the order they were added
DateTime today;

void checkForNewDay() {
  if (all.empty() || DateUtil::IsToday(today)) return;
  today = DateUtil::Today();
  for (auto& daily : std::vector(all)) {  // a copy, because callbacks may add others
    if (!daily.isActive()) continue;
    try {
      daily.begin();
    } catch (...) { engine::Log::exception("starting a new day"); }
  }
}
// Each frame, this runs before JavaBridge delivers messages, so that a payment result that arrives after midnight
// counts for the new day.
[[maybe_unused]] const bool isRegistered = (world.addStageCallback(World::Begin, checkForNewDay, -100), true);

void add(const Daily& daily) {
  if (all.empty()) today = DateUtil::Today();
  std::erase_if(all, [](auto& other) { return other.isDestroyed(); });
  auto known = std::ranges::find_if(all, [&](auto& other) { return daily.who && other.who == daily.who; });
  known == all.end() ? all.push_back(daily) : void(*known = daily);
  daily.begin();
}

}  // namespace

void onNewDay(CallBack_Void begin) { add({{}, std::move(begin)}); }
void onNewDay(const Ref<Component>& who, CallBack_Void begin) { add({who, std::move(begin)}); }

}  // namespace game
