#include "game/run/skills/Sweep.h"

#include "engine/physics/Physics.h"
#include "game/enemies/monster/MonsterControl.h"

namespace game {

Routine sweep(Vec3 centre, float range, uint32_t layers, std::string message, float value) {
  auto found = Physics::overlapSphere(centre, range, layers);
  for (size_t i = 0; i < found.size(); ++i) {
    if (i > 0) co_await nextFrame();
    auto parent = found[i] ? found[i]->object().parent() : nullptr;
    auto monster = parent ? parent->get<MonsterControl>() : nullptr;
    bool isBoss = monster && monster->isBoss;
    if (parent && !isBoss) parent->send(message, value, Need::None);
  }
}

}  // namespace game
