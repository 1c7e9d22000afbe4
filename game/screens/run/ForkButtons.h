#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Where the road forks: which way to go. Shown are the ways that the fork offers, while it does.
class ForkButtons final : public Component {
 public:
  COMPONENT(ForkButtons, Component, left, ahead, right, OnLeft, OnAhead, OnRight)
  Ref<SceneObject> left, ahead, right;
  void onFrame() override;
  void OnLeft();
  void OnAhead();
  void OnRight();
};

}  // namespace game
