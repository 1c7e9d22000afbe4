// Creates the rewards that an obstacle leaves behind when it is knocked away or cleared by a skill.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct ObstacleComponentFieldInfo;

ENUM(ObstacleAwardType, 手动摆放, 物体位置)  // 手动摆放: flies to `createTrans`; 物体位置: appears at the obstacle

struct ObstacleAwardClass {
  RECORD(ObstacleAwardClass, award, type, createTime, createTrans, isChild)
  Ref<SceneObject> award;  // template of the reward
  ObstacleAwardType type{};
  float createTime = 0;  // seconds after the obstacle has been knocked away
  Ref<SceneObject> createTrans;
  bool isChild = false;  // if true, the reward becomes a child of `createTrans` or the obstacle
};

class ObstacleAwardComponent final : public Component {
 public:
  COMPONENT(ObstacleAwardComponent, Component, awardClasses, CreateAwardAfterCleanWithSkill)
  std::vector<ObstacleAwardClass> awardClasses;

  void Reset(Ref<SceneObject> model);
  void UpdateAward(float flown);          // takes the seconds since the obstacle was knocked away
  void CreateAwardAfterCleanWithSkill();  // creates the rewards that were placed by hand, directly at their places
  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&);

 private:
  void create(const ObstacleAwardClass&) const;
  std::vector<bool> isCreated;
  Ref<SceneObject> obstacleTrans;
};

}  // namespace game
