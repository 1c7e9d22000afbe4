#include "game/run/player/DropShadow.h"

#include "engine/physics/Physics.h"
#include "engine/picture/Renderer.h"

namespace game {

REGISTER(DropShadow)

void DropShadow::onLateFrame() {
  static const uint32_t ground = Layer::mask({"Ground"});
  auto caster = object().parent();
  if (!caster) return;
  Vec3 up = caster->up();
  auto hit = Physics::ray(caster->position() + up, -up, 30, ground);
  if (auto picture = get<MeshRenderer>()) picture->setEnabled(bool(hit));  // hidden above a pit
  if (!hit) return;
  object().setPosition(hit->point + hit->normal * height);
  object().setRotation(Quat::between(up, hit->normal) * caster->rotation());  // keeps the shadow parallel to a slope
}

}  // namespace game
