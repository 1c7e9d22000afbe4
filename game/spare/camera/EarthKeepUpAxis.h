#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Follows its target and looks at it.
class EarthKeepUpAxis final : public Component {
 public:
  COMPONENT(EarthKeepUpAxis, Component, upaxis, self, target, offset)
  void onCreate() override;
  void onFrame() override;
  Vec3 upaxis;  // not used
  Ref<SceneObject> self, target;
  Vec3 offset;
};

}  // namespace game
