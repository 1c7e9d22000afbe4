#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class RoleTransformer final : public Component {  // shows the part that belongs to the current role
 public:
  COMPONENT(RoleTransformer, Component, transformers)
  void onEnable() override;
  std::vector<Ref<SceneObject>> transformers;  // by role index
};

}  // namespace game
