#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Stands first in every scene: makes what outlives the scenes, unless an earlier one did.
class Services final : public Component {
 public:
  COMPONENT(Services, Component, templates)
  std::vector<Ref<SceneObject>> templates;
  void onCreate() override;
};

}  // namespace game
