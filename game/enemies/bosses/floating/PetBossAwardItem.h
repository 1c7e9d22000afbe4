// Coins that fly out of the floating boss after the hero has charged at it. First they spread out, then they fly to the
// hero.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PetBossAwardItem final : public Component {
 public:
  COMPONENT(PetBossAwardItem, Component, lifeTime, growTime, growSpeed, accSpeed, followSpeed, followAccSpeed,
            coinCount, downOffset, soundBeforeLife, rewardItems, target, Timer, isPlaySound)
  void onFrame() override;
  void Init(Ref<SceneObject> target);

  float lifeTime = 2;     // seconds until the player receives the coins
  float growTime = 0.8f;  // seconds until the coins stop spreading out
  // All coins share these speeds. Each coin adds `accSpeed` to `growSpeed` per second while the coins spread out, and
  // then `followAccSpeed` to `followSpeed`, so the acceleration depends on the number of coins.
  float growSpeed = 1, accSpeed = -1;
  float followSpeed = 1, followAccSpeed = 0.1f;
  int coinCount = 1;
  float downOffset = 3;  // the coins fly to a point this far above the target
  float soundBeforeLife = 0.5f;
  std::vector<Ref<SceneObject>> rewardItems;
  Ref<SceneObject> target;
  float Timer = 0;
  bool isPlaySound = false;
};

}  // namespace game
