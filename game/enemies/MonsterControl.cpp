#include "game/enemies/MonsterControl.h"

#include <algorithm>

#include "engine/motion/Clocks.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/MonsterEvents.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(MonsterControl)
REGISTER(PetBossCtrl)
REGISTER(MonsterManager)

void MonsterControl::onEnable() {
  curHealth = health;
  if (MonsterManager::Instance) MonsterManager::Instance->monsters.push_back(this);
}
void MonsterControl::onDisable() {
  if (MonsterManager::Instance) std::erase(MonsterManager::Instance->monsters, this);
}

void MonsterControl::OnBulletHurt(float damage) {
  if (curHealth <= 0) return;
  curHealth = std::max(0.f, curHealth - damage);
  if (curHealth <= 0) RecycleAsset();
}
void MonsterControl::RecycleAsset() {
  GameEventDispatcher::dispatcherEvent(this, MonsterDieEvent(Ref<MonsterControl>(this)));
  object().setActive(false);
}
void MonsterControl::OnSkillKilled() { OnBulletHurt(curHealth); }

void PetBossCtrl::onCreate() { Instance = this; }
void MonsterManager::onCreate() { Instance = this; }
void MonsterManager::RemoveMonsterOutGround(Ref<SceneObject> monster, int addCount) {
  std::erase(monsterInGroundList, monster);
  monsterRemovedNum += addCount;
  if (auto pools = SpawnManager::Instance()) pools->AddObjectToPool(monster);
}

}  // namespace game
