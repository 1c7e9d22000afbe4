#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Lets an animation clip call a function of another object: the clip calls `OnAniEvent`, which calls `aniEvent`.
class AnimatorEventReceiver final : public Component {
 public:
  COMPONENT(AnimatorEventReceiver, Component, aniEvent, OnAniEvent)
  Binding aniEvent;
  void OnAniEvent() { aniEvent.call(); }
};

}  // namespace game
