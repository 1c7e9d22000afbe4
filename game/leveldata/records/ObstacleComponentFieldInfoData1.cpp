#include "game/leveldata/records/ObstacleComponentFieldInfoData1.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

RECORD_KEYS(CatchObstacleInfoData, localPosition, localRotation, localScale)

RECORD_KEYS(BrokenLineAnimEventData, type, animName, animSpeed, loop, moveSpeed, isExpend)

RECORD_KEYS(ObstacleMoreData, state, gapTime, type, Vec, time, str)

RECORD_KEYS(ObstacleComponentCurvedVO, isOpen, target, distance, duration)

RECORD_KEYS(ObstacleComponentDebuffVO, debuffLifeTime, debuffAddSpeed, debuffRemoveSpeed, debuffMin, debuffMax,
            debuffCurr, debuffType, debuffOtherId, debuffOtherRemoveDistance, debuffSeflLiveIdList)

RECORD_KEYS(ObstacleMultiAnimData, animTargetPos, isActive, nextTime, defShow, activeShow, animName, speed, wrapMode,
            isMove, moveVec, moveTime, isRot, rotVec, rotTime)

RECORD_KEYS(ObstacleMultiAnimTriggerData, activeTime)

RECORD_KEYS(KeyframeAnimAttributeData, keyframeAnimType, keyframe, totalFrame, time, runAnimName, keyframeAnimName,
            playerSpeed, wayPointIndex, deltaDistance, position)

RECORD_KEYS(ObstacleComponentFieldInfoData1, isSpawned, isHide, containerId, obstacleID, moveSpeed, activeDistance,
            localPosition, localRotation, localScale, colliderRadius, colliderCenter, colliderSize, activeType,
            triggerTargetInfo, spaceType, moveStart, moveEnd, PointB, rotationSmooth, isLoop, AutoClose, splineNodePos,
            splineNodeRot, openType, brokenLinePos, brokenLineAnimEvent, catchObsInfo, spawnType, spawnID, catchAnimID,
            startSpeed, bounceTarget, bounceStart, openMechanism1, openMechanism2, openMechanism3, openMechanism4,
            mechanismCount, isCanShift, upSpeed, flySpeed, gravity, accTime, up, down, left, right, aiType, random,
            randomRate, totemsAniID, activeAnimDis, isFowardPlay, isActiveTargetEffect, resurrectionType, resurrectPos,
            moreDataList, obstacleCurved, obstacleDebuff, animType, animClip, activeAnimClip, idleAnimNames,
            multiAnimDef, multiAnimList, multiAnimTriggerData, minRandomTime, maxRandomTime, particleType,
            activeParticleDis, isRender, openDistanceMode, keyframeAttribute, cameraParamType,
            cameraParameterRecorderData, skillProtected)

void ObstacleComponentCurvedVO::SetData(const ObstacleComponentCurvedVO& other) { *this = other; }
void ObstacleComponentDebuffVO::SetData(const ObstacleComponentDebuffVO& other) { *this = other; }
void ObstacleMultiAnimTriggerData::SetData(const ObstacleMultiAnimTriggerData& other) { *this = other; }
void ObstacleMoreData::SetData(const ObstacleMoreData& other) {
  auto kept = target;
  *this = other;
  target = kept;
}
void ObstacleMultiAnimData::SetData(const ObstacleMultiAnimData& other) {
  auto kept = animTarget;
  *this = other;
  animTarget = kept;
}

}  // namespace game
