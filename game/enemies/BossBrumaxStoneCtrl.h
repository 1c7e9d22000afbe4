#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class BossBrumaxStoneCtrl final : public Component {  // thrown at the hero
 public:
  COMPONENT(BossBrumaxStoneCtrl, Component)
  using OnDestroy = CallBack_Void;
  void Init(Vec3 /*offset*/, OnDestroy) {}
};

}  // namespace game
