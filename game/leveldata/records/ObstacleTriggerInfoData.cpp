#include "game/leveldata/records/ObstacleTriggerInfoData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

RECORD_KEYS(SimpleMonsterGeneratorInfoData, createPointName, MonsterID, isMonster, isObstacle, ObstacleID, duration,
            createTime, maxNum, health, attackforce, speed, monsterScale, isTowardPlayer, towardSpeed,
            afterMoveEndWaitTime, HurtStillMove, isShowAni, attackDistance, dropType, dropItemId, dropItemNum)

RECORD_KEYS(MonsterGeneratorInfoData, createPointName, MonsterID, duration, createTime, maxNum, monsterScale, health,
            attackforce, speed, attackDistance, showEffectID, showEffectSize, isTowardPlayer, towardSpeed,
            afterMoveEndWaitTime, HurtStillMove, isShowAni, dropType, dropItemId, dropItemNum)

RECORD_KEYS(MonsterGeneratorConfigInfoData, interval, changeCamera, changeCameraId, changeToMech, mechId, useFirstView,
            isBossFight, (generators, hidden))

RECORD_KEYS(ExecuteConfigInfoData, ExecuteID, WaveID, startTime, (executeType, asNumber), (aniType, asNumber), aniparam,
            aniSecondParam, ID, aniname, TargetIDs, TargetNum, pathID, fixPlayerSpeed, timeScale, timeScaleTime,
            cameraName, obstacleID, durationTime, shakeIntensity, shakeTime, color, tutorialTextString,
            tutorialShowTime, (gesture, asNumber), (shootTutorialStep, asNumber))

RECORD_KEYS(ObstacleTriggerInfoData, (movePathInfoDatas, hidden), camPathNames, localPosition, localRotation,
            localScale, ObstacleID, (smgInfoDatas, hidden), (changeCameraData, hidden), useSimpleMonsterGenerator,
            useChangeCameraAttri, useChangeShootAttri, changeShootType, shootType, BulletID, useTempBullet,
            bulletBombDamage, bulletBombRange, bulletDamage, bulletNumber, bulletOffsets, cdTime, minCdTime,
            countChance, countDamage, critChance, moveSpeed, passChance, shootRate, slowPercent, slowTime, stunChance,
            containerId, useMonsterGeneratorManager, (mgCfgs, hidden), (ecfgs, hidden), (afterDefenseEcfgs, hidden),
            (afterWaveDefenseEcfgs, hidden), useRoadChooser, RC_EndLocalPos, RC_LeftLocalPos, RC_RightLocalPos,
            RC_LeftLocalRot, RC_RightLocalRot, RC_EndName, RC_LeftName, RC_RightName, useCurRoad, useLeftRoad,
            useRightRoad, useTankAfterAll, useFireAfterAll, wakeMonsterTime, finishDelyTime, DontShowFinishCG)

}  // namespace game
