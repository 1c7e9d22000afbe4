// Manages the bosses that BossSpawn creates, such as the hauler (see BossCtrl). Only one of them can exist at a time,
// and the newest road piece is repeated until the boss is defeated.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class BossManager final : public Component {
 public:
  COMPONENT(BossManager, Component, activeBoss, endBossTime, CreateBoss, EndBossRoad)
  static inline Ref<BossManager> instance;
  void onCreate() override { instance = this; }
  void Init() {}

  // Creates a boss. `id` is its number in the spawn registry (SpawnManager), counted from 1. Returns null if there
  // already is a boss or if the ID is unknown.
  Ref<SceneObject> CreateBoss(int id);
  void EndBossRoad();  // called when the boss has been defeated

  Ref<SceneObject> activeBoss;
  float endBossTime = 0;  // game time when the last boss was defeated; not used
};

// Creates a boss at the position of this object.
class BossSpawn final : public Component {
 public:
  COMPONENT(BossSpawn, Component, ID, bornAfterMonsterKilledNum, isCreated)
  void onEnable() override;
  void onFrame() override;

  int ID = 0;
  float bornAfterMonsterKilledNum = 0;  // number of monsters that must be killed first
  bool isCreated = false;               // true once `requestBoss` has been called

 private:
  void requestBoss();
  Routine create();
};

}  // namespace game
