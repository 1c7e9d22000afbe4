// Keeps a list of the monsters in a run and counts how many have been killed. Monsters may drop a reward when they
// die.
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

  // ---- Called by monsters and layouts ----
  void RegMonster(Ref<MonsterControl>);
  void RemoveMonster(Ref<MonsterControl>);
  void AddMonsterInGround(Ref<SceneObject> monster) { monsterInGroundList.push_back(monster); }
  // Returns a monster to its pool and adds `addCount` to `monsterRemovedNum`.
  void RemoveMonsterOutGround(Ref<SceneObject> monster, int addCount);
  void OnMonsterDie(Ref<Object> sender, const GameEvent&);

  // ---- Other functions ----
  void CreateAward(Vec3 position);  // drops a random award with probability `awardRate`
  // Removes all monsters that are behind the camera or more than (90 - Ang) degrees away from its viewing direction.
  void ClearMonsterBehindRole(float Ang);
  // Returns the nearest monster in `monsterInGroundList` that is more than 5 m ahead of the hero and less than 100 m
  // away. Returns null if there is none.
  Ref<MonsterControl> GetNearestMonster();
  void AddUnHurtMonsterID(int id);
  void RemoveUnHurtMonsterID(int id) { std::erase(unHurtMonsterIDList, id); }
  bool isUnHurt(int id) const;

  std::vector<Ref<MonsterControl>> monsters;          // in the order of their `Init` calls; includes dying monsters
  std::vector<Ref<SceneObject>> monsterInGroundList;  // monsters that were placed by layouts
  std::vector<Ref<SceneObject>> awards;
  float awardRate = 0.1f;
  int monsterKilledNum = 0;   // number of monsters killed since the scene was loaded
  int monsterRemovedNum = 0;  // number of monsters in the current wave that are gone
  std::vector<int> unHurtMonsterIDList;

 private:
  void countKillForLevel(int monsterID, Vec3 place);
  void removeDistantAwards();
  std::vector<Ref<SceneObject>> awardsOnRoad_;  // awards that may still be on the road
};

}  // namespace game
