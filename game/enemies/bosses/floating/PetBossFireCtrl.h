// A ball of fire: flies to where it was aimed, then rolls along the road towards the hero.
#pragma once
#include "game/run/movement/MovementBehaviour.h"

namespace engine {
class Animator;
}

namespace game {

class PetBossFireCtrl final : public MovementBehaviour {
 public:
  COMPONENT(PetBossFireCtrl, MovementBehaviour, anim, trackInfo, RunAfterSpeed, startRoll, roadHeight, movespeed,
            targetPos, defalutCheckWidth)
  void onCreate() override;
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;
  void StartMove(Vec3 target, float speed);

  Ref<Animator> anim;                         // rests once it rolls
  std::shared_ptr<EnemyTrackInfo> trackInfo;  // its place on the road
  float RunAfterSpeed = 1;
  bool startRoll = false;
  float roadHeight = 5;  // it lands so far short of its target
  float movespeed = 0;
  Vec3 targetPos;
  float trackShift = 0, trackHeight = 0;  // right of the road's line and above it
  float defalutCheckWidth = 15;

 private:
  void land();
  void findRoad();
  void roll();
  bool isAimed_ = false;
};

}  // namespace game
