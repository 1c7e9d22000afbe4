// Which points of a boss's body open in which attack: sets of points, and for each attack the order of its sets.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct AttackPointData {
  RECORD(AttackPointData, trans, duration, damage, totalNum, destroyNum)
  std::vector<Ref<SceneObject>> trans;  // in the order in which they open
  float duration = 0;                   // seconds to hit them all, once the last has opened
  float damage = 0;                     // what the boss loses then
  int totalNum = 0, destroyNum = 0;
};
using BossAttackPointData = AttackPointData;

class BossAttackPointCtrl : public Component {
 public:
  COMPONENT(BossAttackPointCtrl, Component, attackPointShowGapTime, AttackPointIDs, AttackPointTRs,
            GetTransIDByAttackID)
  void onEnable() override;

  // Each asks for the attack's next set. The last one of its list comes again and again.
  AttackPointData GetAttackPointDataByAttackID(int attackID);  // an empty one if the attack has none
  int GetTransIDByAttackID(int attackID);                      // its number, from 1; 0 if the attack has none
  std::vector<Ref<SceneObject>> GetAttackPointTransforms(int attackID);

  float attackPointShowGapTime = 0.5f;      // seconds from point to point
  std::vector<std::string> AttackPointIDs;  // for attack 1, 2 …: "2,1,3"
  std::vector<AttackPointData> AttackPointTRs;

 private:
  std::vector<std::vector<int>> apIds;
  std::vector<size_t> curIds;  // how far each list has been used
};

class BossBrumaxAttackPointCtrl final : public BossAttackPointCtrl {  // the brute's
 public:
  COMPONENT(BossBrumaxAttackPointCtrl, BossAttackPointCtrl)
};

}  // namespace game
