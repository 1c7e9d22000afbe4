// Records of a layout's obstacles and of the containers that move some of them.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/leveldata/records/ObstacleComponentFieldInfoData.h"
#include "game/leveldata/records/ObstacleContainerFieldInfoData.h"

namespace game {

class MoveObstacleAttribute;
class ObstacleComponent;
class ObstacleContainer;
class SplineObstacleAttribute;

struct ObstacleAnimClip {
  RECORD(ObstacleAnimClip, clip, speed, wrapMode)
  ObstacleAnimClip() = default;
  explicit ObstacleAnimClip(const ObstacleAnimClipData&);
  std::shared_ptr<ObstacleAnimClipData> record() const;

  std::string clip;
  float speed = 1;  // only used by decorations; obstacles play their clips at normal speed
  WrapMode wrapMode = WrapMode::ClampForever;
};

struct ObstacleComponentFieldInfo : ObstacleComponentFieldInfoData {
  RECORD_OF(ObstacleComponentFieldInfo, ObstacleComponentFieldInfoData)
  // ---- Create a record from an object, for the level editor and to remember a template's settings ----
  static std::shared_ptr<ObstacleComponentFieldInfo> CreateObstacleComponentInfo(const ObstacleComponent&);
  void SetStaticObstacleInfo(const ObstacleComponent&);
  void SetTriggerResultData(const ObstacleComponent&);
  void SetObstacleAttribute(const ObstacleComponent&);
  void SetMoveObstacleInfo(const MoveObstacleAttribute&);
  void SetSplineObstacleInfo(const SplineObstacleAttribute&);
};

// 两点移动: the container moves between two points. 曲线移动: its child moves along a spline.
ENUM(ObstacleContainerType, 两点移动, 曲线移动)

struct ObstacleContainerFieldInfo : ObstacleContainerFieldInfoData {
  RECORD_OF(ObstacleContainerFieldInfo, ObstacleContainerFieldInfoData)
  ObstacleContainerFieldInfo() { AutoClose = true; }
  // ---- For the level editor: create a record from an object ----
  static std::shared_ptr<ObstacleContainerFieldInfo> CreateObstacleContainerInfo(ObstacleContainer&);
  void SetStaticObstacleInfo(const ObstacleContainer&);
  void SetObstacleAttribute(ObstacleContainer&);
  void SetMoveObstacleInfo(const MoveObstacleAttribute&);
  void SetSplineObstacleInfo(const SplineObstacleAttribute&);
};

}  // namespace game
