#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Belongs on the first object of a scene that needs the services. Creates them unless an earlier scene has already done
// so. The services stay alive when the scene changes.
class Services final : public Component {
 public:
  COMPONENT(Services, Component, templates)
  std::vector<Ref<SceneObject>> templates;
  void onCreate() override;
};

}  // namespace game
