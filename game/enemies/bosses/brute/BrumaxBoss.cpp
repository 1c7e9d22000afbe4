#include "game/enemies/bosses/brute/BrumaxBoss.h"

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "engine/physics/Collider.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/bosses/BossKill.h"
#include "game/enemies/bosses/IdList.h"
#include "game/enemies/bosses/Thrown.h"
#include "game/enemies/bosses/brute/BossBrumaxStoneCtrl.h"
#include "game/enemies/monster/AttackPointCtrl.h"
#include "game/run/level/LevelCGCtrl.h"
#include "game/run/movement/CharacterControl.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/ui/bridge/BossReports.h"

namespace game {

REGISTER(BrumaxBoss)

using enum BossBrumaxStats;

static constexpr double laserDuration = 1.1;  // seconds until the laser disappears

void BrumaxBoss::onEnable() {
  stats = 初始;
  characterCtrl = get<CharacterControl>();
  attackPointCtrl = get<BossBrumaxAttackPointCtrl>();
  bossAnim = bossModel->get<Animator>();
  bossModel->setActive(false);
}

void BrumaxBoss::onFrame() {
  if (isBeaten_ && !victoryCutscene_)
    return OnVictoryCGEnd();  // the cutscene is missing or was destroyed before it ended
  if (Master::IsGameRun()) act();
}

void BrumaxBoss::onDisable() {
  bossBar.hide();
  destroyAll(thrownStones_);
}

void BrumaxBoss::appearIfHeroNear() {
  if (!playerTrans) {
    if (auto hero = PlayerControl::Instance()) playerTrans = &hero->object();
    return;
  }
  if ((playerTrans->position() - object().position()).lengthSquared() >= showDis * showDis) return;
  stats = 出场;
  bossModel->setActive(true);
  health = Health;
  bossBar.show(Health, BossType::Boss1);
}

// ---- Choosing an attack -------------------------------------------------------------------------------
int BrumaxBoss::chooseAttack() const {
  float percent = Health > 0 ? health / Health * 100 : 0;
  auto stage = std::ranges::find_if(HealthPercent, [&](int limit) { return percent > float(limit); });
  size_t i = stage == HealthPercent.end() ? 0 : size_t(stage - HealthPercent.begin());
  auto attacks = i < AttackConfigs.size() ? parseIds(AttackConfigs[i]) : std::vector<int>();
  return attacks.empty() ? 0 : attacks[size_t(Random::range(0, int(attacks.size())))];
}

void BrumaxBoss::StartAttackPrepare() { prepare(chooseAttack()); }
void BrumaxBoss::prepare(int attack) {
  if (!attack) return;  // `AttackConfigs` has no attacks for this stage of the fight
  AttackID = attack;
  stats = 攻击准备;
  if (attack == Stones) MoveDistance = ThrowStoneDistance;
  if (attack == Blow) MoveDistance = AttackDistance;
  if (attack == Skill) MoveDistance = CastSkillDistance;
}

void BrumaxBoss::attackIfInRange() {
  curDistance = std::abs(MoveDistance - distanceToHero());
  if (curDistance >= 1) return;
  bossAnim->setInt("AttackID", AttackID);
  bossAnim->setTrigger("AttackTrigger");
  static constexpr std::pair<BossBrumaxStats, const char*> states[] = {
      {释放技能, "释放技能"}, {近身攻击, "近身攻击"}, {投掷石块, "投掷石块"}};
  if (AttackID < Skill || AttackID > Stones) return;
  auto& [state, name] = states[AttackID - 1];
  VelkarLog::Log(name);
  stats = state;
}

// ---- Crosses ------------------------------------------------------------------------------------------
void BrumaxBoss::OnAttackAnimStart(int attackId) {
  if (stats == 死亡) return;
  if (attackId == Stones && AttackID == Stones) return throwStones();
  if (attackId == Skill && castSkillEffect && castSkillEffectTR) {
    if (castSkillEffectObj) destroy(castSkillEffectObj);
    castSkillEffectObj = copy(castSkillEffect, castSkillEffectTR);
    castSkillEffectObj->setLocalPosition({});
  }
  stopRoutine(crossRoutine_);
  crossRoutine_ = startRoutine(createCrosses());
}

Routine BrumaxBoss::createCrosses() {
  removeCrosses();                                                 // removes crosses left by an interrupted attack
  if (auto body = get<SphereCollider>()) body->setEnabled(false);  // lets shots reach the crosses
  attackPointData = chooseAttackPoints();
  destroyPointNum = 0;
  attackPointNum = int(attackPointData.trans.size());
  attackCrossObjs.assign(attackPointData.trans.size(), nullptr);
  onCrossesToggled(true);
  for (size_t i = 0; i < attackPointData.trans.size(); ++i) {
    createCross(i);
    co_await seconds(double(attackPointCtrl->attackPointShowGapTime));
  }
  castSkillTime = 0;
  CastSkillTime = attackPointData.duration;
  isCastSkill = true;
}

void BrumaxBoss::createCross(size_t i) {
  auto point = attackPointData.trans[i];
  if (!APCrossPrefab || !point) return;
  auto cross = attackCrossObjs[i] = copy(APCrossPrefab, point);
  cross->setLocalPosition({});
  cross->setLocalRotation({});
  auto target = cross->get<AttackPointCtrl>();
  if (!target) return;
  target->changeColorTime = attackPointData.duration;
  target->Init(whileAlive(this, &BrumaxBoss::OnAttackPointDestroy), 1, nullptr);
}

void BrumaxBoss::removeCrosses() {
  for (auto& cross : attackCrossObjs)
    if (cross) destroy(cross, 0.1);
  attackCrossObjs.clear();
  if (auto body = get<SphereCollider>()) body->setEnabled(true);
  onCrossesToggled(false);
}

void BrumaxBoss::countDown() {
  if (!isCastSkill || (castSkillTime += Time::delta) <= CastSkillTime) return;
  removeCrosses();
  bossAnim->setTrigger("CastSkillTrigger");
  stopCountdown();
}
void BrumaxBoss::stopCountdown() {
  stopRoutine(crossRoutine_);
  isCastSkill = false;
  castSkillTime = 0;
}

void BrumaxBoss::OnAttackPointDestroy() {
  if (stats == 死亡 || ++destroyPointNum != attackPointNum) return;
  stopCountdown();
  if (castSkillEffectObj) destroy(castSkillEffectObj);
  bossAnim->setTrigger("HurtTrigger");
  stats = 受伤;
  if (auto body = get<SphereCollider>()) body->setEnabled(true);
  stagger();
}
void BrumaxBoss::stagger() { health -= attackPointData.damage; }

void BrumaxBoss::OnAttackAnimEnd() {
  // An attack may end after the boss's defeat.
  if (stats == 死亡) return;
  stopCountdown();
  stats = 移动;
  bossAnim->speed = 1;
}

// ---- Laser and stones ---------------------------------------------------------------------------------
void BrumaxBoss::CreateLaser() {
  if (laserPrefab && laserTR) {
    auto laser = copy(laserPrefab, laserTR);
    laser->setLocalPosition({});
    // Aim at the hero. On a bend, he isn't straight ahead of the boss.
    if (playerTrans) laser->lookAt(playerTrans->position() + playerTrans->up());
    destroy(laser, laserDuration);
  }
  if (castSkillEffectObj) destroy(castSkillEffectObj);
  if (canLaserHurt()) GameEventDispatcher::dispatcherEvent(this, CharacterGetHurtEvent(1, true));
}

void BrumaxBoss::throwStones() {
  attackPointData = chooseAttackPoints();
  destroyStoneNum = 0;
  stoneNum = 3;
  stoneCtrls.clear();
  std::erase(thrownStones_, nullptr);
  for (int i = 0; i < stoneNum && StonePrefab; ++i) {
    auto stone = world.copy(StonePrefab, object().position(), object().rotation())->get<BossBrumaxStoneCtrl>();
    if (!stone) continue;
    Vec3 place{2.f * float(i - 1), Random::range(stoneMinHeight, stoneMaxHeight), 5};
    stone->Init(place, whileAlive(this, &BrumaxBoss::OnStoneDestroy));
    stoneCtrls.push_back(stone);
    thrownStones_.push_back(&stone->object());
  }
  castSkillTime = 0;
  CastSkillTime = attackPointData.duration;
  isCastSkill = true;
}
void BrumaxBoss::updateStoneCountdown() {
  if (!isCastSkill || (castSkillTime += Time::delta) <= CastSkillTime) return;
  for (auto& stone : stoneCtrls)
    if (stone) stone->AttackPlayer(1);
  stoneCtrls.clear();
  OnAttackAnimEnd();
}
void BrumaxBoss::OnStoneDestroy() {
  if (++destroyStoneNum != stoneNum) return;
  stoneCtrls.clear();
  OnAttackAnimEnd();
}

// ---- Defeat -------------------------------------------------------------------------------------------
void BrumaxBoss::OnHurt(float damage) {
  if (stats != 死亡) health = std::max(health - damage, 0.f);
}

void BrumaxBoss::OnSkillHit() {
  OnHurt(Health / 5);
  for (auto& cross : std::vector(attackCrossObjs))
    if (cross) cross->send("OnBulletHurt", 10000.f, Need::None);
}

void BrumaxBoss::playVictoryCutscene(Ref<SceneObject> scene) {
  stats = 死亡;
  stopCountdown();
  destroyAll(thrownStones_);  // otherwise the stones could hit the hero during the cutscene
  RunKeeper::hold(this);
  isBeaten_ = true;
  auto made = scene ? copy(scene) : nullptr;
  victoryCutscene_ = made ? made->get<LevelCGCtrl>() : nullptr;
  if (victoryCutscene_) victoryCutscene_->Play(whileAlive(this, &BrumaxBoss::OnVictoryCGEnd));
}

void BrumaxBoss::OnVictoryCGEnd() {
  if (!std::exchange(isBeaten_, false)) return;
  RunKeeper::release(this);
  countBossKill(bossModel->position());
  destroy(refTo(&object()));
}

}  // namespace game
