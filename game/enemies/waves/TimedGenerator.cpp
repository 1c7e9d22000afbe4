#include "game/enemies/waves/TimedGenerator.h"

#include "engine/core/Log.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/obstacles/movement/ObstacleMoveComponent.h"

namespace game {

REGISTER(BaseMonsterGenerator)
REGISTER(TimedGenerator)

Ref<SceneObject> TimedGenerator::findSpawnPoint(const std::string& name, SceneObject& owner) {
  if (auto point = owner.find(name)) return point;
  Log::warning("'" + owner.path() + "' has no spawn point '" + name + "', so its own position is used");
  return &owner;
}

void TimedGenerator::reset() {
  timer = 0;
  createNum = 0;
  isEnable = false;
  monsterTarget = nullptr;
  mMovePathCfg = nullptr;
}
void TimedGenerator::prepare(Ref<SceneObject> target) {
  reset();
  monsterTarget = target;
  mMovePathCfg = creationPoint ? creationPoint->get<MonsterMovePathConfig>() : nullptr;
}

bool TimedGenerator::advanceTimer() {
  timer += Time::delta;
  if (!isEnable) {
    isEnable = timer > createTime;
    if (isEnable) timer = duration;
    return false;
  }
  if (timer < duration) return false;
  timer = 0;
  return true;
}

void TimedGenerator::place(SceneObject& spawned) const {
  spawned.setParent(nullptr);
  if (!creationPoint) return;
  spawned.setPosition(creationPoint->position());
  spawned.setRotation(creationPoint->rotation());
}

void TimedGenerator::configureMonster(MonsterControl& monster) const {
  monster.RestoreTemplateValues();
  if (monsterScale != 0) {
    monster.object().setLocalScale(Vec3::one * monsterScale);
    monster.hpScale = monsterScale;
  }
  monster.isLookPlayer = isTowardPlayer;
  monster.towardSpeed = towardSpeed;
  monster.attackDis = attackDistance;
  monster.afterMoveEndWaitTime = afterMoveEndWaitTime;
  monster.HurtStillMove = HurtStillMove;
  monster.isShowAni = isShowAni;
  monster.dropType = dropType;
  monster.dropItemId = dropItemId;
  monster.dropItemNum = dropItemNum;
}

void TimedGenerator::assignPath(ObstacleMoveComponent& move, const MonsterMovePathConfig& path) {
  move.copyPath(path);
  move.NeedReInit();
}

}  // namespace game
