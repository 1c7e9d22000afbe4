// Controls an object that the robot boss throws: a child robot, a bomb or a missile. Child robots and missiles move
// towards the hero and hurt him. A bomb flies back to the robot when the hero touches it.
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

  // Called when the robot throws this object. If `isRandomLane` is true, it may also move to a lane next to `lane`.
  void EnableMove(int lane, bool isRandomLane);
  void Die();  // called when the player taps the child robot; the death clip then calls `DieAnimEnd`
  void DieAnimEnd();
  void BezierMove();  // not called by the game

  Ref<RobotBossCtrl> robotBossCtrl;
  Ref<Animator> animator;
  Ref<ClipPlayer> animation;  // only for bombs; needs the clips "bombStart", "bombIdle" and "fly"
  bool isBomb = false;
  Ref<SceneObject> bombHint;  // shown above a thrown bomb

  // ---- Running towards the hero ----
  bool isMove = false;
  float speed = 0;   // running speed; the object moves opposite to its `forward()`
  Curve animCurve;   // height above the road as a function of the seconds since the throw
  float height = 1;  // factor for `animCurve`; `EnableMove` sets it to 3
  int trackID = 0;   // lane, from -1 to 1
  float upTime = 0, moveDistance = 0;

  // ---- Flight back to the robot ----
  bool fly2Boss = false;
  float flySpeed = 50;  // the flight takes 1 / `flySpeed` seconds
  float t = 0;          // fraction of the flight completed

  bool isDie = false;
  float dieDistance = 0;

 private:
  void run();
  void burst();  // called when the robot boss dies
  void startReturnFlight();
  void flyTo(Vec3 target);
  Vec3 bornPosition;  // the robot's position, moved sideways to the lane `trackID`
  Vec3 tempPosition;  // starts where the object was thrown and moves to `bornPosition`
  float posY = 0;     // height of the road
  Vec3 p0, p1;        // start and control point of the flight's Bézier curve
};

}  // namespace game
