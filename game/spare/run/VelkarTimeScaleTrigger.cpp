#include "game/spare/run/VelkarTimeScaleTrigger.h"

#include "engine/physics/Collider.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/level/RunKeeper.h"

namespace game {

REGISTER(VelkarTimeScaleTrigger)

void VelkarTimeScaleTrigger::onEnable() {
  auto box = object().getOrAdd<BoxCollider>();
  box->isTrigger = true;
  box->onFieldsChanged();
}
void VelkarTimeScaleTrigger::onTriggerEnter(Ref<Collider>) { SetTime(); }
void VelkarTimeScaleTrigger::SetTime() {
  if (auto before = std::exchange(lastTrigger_, this)) RunKeeper::slowTime(before, 1);
  RunKeeper::slowTime(this, timeCurr);
  GetTime();
}
void VelkarTimeScaleTrigger::GetTime() { VelkarLog::Log("当前播放速度", Time::scale); }

}  // namespace game
