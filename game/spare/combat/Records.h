// Settings for bullet emitters and buff items.
#pragma once
#include "engine/core/Names.h"
#include "game/combat/weapons/BulletEmitterConfig.h"
#include "game/common/Common.h"

namespace game {

class BulletEmitterConfigBehavior final : public Component {
 public:
  COMPONENT(BulletEmitterConfigBehavior, Component, emitterConfig)
  BulletEmitterConfig emitterConfig;
  void SetData(const BulletEmitterConfig& config) { emitterConfig = config; }
};

struct BuffPropConfig {
  RECORD(BuffPropConfig, type, buffKeepDuration, autoDestroyTime, UI_Sprite_Name)
  int type = 0;
  float buffKeepDuration = 0, autoDestroyTime = 0;
  std::string UI_Sprite_Name;
};

}  // namespace game
