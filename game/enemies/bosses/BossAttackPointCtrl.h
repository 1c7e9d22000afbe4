// Decides which weak points a boss shows during an attack. The points are grouped into sets, and each attack has a list
// of sets to use in order.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// A set of weak points.
struct AttackPointData {
  RECORD(AttackPointData, trans, duration, damage, totalNum, destroyNum)
  std::vector<Ref<SceneObject>> trans;  // positions of the weak points, in the order in which they appear
  // How many seconds the player has to destroy all weak points, or all stones if the boss throws stones instead.
  float duration = 0;
  float damage = 0;  // damage to the boss if all weak points are destroyed in time
  int totalNum = 0, destroyNum = 0;
};
using BossAttackPointData = AttackPointData;

class BossAttackPointCtrl : public Component {
 public:
  COMPONENT(BossAttackPointCtrl, Component, attackPointShowGapTime, AttackPointIDs, AttackPointTRs,
            GetTransIDByAttackID)
  void onEnable() override;

  // Each call to one of these functions moves on to the next set of points in the attack's list. At the end of the
  // list, the last set is repeated.
  AttackPointData GetAttackPointDataByAttackID(int attackID);  // returns an empty set if the attack has no sets
  int GetTransIDByAttackID(int attackID);  // returns the set's number, counted from 1; 0 if the attack has no sets
  std::vector<Ref<SceneObject>> GetAttackPointTransforms(int attackID);

  float attackPointShowGapTime = 0.5f;          // seconds between one weak point appearing and the next
  std::vector<std::string> AttackPointIDs;      // which sets of weak points each attack uses, in order, such as "2,1,3"
  std::vector<AttackPointData> AttackPointTRs;  // the sets of weak points

 private:
  std::vector<std::vector<int>> apIds;
  std::vector<size_t> curIds;  // index of the next set in each list of `apIds`
};

class BossBrumaxAttackPointCtrl final : public BossAttackPointCtrl {
 public:
  COMPONENT(BossBrumaxAttackPointCtrl, BossAttackPointCtrl)
};

}  // namespace game
