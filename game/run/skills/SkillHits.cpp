#include "game/run/skills/SkillHits.h"

#include "engine/physics/Collider.h"
#include "game/enemies/bosses/floating/PetBossCtrl.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/obstacles/contact/ObstacleComponent.h"

namespace game {

Ref<ObstacleComponent> obstacleOf(const Collider& collider) {
  return collider.object().getInParents<ObstacleComponent>();
}

void hitMonsterWithSkill(const Collider& collider) {
  auto monster = collider.object().getInParents<MonsterControl>();
  if (!monster)
    collider.object().sendUp("OnSkillKilled", Need::None);
  else if (auto boss = as<PetBossCtrl>(monster))
    boss->OnSkillHurt();
  else if (monster->isBoss)
    monster->OnSkillHit();
  else
    monster->OnSkillKilled();
}

}  // namespace game
