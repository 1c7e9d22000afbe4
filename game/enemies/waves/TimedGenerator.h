// Base class of the spawners for waves and for level scripts. It handles their timing and holds the values for new
// monsters. Level scripts can also use it to create obstacles.
#pragma once
#include "game/enemies/monster/BaseMonsterGenerator.h"

namespace game {

class MonsterControl;
class MonsterMovePathConfig;
class ObstacleMoveComponent;
enum class DropType : int;

struct TimedGenerator : BaseMonsterGenerator {
  RECORD_OF(TimedGenerator, BaseMonsterGenerator, creationPoint, duration, createTime, maxNum, monsterScale,
            isTowardPlayer, towardSpeed, afterMoveEndWaitTime, HurtStillMove, isShowAni, attackDistance, dropType,
            dropItemId, dropItemNum, timer, createNum, isEnable)
  bool IsFinish() const { return createNum >= maxNum; }
  void reset();  // resets the timer, the counter, the path and the target

  Ref<SceneObject> creationPoint;
  float duration = 2;    // seconds between spawns
  float createTime = 0;  // seconds before the first spawn
  int maxNum = 0;        // number of monsters or obstacles to create

  // ---- Values for new monsters ----
  float monsterScale = 1;  // 0 keeps the template's scale
  bool isTowardPlayer = true;
  float towardSpeed = 0, afterMoveEndWaitTime = 0;
  bool HurtStillMove = false, isShowAni = false;
  float attackDistance = 0;
  DropType dropType{};
  int dropItemId = 0, dropItemNum = 0;

  // ---- State ----
  float timer = 0;
  int createNum = 0;                        // number of monsters or obstacles created so far
  bool isEnable = false;                    // becomes true when `createTime` has passed
  Ref<SceneObject> monsterTarget;           // only used by waves, see MonsterGeneratorManager.h
  Ref<MonsterMovePathConfig> mMovePathCfg;  // path for new monsters; null if the spawn point has none
  Ref<MonsterControl> monsterCtrl;          // the most recent monster

 protected:
  void prepare(Ref<SceneObject> target);  // calls `reset`, and then sets the target and the path
  bool advanceTimer();                    // advances the timer by one frame and returns whether the next object is due
  void place(SceneObject& spawned) const;
  void configureMonster(MonsterControl&) const;  // restores the monster's template values, then applies this spawner's
  static void assignPath(ObstacleMoveComponent&, const MonsterMovePathConfig&);

  // Calls `f(recordField, spawnerField)` for each field that is copied unchanged. `creationPoint` isn't included,
  // because level data stores its name.
  template <class Info, class Generator, class F> static void forEachFieldPair(Info& info, Generator& generator, F f);
  template <class Info> void read(const Info&, SceneObject& owner);
  template <class Info> void write(Info&) const;
  static Ref<SceneObject> findSpawnPoint(const std::string& name, SceneObject& owner);
};

template <class Info, class Generator, class F>
void TimedGenerator::forEachFieldPair(Info& info, Generator& generator, F f) {
  f(info.duration, generator.duration);
  f(info.createTime, generator.createTime);
  f(info.maxNum, generator.maxNum);
  f(info.monsterScale, generator.monsterScale);
  f(info.health, generator.health);
  f(info.attackforce, generator.attackforce);
  f(info.speed, generator.speed);
  f(info.isTowardPlayer, generator.isTowardPlayer);
  f(info.towardSpeed, generator.towardSpeed);
  f(info.afterMoveEndWaitTime, generator.afterMoveEndWaitTime);
  f(info.HurtStillMove, generator.HurtStillMove);
  f(info.isShowAni, generator.isShowAni);
  f(info.attackDistance, generator.attackDistance);
  f(info.dropItemId, generator.dropItemId);
  f(info.dropItemNum, generator.dropItemNum);
}
template <class Info> void TimedGenerator::read(const Info& info, SceneObject& owner) {
  forEachFieldPair(info, *this, [](auto& field, auto& value) { value = field; });
  dropType = DropType(info.dropType);
  creationPoint = findSpawnPoint(info.createPointName, owner);
}
template <class Info> void TimedGenerator::write(Info& info) const {
  forEachFieldPair(info, *this, [](auto& field, auto& value) { field = value; });
  info.dropType = int(dropType);
  info.createPointName = creationPoint ? creationPoint->name : "";
}

}  // namespace game
