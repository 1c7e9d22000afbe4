// A level script: a volume on the road that executes timed steps when the hero enters it. ExecuteSteps.cpp shows what
// each kind of step does.
//
// A layout takes the trigger from its pool, activates it, and calls `DeSerialize` and `Init`. The trigger fires only
// once and is destroyed when the layout's objects return to their pools, unless a step has attached it to the hero. Its
// steps run on the timeline of its object, so a pause delays them, but slow motion doesn't. When the trigger is
// destroyed, it ends any slow motion, forced stop or camera flight (`ShowCameraPath`) that is still in progress.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/camera/CameraParam.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"
#include "game/obstacles/scripts/ObstacleTriggerInfo.h"
#include "game/obstacles/scripts/TemporaryMode.h"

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

  // ---- Called by the monster waves ----
  bool AfterWaveFinish(int wave);  // `wave` is counted from 1; returns true if the next wave can start
  void AfterMonsterGenFinish(float delay);

  bool UseDefenseIdle() const { return false; }

  // ---- For the level editor ----
  void OnDrawGizmos() const;
  void SortExecuteQuene();
  DataRecords<BaseMovePathInfoData> GetAllMovePathInfos() const;

  int containerId = 0;
  int ObstacleID = 0;  // number in the spawn registry (SpawnManager), counted from 1

  // ---- Helpers that exist only if the script's record uses them ----
  Ref<SimpleCreateMonster> simpleCreaterMonster;
  std::vector<ChangeCameraAttri> changeCameraAttris;
  Ref<ChangeShootAttri> changeShootAttir;
  Ref<MonsterGeneratorManager> monsterGeneratorManager;
  Ref<RoadChooser> roadChooser;
  std::map<std::string, Ref<SceneObject>> movePathTransList;
  std::vector<Ref<SceneObject>> cameraShowPathes;  // a script step's `pathID` is an index into this, counted from 1

  // ---- The script steps, which are shared with the script's record ----
  Steps executeQuene, afterDefenseExecuteQuene, afterWavaExecuteQuene;
  bool isTriggered = false;
  Ref<Timeline> timeline;
  Ref<Collider> col;
  bool DontShowFinishCG = false;

  // ---- Stopping until the targets have been killed ----
  int TargetNum = 0, curKillNum = 0;
  std::vector<int> TargetIds;
  float wakeMonsterTime = 5;

  // ---- State that later script steps depend on ----
  int playerUpRotAngle = 0;  // degrees by which script steps have turned the hero since `ExecuteQuene` was called
  float playerRotSpeed = 0;
  bool NextCameraChangeNeedStop = false;  // whether to skip the next camera change
  // Counts down the seconds of slow motion, then counts up as the speed returns to normal.
  float timeScaleTimer = 0;
  float timePass = 0;           // length of the latest frame of slow motion, in real seconds
  bool wasDriveOnTank = false;  // whether the hero was driving the tank before the last 显示坦克 (show tank) step
  bool needUsetankAfterAll = false, useTankAfterAll = false;
  bool needConfigFireEnable = false, useFireAfterAll = false;

 private:
  // ---- Building ----
  template <class T> void addOrRemoveComponent(Ref<T>& companion, bool isUsed);
  void buildPaths(const ObstacleTriggerInfo&);
  // ---- Playing ----
  Routine ExecuteQuene(Steps);
  Routine ExecuteWaveQuene(Steps);  // executes any list of script steps, not only those after a wave
  void applyFinalFireSetting();
  void AwakeMonsters();
  // ---- Implementation of individual script steps ----
  void stopHero();  // stops the hero by switching to `Defense` mode
  void RoleStandStop();
  void DoPreGameMode();
  void stopUntilTargetsKilled(const ExecuteConfigInfoData&);
  void OnTargetDie(Ref<Object> sender, const GameEvent&);
  void ChangeToFreeModel();
  void ChangeToPlayerReverse();
  void startWaves();
  void changeCamera(const std::string& name);
  void fade(const ExecuteConfigInfoData&, bool isFadeIn);
  void offerGifts();
  Routine startShootingTutorial(ShootTutorialStep);
  void DoShootTutorial(ShootTutorialStep);
  static void ShootTutorial_TouchFire_End();  // static, because the trigger may be destroyed before the tutorial ends
  static void ShootTutorial_Skill_End();
  static void ShootTutorial_Weapon_End();
  // ---- Slow motion and camera flights ----
  Routine StartSlowMotion(float timeScale);
  void startCameraFlight(int pathId);
  Routine ShowCameraPath(Ref<SceneObject> path);
  Routine flyCameraTo(Vec3 to, Quat facing);
  void releaseCamera();

  TemporaryMode mode_, cutsceneMode_;
  Ref<RunningRoutine> waveRoutine_;
  Ref<ObstacleMoveComponent> cameraMovement_;     // moves the camera's rig during a camera flight
  Ref<SplineObstacleInterpolator> interpolator_;  // created for `cameraMovement_`
  bool isControllingCamera_ = false;
};

}  // namespace game
