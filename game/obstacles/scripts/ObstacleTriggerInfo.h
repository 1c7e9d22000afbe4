// The record of a level script's trigger, and of the steps that it plays.
#pragma once
#include "game/camera/CameraParam.h"
#include "game/leveldata/records/ObstacleTriggerInfoData.h"
#include "game/run/level/Gesture.h"
#include "game/run/movement/AnimatorEvent.h"

namespace game {

class ObstacleTrigger;
struct BaseMovePathInfo;

using ExecuteType = ObstacleExecuteType;
ENUM(ShootTutorialStep, 点击屏幕射击, 使用耀晶杖技能, 使用武器技能)

// These are stored as they are used.
using SimpleMonsterGeneratorInfo = SimpleMonsterGeneratorInfoData;
using MonsterGeneratorInfo = MonsterGeneratorInfoData;
using MonsterGeneratorConfigInfo = MonsterGeneratorConfigInfoData;

struct ExecuteConfig {  // a step
  int ExecuteId = 0;
  int waveId = 0;  // the wave behind which it runs, from 1
  DataText cameraName;
  float startTime = 0;  // since its list began
  ExecuteType executeType{};
  AnimatorEventType aniType{};
  int aniparam = 0;
  float aniSecondParam = 5;
  int ID = 0;
  DataText aniname;
  DataText TargetIDs;  // "3,4"
  int TargetNum = 0;
  int pathId = 0;  // of a camera show, from 1
  float fixPlayerSpeed = 0;
  float timeScale = 1, timeScaleTime = 2;
  int obstacleID = 0;  // a layout of the road piece, from 1
  float durationTime = 0, shakeIntensity = 0, shakeTime = 0;
  Colour color{0, 0, 0, 0};
  DataText tutorialTextString;
  float tutorialShowTime = 2;
  Gesture gesture{};
  ShootTutorialStep shootTutorialStep{};
};

struct ObstacleTriggerInfo {
  int containerId = 0;  // the carrier that it rides on; 0: none
  int ObstacleID = 0;   // in the spawn registry, from 1
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;

  // ---- Its companions: each group counts only when its flag is set ----
  bool useSimpleMonsterGenerator = false, useChangeCameraAttri = false, useChangeShootAttri = false,
       useMonsterGeneratorManager = false, useRoadChooser = false;
  DataRecords<SimpleMonsterGeneratorInfo> smgInfos;
  DataRecords<ChangeCameraAttriInfo> changeCameraAttris;
  bool changeShootType = false;
  int shootType = 0;
  int BulletID = 0;  // in the spawn registry, from 1
  bool useTempBullet = false;
  float bulletBombDamage = 0, bulletBombRange = 0, bulletDamage = 0;
  int bulletNumber = 0;
  DataText bulletOffsets;
  float cdTime = 0, minCdTime = 0, countChance = 0, countDamage = 0, critChance = 0, moveSpeed = 0, passChance = 0,
        shootRate = 0, slowPercent = 0, slowTime = 0, stunChance = 0;
  Vec3 RC_EndLocalPos, RC_LeftLocalPos, RC_RightLocalPos, RC_LeftLocalRot, RC_RightLocalRot;
  DataText RC_EndName, RC_LeftName, RC_RightName;
  bool useCurRoad = false, useLeftRoad = false, useRightRoad = false;
  float finishDelyTime = 0;
  DataRecords<MonsterGeneratorConfigInfo> mgCfgs;

  // ---- What it plays ----
  bool useFireAfterAll = false, useTankAfterAll = false;
  float wakeMonsterTime = 0;
  DataRecords<ExecuteConfig> executeQuene, afterDefenseExecuteQuene, afterWaveDefenseExecuteQuene;
  DataList<std::string> camPathNames;  // of `movePathInfos`, by a step's `pathId`
  DataRecords<BaseMovePathInfo> movePathInfos;
  bool DontShowFinishCG = false;

  static std::shared_ptr<ObstacleTriggerInfo> CreateObstacleTriggerFieldInfo(ObstacleTrigger&);  // for the level editor
  void GetData(const ObstacleTrigger&);
};

}  // namespace game
