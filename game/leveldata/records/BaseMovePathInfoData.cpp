/*
 * Lists the fields of a movement path that are read and written, each with its key.
 */
#include "game/leveldata/records/BaseMovePathInfoData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

// PointA and pointA are separate fields, so case matters. paraTarget is stored under a key that
// differs from its name.
RECORD_KEYS(BaseMovePathInfoData, needDestroyWhenMoveEnd, createPointName, localCreatePos, localCreateRot, MoveType,
            ActiveType, PointA, PointB, pointA, pointB, Speed, isLoop, loopTime, changePoints, RoationSmooth,
            ActiveDistance, MoveTarget_speed, LineMove_isLoop, LineMove_AutoClose, LineMove_speed, lineNodePos,
            lineNodeRot, splineNodePos, splineNodeRot, isLocal, useParaCurveMove, paraCurveMoveTime, upspeed,
            (paraTarget, "paraTargetPos"), durations, startSpeed, RotType, changePointExMotions)

}  // namespace game
