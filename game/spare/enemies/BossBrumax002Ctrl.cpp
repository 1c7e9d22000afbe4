/*
 * Runs the boss as a state machine. For most states `act` chooses the distance to the hero, and
 * `keep` turns it into a speed and moves the boss. `CheckAttackPrepare` runs apart from this and
 * counts only while the boss is in its normal running state.
 */
#include "game/spare/enemies/BossBrumax002Ctrl.h"

#include "engine/motion/Animator.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/CommonMoveCtrl.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(BossBrumax002Ctrl)

using enum BossBrumaxStats;

void BossBrumax002Ctrl::act() {
  switch (stats) {
    case 初始: return appearIfHeroNear();
    case 出场:
      if (!bossAnim->current().hasTag("Start")) stats = 移动;
      return;
    case 移动: return keep(NormalDistance);
    case 攻击准备:
      keep(MoveDistance);
      attackIfInRange();
      // `attackIfInRange` can change the state, so it is tested again here to start the blow in
      // the same frame.
      if (stats == 近身攻击) OnAttackAnimStart(Blow);
      return;
    case 释放技能:
    case 近身攻击:
      keep(stats == 释放技能 ? CastSkillDistance : AttackDistance);
      countDown();
      break;
    case 投掷石块:
      keep(ThrowStoneDistance);
      updateStoneCountdown();
      break;
    case 受伤: return keep(HurtDistance);
    case 靠近:
    case 死亡:
    case 停止: return;
  }
  // Of the states listed above, only casting, close attack and stone throwing get this far, so the
  // cutscene can't start from the others.
  if (health <= deadHealth) playVictoryCutscene(FinishedCGPrefab);
}

float BossBrumax002Ctrl::distanceToHero() const { return CommonMoveCtrl::AxesDistance(*playerTrans, object()); }

void BossBrumax002Ctrl::keep(float distance) {
  auto hero = PlayerControl::Instance();
  auto movement = characterCtrl ? characterCtrl->characterState : nullptr;
  if (!hero || !hero->characterState || !movement) return;
  // If the boss should be 20 ahead but is only 15, the default `adjustSpeed` makes it 0.5 faster
  // than the hero. If it is too far ahead, it runs slower than the hero.
  movement->speed = (distance - distanceToHero()) * adjustSpeed + hero->characterState->speed;
  characterCtrl->currentSpeed = movement->speed;
  movement->Move();
}

void BossBrumax002Ctrl::CheckAttackPrepare() {
  // The state is tested first, so the timer stands still outside the running state.
  if (stats != 移动 || (attackTimer += Time::delta) <= 4) return;
  attackTimer = 0;
  StartAttackPrepare();
}
void BossBrumax002Ctrl::OnAttackAnimStart(int attackId) {
  VelkarLog::Log("OnAttackAnimStart:", attackId);
  BrumaxBoss::OnAttackAnimStart(attackId);
}

}  // namespace game
