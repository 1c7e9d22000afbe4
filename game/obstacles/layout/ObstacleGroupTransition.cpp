#include "game/obstacles/layout/ObstacleGroupTransition.h"

#include "engine/physics/Collider.h"
#include "game/combat/pickups/PickupSpawnGroup.h"
#include "game/combat/pickups/PropSpawn.h"
#include "game/enemies/monster/MonsterFieldInfo.h"
#include "game/leveldata/records/ObstacleGroupData.h"
#include "game/obstacles/layout/LayoutRecords.h"
#include "game/obstacles/layout/SpawnCreater.h"
#include "game/obstacles/movement/BaseMovePathInfo.h"
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"
#include "game/obstacles/scripts/ObstacleTriggerInfo.h"

// The fields that both records have, either way round: TAKE(to, from, ID, speed)
#define TAKE(to, from, ...)              \
  do {                                   \
    auto& target = (to);                 \
    auto& source = (from);               \
    ENGINE_EACH(TAKE_FIELD, __VA_ARGS__) \
  } while (false)
#define TAKE_FIELD(x) take(target.x, source.x);

namespace game {
namespace {

template <class To, class From> void take(To& to, const From& from) {
  if constexpr (std::is_assignable_v<To&, const From&>)
    to = from;
  else
    to = static_cast<To>(from);  // enumerations are stored as their numbers
}

template <class To, class From, class Fill> void takeOne(std::shared_ptr<To>& to, const From& from, Fill fill) {
  to = from ? std::make_shared<To>() : nullptr;
  if (from) fill(*to, *from);
}
template <class To, class From, class Fill>
void takeEach(DataRecords<To>& to, const DataRecords<From>& from, Fill fill) {
  if (!from.IsPresent()) return;
  to = emptyValue;
  for (auto& record : from) takeOne(to.emplace_back(), record, fill);
}

// ---- What several kinds hold ------------------------------------------------------------------------
constexpr auto takeExtraMotion = [](auto& to, auto& from) { TAKE(to, from, cpexMotionType, waitWime); };
constexpr auto readClip = [](ObstacleAnimClip& to, const ObstacleAnimClipData& from) {
  to = {from.name, from.speed, wrapModeOf(from.wrapMode)};
};
constexpr auto writeClip = [](ObstacleAnimClipData& to, const ObstacleAnimClip& from) {
  to.name = from.clip;
  to.speed = from.speed;
  to.wrapMode = numberOf(from.wrapMode);
};

template <class To, class From> void takeMovePath(To& to, const From& from) {
  TAKE(to, from, createPointName, localCreatePos, localCreateRot, needDestroyWhenMoveEnd, MoveType, PointA, PointB,
       pointA, pointB, Speed, isLoop, loopTime, isLocal, RoationSmooth, ActiveDistance, MoveTarget_speed,
       LineMove_isLoop, LineMove_AutoClose, LineMove_speed, useParaCurveMove, paraTarget, paraCurveMoveTime, upspeed,
       RotType, lineNodePos, lineNodeRot, splineNodePos, splineNodeRot);
}
void readMovePath(BaseMovePathInfo& to, const BaseMovePathInfoData& from) {
  takeMovePath(to, from);
  to.setChangePoints(from.changePoints);
}
void writeMovePath(BaseMovePathInfoData& to, const BaseMovePathInfo& from) {
  takeMovePath(to, from);
  to.changePoints = from.changePoints();
}
// A trigger's path starts when a step says so: how it is activated isn't carried.
constexpr auto readTriggerPath = [](BaseMovePathInfo& to, const BaseMovePathInfoData& from) {
  readMovePath(to, from);
  TAKE(to, from, durations, startSpeed);
  if (from.changePointExMotions.IsPresent()) takeEach(to.cpexMotions, from.changePointExMotions, takeExtraMotion);
};
constexpr auto writeTriggerPath = [](BaseMovePathInfoData& to, const BaseMovePathInfo& from) {
  writeMovePath(to, from);
  TAKE(to, from, durations, startSpeed);
  if (from.cpexMotions.IsPresent()) takeEach(to.changePointExMotions, from.cpexMotions, takeExtraMotion);
};

}  // namespace

// ---- Obstacles --------------------------------------------------------------------------------------
template <class To, class From> static void takeObstacle(To& to, const From& from) {
  static_cast<ObstacleComponentFieldInfoData&>(to) = from;
  takeOne(to.triggerTargetInfo, from.triggerTargetInfo,
          [](auto& to, auto& from) { TAKE(to, from, localPosition, localRotation, localScale, center, size); });
}
template <class To, class From, class Clip> static void takeClips(To& to, const From& from, Clip takeClip) {
  takeEach(to.showAnimClips, from.showAnimClips, takeClip);
  takeEach(to.idleAnimClips, from.idleAnimClips, takeClip);
  takeEach(to.activeAnimClips, from.activeAnimClips, takeClip);
  takeEach(to.activedAnimClips, from.activedAnimClips, takeClip);
}

void ObstacleGroupTransition::TransObstacleComponentFiledInfo(ObstacleComponentFieldInfo& info,
                                                              const ObstacleComponentFieldInfoData& data) {
  takeObstacle(info, data);
  takeClips(info, data, readClip);
  takeEach(info.cpexMotions, data.changePointExMotions, takeExtraMotion);
}
void ObstacleGroupTransition::TransObstacleComponentFiledInfoData(ObstacleComponentFieldInfoData& data,
                                                                  const ObstacleComponentFieldInfo& info) {
  takeObstacle(data, info);
  takeClips(data, info, writeClip);
  takeEach(data.changePointExMotions, info.cpexMotions, takeExtraMotion);
}

void ObstacleGroupTransition::TransObstacleContainerFieldInfo(ObstacleContainerFieldInfo& info,
                                                              const ObstacleContainerFieldInfoData& data) {
  static_cast<ObstacleContainerFieldInfoData&>(info) = data;
}
void ObstacleGroupTransition::TransObstacleContainerFieldInfoData(ObstacleContainerFieldInfoData& data,
                                                                  const ObstacleContainerFieldInfo& info) {
  data = info;
}

// ---- Props and pickups ------------------------------------------------------------------------------
template <class To, class From> static void takeProp(To& to, const From& from) {
  TAKE(to, from, localPosition, localRotation, localScale, spawnID, duration, colliderRadius, showRate);
}
void ObstacleGroupTransition::TransPropSpawnInfo(PropSpawnInfo& info, const PropSpawnInfoData& data) {
  takeProp(info, data);
}
void ObstacleGroupTransition::TransPropSpawnInfoData(PropSpawnInfoData& data, const PropSpawnInfo& info) {
  takeProp(data, info);
}

template <class To, class From> static void takePickups(To& to, const From& from) {
  TAKE(to, from, containerId, spawnGroupType, spawnType, spawnID, fruitRate, isAllFruit, minFruitIndex, maxFruitIndex,
       isTriggerCreate, spawnGroupTriggerType, spawnGroupShowType, spawnGroupEffectType, distance, interval, startSpeed,
       height, time, shift, forward, isAutoAbsorb, position, splinePointsPos);
}
void ObstacleGroupTransition::TransPickupGroup(PickupSpawnGroup& group, const PickupSpawnGroupData& data,
                                               bool isPlaying) {
  auto& object = group.object();
  object.name = data.name;
  object.setLocalPosition(data.localPosition);
  object.setLocalRotation(data.localRotation);
  object.setLocalScale(data.localScale);
  takePickups(group, data);
  if (group.spawnGroupTriggerType == SpawnGroupTriggerType::触发器激活) {
    auto box = object.getOrAdd<BoxCollider>();
    box->isTrigger = true;
    box->center = data.colliderCenter;
    box->size = data.colliderSize;
    box->onFieldsChanged();
  }
  if (isPlaying || data.splinePointsPos.empty()) return;
  object.getOrAdd<SpawnCreater>();
  object.send("CreateSpawnCreater");
}
void ObstacleGroupTransition::TransPickupGroupData(PickupSpawnGroupData& data, const PickupSpawnGroup& group) {
  auto& object = group.object();
  data.name = object.name;
  data.localPosition = object.localPosition();
  data.localRotation = object.localRotation();
  data.localScale = object.localScale();
  takePickups(data, group);
  if (auto box = object.get<BoxCollider>()) {
    data.colliderCenter = box->center;
    data.colliderSize = box->size;
  }
}

// ---- Monsters ---------------------------------------------------------------------------------------
template <class To, class From> static void takeMonster(To& to, const From& from) {
  TAKE(to, from, monsterID, localPosition, localRotation, localScale, isSpawned, isHide, health, attack, showDistance,
       attackDistance, showRate, isLookPlayer, hurtDistance, towardSpeed, afterMoveEndWaitTime, HurtStillMove,
       isCheckRoadDis, dropPosition, dropSpeed, hpScale, flyPosId, isShowAni, isNeedAwake, AwakeDistance,
       walkAwakeDistance, dropType, dropItemId, dropItemNum);
}
void ObstacleGroupTransition::TransMonsterFieldInfo(MonsterFieldInfo& info, const MonsterFieldInfoData& data) {
  takeMonster(info, data);
  info.idleMoveInfo = std::make_shared<BaseMovePathInfo>();
  if (!data.idleMoveInfo) return;
  readMovePath(*info.idleMoveInfo, *data.idleMoveInfo);
  info.idleMoveInfo->activeType = data.idleMoveInfo->ActiveType;
}
void ObstacleGroupTransition::TransMonsterFieldInfoData(MonsterFieldInfoData& data, const MonsterFieldInfo& info) {
  takeMonster(data, info);
  data.idleMoveInfo = std::make_shared<BaseMovePathInfoData>();
  if (!info.idleMoveInfo) return;
  writeMovePath(*data.idleMoveInfo, *info.idleMoveInfo);
  data.idleMoveInfo->ActiveType = info.idleMoveInfo->activeType;
}

// ---- Triggers of level scripts ----------------------------------------------------------------------
template <class To, class From> static void takeTrigger(To& to, const From& from) {
  TAKE(to, from, containerId, ObstacleID, localPosition, localRotation, localScale, useSimpleMonsterGenerator,
       useChangeCameraAttri, useChangeShootAttri, useMonsterGeneratorManager, useRoadChooser, useTankAfterAll,
       useFireAfterAll, wakeMonsterTime, DontShowFinishCG, camPathNames);
  if (from.useRoadChooser)
    TAKE(to, from, RC_EndLocalPos, RC_LeftLocalPos, RC_RightLocalPos, RC_LeftLocalRot, RC_RightLocalRot, RC_EndName,
         RC_LeftName, RC_RightName, useCurRoad, useLeftRoad, useRightRoad);
  if (from.useChangeShootAttri)
    TAKE(to, from, BulletID, changeShootType, shootType, useTempBullet, bulletBombDamage, bulletBombRange, bulletDamage,
         bulletNumber, bulletOffsets, cdTime, minCdTime, countChance, countDamage, critChance, moveSpeed, passChance,
         shootRate, slowPercent, slowTime, stunChance);
  if (from.useMonsterGeneratorManager) {
    to.finishDelyTime = from.finishDelyTime;
    takeEach(to.mgCfgs, from.mgCfgs, [](auto& to, auto& from) {
      to = from;
      takeEach(to.generators, from.generators, [](auto& to, auto& from) { to = from; });
    });
  }
}
constexpr auto takeCamera = [](auto& to, auto& from) {
  TAKE(to, from, ConfigId, configName, distance, height, shiftAngle, XShiftAngle, lookHeight, followTargetFix_Z,
       fieldOfView, farClipPlane, useOrthographic, size, aniSpeed, fixPlayerModelScale, targetPos, targetRot,
       targetPosDamping, targetRotDamping, fieldOfViewDamping, farDamping, distanceDamping, heightDamping, shiftDamping,
       isFollowTarget, isAutoRotate);
};
template <class To, class From> static void takeStep(To& to, const From& from) {
  TAKE(to, from, cameraName, startTime, executeType, aniType, aniparam, aniSecondParam, ID, aniname, TargetIDs,
       TargetNum, fixPlayerSpeed, timeScale, timeScaleTime, obstacleID, durationTime, shakeIntensity, shakeTime, color,
       tutorialTextString, tutorialShowTime, gesture, shootTutorialStep);
}
constexpr auto readStep = [](ExecuteConfig& to, const ExecuteConfigInfoData& from) {
  takeStep(to, from);
  to.ExecuteId = from.ExecuteID;
  to.waveId = from.WaveID;
  to.pathId = from.pathID;
};
constexpr auto writeStep = [](ExecuteConfigInfoData& to, const ExecuteConfig& from) {
  takeStep(to, from);
  to.ExecuteID = from.ExecuteId;
  to.WaveID = from.waveId;
  to.pathID = from.pathId;
};

void ObstacleGroupTransition::TransObstacleTrigger(ObstacleTriggerInfo& info, const ObstacleTriggerInfoData& data) {
  takeTrigger(info, data);
  takeEach(info.executeQuene, data.ecfgs, readStep);
  takeEach(info.afterDefenseExecuteQuene, data.afterDefenseEcfgs, readStep);
  takeEach(info.afterWaveDefenseExecuteQuene, data.afterWaveDefenseEcfgs, readStep);
  takeEach(info.movePathInfos, data.movePathInfoDatas, readTriggerPath);
  if (data.useSimpleMonsterGenerator)
    takeEach(info.smgInfos, data.smgInfoDatas, [](auto& to, auto& from) { to = from; });
  if (data.useChangeCameraAttri) takeEach(info.changeCameraAttris, data.changeCameraData, takeCamera);
}
void ObstacleGroupTransition::TransObstacleTriggerData(ObstacleTriggerInfoData& data, const ObstacleTriggerInfo& info) {
  takeTrigger(data, info);
  takeEach(data.ecfgs, info.executeQuene, writeStep);
  takeEach(data.afterDefenseEcfgs, info.afterDefenseExecuteQuene, writeStep);
  takeEach(data.afterWaveDefenseEcfgs, info.afterWaveDefenseExecuteQuene, writeStep);
  takeEach(data.movePathInfoDatas, info.movePathInfos, writeTriggerPath);
  if (info.useSimpleMonsterGenerator)
    takeEach(data.smgInfoDatas, info.smgInfos, [](auto& to, auto& from) { to = from; });
  if (info.useChangeCameraAttri) takeEach(data.changeCameraData, info.changeCameraAttris, takeCamera);
}

}  // namespace game
