// What the floating boss fights with: the orders of its attacks, what it throws, what it conjures.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(BossAttackType, 释放技能 = 1, 近身攻击, 制造障碍)  // a skill, a blow, something thrown onto the road

struct PetObstacleConfig {  // one attack
  RECORD(PetObstacleConfig, configID, attackType, prefabIndex)
  int configID = 0;
  BossAttackType attackType = BossAttackType::制造障碍;
  std::string prefabIndex;  // "1,3": one of these templates, from 1
  std::vector<int> GetObstacleIds() const;
};
struct PetObstacleArryConfig {  // an order of attacks, over and over
  RECORD(PetObstacleArryConfig, arrayConfigId, idleTime, obstacleConfigs)
  int arrayConfigId = 0;
  float idleTime = 0;  // seconds of rest before each
  std::vector<PetObstacleConfig> obstacleConfigs;
};
struct PetObstacleOrderConfig {  // which order it keeps to at what share of its health: above min, at most max
  RECORD(PetObstacleOrderConfig, maxHealthPercent, minHealthPercent, arrayConfigId)
  float maxHealthPercent = 1, minHealthPercent = 0;
  int arrayConfigId = 1;
};

class PetBossObstacleManager final : public Component {
 public:
  COMPONENT(PetBossObstacleManager, Component, skillPrefab, Obstacle, arrayConfig, bossID, PausePlayer, InitBossId,
            OnBossDead)
  static inline Ref<PetBossObstacleManager> Instance;  // the last boss's
  void onCreate() override { Instance = this; }

  // An id above the number of templates means the last one.
  Ref<SceneObject> GetSkillPrefab(int id) const { return entry(skillPrefab, id); }
  Ref<SceneObject> GetObstacle(int id) const { return entry(Obstacle, id); }
  const PetObstacleArryConfig* GetArrayConfig(int id) const;  // none if there is no such order

  std::vector<Ref<SceneObject>> skillPrefab, Obstacle;
  std::vector<PetObstacleArryConfig> arrayConfig;
  int bossID = 1;  // how many were met

  // ---- For content ----
  void PausePlayer(int recoverTime);  // the player may pause and use skills
  void InitBossId() { bossID = 1; }
  void OnBossDead() { ++bossID; }

 private:
  static Ref<SceneObject> entry(const std::vector<Ref<SceneObject>>&, int id);
};

}  // namespace game
