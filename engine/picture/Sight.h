// Checks whether an opaque mesh is between a camera and a point. The mesh doesn't need a collider.
#pragma once
#include <functional>

#include "engine/core/Math.h"

namespace engine {

class Camera;
class SceneObject;

// Returns whether a mesh hides the point. Ignores objects for which `canHide` returns false. `canHide` is called only
// for objects that are in the way. Objects that were added or moved this frame may be missed.
bool isOccluded(const Camera&, Vec3 point, const std::function<bool(const SceneObject&)>& canHide);

}  // namespace engine
