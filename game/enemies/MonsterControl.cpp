#include "game/enemies/MonsterControl.h"

#include <algorithm>

#include "engine/behaviour/Behaviour.h"
#include "engine/motion/Clocks.h"
#include "engine/picture/Camera.h"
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
void MonsterControl::SendEventByName(const std::string& event) {
  for (auto& graph : object().getAll<Behaviour>())
    if (graph->isEnabled()) graph->send(event);
}
void MonsterControl::OnSkillKilled() { OnBulletHurt(curHealth); }

void PetBossCtrl::onCreate() { Instance = this; }
void MonsterManager::onCreate() { Instance = this; }
void MonsterManager::ClearMonsterBehindRole(float angle) {
  auto camera = Camera::main();
  if (!camera) return;
  Vec3 from = camera->object().position(), forward = camera->object().forward();
  auto all = monsters;
  for (auto& monster : all) {
    if (!monster || !monster->monsterTrans) continue;
    Vec3 way = monster->monsterTrans->position() - from;
    if (dot(forward, way) >= 0 && engine::angle(forward, way) <= 90 - angle) continue;
    std::erase(monsters, monster);
    destroyNow(Ref<SceneObject>(&monster->object()));
  }
}
void MonsterManager::RemoveMonsterOutGround(Ref<SceneObject> monster, int addCount) {
  std::erase(monsterInGroundList, monster);
  monsterRemovedNum += addCount;
  if (auto pools = SpawnManager::Instance()) pools->AddObjectToPool(monster);
}

}  // namespace game
