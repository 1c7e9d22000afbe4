#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Shows the object that belongs to the selected hero, and hides the others.
class RoleTransformer final : public Component {
 public:
  COMPONENT(RoleTransformer, Component, transformers)
  void onEnable() override;
  std::vector<Ref<SceneObject>> transformers;  // by hero index
};

}  // namespace game
