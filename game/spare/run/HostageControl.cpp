/*
 * Keeps the hostage's health and lets the bar glide after it. `OnHurt` lowers the health and the
 * bar's target at once, while `onFrame` moves the shown value towards that target. A resurrection
 * event refills everything.
 */
#include "game/spare/run/HostageControl.h"

#include "engine/picture/Camera.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"

namespace game {

REGISTER(HostageControl)

void HostageControl::onEnable() {
  if (hpBar) hpScale = hpBar->localScale();
  // Whatever `health` is at this moment counts as a full bar.
  maxValue = curValue = targetValue = health;
  findCamera();
  GameEventDispatcher::addListener(CharacterResurrectionEvent::Name, {this, &HostageControl::onResurrection});
}
void HostageControl::onDisable() {
  GameEventDispatcher::removeListener(CharacterResurrectionEvent::Name, {this, &HostageControl::onResurrection});
}
void HostageControl::findCamera() {
  if (auto camera = Camera::main()) mainCam = &camera->object();
}
void HostageControl::onFrame() {
  // Closes a share of the gap each frame: at 0.02 seconds a tenth, so from 5 towards 4 it goes to
  // 4.9.
  curValue = lerp(curValue, targetValue, Time::delta * 5);
  if (!hpBar) return;
  hpBar->setLocalScale({maxValue > 0 ? curValue * hpScale.x / maxValue : 0, hpScale.y, hpScale.z});
  if (!mainCam) findCamera();  // `onEnable` may not have found a camera
  if (mainCam) hpBar->lookAt(mainCam->position());
}
void HostageControl::OnHurt(float damage) {
  // Further hits are ignored once the health is used up, so `Die` is set once until a
  // resurrection.
  if (health <= 0) return;
  health -= damage;
  targetValue = std::max(health, 0.f);
  if (health <= 0) Master::SetState(GameState::Die);
}
void HostageControl::onResurrection(Ref<Object>, const GameEvent&) { health = curValue = targetValue = maxValue; }

}  // namespace game
