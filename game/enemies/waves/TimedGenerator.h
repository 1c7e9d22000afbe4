// What the spawners of waves and the simple ones share: when they bring something, and what their monsters are given.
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
  void forget();  // as it was made: asleep, without a path and a target

  Ref<SceneObject> creationPoint;
  float duration = 2;    // seconds between two
  float createTime = 0;  // seconds before the first
  int maxNum = 0;

  // ---- What its monsters are given ----
  float monsterScale = 1;  // 0: as their template is
  bool isTowardPlayer = true;
  float towardSpeed = 0, afterMoveEndWaitTime = 0;
  bool HurtStillMove = false, isShowAni = false;
  float attackDistance = 0;
  DropType dropType{};
  int dropItemId = 0, dropItemNum = 0;

  // ---- Its state ----
  float timer = 0;
  int createNum = 0;
  bool isEnable = false;                    // it has woken
  Ref<SceneObject> monsterTarget;           // none: the hero
  Ref<MonsterMovePathConfig> mMovePathCfg;  // of the place, or the last one chosen there
  Ref<MonsterControl> monsterCtrl;          // the last one

 protected:
  void rest(Ref<SceneObject> target);
  bool isDue();  // a frame passes: does the next one come?
  void place(SceneObject& brought) const;
  void equip(MonsterControl&) const;
  static void takePath(ObstacleMoveComponent&, const MonsterMovePathConfig&);

  // The fields that a record holds as they are; `creationPoint` is found by its name.
  template <class Info, class Generator, class F> static void eachPair(Info& info, Generator& generator, F f);
  template <class Info> void read(const Info&, SceneObject& owner);
  template <class Info> void write(Info&) const;
  static Ref<SceneObject> pointNamed(const std::string& name, SceneObject& owner);
};

template <class Info, class Generator, class F> void TimedGenerator::eachPair(Info& info, Generator& generator, F f) {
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
  eachPair(info, *this, [](auto& field, auto& value) { value = field; });
  dropType = DropType(info.dropType);
  creationPoint = pointNamed(info.createPointName, owner);
}
template <class Info> void TimedGenerator::write(Info& info) const {
  eachPair(info, *this, [](auto& field, auto& value) { field = value; });
  info.dropType = int(dropType);
  info.createPointName = creationPoint ? creationPoint->name : "";
}

}  // namespace game
