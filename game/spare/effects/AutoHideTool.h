#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Hides its object once the object has been active for `autoHideDelayTime` seconds.
class AutoHideTool final : public Component {
 public:
  COMPONENT(AutoHideTool, Component, autoHideDelayTime, self, Timer)
  void onCreate() override { self = &object(); }
  void onFrame() override;
  float autoHideDelayTime = 0.5f;
  Ref<SceneObject> self;
  float Timer = 0;  // how long the object has been active, in seconds; not reset if something else hides it
};

}  // namespace game
