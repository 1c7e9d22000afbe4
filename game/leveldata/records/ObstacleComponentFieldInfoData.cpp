#include "game/leveldata/records/ObstacleComponentFieldInfoData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

REGISTER(ChangePointExMotion)
REGISTER(ObstacleComponentFieldInfoData)

RECORD_KEYS(TriggerTargetData, localPosition, localRotation, localScale, center, size)

RECORD_KEYS(ObstacleAnimClipData, name, speed, wrapMode)

RECORD_KEYS(ChangePointExMotion, (cpexMotionType, asNumber), waitWime)

RECORD_KEYS(ObstacleComponentFieldInfoData, isSpawned, isHide, containerId, obstacleID, moveSpeed, activeDistance,
            localPosition, localRotation, localScale, triggerTargetInfo, moveType, moveActiveType,
            (needDestroyWhenMoveEnd, "needDestroyWhenMoveEnd "), (isLocal, "isLocal "),
            (localMoveType, "localMoveType "), moveStart, moveEnd, PointA, PointB, rotationSmooth, isLoop, loopTime,
            AutoClose, useParaCurveMove, paraCurveMoveTime, upspeed, paraTargetName, paraCurveMove_localPosition,
            paraCurveMove_localRotation, splineNodePos, splineNodeRot, durations, startSpeed, bounceTarget, bounceStart,
            isCanShift, newObjPos, newObjRot, newObjTime, flyTime, shiftAngle, triggerResult, upSpeed, flySpeed,
            delyTime, gravity, accTime, awardPoses, awardTimes, up, down, left, right, aiType, random,
            (showRate, "showRate "), (MO_health, "MO_health "), (MO_flyToPlayer, "MO_flyToPlayer "),
            (MO_flySpeed, "MO_flySpeed "), (MO_StayPosID, "MO_StayPosID "), (activeType, "activeType "),
            (showAnimDis, "showAnimDis "), (activeAnimDis, "activeAnimDis "), (showAnimClips, "showAnimClips "),
            (idleAnimClips, "idleAnimClips "), (activeAnimClips, "activeAnimClips "),
            (activedAnimClips, "activedAnimClips "), (useOwnHideDistance, "useOwnHideDistance "),
            (OwnHideDistance, "OwnHideDistance "), useOwnShowDistance, showDistance, RotType, useRealDistance,
            changePointExMotions, changePoints, useShakeScreen, shakeTime, shakeIntensity, cannotBeHitFly)

}  // namespace game
