// An obstacle in a level layout, and the records that it contains.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

struct TriggerTargetData : IDataSerializable {  // a box that starts the obstacle's movement when the hero enters it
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
struct ChangePointExMotion final : IDataSerializable {  // what happens at a certain point on a path
  RECORD(ChangePointExMotion, cpexMotionType, waitWime)
  ChangePointExMotion() = default;
  ChangePointExMotion(CPExMotionType type, float seconds) : cpexMotionType(type), waitWime(seconds) {}
  CPExMotionType cpexMotionType = CPExMotionType::无;
  float waitWime = 0;  // seconds to wait

  void Serialize(DataSerializer&) override;
};
using ChangePointExMotionDataFactory = DefaultDataSerializableFactory<ChangePointExMotion>;

struct ObstacleComponentFieldInfoData : IDataSerializable {
  RECORD(ObstacleComponentFieldInfoData, containerId, obstacleID, localPosition, localRotation, localScale,
         triggerResult, showRate, useOwnHideDistance, OwnHideDistance, useOwnShowDistance, showDistance, isSpawned,
         isHide)
  bool isSpawned = false;  // true once it has been decided whether the obstacle appears
  bool isHide = false;     // true if the obstacle doesn't appear or has disappeared again
  int containerId = 0;     // ID of the container that carries the obstacle; 0 if none
  int obstacleID = 0;      // number in the spawn registry (SpawnManager), counted from 1
  Vec3 localPosition;      // relative to the container or, without one, to the layout
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  float showRate = 1;  // probability that the obstacle appears, from 0 to 1
  bool useOwnHideDistance = false;
  float OwnHideDistance = 0;
  bool useOwnShowDistance = false;
  float showDistance = 0;

  // ---- Movement ----
  int moveType = 0, moveActiveType = 0;  // an ObstacleMoveType and an ActiveType
  float moveSpeed = 0, activeDistance = 0;
  bool useRealDistance = false;
  bool needDestroyWhenMoveEnd = false;
  float loopTime = 0;
  bool isLoop = false, isLocal = false;
  int localMoveType = 0;  // a LocalMoveType
  std::shared_ptr<TriggerTargetData> triggerTargetInfo;
  DataRecords<ChangePointExMotion> changePointExMotions;
  DataList<float> changePoints;
  // For movements between two points, and for jumps:
  Vec3 moveStart, moveEnd, PointA, PointB;
  float rotationSmooth = 0;
  bool useParaCurveMove = false;
  float paraCurveMoveTime = 2, upspeed = 10;
  DataText paraTargetName;
  Vec3 paraCurveMove_localPosition;
  Quat paraCurveMove_localRotation{0, 0, 0, 0};
  // For movements along a spline or a polyline:
  bool AutoClose = true;
  DataList<Vec3> splineNodePos;
  DataList<Quat> splineNodeRot;
  DataList<float> durations;
  float startSpeed = 0;
  int RotType = 0;

  // ---- Contact ----
  int triggerResult = 0;  // a TriggerResult
  bool cannotBeHitFly = false;
  Vec3 bounceTarget, bounceStart;
  bool isCanShift = false;
  Vec3 newObjPos, newObjRot;  // pose of the obstacle's own model; only used if touching it creates a new object
  float delyTime = 0;
  float newObjTime = 1, flyTime = 1, shiftAngle = 0, upSpeed = 15, flySpeed = 15, gravity = 15, accTime = 0.7f;
  bool useShakeScreen = false;
  float shakeTime = 0, shakeIntensity = 0;

  // ---- Awards, animations, AI and monsters ----
  DataList<Vec3> awardPoses;
  DataList<float> awardTimes;
  int activeType = 0;  // an ActiveType, for the animations
  DataRecords<ObstacleAnimClipData> showAnimClips, idleAnimClips, activeAnimClips, activedAnimClips;
  float showAnimDis = 0, activeAnimDis = 0;
  bool up = false, down = false, left = false, right = false;
  int aiType = 0;       // an AIType
  bool random = false;  // stored, but not used
  float MO_health = 0;  // health, if the obstacle is a monster; 0 keeps the template's value
  bool MO_flyToPlayer = false;
  float MO_flySpeed = 0;
  int MO_StayPosID = 0;

  void Serialize(DataSerializer&) override;
};
using ObstacleComponentFieldInfoFactory = DefaultDataSerializableFactory<ObstacleComponentFieldInfoData>;

}  // namespace game
