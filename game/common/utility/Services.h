#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Creates the game's services from `templates`, unless an earlier scene has already done so. They stay alive when the
// scene changes. Put this component on the first object of each scene that needs the services.
class Services final : public Component {
 public:
  COMPONENT(Services, Component, templates)
  std::vector<Ref<SceneObject>> templates;
  void onCreate() override;
};

}  // namespace game
