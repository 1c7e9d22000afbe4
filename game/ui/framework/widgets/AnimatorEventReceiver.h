#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class AnimatorEventReceiver final : public Component {  // for clips: passes their call on
 public:
  COMPONENT(AnimatorEventReceiver, Component, aniEvent, OnAniEvent)
  Binding aniEvent;
  void OnAniEvent() { aniEvent.call(); }
};

}  // namespace game
