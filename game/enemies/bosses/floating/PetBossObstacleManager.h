// Configures the attacks of the floating boss: their sequence, the obstacles that it throws, and the objects that its
// skills create.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(BossAttackType, 释放技能 = 1, 近身攻击, 制造障碍)  // in this order: skill, melee attack, thrown obstacle

struct PetObstacleConfig {  // a single attack
  RECORD(PetObstacleConfig, configID, attackType, prefabIndex)
  int configID = 0;
  BossAttackType attackType = BossAttackType::制造障碍;
  std::string prefabIndex;  // numbers of the obstacles or skills to choose from, counted from 1, such as "1,3"
  std::vector<int> GetObstacleIds() const;
};
// A repeating sequence of attacks.
struct PetObstacleArryConfig {
  RECORD(PetObstacleArryConfig, arrayConfigId, idleTime, obstacleConfigs)
  int arrayConfigId = 0;
  float idleTime = 0;  // seconds between attacks
  std::vector<PetObstacleConfig> obstacleConfigs;
};
// Selects a sequence while the boss's health, as a fraction, is above `minHealthPercent` and at most
// `maxHealthPercent`.
struct PetObstacleOrderConfig {
  RECORD(PetObstacleOrderConfig, maxHealthPercent, minHealthPercent, arrayConfigId)
  float maxHealthPercent = 1, minHealthPercent = 0;
  int arrayConfigId = 1;
};

class PetBossObstacleManager final : public Component {
 public:
  COMPONENT(PetBossObstacleManager, Component, skillPrefab, Obstacle, arrayConfig, bossID, PausePlayer, InitBossId,
            OnBossDead)
  static inline Ref<PetBossObstacleManager> Instance;  // belongs to the boss that was created last
  void onCreate() override { Instance = this; }

  // Template IDs start at 1. If an ID is too high, the last template is returned.
  Ref<SceneObject> GetSkillPrefab(int id) const { return entry(skillPrefab, id); }
  Ref<SceneObject> GetObstacle(int id) const { return entry(Obstacle, id); }
  const PetObstacleArryConfig* GetArrayConfig(int id) const;  // returns null if there is no such sequence

  std::vector<Ref<SceneObject>> skillPrefab, Obstacle;
  std::vector<PetObstacleArryConfig> arrayConfig;
  int bossID = 1;  // not used by the game

  // ---- For content files; not called by the game ----
  void PausePlayer(int recoverTime);  // allows the player to pause and to use skills
  void InitBossId() { bossID = 1; }
  void OnBossDead() { ++bossID; }

 private:
  static Ref<SceneObject> entry(const std::vector<Ref<SceneObject>>&, int id);
};

}  // namespace game
