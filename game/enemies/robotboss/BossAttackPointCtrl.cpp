/*
 * Turns the text lists of set IDs into numbers and hands them out in order, with one cursor per
 * attack that onEnable rewinds.
 */
#include "game/enemies/robotboss/BossAttackPointCtrl.h"

#include "game/enemies/IdList.h"

namespace game {

REGISTER(BossAttackPointData)
REGISTER(RoadBossInfo)
REGISTER(BossAttackPointCtrl)

void BossAttackPointCtrl::onEnable() {
  apIds.clear();
  for (auto& list : AttackPointIDs) apIds.push_back(readIds(list));
  curIds.assign(apIds.size(), 0);
}

int BossAttackPointCtrl::GetTransIDByAttackID(int attack) {
  size_t i = size_t(attack) - 1;
  if (attack < 1 || i >= apIds.size() || apIds[i].empty()) return 0;
  // The cursor stops at the last entry: "1,3" gives 1, 3, 3.
  size_t now = curIds[i];
  if (now + 1 < apIds[i].size()) ++curIds[i];
  return apIds[i][now];
}
// Each call moves the cursor on, also through GetAttackPointTransforms, so fetching the data and
// then the transforms takes two steps.
const BossAttackPointData* BossAttackPointCtrl::GetAttackPointDataByAttackID(int attack) {
  int id = GetTransIDByAttackID(attack);
  return id >= 1 && size_t(id) <= AttackPointTRs.size() ? &AttackPointTRs[size_t(id) - 1] : nullptr;
}
std::vector<Ref<SceneObject>> BossAttackPointCtrl::GetAttackPointTransforms(int attack) {
  auto* points = GetAttackPointDataByAttackID(attack);
  return points ? points->trans : std::vector<Ref<SceneObject>>();
}

}  // namespace game
