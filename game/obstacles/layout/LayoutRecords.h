// What a layout remembers of its obstacles and of the carriers that some of them ride on.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

class MoveObstacleAttribute;
class ObstacleComponent;
class ObstacleContainer;
class SplineObstacleAttribute;
struct ChangePointExMotion;
enum class AIType : int;
enum class ActiveType : int;
enum class LocalMoveType : int;

struct ObstacleAnimClip {
  RECORD(ObstacleAnimClip, clip, speed, wrapMode)
  std::string clip;
  float speed = 1;  // carried: clips play as they were made
  WrapMode wrapMode = WrapMode::ClampForever;
};

// Records hold a clip's wrap mode as a number of their own.
WrapMode wrapModeOf(int number);
int numberOf(WrapMode);

struct TriggerTargetInfo {  // a box that starts a movement when the hero enters it
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale, center, size;
};

struct ObstacleComponentFieldInfo {
  RECORD(ObstacleComponentFieldInfo, containerId, obstacleID, localPosition, localRotation, localScale, triggerResult,
         showRate, useOwnHideDistance, OwnHideDistance, useOwnShowDistance, showDistance, isSpawned, isHide)
  static std::shared_ptr<ObstacleComponentFieldInfo> CreateObstacleComponentInfo(const ObstacleComponent&);
  void SetStaticObstacleInfo(const ObstacleComponent&);
  void SetTriggerResultData(const ObstacleComponent&);
  void SetObstacleAttribute(const ObstacleComponent&);
  void SetMoveObstacleInfo(const MoveObstacleAttribute&);
  void SetSplineObstacleInfo(const SplineObstacleAttribute&);

  bool isSpawned = false;  // whether it shows has been decided
  bool isHide = false;     // it was decided against, or it has gone back
  int containerId = 0;     // the carrier that it rides on; 0: none
  int obstacleID = 0;      // in the spawn registry, from 1
  Vec3 localPosition;      // within the carrier or the layout
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  float showRate = 1;  // the chance that it shows
  bool useOwnHideDistance = false;
  float OwnHideDistance = 0;
  bool useOwnShowDistance = false;
  float showDistance = 0;

  // ---- Movement ----
  int moveType = 0, moveActiveType = 0;  // ObstacleMoveType, ActiveType
  float moveSpeed = 0, activeDistance = 0;
  bool useRealDistance = false;
  bool needDestroyWhenMoveEnd = false;
  float loopTime = 0;
  bool isLoop = false, isLocal = false;
  LocalMoveType localMoveType{};
  std::shared_ptr<TriggerTargetInfo> triggerTargetInfo;
  DataRecords<ChangePointExMotion> cpexMotions;
  DataList<float> changePoints;
  // Between two points, or in a jump.
  Vec3 moveStart, moveEnd, PointA, PointB;
  float rotationSmooth = 0;
  bool useParaCurveMove = false;
  float paraCurveMoveTime = 2, upspeed = 10;
  DataText paraTargetName;
  Vec3 paraCurveMove_localPosition;
  Quat paraCurveMove_localRotation{0, 0, 0, 0};
  // Along a spline.
  bool AutoClose = true;
  DataList<Vec3> splineNodePos;
  DataList<Quat> splineNodeRot;
  DataList<float> durations;
  float startSpeed = 0;
  int RotType = 0;

  // ---- Contact ----
  int triggerResult = 0;  // TriggerResult
  bool cannotBeHitFly = false;
  Vec3 bounceTarget, bounceStart;
  bool isCanShift = false;
  Vec3 newObjPos, newObjRot;  // of the model that something comes out of
  float delyTime = 0;
  float newObjTime = 1, flyTime = 1, shiftAngle = 0, upSpeed = 15, flySpeed = 15, gravity = 15, accTime = 0.7f;
  bool useShakeScreen = false;
  float shakeTime = 0, shakeIntensity = 0;

  // ---- Its other parts ----
  DataList<Vec3> awardPoses;
  DataList<float> awardTimes;
  int activeType = 0;  // ActiveType, of the animation
  DataRecords<ObstacleAnimClip> showAnimClips, idleAnimClips, activeAnimClips, activedAnimClips;
  float showAnimDis = 0, activeAnimDis = 0;
  bool up = false, down = false, left = false, right = false;
  AIType aiType{};
  bool random = false;  // carried
  float MO_health = 0;  // of the monster in it
  bool MO_flyToPlayer = false;
  float MO_flySpeed = 0;
  int MO_StayPosID = 0;
};

ENUM(ObstacleContainerType, 两点移动, 曲线移动)  // moves between two points, or a child of it along a spline

struct ObstacleContainerFieldInfo {
  RECORD(ObstacleContainerFieldInfo, containerId, type, localPosition, localRotation, localScale)
  static std::shared_ptr<ObstacleContainerFieldInfo> CreateObstacleContainerInfo(ObstacleContainer&);
  void SetStaticObstacleInfo(const ObstacleContainer&);
  void SetObstacleAttribute(ObstacleContainer&);
  void SetMoveObstacleInfo(const MoveObstacleAttribute&);
  void SetSplineObstacleInfo(const SplineObstacleAttribute&);

  int containerId = 0;  // what obstacles and triggers refer to, from 1
  ObstacleContainerType type{};
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  bool openDistanceMode = false;  // carried
  Vec3 center, size;              // of its trigger box
  ActiveType activeType{};
  float activeDistance = 0, moveSpeed = 0;
  Vec3 moveStart, moveEnd, PointB;
  float rotationSmooth = 0;
  bool isLoop = false, AutoClose = true;
  DataList<Vec3> splineNodePos;
  DataList<Quat> splineNodeRot;
  int RotType = 0;
  bool needDestroyWhenMoveEnd = false;  // then it goes with all that it carries
};

}  // namespace game
