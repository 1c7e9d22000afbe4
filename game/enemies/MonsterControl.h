// Monsters, and the registry of those alive.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Timeline;
}

namespace game {

class MonsterControl : public Component {
 public:
  COMPONENT(MonsterControl, Component, monsterID, monsterTrans, monsterCenterTrans, isBoss, attackforce,
            isShowWeakPoint, health, curHealth, disToPlayer, OnBulletHurt, OnSkillKilled, OnSkillHit,
            DestroyAllWeakPoint, IptvDestroyAllWeakPoint)
  int monsterID = 0;                    // in the spawn registry, from 1
  Ref<SceneObject> monsterTrans;        // its model
  Ref<SceneObject> monsterCenterTrans;  // where to aim; may be none
  bool isBoss = false;
  int attackforce = 1;  // the damage of its contact
  bool isShowWeakPoint = false;
  float health = 3, curHealth = 0;
  float disToPlayer = 0;
  Ref<Timeline> timeline;  // what its movement goes by; none: the frame time
  void onEnable() override;
  void onDisable() override;

  void Init() { curHealth = health; }  // starts it, as its layout has set it up
  virtual void OnBulletHurt(float damage);
  virtual void OnSkillKilled();
  virtual void OnSkillHit() {}                     // a boss that skills wound
  virtual void AddDieCount() {}                    // its wave counts it as gone
  virtual void RecycleAsset();                     // retires it
  void SendEventByName(const std::string& event);  // to its behaviour graphs
  void DestroyAllWeakPoint() {}
  void IptvDestroyAllWeakPoint() {}
};

class PetBossCtrl final : public MonsterControl {  // the floating boss
 public:
  COMPONENT(PetBossCtrl, MonsterControl, OnSkillHurt)
  static inline Ref<PetBossCtrl> Instance;
  bool isPlaySlow = false;  // a deadly hit is on its way to it
  void onCreate() override;
  void OnSkillHurt() {}
  void DoCameraChange() {}
  void TestPetDied(float /*damage*/) {}
};

class MonsterManager final : public Component {
 public:
  COMPONENT(MonsterManager, Component, monsters, monsterInGroundList, monsterRemovedNum)
  static inline Ref<MonsterManager> Instance;
  std::vector<Ref<MonsterControl>> monsters;          // alive, in the order of their registration
  std::vector<Ref<SceneObject>> monsterInGroundList;  // placed by layouts
  int monsterRemovedNum = 0;                          // that have left the present wave
  void AddMonsterInGround(Ref<SceneObject> monster) { monsterInGroundList.push_back(monster); }
  void RemoveMonsterOutGround(Ref<SceneObject> monster, int addCount);  // back to its pool
  void ClearMonsterBehindRole(float angle);                             // and those too far aside of the camera's view
  void onCreate() override;
};

}  // namespace game
