#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(ThrowDirection, 向左抛出, 向右抛出, 左右随机)  // left, right, either

// Throws its element up and to a side, lets it bounce, and tells when it has lain for a while. Places are local.
class SimpleThrowItem : public Component {
 public:
  COMPONENT(SimpleThrowItem, Component, Power, ThrowDic, Angle, AngleOffset, Gravity, FromPos, FloorPos, Damping,
            BounceCount, StayTime, IsAuto, DelayTime, finishEvent, playAni, onBounceAniEnd, autoPlay)
  float Power = 10;  // units a second
  ThrowDirection ThrowDic = ThrowDirection::向左抛出;
  float Angle = 15, AngleOffset = 1;  // degrees from straight up, and how much more or less by chance
  float Gravity = -10;
  Vec3 FromPos, FloorPos;  // of the floor only y counts
  float Damping = 0.6f;    // the share of its speed that a bounce takes
  int BounceCount = 3;
  float StayTime = 3;
  bool IsAuto = true;  // whenever it is enabled
  float DelayTime = 0;
  Binding finishEvent;

  void onEnable() override;
  void onDisable() override { bounceFlag = stayflag = false; }
  void onFixedStep() override;
  void playAni();
  void ResetAni(bool toLeft);                            // without the delay
  virtual void onBounceAniEnd() { finishEvent.call(); }  // it has lain for long enough

 protected:
  void endStay() {  // of one that lies
    if (stayflag) tempStayTime = 0;
  }

 private:
  Routine autoPlay();
  void bounce();
  void touchDown();
  void fly();
  void rest();
  Vec3 MoveSpeed, GritySpeed;
  Quat tempAngle;
  float dTime = 0, tempStayTime = 0;  // since the last bounce; left to lie
  int tempCount = 0;                  // bounces left
  bool changeFlag = false;            // it has not left the floor since it touched it
  bool bounceFlag = false, stayflag = false;
};

}  // namespace game
