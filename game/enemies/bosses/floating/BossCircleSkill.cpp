#include "game/enemies/bosses/floating/BossCircleSkill.h"

#include "engine/motion/Animator.h"
#include "game/camera/CameraFollow.h"
#include "game/enemies/bosses/Thrown.h"
#include "game/enemies/bosses/floating/PetBossCtrl.h"
#include "game/run/movement/Master.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(CircleSkillItem)
REGISTER(BossCircleSkill)

void BossCircleSkill::Init(Ref<SceneObject> follow) {
  Timer = 0;
  followTr = follow;
  isOut = false;
}

void BossCircleSkill::OnCleanObstacle() {
  for (auto& stone : cirItems)
    if (stone.cirTr) stone.cirTr->setActive(false);
}

// Destroys the stones. Dropped stones are attached to road pieces and would reappear when those are reused.
void BossCircleSkill::onDisable() {
  for (auto& stone : cirItems)
    if (stone.cirTr) destroy(stone.cirTr);
  destroy(Ref(&object()));
}

void BossCircleSkill::onFrame() {
  constexpr float timeOnRoad = 5;
  if (!Master::IsGameRun()) return;
  // After the final hit, no more stones must fall. `onDisable` removes them.
  if (PetBossCtrl::Instance && PetBossCtrl::Instance->stats == PetBossStatus::死亡) return setEnabled(false);
  Timer += Time::delta;
  if (Timer >= lifeTime && !isOut) {
    isOut = true;
    object().setParent(nextRoadPiece());
    if (PetBossCtrl::Instance) PetBossCtrl::Instance->SkillAnimOver();
    return;
  }
  if (isOut && Timer >= lifeTime + timeOnRoad) return setEnabled(false);
  if (followTr) object().setPosition(followTr->position());
  for (auto& stone : cirItems) {
    if (!stone.cirTr) continue;
    if (Timer < stone.fallTime)
      circle(stone);
    else if (!stone.isOut)
      drop(stone);
    else
      land(stone);
  }
}

void BossCircleSkill::circle(CircleSkillItem& stone) {
  auto boss = PetBossCtrl::Instance;
  if (!boss || !boss->monsterTrans) return;
  if (stone.fallAnimator) {
    auto& body = stone.fallAnimator->object();
    body.setLocalPosition({0, body.localPosition().y, 0});
  }
  stone.cirTr->rotateAround(boss->monsterTrans->position(), Vec3::up, stone.ciecleSpeed * Time::delta);
  stone.cirTr->setLocalRotation({});
}

void BossCircleSkill::drop(CircleSkillItem& stone) {
  stone.isOut = true;
  Vec3 side = followTr ? followTr->right() : Vec3::right;  // this object doesn't turn with the boss
  stone.cirTr->setParent(nextRoadPiece());
  stone.cirTr->setPosition(object().position() + side * stone.targetX);
  stone.cirTr->setLocalRotation({});
  if (stone.fallAnimator) {
    stone.fallAnimator->setEnabled(true);
    stone.fallAnimator->setTrigger("FallAnimTrigger");
  }
  for (auto& effect : {stone.pars, stone.par2, stone.warnPar})
    if (effect) effect->setActive(true);
}

void BossCircleSkill::land(CircleSkillItem& stone) {
  if (!stone.warnPar || !stone.warnPar->isSelfActive() || Timer < stone.fallTime + stone.warnShowTime) return;
  stone.warnPar->setActive(false);
  MusicManager::PlayOneShotGame("BossKrell技能石头落地音", false, 0);
  if (CameraFollow::Instance) CameraFollow::Instance->ShakeCamera(shakeInten, shakeLength);
}

}  // namespace game
