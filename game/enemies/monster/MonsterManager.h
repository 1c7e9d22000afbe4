// The registry of the monsters in a run: who is alive, how many have died, and what a death brings.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class MonsterControl;

class MonsterManager final : public Component {
 public:
  COMPONENT(MonsterManager, Component, monsters, monsterInGroundList, awards, awardRate, monsterKilledNum,
            monsterRemovedNum, unHurtMonsterIDList, ClearMonsterBehindRole, CreateAward, GetNearestMonster)
  static inline Ref<MonsterManager> Instance;
  void onCreate() override;
  void onDestroy() override;

  // ---- Monsters tell ----
  void RegMonster(Ref<MonsterControl>);
  void RemoveMonster(Ref<MonsterControl>);
  void AddMonsterInGround(Ref<SceneObject> monster) { monsterInGroundList.push_back(monster); }
  void RemoveMonsterOutGround(Ref<SceneObject> monster, int addCount);  // back to its pool
  void OnMonsterDie(Ref<Object> sender, const GameEvent&);

  // ---- For others ----
  void CreateAward(Vec3 position);          // perhaps
  void ClearMonsterBehindRole(float Ang);   // and those more than 90 - Ang degrees aside of the camera's view
  Ref<MonsterControl> GetNearestMonster();  // of those placed on the road ahead, within 100
  void AddUnHurtMonsterID(int id);
  void RemoveUnHurtMonsterID(int id) { std::erase(unHurtMonsterIDList, id); }
  bool isUnHurt(int id) const;

  std::vector<Ref<MonsterControl>> monsters;          // alive, in the order in which they were started
  std::vector<Ref<SceneObject>> monsterInGroundList;  // placed by layouts
  std::vector<Ref<SceneObject>> awards;
  float awardRate = 0.1f;
  int monsterKilledNum = 0;   // since the scene began
  int monsterRemovedNum = 0;  // that have left the present wave, which sets it back
  std::vector<int> unHurtMonsterIDList;

 private:
  void countForLevel(int monsterID, Vec3 place);
  void clearAwardsPassedBy();
  std::vector<Ref<SceneObject>> left_;  // awards that nobody has taken yet
};

}  // namespace game
