/*
 * Defines how boss records are stored and copied. A copy gets an item list of its own instead of
 * sharing the records.
 */
#include "game/leveldata/records/BossData.h"

#include "game/leveldata/records/RecordKeys.h"

namespace game {

RECORD_KEYS(BossDataDropItemVO, time, obsType, obsId, road, hideRandom)

RECORD_KEYS(BossDataDropVO, lifeMin, roundInd, (itemList, hidden))

RECORD_KEYS(BossData, localPosition, localRotation, localScale, bossId, life, activeDistance, playerDistance,
            (itemList, hidden))

void BossDataDropItemVO::SetData(const BossDataDropItemVO& other) { *this = other; }
void BossDataDropVO::SetData(const BossDataDropVO& other) {
  lifeMin = other.lifeMin;
  roundInd = other.roundInd;
  itemList = deepCopy(other.itemList);
}
void BossData::SetData(const BossData& other) {
  auto items = deepCopy(other.itemList);
  *this = other;
  // Replaces the list that the plain assignment took from `other`, so that later changes to its
  // records don't affect both bosses.
  itemList = std::move(items);
}

}  // namespace game
