// The figure of pickups that bursts out of a fallen monster, facing the camera, and then flies to the hero.
#pragma once
#include "game/combat/pickups/PickupSpawn.h"

namespace game {

ENUM(DropType, 无, 收集物, 道具, 怪物)

class EnemyLostItemGroup final : public Component {  // its children are the places in the figure
 public:
  COMPONENT(EnemyLostItemGroup, Component, moveType, totalTime, delay, speed, showGizmos, ModelSize, ShowItems,
            HideItems)
  MoveType moveType = MoveType::匀速;
  float totalTime = 0.2f;  // seconds of spreading
  float delay = 0.1f;      // and of holding
  float speed = 1;         // share of the way to the hero, a second
  bool showGizmos = true;
  float ModelSize = 1;  // of each pickup
  // Only 收集物 makes one. `id`: of the pickup, from 1.
  void CreateItems(Vec3 position, Quat rotation, DropType dropType, int id);

  // ---- For the level editor: coins in the places, and back ----
  void ShowItems();
  void HideItems();
};

class EnemyLostItemManager final : public Component {
 public:
  COMPONENT(EnemyLostItemManager, Component, lostItemGroups)
  static inline Ref<EnemyLostItemManager> instance;
  std::vector<Ref<EnemyLostItemGroup>> lostItemGroups;  // a monster's `dropItemNum` counts them from 1
  void onCreate() override { instance = this; }
};

}  // namespace game
