// Sets of attack points by attack: each call for one takes its next set, at last the same again and again.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct BossAttackPointData {
  RECORD(BossAttackPointData, trans, duration, damage, totalNum, destroyNum)
  std::vector<Ref<SceneObject>> trans;
  float duration = 0, damage = 0;
  int totalNum = 0, destroyNum = 0;
};
struct RoadBossInfo {
  RECORD(RoadBossInfo, petId, createDis)
  int petId = 0;
  float createDis = 0;
};

class BossAttackPointCtrl final : public Component {
 public:
  COMPONENT(BossAttackPointCtrl, Component, AttackPointIDs, AttackPointTRs, GetTransIDByAttackID)
  void onEnable() override;
  int GetTransIDByAttackID(int attack);  // from 1; 0: it has none
  const BossAttackPointData* GetAttackPointDataByAttackID(int attack);
  std::vector<Ref<SceneObject>> GetAttackPointTransforms(int attack);

  std::vector<std::string> AttackPointIDs;  // for each attack, from 1, its sets: "1,3"
  std::vector<BossAttackPointData> AttackPointTRs;

 private:
  std::vector<std::vector<int>> apIds;
  std::vector<size_t> curIds;  // the next of each
};

}  // namespace game
