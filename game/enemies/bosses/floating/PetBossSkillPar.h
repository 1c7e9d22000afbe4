// A fire attack of the floating boss. It launches several fireballs one after another.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct PetSkillParConfig {
  RECORD(PetSkillParConfig, decoratePar, speed, exitTime, xOffset)
  Ref<SceneObject> decoratePar;  // the fireball; needs a PetBossFireCtrl
  float speed = 5;
  float exitTime = 1.5f;  // seconds until the fireball is launched
  // Angle in degrees. The fireball flies straight ahead or at this angle to the left or right, at random.
  float xOffset = 25;
};

class PetBossSkillPar final : public Component {
 public:
  COMPONENT(PetBossSkillPar, Component, lifeTime, timer, decoratePar)
  void onEnable() override;
  void onFrame() override;

  // Seconds until this object is destroyed, together with its fireballs. Leave the last fireball enough time to reach
  // the hero.
  float lifeTime = 1;
  float timer = 0;
  std::vector<PetSkillParConfig> decoratePar;

 private:
  void aim(const PetSkillParConfig&);
};

}  // namespace game
