#include "game/common/utility/Taps.h"

#include "engine/input/Input.h"
#include "engine/interface/Control.h"
#include "engine/picture/Camera.h"

namespace game {

std::optional<RayHit> Taps::hitUnderPointer(Ref<Camera> camera, float reach, uint32_t layers) {
  if (!camera || Pointers::isOverInterface()) return {};
  Ray sight = camera->screenPointToRay({Input::pointer().x, Input::pointer().y, 0});
  return Physics::ray(sight.origin, sight.direction, reach, layers);
}

bool Taps::wasTapped() { return Input::wasPointerPressed() || Input::touchCount() > 1; }

}  // namespace game
