// A wave, and the spawners that bring its monsters: each at one place, one every few seconds.
#pragma once
#include "game/enemies/waves/TimedGenerator.h"
#include "game/leveldata/records/ObstacleTriggerInfoData.h"

namespace game {

class DefenseTowerCtrl;
class MonsterMovePathController;

struct MonsterGenerator : TimedGenerator {
  RECORD_OF(MonsterGenerator, TimedGenerator, monsterId, tower, showEffectID, showEffectSize)
  void Init(Ref<SceneObject> target);  // before its wave; none: the hero
  void Update(int loopTimes);          // a frame of its wave
  void CreateMonster(int loopTimes);
  void Serialize(MonsterGeneratorInfoData&) const;
  void DeSerialize(const MonsterGeneratorInfoData&, SceneObject& trigger);
  static void FixPSSize(SceneObject& effect, float factor);

  int monsterId = 0;            // in the spawn registry, from 1
  Ref<DefenseTowerCtrl> tower;  // its monsters attack this as long as it stands; else the ally, if there is one
  int showEffectID = 0;
  float showEffectSize = 0;                         // a factor
  Ref<MonsterMovePathController> mMovePathControl;  // chooses a path for each
  Ref<SceneObject> showEffect;                      // foretells the first one

 private:
  Ref<SceneObject> chooseTarget() const;
  void choosePath(MonsterControl&);
};

struct MonsterGneratorConfig {
  RECORD(MonsterGneratorConfig, interval, generators, changeCamera, changeCameraId, changeToMech, mechId, useFirstView,
         isBossFight)
  int GetTotalNum() const;
  void Update(int loopTimes);
  void Serialize(MonsterGeneratorConfigInfoData&) const;
  void DeSerialize(const MonsterGeneratorConfigInfoData&, SceneObject& trigger);

  std::vector<MonsterGenerator> generators;
  float interval = 3;  // seconds before it
  bool changeCamera = false;
  int changeCameraId = 0;
  bool changeToMech = false;  // carried, as the next
  int mechId = 0;
  bool useFirstView = false;
  bool isBossFight = false;  // its spawners are not prepared; as the first wave it waits for nobody
};

}  // namespace game
