// What an obstacle leaves when it is knocked away or cleared by a skill.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct ObstacleComponentFieldInfo;

ENUM(ObstacleAwardType, 手动摆放, 物体位置)  // lands where it was placed by hand, or appears at the model

struct ObstacleAwardClass {
  RECORD(ObstacleAwardClass, award, type, createTime, createTrans, isChild)
  Ref<SceneObject> award;  // its template
  ObstacleAwardType type{};
  float createTime = 0;  // seconds after the knock
  Ref<SceneObject> createTrans;
  bool isChild = false;  // of its place, or of the model
};

class ObstacleAwardComponent final : public Component {
 public:
  COMPONENT(ObstacleAwardComponent, Component, awardClasses, CreateAwardAfterCleanWithSkill)
  std::vector<ObstacleAwardClass> awardClasses;

  void Reset(Ref<SceneObject> model);
  void UpdateAward(float flown);          // seconds
  void CreateAwardAfterCleanWithSkill();  // those placed by hand, at their places
  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&);

 private:
  void create(const ObstacleAwardClass&) const;
  std::vector<bool> isCreated;
  Ref<SceneObject> obstacleTrans;
};

}  // namespace game
