#include "game/leveldata/records/PickupSpawnGroupData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

RECORD_KEYS(PickupSpawnGroupData1, name, containerId, localPosition, localRotation, localScale, spawnGroupType,
            position, spawnType, spawnID, fruitRate, isAllFruit, minFruitIndex, maxFruitIndex, isTriggerCreate,
            splinePointsPos, spawnGroupTriggerType, spawnGroupShowType, spawnGroupEffectType, distance, interval,
            startSpeed, height, time, shift, forward, colliderCenter, colliderSize)

void PickupSpawnGroupData::Serialize(DataSerializer& serializer) {
  PickupSpawnGroupData1::Serialize(serializer);
  serializer.Serialize("isAutoAbsorb", isAutoAbsorb);
}

RECORD_KEYS(PropSpawnInfoData, localPosition, localRotation, localScale, spawnID, duration, colliderRadius, showRate)

RECORD_KEYS(BuffPropInfoData, type, localPosition, localRotation, localScale, spawnID, buffKeepDuration, showRate,
            colliderSize, isShow)

}  // namespace game
