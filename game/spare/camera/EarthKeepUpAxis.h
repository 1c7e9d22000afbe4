#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class EarthKeepUpAxis final : public Component {  // goes with its target, and looks at it
 public:
  COMPONENT(EarthKeepUpAxis, Component, upaxis, self, target, offset)
  void onCreate() override;
  void onFrame() override;
  Vec3 upaxis;  // carried
  Ref<SceneObject> self, target;
  Vec3 offset;
};

}  // namespace game
