#include "game/leveldata/records/ObstacleContainerFieldInfoData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

REGISTER(ObstacleContainerFieldInfoData)

RECORD_KEYS(ObstacleContainerFieldInfoData, containerId, type, localPosition, localRotation, localScale,
            openDistanceMode, center, size, activeType, activeDistance, moveSpeed, moveStart, moveEnd, PointB,
            rotationSmooth, isLoop, AutoClose, splineNodePos, splineNodeRot, RotType, needDestroyWhenMoveEnd)

}  // namespace game
