/*
 * Returns an object's component, adding it first if needed; the object must not be null.
 */
#pragma once
#include "game/common/Common.h"

namespace game {

struct VelkarObjectUtil {
  template <class T> static Ref<T> GetComponent(Ref<SceneObject> object) { return object->getOrAdd<T>(); }
};

}  // namespace game
