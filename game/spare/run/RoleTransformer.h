#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Shows the object that belongs to the current role.
class RoleTransformer final : public Component {
 public:
  COMPONENT(RoleTransformer, Component, transformers)
  void onEnable() override;
  std::vector<Ref<SceneObject>> transformers;  // by role index
};

}  // namespace game
