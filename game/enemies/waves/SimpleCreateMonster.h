// Timed spawners of a level script that bring monsters or obstacles without waves: nobody counts them.
#pragma once
#include "game/enemies/waves/TimedGenerator.h"
#include "game/leveldata/records/ObstacleTriggerInfoData.h"

namespace game {

class ObstacleComponent;

struct SimpleMonsterGenerator : TimedGenerator {
  RECORD_OF(SimpleMonsterGenerator, TimedGenerator, spawnTemplate)
  void Init(Ref<SceneObject> target) { rest(target); }
  void Update();
  void CreateMonster();
  void PutBackObstacles();  // those that it has brought
  void Serialize(SimpleMonsterGeneratorInfoData&) const;
  void DeSerialize(const SimpleMonsterGeneratorInfoData&, SceneObject& trigger);

  Ref<SceneObject> spawnTemplate;      // of a monster or an obstacle
  Ref<ObstacleComponent> obstacleCom;  // the last one

 private:
  void lead(Ref<ObstacleMoveComponent>) const;  // along the path of its place
  std::vector<Ref<SceneObject>> obstacles_;
};

class SimpleCreateMonster final : public Component {
 public:
  COMPONENT(SimpleCreateMonster, Component, generators, isEnable, Init, StartUpdate)
  void onCreate() override { isEnable = false; }
  void onFrame() override;    // in a pause, too
  void onDisable() override;  // its obstacles go with it: no layout knows them
  void Init();                // ready for StartUpdate
  void StartUpdate() { isEnable = true; }

  // ---- Records, and the level editor ----
  void Serialize(DataRecords<SimpleMonsterGeneratorInfoData>&) const;
  void DeSerialize(const DataRecords<SimpleMonsterGeneratorInfoData>&);
  Ref<SceneObject> CreateMovePathPoint();

  std::vector<SimpleMonsterGenerator> generators;
  bool isEnable = false;  // they run
};

}  // namespace game
