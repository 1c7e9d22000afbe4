/*
 * Sets the global time scale to `timeCurr` when a collider enters the object's box, which
 * `onEnable` turns into a trigger, and logs the resulting speed.
 */
#include "game/common/utility/VelkarTimeScaleTrigger.h"

#include "engine/physics/Collider.h"
#include "game/common/log/VelkarLog.h"

namespace game {

REGISTER(VelkarTimeScaleTrigger)

void VelkarTimeScaleTrigger::onEnable() {
  auto box = object().getOrAdd<BoxCollider>();
  box->isTrigger = true;
  box->onFieldsChanged();
}
void VelkarTimeScaleTrigger::onTriggerEnter(Ref<Collider>) { SetTime(); }
void VelkarTimeScaleTrigger::SetTime() {
  Time::scale = timeCurr;
  GetTime();
}
void VelkarTimeScaleTrigger::GetTime() { VelkarLog::Log("当前播放速度", Time::scale); }

}  // namespace game
