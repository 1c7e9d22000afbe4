// When a surface is drawn.
#pragma once
#include "engine/core/Names.h"
#include "game/spare/common/RenderQueue.h"

namespace game {

class RenderQueueSetter final : public RenderQ {
 public:
  COMPONENT(RenderQueueSetter, RenderQ)
};

class RenderBeyondParent final : public Component {  // drawn after its parent
 public:
  COMPONENT(RenderBeyondParent, Component)
  void onStart() override;
};

}  // namespace game
