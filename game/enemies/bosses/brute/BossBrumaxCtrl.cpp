/*
 * Controls the boss's fight as a state machine: `act` picks the behaviour for the current `stats`.
 * The boss appears, approaches, and then alternates between waiting and attacking, while animation
 * events report when attacks start and end. The fighting states set the distance to keep and look
 * for defeat through `checkDefeat`, which starts the cutscene. In the tutorial, the attack and its
 * weak points are fixed and a guide is shown. `BrumaxBoss` supplies the general behaviour that the
 * overrides here build on.
 */
#include "game/enemies/bosses/brute/BossBrumaxCtrl.h"

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/bosses/brute/BossBrumaxMoveCtrl.h"
#include "game/enemies/bosses/brute/BossBrumaxStoneCtrl.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(BossBrumaxCtrl)

using enum BossBrumaxStats;

// ---- Setup ----------------------------------------------------------------------------------------------
void BossBrumaxCtrl::onEnable() {
  BrumaxBoss::onEnable();
  moveCtrl = get<BossBrumaxMoveCtrl>();
  // Movement stays off during the entrance; `enter` turns it on.
  moveCtrl->setEnabled(false);
  bossAnim->speed = 1;
  get<Character>()->isReverse = true;
  GameEventDispatcher::addListener(CharacterDieEvent::Name, {this, &BossBrumaxCtrl::OnCharacterDie});
  auto control = GameControl::Instance();
  auto level = LevelModelManager::Instance();
  // The tutorial belongs to level 2 of the level mode and lasts until the first `stagger`.
  isShowTutorial = control && control->isLevelMode && level && level->levelID == 2 && KVUIInterface::instance;
}
void BossBrumaxCtrl::onDestroy() {
  GameEventDispatcher::removeListener(CharacterDieEvent::Name, {this, &BossBrumaxCtrl::OnCharacterDie});
}
void BossBrumaxCtrl::OnCharacterDie(Ref<Object> sender, const GameEvent&) {
  // The event also reports other characters' deaths, so the sender is compared with the hero.
  if (isShowTutorial && sender == PlayerControl::Instance()) KVUIInterface::instance->CloseBossGuidUI();
}

// ---- The fight ------------------------------------------------------------------------------------------
void BossBrumaxCtrl::act() {
  switch (stats) {
    case 初始: return appearIfHeroNear();
    case 出场: return enter();
    case 靠近: return approach();
    case 移动:
      if (Master::gameMode == GameMode::Defense) PlayerControl::Instance()->RunBackAndFreeShoot();
      keepDistance(NormalDistance);
      // Defeat is checked first, so that a beaten boss doesn't begin another attack.
      if (!checkDefeat()) decide();
      return;
    case 攻击准备:
      keepDistance(MoveDistance);
      if (!checkDefeat()) attackIfInRange();
      return;
    case 释放技能:
    case 近身攻击:
      keepDistance(stats == 释放技能 ? CastSkillDistance : AttackDistance);
      countDown();
      checkDefeat();
      return;
    case 投掷石块:
      keepDistance(ThrowStoneDistance);
      updateStoneCountdown();
      checkDefeat();
      return;
    // There is no defeat check here. If `stagger` has used up the health, `checkDefeat` notices it
    // in one of the other fighting states.
    case 受伤: return keepDistance(HurtDistance);
    case 死亡:
    case 停止: return;
  }
}

void BossBrumaxCtrl::enter() {
  auto hero = PlayerControl::Instance();
  bool isArmed = hero && hero->attackCtrl && hero->attackCtrl->isEnableWeapon;
  // Waits for both: the hero must have the weapon enabled, and the boss must have left the
  // animation states tagged "Start".
  if (!isArmed || bossAnim->current().hasTag("Start")) return;
  stats = 靠近;
  moveCtrl->setEnabled(true);
  moveCtrl->SetDistance(NormalDistance, true);
}
void BossBrumaxCtrl::approach() {
  // Being roughly in place is enough: with a `NormalDistance` of 10, the fight starts between 8
  // and 12.
  if (std::abs(NormalDistance - distanceToHero()) >= 2) return;
  stats = 移动;
  auto hero = PlayerControl::Instance();
  // Skips the call if the hero is already running backwards.
  if (!hero->character->isRunBack) hero->RunBackAndFreeShoot();
}
void BossBrumaxCtrl::decide() {
  // Only `移动` calls this, so the timer doesn't advance during attacks.
  if ((attackTimer += Time::delta) <= attackPrepareTime) return;
  attackTimer = 0;
  // A roar takes the place of an attack. The timer has been reset and the state stays the same, so
  // the boss waits for the full `attackPrepareTime` again before the next decision.
  if (Random::range(1, 5) == 1)
    bossAnim->setTrigger("RoarTrigger");
  else
    StartAttackPrepare();
}

void BossBrumaxCtrl::keepDistance(float distance) {
  // Only sets the target; `moveCtrl` does the moving. The camera shake below is handled here
  // because the fighting states all call this function, so its rhythm carries on across state
  // changes.
  moveCtrl->targetDistance = distance;
  if ((shakeCamTimer += Time::delta) <= shakeCamInterval) return;
  shakeCamTimer = 0;
  if (CameraFollow::Instance) CameraFollow::Instance->ShakeCamera(shakeCamLength, shakeCamIntensity);
}
void BossBrumaxCtrl::UpdateMove(float distance, float /*multi*/) { keepDistance(distance); }

// ---- Attacks --------------------------------------------------------------------------------------------
int BossBrumaxCtrl::chooseAttack() const { return isShowTutorial ? tutorialAttackID : BrumaxBoss::chooseAttack(); }
AttackPointData BossBrumaxCtrl::chooseAttackPoints() {
  auto& sets = attackPointCtrl->AttackPointTRs;
  // The number counts from 1, so 2 selects `sets[1]`. A number outside the list falls back to the
  // normal choice.
  bool hasTutorialAttackPoints = isShowTutorial && tutorialAPCorssID >= 1 && tutorialAPCorssID <= int(sets.size());
  return hasTutorialAttackPoints ? sets[size_t(tutorialAPCorssID) - 1] : BrumaxBoss::chooseAttackPoints();
}
void BossBrumaxCtrl::onCrossesToggled(bool areShown) {
  auto screens = KVUIInterface::instance;
  if (!isShowTutorial || !screens) return;
  areShown ? screens->ShowBossGuidUI() : screens->CloseBossGuidUI();
}
void BossBrumaxCtrl::OnAttackAnimStart(int attackId) {
  BrumaxBoss::OnAttackAnimStart(attackId);
  // Stretches the blow to the time that the player has: a duration of 4 gives a speed of 0.25, so
  // one second of the clip takes four. A duration of 0 would divide by zero and leaves the speed
  // alone.
  if (attackId == Blow && attackPointData.duration > 0) bossAnim->speed = 1 / attackPointData.duration;
}
void BossBrumaxCtrl::OnAttackAnimEnd() {
  BrumaxBoss::OnAttackAnimEnd();
  if (stats != 死亡) removeCrosses();
}
void BossBrumaxCtrl::CreateLaser() {
  // A boss that has been hurt fires no laser, unless the current attack is `Skill`.
  if (stats != 受伤 || AttackID == Skill) BrumaxBoss::CreateLaser();
}

void BossBrumaxCtrl::stagger() {
  // Damage stops at `deadHealth`: with 30 health, 50 damage and a limit of 0, the result is 0 and
  // not -20.
  health = std::max(health - attackPointData.damage, deadHealth);
  showHealth();
  // Undoes the slower or faster playback that a blow may have set.
  bossAnim->speed = 1;
  // Must come before the flag is cleared, because `onCrossesToggled` does nothing outside the
  // tutorial and the guide would stay open.
  onCrossesToggled(false);
  isShowTutorial = false;
}

// ---- Defeat ---------------------------------------------------------------------------------------------
void BossBrumaxCtrl::showHealth() const {
  if (KVUIInterface::instance) KVUIInterface::instance->UpdateBossBlood(health, Health);
}
bool BossBrumaxCtrl::checkDefeat() {
  showHealth();
  // Returns whether the boss is dead. For a boss already in `死亡`, the result is true without a
  // second call of `die`.
  if (stats == 死亡 || health > deadHealth) return stats == 死亡;
  health = deadHealth;
  die();
  return true;
}
void BossBrumaxCtrl::die() {
  if (CameraFollow::Instance) CameraFollow::Instance->SetCompleteAnimID(completeCameraAnimID);
  int role = GameDataManager::getCurrentRoleIndex();
  // The role index selects the prefab, so it has to be within the list, and the entry must not be
  // null.
  bool hasCutscene = role >= 0 && role < int(FinishedCGPrefab.size()) && FinishedCGPrefab[size_t(role)];
  if (!hasCutscene)
    VelkarLog::Error("生成结束CG动画出错！ FinishedCGPrefab : ", FinishedCGPrefab.size(), " RoleID : ", role);
  // The panel is hidden only if there is a cutscene to see; `OnVictoryCGEnd` shows it again.
  if (hasCutscene && UIManager::instance) UIManager::instance->HidePanel(PanelNames::GameRun());
  // Called with null if there is no cutscene, so the victory sequence is started in that case too.
  playVictoryCutscene(hasCutscene ? FinishedCGPrefab[size_t(role)] : nullptr);
}
void BossBrumaxCtrl::OnVictoryCGEnd() {
  // The boss's own cutscene replaces the one at the end of the level.
  if (auto level = LevelModelManager::Instance()) level->showFinishCGAnim = false;
  if (UIManager::instance) UIManager::instance->ShowPanel(PanelNames::GameRun());
  BrumaxBoss::OnVictoryCGEnd();
}

}  // namespace game
