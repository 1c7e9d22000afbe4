// Defines a wave of monsters and its spawners. Each spawner creates one kind of monster in one place at regular
// intervals.
#pragma once
#include "game/enemies/waves/TimedGenerator.h"
#include "game/leveldata/records/ObstacleTriggerInfoData.h"

namespace game {

class DefenseTowerCtrl;
class MonsterMovePathController;

struct MonsterGenerator : TimedGenerator {
  RECORD_OF(MonsterGenerator, TimedGenerator, monsterId, tower, showEffectID, showEffectSize)
  void Init(Ref<SceneObject> target);  // call this before the wave starts
  void Update(int loopTimes);          // call this every frame during the wave
  void CreateMonster(int loopTimes);
  void Serialize(MonsterGeneratorInfoData&) const;
  void DeSerialize(const MonsterGeneratorInfoData&, SceneObject& trigger);
  static void FixPSSize(SceneObject& effect, float factor);

  int monsterId = 0;  // ID in the spawn registry (SpawnManager), starting at 1
  // The monsters attack this tower while it stands, and then the defence mode's ally. If there is no ally either, new
  // monsters attack `monsterTarget`.
  Ref<DefenseTowerCtrl> tower;
  int showEffectID = 0;
  float showEffectSize = 0;                         // scale factor for the effect's particles
  Ref<MonsterMovePathController> mMovePathControl;  // chooses a path for each monster
  Ref<SceneObject> showEffect;                      // appears shortly before the first monster

 private:
  Ref<SceneObject> chooseTarget() const;
  void choosePath(MonsterControl&);
};

// The configuration of one wave.
struct MonsterGneratorConfig {
  RECORD(MonsterGneratorConfig, interval, generators, changeCamera, changeCameraId, changeToMech, mechId, useFirstView,
         isBossFight)
  int GetTotalNum() const;
  void Update(int loopTimes);
  void Serialize(MonsterGeneratorConfigInfoData&) const;
  void DeSerialize(const MonsterGeneratorConfigInfoData&, SceneObject& trigger);

  std::vector<MonsterGenerator> generators;
  float interval = 3;  // seconds before the wave starts
  bool changeCamera = false;
  int changeCameraId = 0;
  // `changeToMech` and `mechId` are stored with the level, but not used.
  bool changeToMech = false;
  int mechId = 0;
  bool useFirstView = false;
  // If true, the wave's spawners use neither effects nor paths. If it is the first wave, it also counts as finished
  // immediately.
  bool isBossFight = false;
};

}  // namespace game
