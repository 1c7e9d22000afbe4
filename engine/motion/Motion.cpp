#include "engine/motion/Motion.h"

#include <algorithm>

#include "engine/core/World.h"
#include "engine/motion/Clocks.h"
#include "engine/motion/Roster.h"

namespace engine {

REGISTER(Motion)

static Roster<Motion> live;

void Motion::onEnable() {
  findPace();
  live.add(*this);
}
void Motion::findPace() {
  pace_ = get<Timeline>();
  if (!pace_) pace_ = get<LocalClock>();
}
void Motion::updateAll() {
  float real = std::min(Time::realDelta, Time::longestDelta);
  live.each([real](Motion& m) {
    if (m.isUnscaled) return m.update(real);
    if (world.rests(m)) return;
    m.update(Time::delta * (m.pace_ && m.pace_->isLive() ? m.pace_->timeScale() : 1));
  });
}
[[maybe_unused]] static const bool isCalled = (world.at(World::Animate, &Motion::updateAll), true);

}  // namespace engine
