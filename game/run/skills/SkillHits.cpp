#include "game/run/skills/SkillHits.h"

#include "engine/physics/Collider.h"
#include "game/enemies/bosses/floating/PetBossCtrl.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/obstacles/contact/ObstacleComponent.h"

namespace game {

Ref<ObstacleComponent> obstacleOf(const Collider& collider) {
  return collider.object().getInParents<ObstacleComponent>();
}

void hitMonsterWithSkill(Ref<MonsterControl> monster) {
  if (auto boss = as<PetBossCtrl>(monster))
    boss->OnSkillHurt();
  else if (monster->isBoss)
    monster->OnSkillHit();
  else
    monster->OnSkillKilled();
}
void hitMonsterWithSkill(const Collider& collider) {
  if (auto monster = collider.object().getInParents<MonsterControl>()) return hitMonsterWithSkill(monster);
  collider.object().sendUp("OnSkillKilled", Need::None);
}

}  // namespace game
