#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Belongs to the first object of every scene. Creates the services, which stay alive when the scene changes, unless an
// earlier scene has already created them.
class Services final : public Component {
 public:
  COMPONENT(Services, Component, templates)
  std::vector<Ref<SceneObject>> templates;
  void onCreate() override;
};

}  // namespace game
