// An obstacle on the road, and what touching it does to a runner.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class CharacterControl;

ENUM(TriggerType, 普通, 上跳, 下滑)  // acts on any contact, is to be jumped over, is to be rolled under
ENUM(TriggerResult, 角色受伤, 生成物体, 点击击飞, 碰撞击飞, 加速, 弹跳, 主角跟随, 生成收集物组, 加速攻击)
ENUM(StatisticsType, 障碍, 怪物)  // what its end counts as

struct TriggerResultData {  // how strongly a contact acts
  RECORD(TriggerResultData, newPrefab, createPos, delyTime, upSpeed, flySpeed, shiftAngle, gravity, flyTime,
         bounceTarget, bounceStart, isCanShift, accTime, bombEffect, accHitDamage, accHitMaxSpeed)
  // 生成物体: what appears at the obstacle's place, under which object, after how many seconds
  Ref<SceneObject> newPrefab, createPos;
  float delyTime = 0;
  // 碰撞击飞 and 弹跳: the flight; the obstacle leaves `shiftAngle` degrees aside of the runner's way
  float upSpeed = 15, flySpeed = 15, shiftAngle = 10, gravity = 15, flyTime = 2;
  Ref<SceneObject> bounceTarget, bounceStart;
  bool isCanShift = false;  // whether a bouncing runner may change lanes
  // 加速 and 加速攻击
  float accTime = 0.7f;
  Ref<SceneObject> bombEffect;  // shown where an obstacle ends its flight
  float accHitDamage = 1, accHitMaxSpeed = 60;
};

class ObstacleComponent : public Component {
 public:
  COMPONENT(ObstacleComponent, Component, obstacleTrans, modelCenter, triggerType, triggerResult, triggerData,
            staticsticsType, cannotBeHitFly, isTriggered, isHitFly, OnHitFly, OnHitBySkill, Remove, CreateAward,
            PlayTriggerAudio)
  Ref<SceneObject> obstacleTrans;  // the part that moves
  Ref<SceneObject> modelCenter;    // where effects and aims go; may be none
  TriggerType triggerType = TriggerType::普通;
  TriggerResult triggerResult = TriggerResult::角色受伤;
  TriggerResultData triggerData;
  StatisticsType staticsticsType = StatisticsType::障碍;
  bool cannotBeHitFly = false;
  bool isTriggered = false;  // has acted: further contacts do nothing
  bool isHitFly = false;     // a riding hero has knocked it away
  void onEnable() override;
  void onFrame() override;

  void GetObstacle(Ref<CharacterControl> runner);  // the runner touched it
  bool CanBeHitFly() const { return !cannotBeHitFly; }
  bool CheckHitFly() const { return isHitFly; }
  void OnHitFly() { isHitFly = true; }
  void OnHitBySkill();
  void Remove();  // hides it; its group gives it back to the pool
  void CreateAward() {}
  void PlayTriggerAudio() {}
  SceneObject& body() const { return obstacleTrans ? *obstacleTrans : object(); }
  SceneObject& centre() const { return modelCenter ? *modelCenter : body(); }

 private:
  void act(CharacterControl& runner);
  void speedUp(CharacterControl& runner);
  void bounce(CharacterControl& runner);
  void latch(const CharacterControl& runner);
  Routine OnCreateObj(float delay);
  void flyAhead();  // knocked away by a rider
  void flyAside();  // pushed by a runner
  void endFlight();
  void vanish();
  void tellDeath();
  float flown_ = 0;  // seconds
  Vec3 moveDirection_;
};

}  // namespace game
