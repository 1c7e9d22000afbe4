#include "game/enemies/bosses/robot/RobotBossCtrl.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/picture/Camera.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/Taps.h"
#include "game/enemies/bosses/Thrown.h"
#include "game/enemies/bosses/robot/BossCtrl.h"
#include "game/enemies/bosses/robot/ChildRobotCtrl.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/movement/Master.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(BossAction)
REGISTER(RobotBossCtrl)

using enum RobotBossState;

BossAction::BossAction(const std::string& text) {
  auto parts = splitText(text, '_');
  if (parts.size() != 3) return;
  readText(attackNum, parts[0]);
  readText(attackCD, parts[1]);
  readText(recoverTime, parts[2]);
}

// ---- Setup ------------------------------------------------------------------------------------------
void RobotBossCtrl::onCreate() {
  if (!animator) animator = get<Animator>();
  state = Attack;
  childRobots.resize(places);
  childThrows.resize(places);
}

void RobotBossCtrl::Init(Ref<BossCtrl> boss) {
  bossCtrl = boss;
  state = Attack;
  attackNum = 0;
  actionID = 0;
  attackTime = updateTime = 0;
  stateTime = 0;
  MaxCD = attackCD = boss->Phase2MaxCD;
  MinCD = boss->Phase2MinCD;
  RecoverSpeed = boss->Phase2RecoverSpeed;
  Health = boss->Phase2health;
  Phase3Health = boss->Phase3Health;
  Phase2Duration = boss->Phase2Duration;
  childRobots.assign(places, nullptr);
  childThrows.assign(places, nullptr);
}

void RobotBossCtrl::onDestroy() { destroyAll(thrown); }

void RobotBossCtrl::onFrame() {
  if (!Master::IsGameRun()) return;
  updateTime += Time::delta;
  stateTime += Time::unscaledDelta;
  attack();
  act();
}

// ---- Attacks ----------------------------------------------------------------------------------------
void RobotBossCtrl::attack() {
  if (!animator || !animator->current().isNamed("idle")) return;
  attackTime += Time::delta;
  if (!isReady) {
    if (attackTime <= attackCD * 0.5f) return;
    createMissingChildren();
    isReady = true;
  }
  if (attackTime <= attackCD || state != Attack) return;
  attackTime = 0;
  ++attackNum;
  attackCD = clamp(attackCD - RecoverSpeed, MinCD, MaxCD);
  isReady = false;
  stateTime = 0;
  attackID = chooseAttackId();
  animator->setInt("attackID", attackID);
  animator->setTrigger("attackTrigger");
}
int RobotBossCtrl::chooseAttackId() const {
  if (updateTime < Phase2Duration) return Random::range(1, 5);
  return Random::range(3, Health < Phase3Health ? 6 : 5);
}

void RobotBossCtrl::createMissingChildren() {
  for (size_t i = 0; i < std::min(childPoses.size(), places); ++i) {
    if (childRobots[i] || !childPoses[i]) continue;
    VelkarLog::Log("CreateChildRobot : " + std::to_string(i));
    bool isBomb = updateTime > Phase2Duration && Random::range(0, 3) == 1;
    auto& kinds = isBomb ? ChildBombPrefabs : ChildPrefabs;
    if (kinds.empty()) continue;
    auto kind = kinds[size_t(Random::range(0, int(kinds.size())))];
    if (!kind) continue;
    auto child = world.copy(kind, childPoses[i]->position(), childPoses[i]->rotation(), object().parent());
    if (auto control = child->get<ChildRobotCtrl>()) control->robotBossCtrl = this;
    childRobots[i] = child;
  }
}

// Throws the child robot in this position, or sometimes the middle one instead.
void RobotBossCtrl::throwFromSide(size_t place) {
  bool shouldThrowMiddle = Random::range(1, 4) == 1 && !childThrows[1] && childRobots[1];
  throwChild(shouldThrowMiddle ? 1 : place);
}
void RobotBossCtrl::throwChild(size_t place) {
  auto child = std::exchange(childRobots[place], nullptr);
  if (!child) return;
  ++enemyNum;
  if (throwChildParticle)
    destroy(world.copy(throwChildParticle, child->position() + Vec3::up * 1.8f, child->rotation()), 2);
  child->setParent(nullptr);
  addThrown(child);
  childThrows[place] = child->get<ChildRobotCtrl>();
  if (childThrows[place]) childThrows[place]->EnableMove(int(place) - 1, attackNum > phase2AttackNum);
}
void RobotBossCtrl::AttackMissle() {
  if (!MisslePrefab || !missleBornTr) return;
  auto missile = world.copy(MisslePrefab, missleBornTr->position(), missleBornTr->rotation());
  addThrown(missile);
  auto control = missile->get<ChildRobotCtrl>();
  if (!control) return;
  control->robotBossCtrl = this;
  control->EnableMove(0, true);
}
void RobotBossCtrl::addThrown(Ref<SceneObject> child) {
  std::erase(thrown, nullptr);
  thrown.push_back(child);
}

// ---- States -----------------------------------------------------------------------------------------
void RobotBossCtrl::act() {
  constexpr float dying = 2.5;
  switch (state) {
    case MoveToPlayer: return slow();
    case WaitTap: return handleTaps();
    case Recover: return recover();
    case Die:
      if (stateTime <= dying) return;
      if (bossCtrl) bossCtrl->Die();
      return setEnabled(false);
    default: return;
  }
}

void RobotBossCtrl::slow() {
  constexpr float slowing = 1.5;
  if (Time::scale > 0) RunKeeper::slowTime(this, lerp(Time::scale, 0.1f, 0.05f));
  if (stateTime <= slowing) return;
  RunKeeper::slowTime(this, 0.01f);
  EnterWaitTapState();
}
void RobotBossCtrl::EnterWaitTapState() {
  state = WaitTap;
  stateTime = 0;
  if (rightChildThrow)
    VelkarLog::Log("EnterWaitTapState  rightChild:" + toString(rightChildThrow->object().position()));
  if (leftChildThrow) VelkarLog::Log("EnterWaitTapState leftChild:" + toString(leftChildThrow->object().position()));
}
void RobotBossCtrl::handleTaps() {
  if (stateTime > PlayerAttackTime || enemyNum <= 0) {
    RunKeeper::slowTime(this, 1);
    state = Attack;
  }
  killTappedChild();
}

Ref<SceneObject> RobotBossCtrl::tapped() const {
  if (!Input::wasPointerPressed() && Input::touchCount() == 0) return nullptr;
  auto hit = Taps::hitUnderPointer(Camera::main(), 100, 1u << Layer::Item);
  return hit ? Ref<SceneObject>(&hit->object()) : nullptr;
}
void RobotBossCtrl::killTappedChild() {
  auto hit = tapped();
  auto child = hit ? hit->get<ChildRobotCtrl>() : nullptr;
  if (!child || child->isDie) return;
  child->Die();
  --enemyNum;
  int hand = child == rightChildThrow ? 1 : child == leftChildThrow ? 2 : 0;
  if (hand == 1) rightChildThrow = nullptr;
  if (hand == 2) leftChildThrow = nullptr;
  if (hand && KVUIInterface::instance) KVUIInterface::instance->TapClickItem(hand);
  if (enemyNum <= 0) RunKeeper::slowTime(this, 1);
}

void RobotBossCtrl::recover() {
  if (stateTime <= curAction.recoverTime) {
    if (tapped() == &object()) Hurt();
    return;
  }
  state = Attack;
  attackNum = 0;
  if (!bossActions.empty()) curAction = bossActions[actionID = (actionID + 1) % bossActions.size()];
  createMissingChildren();
}

void RobotBossCtrl::Hurt() {
  if (state == Die) return;
  --Health;
  if (bossCtrl) bossCtrl->ShowHealth(Health);
  if (Health > 0) {
    if (beHurtParticle) destroy(world.copy(beHurtParticle, object().position() + getHurtPos, object().rotation()), 2);
    if (!animator) return;
    animator->setInt("hurtID", Random::range(1, 4));
    return animator->setTrigger("hurtTrigger");
  }
  if (animator) animator->setInt("health", Health);
  stateTime = 0;
  state = Die;
}

}  // namespace game
