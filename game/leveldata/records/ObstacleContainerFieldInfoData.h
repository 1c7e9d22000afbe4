// A trigger box with a movement of its own, which obstacles join by its id.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

struct ObstacleContainerFieldInfoData : IDataSerializable {
  RECORD(ObstacleContainerFieldInfoData, containerId, type, localPosition, localRotation, localScale)
  int containerId = 0;  // what obstacles and triggers refer to, from 1
  int type = 0;         // ObstacleContainerType
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  bool openDistanceMode = false;  // carried
  Vec3 center, size;              // of its trigger box
  int activeType = 0;             // ActiveType
  float activeDistance = 0, moveSpeed = 0;
  Vec3 moveStart, moveEnd, PointB;
  float rotationSmooth = 0;
  bool isLoop = false, AutoClose = false;
  DataList<Vec3> splineNodePos;
  DataList<Quat> splineNodeRot;
  int RotType = 0;
  bool needDestroyWhenMoveEnd = false;  // then it goes with all that it carries

  void Serialize(DataSerializer&) override;
};
using ObstacleContainerFieldInfoFactory = DefaultDataSerializableFactory<ObstacleContainerFieldInfoData>;

}  // namespace game
