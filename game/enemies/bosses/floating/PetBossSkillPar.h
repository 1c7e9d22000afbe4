// The floating boss's fire: pieces that leave it one after another.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct PetSkillParConfig {
  RECORD(PetSkillParConfig, decoratePar, speed, exitTime, xOffset)
  Ref<SceneObject> decoratePar;  // the piece, with a PetBossFireCtrl
  float speed = 5;
  float exitTime = 1.5f;  // seconds until it leaves
  float xOffset = 25;     // degrees that it may be turned aside
};

class PetBossSkillPar final : public Component {
 public:
  COMPONENT(PetBossSkillPar, Component, lifeTime, timer, decoratePar)
  void onEnable() override;
  void onFrame() override;

  float lifeTime = 1;  // of all of it: must pass each piece's `exitTime`
  float timer = 0;
  std::vector<PetSkillParConfig> decoratePar;

 private:
  void aim(const PetSkillParConfig&);
};

}  // namespace game
