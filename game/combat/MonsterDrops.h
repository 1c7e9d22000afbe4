// What monsters leave behind when they die.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(DropType, 无, 收集物, 道具, 怪物)

class EnemyLostItemGroup final : public Component {  // a figure of pickups; its children are their places
 public:
  COMPONENT(EnemyLostItemGroup, Component, holdTime, flySpeed)
  float holdTime = 0.5f;  // seconds that the figure stands
  float flySpeed = 2;     // share of the way to the hero, a second
  // They burst out at the place and then fly to the hero, who gets them. `id`: of the pickup, from 1.
  void CreateItems(Vec3 position, Quat rotation, DropType dropType, int id);

 private:
  static Routine fly(Ref<SceneObject> item, float holdTime, float flySpeed, Vec3 spread);
};

class EnemyLostItemManager final : public Component {
 public:
  COMPONENT(EnemyLostItemManager, Component, lostItemGroups)
  static inline Ref<EnemyLostItemManager> instance;
  std::vector<Ref<EnemyLostItemGroup>> lostItemGroups;  // a monster's `dropItemNum` counts them from 1
  void onCreate() override { instance = this; }
};

class DropItems final : public Component {  // of an obstacle monster: a burst of things
 public:
  COMPONENT(DropItems, Component, dropItemPrefab, dropNumLow, dropNumHigh, DoDropItem)
  Ref<SceneObject> dropItemPrefab;
  int dropNumLow = 3, dropNumHigh = 7;
  void DoDropItem(Vec3 position);

 private:
  static Routine fly(Ref<SceneObject> item);
};

}  // namespace game
