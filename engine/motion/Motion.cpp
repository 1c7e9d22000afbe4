/*
 * Updates all listed motions at the Animate stage, each with the frame time scaled by the clock on
 * its object.
 */
#include "engine/motion/Motion.h"

#include <algorithm>

#include "engine/core/World.h"
#include "engine/motion/Clocks.h"
#include "engine/motion/UpdateList.h"

namespace engine {

REGISTER(Motion)

static UpdateList<Motion> live;

void Motion::onEnable() {
  findClock();
  live.add(*this);
}
void Motion::findClock() {
  clock_ = get<Timeline>();
  if (!clock_) clock_ = get<LocalClock>();
}
void Motion::updateAll() {
  live.each([](Motion& m) {
    // Comes before the pause check, so that unscaled motions ignore both the pause and their
    // clock.
    if (m.isUnscaled) return m.update(Time::unscaledDelta);
    if (world.isPaused(m)) return;
    m.update(Time::delta * (m.clock_ && m.clock_->isLive() ? m.clock_->timeScale() : 1));
  });
}
[[maybe_unused]] static const bool isRegistered = (world.addStageCallback(World::Animate, &Motion::updateAll), true);

}  // namespace engine
