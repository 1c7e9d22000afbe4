#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Buttons that let the player choose a branch where the road forks. Each button is only shown while its branch can be
// chosen.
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
