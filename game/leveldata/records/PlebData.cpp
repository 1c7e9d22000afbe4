#include "game/leveldata/records/PlebData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

RECORD_KEYS(PlebDataPickupVO, type, num)

RECORD_KEYS(PlebData, localPosition, localRotation, localScale, plebId, runState, isHitNpc, isHitPlayer, hitDistance,
            isOut, isIn, isChangeSpeed, speedScale, isPlayAnim, animName, isSpline, points, splineTime, isDropProp,
            dropPropId, dropPropDelayTime, dropPropGapTime, dropPropCountTotal, isSelfProp, (selfSpawnDataList, hidden),
            selfSpawnId, isHitSpawn, hitSpawnIdList)

void PlebDataPickupVO::SetData(const PlebDataPickupVO& other) { *this = other; }
void PlebData::SetData(const PlebData& other) {
  bool kept = isHitSpawnTest;
  auto pickups = deepCopy(other.selfSpawnDataList);
  *this = other;
  selfSpawnDataList = std::move(pickups);
  isHitSpawnTest = kept;
}

}  // namespace game
