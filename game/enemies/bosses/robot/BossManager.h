// The boss road: one boss at a time runs ahead of the hero, and the road repeats its newest piece until it is beaten.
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

  Ref<SceneObject> CreateBoss(int id);  // of the spawn registry, from 1; none while there is one
  void EndBossRoad();                   // it is beaten

  Ref<SceneObject> activeBoss;
  float endBossTime = 0;  // when the last one was beaten
};

class BossSpawn final : public Component {  // brings a boss to its own place on the road
 public:
  COMPONENT(BossSpawn, Component, ID, bornAfterMonsterKilledNum, isCreated)
  void onEnable() override;
  void onFrame() override;

  int ID = 0;
  float bornAfterMonsterKilledNum = 0;  // it waits for so many deaths in this run
  bool isCreated = false;               // asked for, once

 private:
  void ask();
  Routine create();
};

}  // namespace game
