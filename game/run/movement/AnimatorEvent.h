// The event that makes the models of runners, pets and scooters play an animation.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

ENUM(AnimatorEventType, Turn_Left, Turn_Right,  // param: 1 if there is no lane on that side
     Jump, HighJump, Roll, Hurt, Dead,
     Resurrection,  // param: the hero's hit points after the revival
     SpeedChange, Rise_To_Air, Fall_To_Ground,
     Use_Skill,                                  // param: a SkillType
     Pet_Idle,                                   // param: pet ID + 1
     Role_Idle,                                  // param: animation ID
     Need_Pet, Mission_Success, Mission_Failed,  // param: ignored
     HitEnemy,
     RollLoop,  // param: 1 to start, 0 to stop
     收起支架, 伸出支架,
     Up轴转向,  // turns the hero; param: degrees, secondParam: degrees per second
     从跑到待机, 上坦克, 人物反向, 人物正向, 飞行漂浮待机)

struct AnimatorEvent : GameEvent {
  static constexpr const char* Name = "Player_Animator_Evt";
  AnimatorEvent(AnimatorEventType type, int param, float secondParam)
      : GameEvent(Name), eventType(type), param(param), secondParam(secondParam) {}
  AnimatorEventType eventType;
  int param;
  float secondParam;
};

}  // namespace game
