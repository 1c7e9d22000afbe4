// A level script: a volume on the road that plays timed steps once the hero has entered it. What its steps can do
// stands in ExecuteSteps.cpp, a line for each kind.
//
// Its layout takes it from the pool, activates it, calls `DeSerialize` and `Init`, and destroys it when the piece goes:
// it fires once in its life. Steps run on the timeline of its object, so slow motion doesn't delay them and a pause
// does. Whatever a step holds for a while (the mode, the camera, the time) is let go when the trigger goes.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/camera/CameraParam.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"
#include "game/obstacles/scripts/ObstacleTriggerInfo.h"
#include "game/obstacles/scripts/PassingMode.h"

namespace engine {
class Timeline;
}

namespace game {

class ChangeShootAttri;
class MonsterGeneratorManager;
class ObstacleMoveComponent;
class RoadChooser;
class SimpleCreateMonster;
class SplineObstacleInterpolator;

class ObstacleTrigger final : public Component {
 public:
  COMPONENT(ObstacleTrigger, Component, containerId, ObstacleID, simpleCreaterMonster, changeCameraAttris,
            changeShootAttir, monsterGeneratorManager, roadChooser, cameraShowPathes, isTriggered, timeline,
            DontShowFinishCG, TargetNum, curKillNum, TargetIds, wakeMonsterTime, NextCameraChangeNeedStop,
            timeScaleTimer, timePass, wasDriveOnTank, useTankAfterAll, needUsetankAfterAll, needConfigFireEnable,
            useFireAfterAll, Init, AwakeMonsters, DoPreGameMode, RoleStandStop, SortExecuteQuene)
  using Steps = DataRecords<ExecuteConfigInfoData>;
  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  void onTriggerEnter(Ref<Collider>) override;

  void DeSerialize(std::shared_ptr<ObstacleTriggerInfo>);
  void Init();
  void Execute(const ExecuteConfigInfoData&);

  // ---- What its waves tell ----
  bool AfterWaveFinish(int wave);  // from 1; true: the next one may come
  void AfterMonsterGenFinish(float delay);

  bool UseDefenseIdle() const { return false; }

  // ---- For the level editor ----
  void OnDrawGizmos() const;
  void SortExecuteQuene();
  DataRecords<BaseMovePathInfoData> GetAllMovePathInfos() const;

  int containerId = 0;
  int ObstacleID = 0;  // in the spawn registry, from 1

  // ---- Its companions, each only where the record asks for it ----
  Ref<SimpleCreateMonster> simpleCreaterMonster;
  std::vector<ChangeCameraAttri> changeCameraAttris;
  Ref<ChangeShootAttri> changeShootAttir;
  Ref<MonsterGeneratorManager> monsterGeneratorManager;
  Ref<RoadChooser> roadChooser;
  std::map<std::string, Ref<SceneObject>> movePathTransList;
  std::vector<Ref<SceneObject>> cameraShowPathes;  // by a step's `pathID`

  // ---- What it plays: the steps are the record's ----
  Steps executeQuene, afterDefenseExecuteQuene, afterWavaExecuteQuene;
  bool isTriggered = false;
  Ref<Timeline> timeline;
  Ref<Collider> col;
  bool DontShowFinishCG = false;

  // ---- A stop until targets are killed ----
  int TargetNum = 0, curKillNum = 0;
  std::vector<int> TargetIds;
  float wakeMonsterTime = 5;

  // ---- What later steps go by ----
  int playerUpRotAngle = 0;  // by which the script has turned the hero
  float playerRotSpeed = 0;
  bool NextCameraChangeNeedStop = false;   // the next camera change is left out
  float timeScaleTimer = 0, timePass = 0;  // of slow motion: seconds left, and of this frame
  bool wasDriveOnTank = false;             // before it showed the tank
  bool needUsetankAfterAll = false, useTankAfterAll = false;
  bool needConfigFireEnable = false, useFireAfterAll = false;

 private:
  // ---- Building ----
  template <class T> void keepCompanion(Ref<T>& companion, bool isUsed);
  void buildPaths(const ObstacleTriggerInfo&);
  // ---- Playing ----
  Routine ExecuteQuene(Steps);
  Routine ExecuteWaveQuene(Steps);  // the plain list
  void finishFire();
  void AwakeMonsters();
  // ---- Longer steps ----
  void standStill();  // in the mode `Defense`
  void RoleStandStop();
  void DoPreGameMode();
  void stopAndKill(const ExecuteConfigInfoData&);
  void OnTargetDie(Ref<Object> sender, const GameEvent&);
  void ChangeToFreeModel();
  void ChangeToPlayerReverse();
  void startWaves();
  void changeCamera(const std::string& name);
  void fade(const ExecuteConfigInfoData&, bool isFadeIn);
  void offerGifts();
  Routine teachShooting(ShootTutorialStep);
  void DoShootTutorial(ShootTutorialStep);
  static void ShootTutorial_TouchFire_End();  // these come even if the trigger has gone
  static void ShootTutorial_Skill_End();
  static void ShootTutorial_Weapon_End();
  // ---- Shows ----
  Routine StartSlowMotion(float timeScale);
  void showCamera(int pathId);
  Routine ShowCameraPath(Ref<SceneObject> path);
  Routine flyRig(Vec3 to, Quat facing);
  void giveRigBack();

  PassingMode mode_, showMode_;
  Ref<RunningRoutine> waveQuene_;
  Ref<ObstacleMoveComponent> flight_;             // of the camera's rig, while it is off
  Ref<SplineObstacleInterpolator> interpolator_;  // made for that flight
  bool hasRig_ = false;
};

}  // namespace game
