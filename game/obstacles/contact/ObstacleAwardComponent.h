// Creates the rewards that an obstacle leaves behind when it is knocked away or cleared by a skill.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct ObstacleComponentFieldInfo;

ENUM(ObstacleAwardType, 手动摆放, 物体位置)  // where a reward is placed: at `createTrans` or at the obstacle

struct ObstacleAwardClass {
  RECORD(ObstacleAwardClass, award, type, createTime, createTrans, isChild)
  Ref<SceneObject> award;  // template of the reward
  ObstacleAwardType type{};
  float createTime = 0;  // seconds after the obstacle was kicked
  Ref<SceneObject> createTrans;
  bool isChild = false;  // if true, a reward created by a kick becomes a child of `createTrans` or the obstacle
};

class ObstacleAwardComponent final : public Component {
 public:
  COMPONENT(ObstacleAwardComponent, Component, awardClasses, CreateAwardAfterCleanWithSkill)
  std::vector<ObstacleAwardClass> awardClasses;

  void Reset(Ref<SceneObject> model);
  void UpdateAward(float flown);          // creates the rewards that are due `flown` seconds after the kick
  void CreateAwardAfterCleanWithSkill();  // creates the remaining rewards that are placed at `createTrans`
  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&);

 private:
  void create(const ObstacleAwardClass&) const;
  std::vector<bool> isCreated;
  Ref<SceneObject> obstacleTrans;
};

}  // namespace game
