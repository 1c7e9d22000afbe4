#include "game/enemies/MonsterFieldInfo.h"

#include "game/enemies/MonsterControl.h"

namespace game {

std::shared_ptr<MonsterFieldInfo> MonsterFieldInfo::CreateMonsterFieldInfo(const MonsterControl& monster) {
  auto info = std::make_shared<MonsterFieldInfo>();
  info->GetData(monster);
  return info;
}

void MonsterFieldInfo::GetData(const MonsterControl& monster) {
  auto& object = monster.object();
  localPosition = object.localPosition();
  localRotation = object.localRotation();
  localScale = object.localScale();
  health = monster.health;
  attack = monster.attackforce;
}

void MonsterFieldInfo::SetMonsterFileInfo(MonsterControl& monster) const {
  auto& object = monster.object();
  object.setLocalPosition(localPosition);
  object.setLocalRotation(localRotation);
  object.setLocalScale(localScale);
  monster.health = monster.curHealth = health;
  monster.attackforce = attack;
}

}  // namespace game
