#include "game/enemies/monster/MonsterFieldInfo.h"

#include "game/combat/pickups/EnemyLostItemGroup.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterIdleMoveComponent.h"
#include "game/obstacles/movement/BaseMovePathInfo.h"

namespace game {

std::shared_ptr<MonsterFieldInfo> MonsterFieldInfo::CreateMonsterFieldInfo(const MonsterControl& monster) {
  auto info = std::make_shared<MonsterFieldInfo>();
  info->GetData(monster);
  return info;
}

// Calls `f(recordField, monsterField)` for each field that is copied unchanged between the record and the monster.
template <class Info, class Monster, class F> static void forEachFieldPair(Info& info, Monster& monster, F f) {
  f(info.showRate, monster.showRate);
  f(info.health, monster.health);
  f(info.attack, monster.attackforce);
  f(info.showDistance, monster.showDis);
  f(info.attackDistance, monster.attackDis);
  f(info.isLookPlayer, monster.isLookPlayer);
  f(info.flyPosId, monster.flyPosId);
  f(info.hurtDistance, monster.hurtDistance);
  f(info.towardSpeed, monster.towardSpeed);
  f(info.afterMoveEndWaitTime, monster.afterMoveEndWaitTime);
  f(info.HurtStillMove, monster.HurtStillMove);
  f(info.isCheckRoadDis, monster.isCheckRoadDis);
  f(info.dropPosition, monster.dropPosition);
  f(info.dropSpeed, monster.dropSpeed);
  f(info.hpScale, monster.hpScale);
  f(info.isShowAni, monster.isShowAni);
  f(info.isNeedAwake, monster.isNeedAwake);
  f(info.AwakeDistance, monster.AwakeDistance);
  f(info.walkAwakeDistance, monster.walkAwakeDistance);
  f(info.dropItemId, monster.dropItemId);
  f(info.dropItemNum, monster.dropItemNum);
}

void MonsterFieldInfo::GetData(const MonsterControl& monster) {
  auto path = std::make_shared<BaseMovePathInfo>();
  if (monster.idleMoveComponent) path->Serialize(*monster.idleMoveComponent);
  idleMoveInfo = path;
  auto& object = monster.object();
  localPosition = object.localPosition();
  localRotation = object.localRotation();
  localScale = object.localScale();
  monsterID = monster.monsterID;
  dropType = int(monster.dropType);
  forEachFieldPair(*this, monster, [](auto& field, auto& value) { field = value; });
}

void MonsterFieldInfo::SetMonsterFileInfo(MonsterControl& monster) const {
  auto& object = monster.object();
  object.setLocalPosition(localPosition);
  object.setLocalRotation(localRotation);
  object.setLocalScale(localScale);
  monster.dropType = DropType(dropType);
  forEachFieldPair(*this, monster, [](auto& field, auto& value) { value = field; });
  if (monster.idleMoveComponent && idleMoveInfo) monster.idleMoveComponent->DeSerialize(*idleMoveInfo);
}

}  // namespace game
