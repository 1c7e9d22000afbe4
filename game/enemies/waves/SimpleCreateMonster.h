// Timed spawners that level scripts use to create monsters or obstacles. They don't belong to a wave, so nothing waits
// until their monsters are gone.
#pragma once
#include "game/enemies/waves/TimedGenerator.h"
#include "game/leveldata/records/ObstacleTriggerInfoData.h"

namespace game {

class ObstacleComponent;

struct SimpleMonsterGenerator : TimedGenerator {
  RECORD_OF(SimpleMonsterGenerator, TimedGenerator, spawnTemplate)
  void Init(Ref<SceneObject> target) { prepare(target); }
  void Update();
  void CreateMonster();
  void ReturnObstacles();  // returns this spawner's obstacles to their pools
  void Serialize(SimpleMonsterGeneratorInfoData&) const;
  void DeSerialize(const SimpleMonsterGeneratorInfoData&, SceneObject& trigger);

  Ref<SceneObject> spawnTemplate;      // template of a monster or an obstacle
  Ref<ObstacleComponent> obstacleCom;  // the most recent obstacle

 private:
  void copyPathTo(Ref<ObstacleMoveComponent>) const;  // copies the spawn point's path, if it has one
  std::vector<Ref<SceneObject>> obstacles_;
};

class SimpleCreateMonster final : public Component {
 public:
  COMPONENT(SimpleCreateMonster, Component, generators, isEnable, Init, StartUpdate)
  void onCreate() override { isEnable = false; }
  void onFrame() override;    // creates the objects, even while a cutscene pauses the run
  void onDisable() override;  // returns the obstacles to their pools, because no layout does this for them
  void Init();                // prepares the spawners; call `StartUpdate` afterwards
  void StartUpdate() { isEnable = true; }

  // ---- Level data and level editor ----
  void Serialize(DataRecords<SimpleMonsterGeneratorInfoData>&) const;
  void DeSerialize(const DataRecords<SimpleMonsterGeneratorInfoData>&);
  Ref<SceneObject> CreateMovePathPoint();

  std::vector<SimpleMonsterGenerator> generators;
  bool isEnable = false;  // true once `StartUpdate` has been called
};

}  // namespace game
