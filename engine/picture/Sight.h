// Checks whether an opaque mesh is between a camera and a point. The mesh doesn't need a collider.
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
