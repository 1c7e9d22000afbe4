#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(ThrowDirection, 向左抛出, 向右抛出, 左右随机)  // left, right, random

// Throws its object up and to one side and lets it bounce on the floor. When the object has stayed on the floor for
// StayTime, finishEvent is called. All positions are local.
class SimpleThrowItem : public Component {
 public:
  COMPONENT(SimpleThrowItem, Component, Power, ThrowDic, Angle, AngleOffset, Gravity, FromPos, FloorPos, Damping,
            BounceCount, StayTime, IsAuto, DelayTime, finishEvent, playAni, onBounceAniEnd, autoPlay)
  float Power = 10;  // initial speed, in units per second
  ThrowDirection ThrowDic = ThrowDirection::向左抛出;
  float Angle = 15;       // angle between the throw and the vertical, in degrees
  float AngleOffset = 1;  // up to this many degrees are randomly added to or subtracted from Angle
  float Gravity = -10;
  Vec3 FromPos;   // where the object is thrown from
  Vec3 FloorPos;  // only y is used
  // The higher this is, the lower the object bounces. Below about 0.5, each bounce is higher than the last.
  float Damping = 0.6f;
  int BounceCount = 3;
  float StayTime = 3;   // how long the object stays on the floor, in seconds
  bool IsAuto = true;   // whether the object is thrown each time this component is enabled
  float DelayTime = 0;  // seconds before the throw
  Binding finishEvent;

  void onEnable() override;
  void onDisable() override { bounceFlag = stayflag = false; }
  void onFixedStep() override;
  void playAni();
  void ResetAni(bool toLeft);                            // throws the object without the delay
  virtual void onBounceAniEnd() { finishEvent.call(); }  // called after StayTime

 protected:
  void endStay() {  // ends StayTime early
    if (stayflag) tempStayTime = 0;
  }

 private:
  Routine autoPlay();
  void bounce();
  void hitFloor();
  void fly();
  void rest();
  Vec3 MoveSpeed;           // velocity after the throw or the last bounce
  Vec3 GritySpeed;          // velocity that gravity has added to MoveSpeed
  Quat tempAngle;           // direction of the throw
  float dTime = 0;          // seconds since the throw or the last bounce
  float tempStayTime = 0;   // seconds of StayTime left
  int tempCount = 0;        // how many more times the object can hit the floor
  bool changeFlag = false;  // whether the object has touched the floor and hasn't left it since
  bool bounceFlag = false;  // whether the object is moving
  bool stayflag = false;    // whether the object is lying on the floor and StayTime isn't over
};

}  // namespace game
