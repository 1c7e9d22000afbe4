#include "game/enemies/monster/LockRayOnMonster.h"

#include "engine/core/Random.h"
#include "engine/picture/LineRenderer.h"
#include "game/run/movement/Master.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"

namespace game {

REGISTER(LockRayOnMonster)

void LockRayOnMonster::onEnable() {
  if (!lineRender) lineRender = get<LineRenderer>();
  auto hero = PlayerControl::Instance();
  if (!target && hero && hero->playerModelCtrl) target = &hero->playerModelCtrl->object();
  if (!target || !lineRender) return;
  float aside = Random::range(2.f, std::max(size, 2.f)), side = Random::value() <= 0.5f ? 1 : -1;
  Vec3 up = target->up();
  TargetPos = target->position() + up * (2 + Random::range(1.f, std::max(size, 1.f))) + target->right() * aside * side;
  curTargetPos = TargetPos;
  Vec3 local = object().toLocal(curTargetPos);
  lineRender->setPoint(1, local + local.normalized() * 10);
  if (lockOnEffect) lockOnEffect->setActive(true);
  flashCount = 0;
  tint(curColor = oriColor);
}

void LockRayOnMonster::onFrame() {
  if (!target || !lineRender || Master::GameState == GameState::Pause) return;
  TargetPos = target->position() + target->up() * 2;
  curTargetPos = lerp(curTargetPos, TargetPos, clamp01(scanSpeed * Time::delta));
  if (!LockOnTarget()) return point(curTargetPos, curTargetPos);
  if (flashCount != 0)
    tint(curColor = lerp(curColor, lockOnColor, clamp01(Time::delta * 10)));
  else
    tint(oriColor);
  if (++flashCount > flashinterval) flashCount = 0;
  point(lockOnPos, lockOnPos);
}

bool LockRayOnMonster::LockOnTarget() {
  auto hero = PlayerControl::Instance();
  bool isRunning = hero && hero->GetCurrentSpeed() > 0 && Master::gameMode != GameMode::Defense;
  checksize = isRunning ? 3 : 1;
  Vec3 off = curTargetPos - TargetPos;
  if (std::abs(off.x) >= checksize || off.y >= checksize) return false;
  lockOnPos = curTargetPos + (object().position() - curTargetPos).normalized() * lockOnDistance;
  return true;
}

void LockRayOnMonster::point(Vec3 end, Vec3 effect) {
  lineRender->setPoint(1, object().toLocal(end));
  if (!lockOnEffect) return;
  lockOnEffect->setActive(true);
  lockOnEffect->setPosition(effect);
}
void LockRayOnMonster::tint(Colour colour) const { lineRender->ownMaterial()->setColour("_TintColor", colour); }

}  // namespace game
