// Components that control when a surface is drawn.
#pragma once
#include "engine/core/Names.h"
#include "game/spare/common/RenderQueue.h"

namespace game {

class RenderQueueSetter final : public RenderQ {
 public:
  COMPONENT(RenderQueueSetter, RenderQ)
};

// Draws its object after the parent object.
class RenderBeyondParent final : public Component {
 public:
  COMPONENT(RenderBeyondParent, Component)
  void onStart() override;
};

}  // namespace game
