#include "game/enemies/bosses/robot/ChildRobotCtrl.h"

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Collider.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/bosses/robot/RobotBossCtrl.h"
#include "game/obstacles/HeroView.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

REGISTER(ChildRobotCtrl)

void ChildRobotCtrl::onStart() {
  if (animator) animator->setInt("idleID", Random::range(1, 3));
  isDie = false;
  if (!isBomb || isMove) return;
  if (bombHint) bombHint->setActive(false);
  if (!animation) return;
  animation->play("bombStart");
  animation->queue("bombIdle");
}

void ChildRobotCtrl::EnableMove(int lane, bool isRandomLane) {
  auto hero = PlayerControl::Instance();
  if (!robotBossCtrl || !hero) return;
  if (isRandomLane) lane += Random::range(-1, 2);
  trackID = clamp(lane, -1, 1);
  tempPosition = object().position();
  auto& robot = robotBossCtrl->object();
  bornPosition = robot.position() + robot.right() * (hero->roadWidth * float(trackID));
  auto road = GroundManager::Instance();
  auto start = road && road->curGround ? road->curGround->StartPoint() : nullptr;
  posY = start ? start->position().y : hero->object().position().y;
  isMove = true;
  upTime = 0;
  height = 3;
  if (animator) animator->setInt("attackID", 1);
  if (isBomb && bombHint) bombHint->setActive(true);
}

void ChildRobotCtrl::onFrame() {
  if (!isMove || !Master::IsGameRun()) return;
  if (!fly2Boss) return run();
  constexpr float lost = 3;  // once `t` has reached this value, the bomb has missed the robot
  if (!robotBossCtrl || t > lost) return destroy(Ref(&object()));
  flyTo(robotBossCtrl->object().position() + robotBossCtrl->object().up() * 2);
}

void ChildRobotCtrl::run() {
  constexpr float behind = -10;
  if (!robotBossCtrl) return;
  if (robotBossCtrl->state == RobotBossState::Die) return burst();
  if (robotBossCtrl->state != RobotBossState::Attack) return;
  upTime += Time::delta;
  tempPosition = lerp(tempPosition, bornPosition, 3 * Time::delta);
  moveDistance += speed * Time::delta;
  Vec3 place = tempPosition - object().forward() * moveDistance;
  object().setPosition({place.x, posY + animCurve.at(upTime) * height, place.z});
  auto hero = HeroView::now();
  if (hero && hero->ahead(object().position()) < behind) destroy(Ref(&object()));
}

void ChildRobotCtrl::burst() {
  if (auto effect = robotBossCtrl->beHurtParticle)
    destroy(world.copy(effect, object().position(), object().rotation()), 2);
  destroy(Ref(&object()));
}

// ---- Flight back to the robot -----------------------------------------------------------------------
void ChildRobotCtrl::startReturnFlight() {
  if (animation) animation->play("fly");
  fly2Boss = true;
  t = 0;
  if (bombHint) bombHint->setActive(false);
  p0 = object().position();
  Vec3 way = robotBossCtrl ? robotBossCtrl->object().position() - p0 : Vec3::zero;
  int part = Random::range(3, 6), height = Random::range(10, 20);
  p1 = p0 + way * (float(part) / 10) + Vec3::up * (float(height) * 0.4f);
}
void ChildRobotCtrl::BezierMove() {
  if (robotBossCtrl) flyTo(robotBossCtrl->object().position());
}
void ChildRobotCtrl::flyTo(Vec3 target) {
  t += Time::delta * flySpeed;
  object().setPosition(p0 * ((1 - t) * (1 - t)) + p1 * (2 * t * (1 - t)) + target * (t * t));
}

void ChildRobotCtrl::onTriggerEnter(Ref<Collider> other) {
  SceneObject& touched = other->object();
  if (!isMove) return;
  if (touched.tag == "Player" && touched.name == "Player") {
    VelkarLog::Log("ChildRobot " + touched.name);
    if (fly2Boss || isDie) return;
    if (isBomb) return startReturnFlight();
    destroy(Ref(&object()));
    GameEventDispatcher::dispatcherEvent(this, CharacterGetHurtEvent(1, true));
  } else if (touched.name == "RobotBoss" && fly2Boss) {
    if (robotBossCtrl) robotBossCtrl->Hurt();
    destroy(Ref(&object()));
  }
}

// ---- Tapped away ------------------------------------------------------------------------------------
void ChildRobotCtrl::Die() {
  isDie = true;
  auto hero = HeroView::now();
  dieDistance = hero ? object().position().z - hero->position.z : 0;
  if (animator) animator->setInt("hurtID", 2);
}
void ChildRobotCtrl::DieAnimEnd() { destroy(Ref(&object())); }

}  // namespace game
