/*
 * Moves a fireball in two phases. StartMove sets the target, and onFrame then flies the fireball
 * there in a straight line. Once it is close, land stops the animation and looks up the road
 * below, and from then on roll moves it backwards along the road pieces. Touching the player hurts
 * him and destroys the fireball in either phase.
 */
#include "game/enemies/bosses/floating/PetBossFireCtrl.h"

#include "engine/motion/Animator.h"
#include "engine/physics/Collider.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/movement/PathPosition.h"
#include "game/spawn/ground/Ground.h"

namespace game {

REGISTER(PetBossFireCtrl)

void PetBossFireCtrl::onCreate() { anim = get<Animator>(); }

void PetBossFireCtrl::StartMove(Vec3 target, float speed) {
  hasTarget_ = true;
  movespeed = speed;
  // Uses the direction the fireball faces at this moment, so it must be turned towards the target
  // before the call.
  targetPos = target - object().forward() * roadHeight;
}

void PetBossFireCtrl::onFrame() {
  constexpr float near = 0.5f;  // square of the distance
  if (!Master::IsGameRun()) return;
  if (startRoll) return roll();
  if (!hasTarget_) return;
  object().setPosition(moveTowards(object().position(), targetPos, movespeed * Time::delta));
  if ((object().position() - targetPos).lengthSquared() < near) land();
}

void PetBossFireCtrl::land() {
  if (anim) anim->setEnabled(false);
  startRoll = true;
  findRoad();
}
void PetBossFireCtrl::findRoad() {
  object().setRotation(Quat::looking({object().forward().x, 0, object().forward().z}));
  auto place = PathPosition::below(object(), 1u << Layer::Ground | 1u << Layer::Default, defalutCheckWidth);
  if (!place) return VelkarLog::Log(std::string(objectName()) + ":没有获取到道路信息！检查追赶起始点位置！");
  trackShift = place->side;
  trackHeight = place->height;
  trackInfo = std::make_shared<EnemyTrackInfo>(place->track);
  RefreshGroundNode(*trackInfo);
}

void PetBossFireCtrl::roll() {
  // Tries again each frame if landing found no road.
  if (!trackInfo) findRoad();
  if (!trackInfo || !trackInfo->curGround) return;
  float step = RunAfterSpeed * Time::delta;
  if (trackInfo->GetPreDistance() < step) {  // continue on the previous road piece
    auto before = trackInfo->curGround->preGround;
    // With no earlier road piece to roll onto, the fireball stays where it is.
    if (!before || before->trackNodes.empty()) return;
    trackInfo->curGround = before;
    trackInfo->curGroundNodes = before->trackNodes[0].nodes;
    trackInfo->End();
    RefreshGroundNode(*trackInfo);
  }
  MoveBack(*trackInfo, step, false);
  Vec3 right = cross(Vec3::up, trackInfo->moveDir).normalized();
  // Keeps the side offset and height measured on landing, so the fireball doesn't jump to the
  // centre line.
  object().setPosition(trackInfo->GetCurrentPosition() + right * trackShift + Vec3::up * trackHeight);
}

void PetBossFireCtrl::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag != "Player") return;
  GameEventDispatcher::dispatcherEvent(this, CharacterGetHurtEvent(3, true));
  destroy(Ref(&object()));
}

}  // namespace game
