// A group of pickups that bursts out of a defeated monster, forms a pattern that faces the camera, and flies to the
// hero.
#pragma once
#include "game/combat/pickups/PickupSpawn.h"

namespace game {

ENUM(DropType, 无, 收集物, 道具, 怪物)

class EnemyLostItemGroup final : public Component {  // a pattern of pickups; each child marks the position of one
 public:
  COMPONENT(EnemyLostItemGroup, Component, moveType, totalTime, delay, speed, showGizmos, ModelSize, ShowItems,
            HideItems)
  MoveType moveType = MoveType::匀速;
  float totalTime = 0.2f;  // seconds until the pickups reach their positions in the pattern
  float delay = 0.1f;      // how long the pickups stay in the pattern, in seconds
  float speed = 1;         // how quickly the pickups accelerate towards the hero
  bool showGizmos = true;
  float ModelSize = 1;  // scale of each pickup
  // Creates the pickups if `dropType` is 收集物, and otherwise does nothing. `id` is the pickup's ID in the spawn
  // registry (SpawnManager), starting at 1.
  void CreateItems(Vec3 position, Quat rotation, DropType dropType, int id);

  // ---- For the level editor ----
  // `ShowItems` replaces the children with coins, and `HideItems` replaces them with empty objects again.
  void ShowItems();
  void HideItems();
};

class EnemyLostItemManager final : public Component {
 public:
  COMPONENT(EnemyLostItemManager, Component, lostItemGroups)
  static inline Ref<EnemyLostItemManager> instance;
  // A monster's `dropItemNum` is a 1-based index into this list.
  std::vector<Ref<EnemyLostItemGroup>> lostItemGroups;
  void onCreate() override { instance = this; }
};

}  // namespace game
