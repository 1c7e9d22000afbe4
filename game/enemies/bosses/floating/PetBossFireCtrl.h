// Controls a fireball of the floating boss. The fireball flies to its target and then rolls along the road towards the
// hero.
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

  Ref<Animator> anim;                         // stopped when the fireball starts to roll
  std::shared_ptr<EnemyTrackInfo> trackInfo;  // the fireball's position on the road
  float RunAfterSpeed = 1;
  bool startRoll = false;
  float roadHeight = 5;  // how far short of its target the fireball lands
  float movespeed = 0;
  Vec3 targetPos;
  float trackShift = 0;   // distance to the right of the road's centre line
  float trackHeight = 0;  // height above the road's centre line
  float defalutCheckWidth = 15;

 private:
  void land();
  void findRoad();
  void roll();
  bool hasTarget_ = false;
};

}  // namespace game
