// Checks whether a camera can see a point or whether something is in the way. This works for all opaque meshes, whether
// or not they have colliders.
#pragma once
#include <functional>

#include "engine/core/Math.h"

namespace engine {

class Camera;
class SceneObject;

// Returns whether a mesh hides the point. Only objects for which `canHide` returns true count. `canHide` is called only
// for objects that are in the way. Objects that have been added or moved in this frame may be missed.
bool isHidden(const Camera&, Vec3 point, const std::function<bool(const SceneObject&)>& canHide);

}  // namespace engine
