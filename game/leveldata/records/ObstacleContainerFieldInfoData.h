// A container in a level layout: an invisible object that moves obstacles and triggers.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"

namespace game {

struct ObstacleContainerFieldInfoData : IDataSerializable {
  RECORD(ObstacleContainerFieldInfoData, containerId, type, localPosition, localRotation, localScale)
  int containerId = 0;  // ID by which obstacles and triggers refer to the container, starting at 1
  int type = 0;         // an ObstacleContainerType
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  bool openDistanceMode = false;  // stored, but not used
  Vec3 center, size;              // the box that starts the movement when the hero touches it
  int activeType = 0;             // an ActiveType; ignored if the container moves along a spline
  float activeDistance = 0, moveSpeed = 0;
  Vec3 moveStart, moveEnd, PointB;
  float rotationSmooth = 0;
  bool isLoop = false, AutoClose = false;
  DataList<Vec3> splineNodePos;
  DataList<Quat> splineNodeRot;
  int RotType = 0;
  // If true, the container and everything it carries are removed at the end of the movement.
  bool needDestroyWhenMoveEnd = false;

  void Serialize(DataSerializer&) override;
};
using ObstacleContainerFieldInfoFactory = DefaultDataSerializableFactory<ObstacleContainerFieldInfoData>;

}  // namespace game
