#include "game/enemies/bosses/brute/BossBrumaxStoneCtrl.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Collider.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(BossBrumaxStoneCtrl)

void BossBrumaxStoneCtrl::onEnable() {
  auto hero = PlayerControl::Instance();
  playerTrans = hero ? Ref(&hero->object()) : nullptr;
  stats = StoneStats::待机;
  animation = object().getInChildren<ClipPlayer>();
  if (collider) collider->setEnabled(false);
  if (apCross) apCross->setActive(false);
  idleTimer = 0;
}

void BossBrumaxStoneCtrl::Init(Vec3 offset, OnDestroy callback) {
  if (offset != Vec3::zero) this->offset = offset;
  callBack = std::move(callback);
}

void BossBrumaxStoneCtrl::onFrame() {
  if (!playerTrans) return;
  object().lookAt(playerTrans->position());  // turns the cross towards the hero
  switch (stats) {
    case StoneStats::待机:
      if ((idleTimer += Time::delta) > idleTime) takeOff();
      return;
    case StoneStats::移动到屏幕:
      if (!flyTo(hoverPosition())) return;
      stats = StoneStats::相对玩家静止;
      stayTimer = 0;
      return;
    case StoneStats::相对玩家静止: return hover();
    case StoneStats::攻击玩家: return rush();
  }
}

void BossBrumaxStoneCtrl::takeOff() {
  stats = StoneStats::移动到屏幕;
  if (animation && !moveAniName.empty()) animation->queue(moveAniName);
  if (apCross) apCross->setActive(true);
  if (collider) collider->setEnabled(true);
}
void BossBrumaxStoneCtrl::hover() {
  if ((stayTimer += Time::delta) > stayTime) AttackPlayer(1);
  object().setPosition(hoverPosition());
}
Vec3 BossBrumaxStoneCtrl::hoverPosition() const {
  SceneObject& hero = *playerTrans;
  return hero.position() + hero.right() * offset.x + hero.up() * offset.y + hero.forward() * offset.z;
}
bool BossBrumaxStoneCtrl::flyTo(Vec3 target) {
  Vec3 way = target - object().position(), step = way.normalized() * (speed * Time::delta);
  bool hasArrived = step.lengthSquared() >= way.lengthSquared();
  object().setPosition(hasArrived ? target : object().position() + step);
  return hasArrived;
}

void BossBrumaxStoneCtrl::AttackPlayer(float num) {
  stats = StoneStats::攻击玩家;
  totalDamage = damage * num;
  if (apCross) apCross->setActive(false);
}
void BossBrumaxStoneCtrl::rush() {
  Vec3 head = playerTrans->position() + playerTrans->up() * 2;
  if (flyTo(head)) hitHero();
}
void BossBrumaxStoneCtrl::hitHero() {
  GameEventDispatcher::dispatcherEvent(this, CharacterGetHurtEvent(totalDamage, true));
  destroy(refTo(&object()));
  setEnabled(false);
}

void BossBrumaxStoneCtrl::OnBulletHurt(float damage) {
  if (Health <= 0) return;
  Health -= damage;
  if (Health > 0) return;
  if (auto notify = std::exchange(callBack, nullptr)) notify();
  if (exploreEffect) destroy(world.copy(exploreEffect, object().position(), object().rotation()), 2);
  destroy(refTo(&object()));
}

}  // namespace game
