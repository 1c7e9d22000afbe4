#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class AutoHideTool final : public Component {  // hides its object after it was seen for so long
 public:
  COMPONENT(AutoHideTool, Component, autoHideDelayTime, self, Timer)
  void onCreate() override { self = &object(); }
  void onFrame() override;
  float autoHideDelayTime = 0.5f;
  Ref<SceneObject> self;
  float Timer = 0;  // goes on where it was if others hide the object before
};

}  // namespace game
