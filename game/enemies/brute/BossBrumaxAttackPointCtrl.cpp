#include "game/enemies/brute/BossBrumaxAttackPointCtrl.h"

#include "game/enemies/IdList.h"

namespace game {

REGISTER(AttackPointData)
REGISTER(BossBrumaxAttackPointCtrl)

void BossBrumaxAttackPointCtrl::onEnable() {
  apIds.clear();
  for (auto& ids : AttackPointIDs) apIds.push_back(readIds(ids));
  curIds.assign(apIds.size(), 0);
}

int BossBrumaxAttackPointCtrl::GetTransIDByAttackID(int attackID) {
  size_t attack = size_t(attackID) - 1;
  if (attackID < 1 || attack >= apIds.size() || apIds[attack].empty()) return 0;
  size_t& next = curIds[attack];
  int set = apIds[attack][next];
  next = std::min(next + 1, apIds[attack].size() - 1);
  return set;
}

AttackPointData BossBrumaxAttackPointCtrl::GetAttackPointDataByAttackID(int attackID) {
  int set = GetTransIDByAttackID(attackID);
  return set >= 1 && set <= int(AttackPointTRs.size()) ? AttackPointTRs[size_t(set) - 1] : AttackPointData();
}
std::vector<Ref<SceneObject>> BossBrumaxAttackPointCtrl::GetAttackPointTransforms(int attackID) {
  return GetAttackPointDataByAttackID(attackID).trans;
}

}  // namespace game
