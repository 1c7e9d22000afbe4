#include "game/obstacles/ObstacleComponent.h"

#include "engine/physics/Collider.h"
#include "game/camera/CameraParameterRecorder.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/MonsterEvents.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterControl.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/CharacterEventReceiver.h"
#include "game/run/player/PlayerControl.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(TriggerResultData)
REGISTER(ObstacleComponent)

void ObstacleComponent::onEnable() {
  isTriggered = isHitFly = false;
  flown_ = 0;
  if (auto collider = get<Collider>()) collider->setEnabled(true);
}

// ---- Contacts ------------------------------------------------------------------------------------
void ObstacleComponent::GetObstacle(Ref<CharacterControl> runner) {
  VelkarLog::Log("isTriggered:", isTriggered);
  if (!isTriggered) act(*runner);
}

void ObstacleComponent::act(CharacterControl& runner) {
  switch (triggerResult) {
    case TriggerResult::角色受伤:
      if (!runner.IsPlayer()) return;
      if (runner.eventReveiver) runner.eventReveiver->OnCharacterGetObstacle();
      return Remove();
    case TriggerResult::生成物体:
      isTriggered = true;
      if (auto collider = get<Collider>()) collider->setEnabled(false);
      startRoutine(OnCreateObj(triggerData.delyTime));
      return;
    case TriggerResult::碰撞击飞:
      isTriggered = true;
      moveDirection_ = Quat::euler({0, triggerData.shiftAngle, 0}) * runner.object().forward();
      return;
    case TriggerResult::加速: return speedUp(runner);
    case TriggerResult::弹跳: return bounce(runner);
    case TriggerResult::加速攻击:
      if (runner.character->isAcc) return;
      return GameEventDispatcher::dispatcherEvent(
          this, CharacterAccHitEvent(true, &runner, triggerData.accTime, triggerData.accHitDamage,
                                     triggerData.accHitMaxSpeed));
    case TriggerResult::点击击飞:
    case TriggerResult::主角跟随:
    case TriggerResult::生成收集物组: return;
  }
}

// The player uses up a strip or a pad; for rivals it stays.
void ObstacleComponent::latch(const CharacterControl& runner) { isTriggered = runner.IsPlayer(); }

void ObstacleComponent::speedUp(CharacterControl& runner) {
  latch(runner);
  GameEventDispatcher::dispatcherEvent(
      this, CharacterAccEvent(true, &runner, triggerData.accTime, get<CameraParameterRecorder>(), true));
}
void ObstacleComponent::bounce(CharacterControl& runner) {
  latch(runner);
  runner.character->isCanShift = triggerData.isCanShift;
  GameEventDispatcher::dispatcherEvent(
      this, CharacterBounceEvent(triggerData.bounceTarget->position(), triggerData.bounceStart->position(),
                                 triggerData.flySpeed, triggerData.gravity, &runner, get<CameraParameterRecorder>()));
}

Routine ObstacleComponent::OnCreateObj(float delay) {
  co_await seconds(delay);
  if (!triggerData.newPrefab) co_return;
  auto made = world.copy(triggerData.newPrefab, body().position(), body().rotation());
  if (triggerData.createPos) made->setParent(triggerData.createPos);
}

// ---- Flights -------------------------------------------------------------------------------------
void ObstacleComponent::onFrame() {
  bool isPushed = isTriggered && triggerResult == TriggerResult::碰撞击飞;
  if ((!isHitFly && !isPushed) || !Master::IsGameRun()) return;
  flown_ += Time::delta;
  if (isHitFly)
    flyAhead();
  else
    flyAside();
}
void ObstacleComponent::flyAhead() {
  constexpr float ahead = 200, up = 60, length = 2;
  if (auto hero = PlayerControl::Instance())
    object().translate((hero->object().forward() * ahead + object().up() * up) * Time::delta, true);
  if (flown_ <= length) return;
  endFlight();
  tellDeath();
}
void ObstacleComponent::flyAside() {
  float rise = triggerData.upSpeed - flown_ * triggerData.gravity;
  body().translate((moveDirection_ * triggerData.flySpeed + Vec3::up * rise) * Time::delta, true);
  if (flown_ > triggerData.flyTime) endFlight();
}
void ObstacleComponent::endFlight() {
  if (triggerData.bombEffect) destroy(world.copy(triggerData.bombEffect, body().position(), Quat()), 1);
  vanish();
}

// ---- Ends ----------------------------------------------------------------------------------------
void ObstacleComponent::OnHitBySkill() {
  vanish();
  tellDeath();
}
void ObstacleComponent::vanish() {
  MusicManager::PlayOneShotGame("机甲兵死亡音效", false, 0);
  isTriggered = false;
  if (obstacleTrans) {
    obstacleTrans->setLocalPosition({});
    obstacleTrans->setLocalRotation({});
  }
  Remove();
}
void ObstacleComponent::tellDeath() {
  if (staticsticsType == StatisticsType::怪物)
    GameEventDispatcher::dispatcherEvent(this, MonsterDieEvent(Ref<ObstacleComponent>(this)));
}

void ObstacleComponent::Remove() { object().setActive(false); }

}  // namespace game
