#include "game/enemies/monster/MonsterObstacleControl.h"

#include "engine/behaviour/Behaviour.h"
#include "engine/core/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/physics/Collider.h"
#include "game/camera/CameraFollow.h"
#include "game/combat/pickups/DropItems.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/monster/HPBarCtrl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/obstacles/layout/LayoutRecords.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/obstacles/movement/ObstacleMoveComponent.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"

namespace game {

REGISTER(MonsterObstacleControl)

static constexpr HashedName healthVariable = "血量", wokenVariable = "被惊醒";

// ---- Setup ------------------------------------------------------------------------------------------
void MonsterObstacleControl::onCreate() {
  curHealth = health;
  attachHealthBar();
  moveCom = get<ObstacleMoveComponent>();
  if (!anim) anim = model().get<ClipPlayer>();
  oriModelScale = model().localScale();
  if (!aiFSM) aiFSM = get<Behaviour>();
  Init();
}
void MonsterObstacleControl::attachHealthBar() {
  if (HPBar) return HPBar->SetInitValue(1, 1);
  auto made = PlayerAttackCtrl::Instance ? PlayerAttackCtrl::Instance->GetHpBar() : nullptr;
  HPBar = made ? made->get<HPBarCtrl>() : nullptr;
  if (!HPBar) return;
  made->setParent(HPTrans ? HPTrans : Ref<SceneObject>(&object()), true);
  HPBar->SetHPLevels(health);
  HPBar->SetInitValue(1, 1);
}

void MonsterObstacleControl::onEnable() {
  if (useDazeState)
    GameEventDispatcher::addListener(MonsterAwakeEvent::name, {this, &MonsterObstacleControl::OnFindPlayer});
}
void MonsterObstacleControl::onDisable() {
  GameEventDispatcher::removeListener(MonsterAwakeEvent::name, {this, &MonsterObstacleControl::OnFindPlayer});
  cancelCalls();
  model().setLocalScale(oriModelScale);  // in case `ChangeModelScale` is still running
}

void MonsterObstacleControl::Init() {
  cancelCalls();
  curHealth = health;
  isAwaked = !useDazeState;
  mostate = useDazeState ? MonsterObstacleState::发呆 : MonsterObstacleState::等待;
  auto jumps = [this] {
    return moveCom && moveCom->type == ObstacleMoveType::两点移动 && moveCom->moveObstacleAttribute &&
           moveCom->moveObstacleAttribute->useParaCurveMove;
  };
  if (useDazeState)
    doze();
  else
    play(jumps() ? jumpAni : moveAni);
  setColliderEnabled(true);
  if (AwakeEffect) AwakeEffect->setActive(false);
  prepareGraph();
}
void MonsterObstacleControl::doze() {
  bool walks = moveCom && moveCom->type != ObstacleMoveType::静态障碍 && moveCom->type != ObstacleMoveType::原地漂浮;
  dazeIdle = !walks;
  play(walks ? dazemoveAni : idleAni);
  (walks ? dwTime : diTime) = (walks ? dazeWalkTime : dazeIdleTime) * Random::range(0.5f, 1.f);
}
void MonsterObstacleControl::prepareGraph() {
  if (!aiFSM) return;
  aiFSM->setEnabled(false);  // resets the behaviour graph's variables, except those with `keeps` set
  aiFSM->setValue(wokenVariable, false);
  aiFSM->setValue(healthVariable, curHealth);
  if (auto hero = PlayerControl::Instance()) {
    aiFSM->setValue("目标", Ref<SceneObject>(&hero->object()));
    auto& places = hero->FlyMonsterStayPoses;
    if (flyToPlayer && StayPosID >= 1 && StayPosID <= int(places.size()))
      aiFSM->setValue("飞行停留位置", places[size_t(StayPosID) - 1]);
  }
  aiFSM->setEnabled(true);
}
void MonsterObstacleControl::play(Ref<Clip> clip) {
  if (!clip || !anim) return;
  if (!anim->state(clip->name)) anim->add(clip);
  anim->play(clip->name);
}
void MonsterObstacleControl::setColliderEnabled(bool isOn) {
  auto collider = model().get<Collider>();
  if (!collider) collider = get<Collider>();
  if (collider) collider->setEnabled(isOn);
}

void MonsterObstacleControl::Serialized(ObstacleComponentFieldInfo& info) const {
  info.MO_health = health;
  info.MO_flyToPlayer = flyToPlayer;
  info.MO_flySpeed = flySpeed;
  info.MO_StayPosID = StayPosID;
}
void MonsterObstacleControl::Deserialize(const ObstacleComponentFieldInfo& info) {
  if (info.MO_health > 0) health = info.MO_health;  // otherwise keep the template's value
  flyToPlayer = info.MO_flyToPlayer;
  flySpeed = info.MO_flySpeed;
  StayPosID = info.MO_StayPosID;
}

// ---- Waking -----------------------------------------------------------------------------------------
void MonsterObstacleControl::OnFindPlayer(Ref<Object> sender, const GameEvent&) {
  auto shooter = shooterOf(sender);
  if (isAwaked || !shooter || distance(shooter->position(), model().position()) > AwakeDistance) return;
  wake();
  if (aiFSM) aiFSM->setValue(wokenVariable, true);
  callLater("DoAwake", double(Random::range(0.5f, 1.5f)));
}
void MonsterObstacleControl::wake() {
  isAwaked = true;
  if (moveCom) moveCom->enabled = true;
}
void MonsterObstacleControl::DoAwake() {
  if (curHealth <= 0) return;
  // The behaviour graph also calls this function when the hero comes near. If he has just fired, another call is
  // already scheduled.
  cancelCalls("DoAwake");
  wake();
  mostate = MonsterObstacleState::惊讶;
  if (auto hero = PlayerControl::Instance()) model().lookAt(hero->object().position());
  if (AwakeEffect) AwakeEffect->setActive(true);
  if (!awakeAni) return DoAfterWake();
  play(awakeAni);
  callLater("DoAfterWake", double(awakeAni->length));
}
void MonsterObstacleControl::DoAfterWake() {
  if (curHealth <= 0) return;
  if (AwakeEffect) AwakeEffect->setActive(false);
  mostate = MonsterObstacleState::向玩家移动;
  play(moveAni);
  AttackDis = 4;
}

// ---- Hits -------------------------------------------------------------------------------------------
void MonsterObstacleControl::showHealth() {
  if (HPBar && health > 0) HPBar->SetValue(curHealth / health);
}
void MonsterObstacleControl::DoFsmHurt(float damage) {
  bool hasHealthVariable = aiFSM && aiFSM->has(healthVariable);
  curHealth = std::max(0.f, (hasHealthVariable ? aiFSM->value<float>(healthVariable) : curHealth) - damage);
  showHealth();
  if (hurtEffect) destroy(world.copy(hurtEffect, model().position(), Quat()), 1);
  if (!aiFSM) return;
  aiFSM->setValue(healthVariable, curHealth);
  aiFSM->send("受伤");
}
void MonsterObstacleControl::UpdateHealth(float damage) {
  curHealth -= damage;
  if (curHealth < 0) {
    curHealth = 0;
    setColliderEnabled(false);
  }
  showHealth();
}

Routine MonsterObstacleControl::ChangeModelScale() {
  co_await nextFrame();
  float length = hurtScaleCurve.duration();
  for (float time = 0; time < length; co_await nextFrame()) {
    time += Time::delta;
    model().setLocalScale(oriModelScale * hurtScaleCurve.at(time));
  }
  model().setLocalScale(oriModelScale);
}

// ---- Death ------------------------------------------------------------------------------------------
void MonsterObstacleControl::CheckDie() {
  if (curHealth > 0 || mostate == MonsterObstacleState::死亡) return;
  mostate = MonsterObstacleState::死亡;
  setColliderEnabled(false);
  if (shakeScreenValue != 0 && CameraFollow::Instance)
    CameraFollow::Instance->ShakeCamera(DieTimeScaleTime, shakeScreenValue);
  if (dieEffect) destroy(world.copy(dieEffect, model().position(), model().rotation()), 1);
  if (dropItemCom) dropItemCom->DoDropItem(model().position());
  leave();
  if (auto obstacle = get<ObstacleComponent>()) GameEventDispatcher::dispatcherEvent(this, MonsterDieEvent(obstacle));
}
void MonsterObstacleControl::leave() {
  if (dieAnis.empty() || !anim) return destroy(Ref<SceneObject>(&object()));
  auto last = dieAnis[size_t(Random::range(0, int(dieAnis.size())))];
  play(last);
  destroy(Ref<SceneObject>(&object()), last ? double(last->length) : 0);
  if (DieTimeScale == 1) return;
  RunKeeper::slowTime(this, DieTimeScale);
  callLater("RestoreTimeScale", double(DieTimeScaleTime));
}
void MonsterObstacleControl::RestoreTimeScale() { RunKeeper::slowTime(this, 1); }

}  // namespace game
