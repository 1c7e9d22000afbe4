// An obstacle on the road, and what touching it does to a runner.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class CharacterControl;

ENUM(TriggerType, 普通, 上跳, 下滑)  // acts on any contact, is to be jumped over, is to be rolled under
ENUM(TriggerResult, 角色受伤, 生成物体, 点击击飞, 碰撞击飞, 加速, 弹跳, 主角跟随, 生成收集物组, 加速攻击)
ENUM(StatisticsType, 障碍, 怪物)  // what its end counts as

class ObstacleComponent : public Component {
 public:
  COMPONENT(ObstacleComponent, Component, obstacleTrans, modelCenter, triggerType, triggerResult,
            staticsticsType, cannotBeHitFly, isTriggered, isHitFly, OnHitFly, OnHitBySkill, Remove,
            CreateAward, PlayTriggerAudio)
  Ref<SceneObject> obstacleTrans;  // the part that moves
  Ref<SceneObject> modelCenter;    // where effects and aims go; may be none
  TriggerType triggerType = TriggerType::普通;
  TriggerResult triggerResult = TriggerResult::角色受伤;
  StatisticsType staticsticsType = StatisticsType::障碍;
  bool cannotBeHitFly = false;
  bool isTriggered = false;  // has acted: further contacts do nothing
  bool isHitFly = false;
  void onEnable() override;

  void GetObstacle(Ref<CharacterControl> runner);  // the runner touched it
  bool CanBeHitFly() const { return !cannotBeHitFly; }
  bool CheckHitFly() const { return isHitFly; }
  void OnHitFly() { isHitFly = true; }
  void OnHitBySkill();
  void Remove();  // hides it; its group gives it back to the pool
  void CreateAward() {}
  void PlayTriggerAudio() {}

 private:
  Ref<CharacterControl> runner_;
};

}  // namespace game
