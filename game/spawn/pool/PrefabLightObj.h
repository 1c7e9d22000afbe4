// Belongs to the scene of a defence level. Refers to the part of the scene that has light maps.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PrefabLightObj final : public Component {
 public:
  COMPONENT(PrefabLightObj, Component, prefabLightObj)
  Ref<SceneObject> prefabLightObj;
};

}  // namespace game
