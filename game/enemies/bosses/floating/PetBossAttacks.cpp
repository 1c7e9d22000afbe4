// The attacks of the floating boss.
#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/bosses/Thrown.h"
#include "game/enemies/bosses/floating/BossCircleSkill.h"
#include "game/enemies/bosses/floating/PetBossCtrl.h"
#include "game/run/movement/Character.h"
#include "game/run/player/PlayerControl.h"

namespace game {

using enum PetBossStatus;

void PetBossCtrl::enter(PetBossStatus next) {
  stats = next;
  statsTime = 0;
}
// Call it at most once a frame: a second call would add Time::delta again and shorten the state.
bool PetBossCtrl::lasts(float seconds) { return (statsTime += Time::delta) <= seconds; }

// Runs one frame of the state machine. The usual cycle is hovering for idleTime, 0.1 seconds of
// preparation, a frame in which startAttack picks the attack state from AttackID, then the attack
// and back to hovering.
void PetBossCtrl::act() {
  constexpr float appearance = 2, preparation = 0.1f, blow = 0.5f, longestWait = 5;
  switch (stats) {
    case 出场:
      faceCamera();
      if (!lasts(showParAnimTime + appearance)) enter(待机漂浮);
      return;
    case 待机漂浮: {
      faceCamera();
      auto* order = curArrayConfig();
      // Without a sequence the condition ends before lasts is called, so the boss keeps hovering
      // and the wait doesn't advance.
      if (!order || order->obstacleConfigs.empty() || lasts(order->idleTime)) return;
      enter(攻击准备);
      return prepareAttack();
    }
    case 攻击准备:
      if (!lasts(preparation)) enter(开始攻击);
      return;
    case 开始攻击: return startAttack();
    case 近身攻击:
      if (lasts(blow) || !isResting()) return;  // waits until the attack clip has started and ended
      selectNextAttack();
      return enter(待机漂浮);
    case 释放技能:
      // enter zeroes statsTime, so skillHurtTime must be below skillAnimTime. With 1.5 and 4 the
      // skill appears after 1.5 seconds and the state ends after 4; with the values swapped
      // nothing would be created and the same attack would come again.
      if (!lasts(skillAnimTime)) enter(待机漂浮);
      if (!isDispatchHurt && statsTime > skillHurtTime) createSkillObject();
      return;
    case 制造障碍:
      if (!lasts(createObstacleAnimTime)) enter(待机漂浮);
      if (!isDispatchHurt && statsTime > CreateObstacleDelyTime) throwObstacle();
      return;
    // The boss is waiting for the final hit. If the kicked ball misses, the fight continues after a while.
    case 受伤:
      // A pending AccHurtBoss keeps the boss waiting past the 5 seconds, so a charge that is still
      // on its way finds it in this state.
      if (lasts(longestWait) || isCallPending("AccHurtBoss")) return;
      isPlaySlow = false;
      return enter(待机漂浮);
    case 死亡:
      if (!DontMove && animator)
        DontMove = animator->current().isNamed("Dead") && animator->current().normalizedTime > 0.95f;
      return;
    default: return;
  }
}

// ---- The sequence of attacks ------------------------------------------------------------------------
const PetObstacleArryConfig* PetBossCtrl::curArrayConfig() const {
  auto manager = PetBossObstacleManager::Instance;
  return manager ? manager->GetArrayConfig(lastConfigIndex) : nullptr;
}
void PetBossCtrl::ChangeOrderConfig(float healthShare) {
  // The first matching range wins, and its lower limit is excluded. The limits are shares from 0
  // to 1: with ranges 0 to 0.5 and 0.5 to 1, a share of 0.5 picks the first. If none matches, the
  // current sequence stays.
  for (auto& order : orderConfig) {
    if (healthShare <= order.minHealthPercent || healthShare > order.maxHealthPercent) continue;
    // A hit that stays within the same range must not restart the sequence.
    if (std::exchange(lastConfigIndex, order.arrayConfigId) != order.arrayConfigId) curAttackIndex = 0;
    return;
  }
}
static const PetObstacleConfig* findAttack(const PetObstacleArryConfig* order, int index) {
  if (!order || index < 0 || size_t(index) >= order->obstacleConfigs.size()) return nullptr;
  return &order->obstacleConfigs[size_t(index)];
}
void PetBossCtrl::prepareAttack() {
  if (auto* attack = findAttack(curArrayConfig(), curAttackIndex)) AttackID = int(attack->attackType);
}
void PetBossCtrl::selectNextAttack() {
  if (!findAttack(curArrayConfig(), ++curAttackIndex)) curAttackIndex = 0;
}

// ---- Attacks ----------------------------------------------------------------------------------------
void PetBossCtrl::startAttack() {
  switch (BossAttackType(AttackID)) {
    case BossAttackType::释放技能: return startSkill();
    case BossAttackType::近身攻击: return startMeleeAttack();
    case BossAttackType::制造障碍: return startThrow();
  }
}
static void playAttackAnimation(Ref<Animator> animator, int kind) {
  if (!animator) return;
  animator->setTrigger("AttackTrigger");
  animator->setInt("AttackID", kind);
}
// The blending check keeps an attack that is still fading into "Run" from counting as over.
// Without an animator there is nothing to wait for.
bool PetBossCtrl::isResting() const {
  return !animator || (animator->current().isNamed("Run") && !animator->isBlending());
}

int PetBossCtrl::randomTemplateId() {
  auto* attack = findAttack(curArrayConfig(), curAttackIndex);
  auto ids = attack ? attack->GetObstacleIds() : std::vector<int>();
  if (!ids.empty()) return ids[size_t(Random::range(0, int(ids.size())))];
  VelkarLog::Error("障碍物Id不能为空");
  return 0;
}

void PetBossCtrl::startMeleeAttack() {
  playAttackAnimation(animator, AttackID);
  enter(近身攻击);
}

void PetBossCtrl::startSkill() {
  constexpr int maxAimedSkillId = 5;
  // 0 means that no ID was found; the previous skill is then used again.
  if (int id = randomTemplateId()) createSkillId = id;
  auto hero = PlayerControl::Instance();
  // Skills up to 5 are aimed: the boss moves to the hero's lane, where trackId 0 is the middle
  // one.
  if (createSkillId <= maxAimedSkillId && hero && hero->character) petPos = RoadPos(hero->character->trackId + 1);
  playAttackAnimation(animator, AttackID);
  if (animator) animator->setInt("ObstacleId", createSkillId);
  isDispatchHurt = false;
  enter(释放技能);
}

void PetBossCtrl::createSkillObject() {
  constexpr int maxCircleSkillId = 15;
  isDispatchHurt = true;
  VelkarLog::Log("showskill");
  if (animator) animator->resetTrigger("HurtTrigger");
  // Comes before the early return, so a missing prefab skips this attack instead of holding up the
  // sequence.
  selectNextAttack();
  auto manager = PetBossObstacleManager::Instance;
  auto skill = manager ? manager->GetSkillPrefab(createSkillId) : nullptr;
  if (!skill) return;
  if (createSkillId > 1 && createSkillId <= maxCircleSkillId) {
    auto stones = world.copy(skill, object().position(), Quat())->get<BossCircleSkill>();
    if (stones) stones->Init(&object());
    return;
  }
  Vec3 place = monsterTrans ? monsterTrans->position() : object().position();
  if (createSkillId == 1) {
    place += object().right();
    // Despite its name, this call brings the boss back to the middle lane.
    callLater("CheckIsRoleHurt", SkillDelyTime);
  }
  auto made = world.copy(skill, place, object().rotation(), &object());
  if (createSkillId > maxCircleSkillId) made->send("Init", Need::None);  // the skill is a rain of coins
}
void PetBossCtrl::SkillAnimOver() {
  VelkarLog::Log("circle over");
  if (animator) animator->setTrigger("CircleSkillOver");
}

void PetBossCtrl::startThrow() {
  playAttackAnimation(animator, AttackID);
  if (animator) animator->resetTrigger("CircleSkillOver");
  isDispatchHurt = false;
  enter(制造障碍);
}

void PetBossCtrl::throwObstacle() {
  isDispatchHurt = true;
  int id = randomTemplateId();
  // Must follow randomTemplateId, which reads the current attack.
  selectNextAttack();
  if (animator) animator->resetTrigger("HurtTrigger");
  auto manager = PetBossObstacleManager::Instance;
  auto obstacle = manager && id ? manager->GetObstacle(id) : nullptr;
  if (!obstacle) return;
  Vec3 place = object().position() + object().forward() * obstacleDistance;
  auto thrown = world.copy(obstacle, place, object().rotation(), nextRoadPiece());
  thrown->name = obstacle->name;
  // The list lets onFrame clear away passed obstacles and onDestroy the remaining ones.
  thrownObstacles_.push_back(thrown);
}

}  // namespace game
