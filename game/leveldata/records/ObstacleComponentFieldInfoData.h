// An obstacle as a layout places it, and what belongs to it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

struct TriggerTargetData : IDataSerializable {  // a box that starts a movement when the hero enters it
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale, center, size;

  void Serialize(DataSerializer&) override;
};
using TriggerTargetFactory = DefaultDataSerializableFactory<TriggerTargetData>;

struct ObstacleAnimClipData : IDataSerializable {
  DataText name;
  float speed = 1;
  int wrapMode = 0;

  void Serialize(DataSerializer&) override;
};
using ObstacleAnimClipFactory = DefaultDataSerializableFactory<ObstacleAnimClipData>;

ENUM(CPExMotionType, 无, 等待)
struct ChangePointExMotion final : IDataSerializable {  // what happens at a change point of a path
  RECORD(ChangePointExMotion, cpexMotionType, waitWime)
  ChangePointExMotion() = default;
  ChangePointExMotion(CPExMotionType type, float seconds) : cpexMotionType(type), waitWime(seconds) {}
  CPExMotionType cpexMotionType = CPExMotionType::无;
  float waitWime = 0;  // seconds to stand still

  void Serialize(DataSerializer&) override;
};
using ChangePointExMotionDataFactory = DefaultDataSerializableFactory<ChangePointExMotion>;

struct ObstacleComponentFieldInfoData : IDataSerializable {
  RECORD(ObstacleComponentFieldInfoData, containerId, obstacleID, localPosition, localRotation, localScale,
         triggerResult, showRate, useOwnHideDistance, OwnHideDistance, useOwnShowDistance, showDistance, isSpawned,
         isHide)
  bool isSpawned = false, isHide = false;
  int containerId = 0, obstacleID = 0;
  float moveSpeed = 0, activeDistance = 0;
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  std::shared_ptr<TriggerTargetData> triggerTargetInfo;
  int moveType = 0, moveActiveType = 0;
  bool needDestroyWhenMoveEnd = false, isLocal = false;
  int localMoveType = 0;
  Vec3 moveStart, moveEnd, PointA, PointB;
  float rotationSmooth = 0;
  bool isLoop = false;
  float loopTime = 0;
  bool AutoClose = true, useParaCurveMove = false;
  float paraCurveMoveTime = 2, upspeed = 10;
  DataText paraTargetName;
  Vec3 paraCurveMove_localPosition;
  Quat paraCurveMove_localRotation{0, 0, 0, 0};
  DataList<Vec3> splineNodePos;
  DataList<Quat> splineNodeRot;
  DataList<float> durations;
  float startSpeed = 0;
  Vec3 bounceTarget, bounceStart;
  bool isCanShift = false;
  Vec3 newObjPos, newObjRot;
  float newObjTime = 1, flyTime = 1, shiftAngle = 0;
  int triggerResult = 0;
  float upSpeed = 15, flySpeed = 15, delyTime = 0, gravity = 15, accTime = 0.7f;
  DataList<Vec3> awardPoses;
  DataList<float> awardTimes;
  bool up = false, down = false, left = false, right = false;
  int aiType = 0;
  bool random = false;
  float showRate = 1, MO_health = 0;
  bool MO_flyToPlayer = false;
  float MO_flySpeed = 0;
  int MO_StayPosID = 0, activeType = 0;
  float showAnimDis = 0, activeAnimDis = 0;
  DataRecords<ObstacleAnimClipData> showAnimClips, idleAnimClips, activeAnimClips, activedAnimClips;
  bool useOwnHideDistance = false;
  float OwnHideDistance = 0;
  bool useOwnShowDistance = false;
  float showDistance = 0;
  int RotType = 0;
  bool useRealDistance = false;
  DataRecords<ChangePointExMotion> changePointExMotions;
  DataList<float> changePoints;
  bool useShakeScreen = false;
  float shakeTime = 0, shakeIntensity = 0;
  bool cannotBeHitFly = false;

  void Serialize(DataSerializer&) override;
};
using ObstacleComponentFieldInfoFactory = DefaultDataSerializableFactory<ObstacleComponentFieldInfoData>;

}  // namespace game
