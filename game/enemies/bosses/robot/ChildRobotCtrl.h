// What the robot throws: a child that runs at the hero and hurts him, a bomb that he sends back, or a missile.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
class ClipPlayer;
}  // namespace engine

namespace game {

class RobotBossCtrl;

class ChildRobotCtrl final : public Component {
 public:
  COMPONENT(ChildRobotCtrl, Component, robotBossCtrl, animator, animation, bombHint, speed, isMove, upTime, height,
            animCurve, trackID, moveDistance, t, isDie, dieDistance, flySpeed, fly2Boss, isBomb, EnableMove, Die,
            DieAnimEnd, BezierMove)
  void onStart() override;
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;

  void EnableMove(int lane, bool isRandomLane);  // thrown
  void Die();                                    // tapped away; its clip calls `DieAnimEnd`
  void DieAnimEnd();
  void BezierMove();  // a step back to the robot's feet

  Ref<RobotBossCtrl> robotBossCtrl;
  Ref<Animator> animator;
  Ref<ClipPlayer> animation;  // of a bomb: "bombStart", "bombIdle", "fly"
  bool isBomb = false;
  Ref<SceneObject> bombHint;  // above a bomb on its way

  // ---- To the hero ----
  bool isMove = false;
  float speed = 0;   // against its own forward axis
  Curve animCurve;   // its hop, by the seconds since the throw
  float height = 1;  // of that
  int trackID = 0;   // its lane, -1 to 1
  float upTime = 0, moveDistance = 0;

  // ---- Back to the robot ----
  bool fly2Boss = false;
  float flySpeed = 50;  // shares of the way a second
  float t = 0;          // the share covered

  bool isDie = false;
  float dieDistance = 0;

 private:
  void run();
  void burst();  // when the robot dies
  void sendBack();
  void flyTo(Vec3 target);
  Vec3 bornPosition, tempPosition;  // on its lane beside the robot; on its way there
  float posY = 0;                   // the road's height
  Vec3 p0, p1;                      // the flight's start, and what bends it
};

}  // namespace game
