// Refers to the part of a defence level's scene that has light maps.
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
