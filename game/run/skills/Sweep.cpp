/*
 * Collects the colliders once at the start, then messages their parents at a fixed pace over the
 * following frames, so an object that enters the range later isn't hit.
 */
#include "game/run/skills/Sweep.h"

#include "engine/physics/Physics.h"
#include "game/enemies/monster/MonsterControl.h"

namespace game {

Routine sweep(Vec3 centre, float range, uint32_t layers, std::string message, float value) {
  constexpr double interval = 1 / 60., tolerance = interval / 10;  // seconds
  auto found = Physics::overlapSphere(centre, range, layers);
  double next = Time::now;  // when the next object is due; a long frame may contain several
  for (size_t i = 0; i < found.size(); ++i, next += interval) {
    while (next > Time::now + tolerance) co_await nextFrame();
    // The object may have been destroyed during the waits, so the reference is checked again here.
    auto parent = found[i] ? found[i]->object().parent() : nullptr;
    auto monster = parent ? parent->get<MonsterControl>() : nullptr;
    bool isBoss = monster && monster->isBoss;
    if (parent && !isBoss) parent->send(message, value, Need::None);
  }
}

}  // namespace game
