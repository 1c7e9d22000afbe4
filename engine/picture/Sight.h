// Checks whether a camera can see a point or whether something is in the way. This works for all opaque meshes, whether
// or not they have colliders.
#pragma once
#include <functional>

#include "engine/core/Math.h"

namespace engine {

class Camera;
class SceneObject;

// Returns whether a mesh hides the point, as of the last frame. Only objects for which `canHide` returns true count.
// `canHide` is called only for objects that are in the way.
bool isHidden(const Camera&, Vec3 point, const std::function<bool(const SceneObject&)>& canHide);

}  // namespace engine
