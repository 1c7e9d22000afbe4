// On a defence level's scene: names the part of it that light maps are for.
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
