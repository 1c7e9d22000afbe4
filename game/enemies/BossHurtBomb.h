#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class BossHurtBomb final : public Component {  // a ball that the hero kicks at the floating boss
 public:
  COMPONENT(BossHurtBomb, Component, enable, demageNum)
  bool enable = false;  // armed
  float demageNum = 0;
};

}  // namespace game
