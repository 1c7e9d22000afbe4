// Coins that a hard hit knocks out of the floating boss: they spread, then fly to the hero.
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

  float lifeTime = 2;                  // then he has them
  float growTime = 0.8f;               // of spreading
  float growSpeed = 1, accSpeed = -1;  // both speeds change after each item's step
  float followSpeed = 1, followAccSpeed = 0.1f;
  int coinCount = 1;
  float downOffset = 3;  // above the target
  float soundBeforeLife = 0.5f;
  std::vector<Ref<SceneObject>> rewardItems;
  Ref<SceneObject> target;
  float Timer = 0;
  bool isPlaySound = false;
};

}  // namespace game
