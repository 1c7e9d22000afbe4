/*
 * Turns the text lists of set numbers into a queue for each attack and hands out the sets in that
 * order. Enabling the component parses the lists and starts every queue from the beginning. Both
 * other lookups go through `GetTransIDByAttackID`, so each of them uses up an entry.
 */
#include "game/enemies/bosses/BossAttackPointCtrl.h"

#include "game/enemies/bosses/IdList.h"

namespace game {

REGISTER(AttackPointData)
REGISTER(BossAttackPointCtrl)
REGISTER(BossBrumaxAttackPointCtrl)

void BossAttackPointCtrl::onEnable() {
  apIds.clear();
  for (auto& ids : AttackPointIDs) apIds.push_back(parseIds(ids));
  curIds.assign(apIds.size(), 0);
}

int BossAttackPointCtrl::GetTransIDByAttackID(int attackID) {
  size_t attack = size_t(attackID) - 1;
  if (attackID < 1 || attack >= apIds.size() || apIds[attack].empty()) return 0;
  size_t& next = curIds[attack];
  int set = apIds[attack][next];
  // Stops at the last entry: the list "2,1,3" yields 2, 1, 3, 3 and so on.
  next = std::min(next + 1, apIds[attack].size() - 1);
  return set;
}

AttackPointData BossAttackPointCtrl::GetAttackPointDataByAttackID(int attackID) {
  int set = GetTransIDByAttackID(attackID);
  // The lists may name a set that doesn't exist, which gives an empty set.
  return set >= 1 && set <= int(AttackPointTRs.size()) ? AttackPointTRs[size_t(set) - 1] : AttackPointData();
}
std::vector<Ref<SceneObject>> BossAttackPointCtrl::GetAttackPointTransforms(int attackID) {
  return GetAttackPointDataByAttackID(attackID).trans;
}

}  // namespace game
