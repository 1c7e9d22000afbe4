#include "game/obstacles/contact/ObstacleComponent.h"

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/Text.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/camera/CameraParameterRecorder.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/Taps.h"
#include "game/enemies/bosses/floating/BossHurtBomb.h"
#include "game/enemies/bosses/floating/PetBossCtrl.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/enemies/monster/MonsterObstacleControl.h"
#include "game/enemies/waves/SimpleCreateMonster.h"
#include "game/obstacles/HeroView.h"
#include "game/obstacles/contact/ObstacleAIComponent.h"
#include "game/obstacles/contact/ObstacleAnimComponent.h"
#include "game/obstacles/contact/ObstacleAudioComponent.h"
#include "game/obstacles/contact/ObstacleAwardComponent.h"
#include "game/obstacles/layout/LayoutRecords.h"
#include "game/obstacles/movement/ObstacleMoveComponent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterControl.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/movement/Running.h"
#include "game/run/movement/SplineRun.h"
#include "game/run/player/CharacterEventReceiver.h"
#include "game/run/player/PlayerControl.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(TriggerResultData)
REGISTER(ObstacleComponent)

// ---- Preparing for the next use ---------------------------------------------------------------------
void ObstacleComponent::onCreate() {
  thecollider = get<Collider>();
  if (!thecollider) thecollider = object().getInChildren<Collider>(true);
  if (!obstacleTrans) return;
  obsTempPos = obstacleTrans->localPosition();
  obsTempRot = obstacleTrans->localRotation();
}

void ObstacleComponent::Init(const SimpleMonsterGenerator* generator) {
  isFollowEnd = true;
  if (thecollider) thecollider->setEnabled(true);
  showRate = clamp01(showRate);
  if (obstacleTrans) {
    obstacleTrans->setActive(true);
    bool stands = !moveComponent || moveComponent->type == ObstacleMoveType::静态障碍;
    if (stands) {
      obstacleTrans->setLocalPosition(obsTempPos);
      obstacleTrans->setLocalRotation(obsTempRot);
    }
  }
  isTriggered = isCanbeTap = isHitFly = false;
  triggerEndTime = 0;
  if (moveComponent) {
    moveComponent->Reset(true);
    if (generator) moveComponent->SetMoveSpeed(generator->speed);
  }
  if (animComponent) animComponent->Reset();
  if (audioComponent) audioComponent->Reset();
  if (awardComponent) awardComponent->Reset(obstacleTrans);
  if (monsterObstacleControl) monsterObstacleControl->Init();
}

void ObstacleComponent::RestoreTemplateValues() {
  if (templateSettings_) Deserialize(*templateSettings_);
}

void ObstacleComponent::Deserialize(const ObstacleComponentFieldInfo& info) {
  if (!templateSettings_) templateSettings_ = Serialized();
  object().setLocalPosition(info.localPosition);
  object().setLocalRotation(info.localRotation);
  object().setLocalScale(info.localScale);
  if (moveComponent) {
    moveComponent->NeedReInit();
    moveComponent->Deserialize(info);
    if (moveComponent->movableTrans) moveComponent->movableTrans->setLocalPosition({});
  }
  if (aiComponent) aiComponent->Deserialize(info);
  const ObstacleComponentFieldInfo* records[] = {templateSettings_.get(), &info};
  // The template's record comes first, so that settings missing from the layout's record keep the template's values.
  for (auto* record : records) {
    if (animComponent) animComponent->Deserialize(*record);
    if (awardComponent) awardComponent->Deserialize(*record);
    if (monsterObstacleControl) monsterObstacleControl->Deserialize(*record);
  }
  triggerResult = TriggerResult(info.triggerResult);
  switch (triggerResult) {
    case TriggerResult::生成物体:
      obsTempPos = info.newObjPos;
      obsTempRot = Quat::fromEuler(info.newObjRot);
      if (obstacleTrans) {
        obstacleTrans->setLocalPosition(obsTempPos);
        obstacleTrans->setLocalRotation(obsTempRot);
      }
      triggerData.delyTime = info.delyTime;
      break;
    case TriggerResult::碰撞击飞:
      triggerData.flySpeed = info.flySpeed;
      triggerData.upSpeed = info.upSpeed;
      triggerData.gravity = info.gravity;
      triggerData.flyTime = info.flyTime;
      triggerData.shiftAngle = info.shiftAngle;
      triggerData.newPrefabTime = info.newObjTime;
      break;
    case TriggerResult::加速: triggerData.accTime = info.accTime; break;
    case TriggerResult::弹跳:
      if (triggerData.bounceTarget) triggerData.bounceTarget->setLocalPosition(info.bounceTarget);
      if (triggerData.bounceStart) triggerData.bounceStart->setLocalPosition(info.bounceStart);
      triggerData.flySpeed = info.flySpeed;
      triggerData.gravity = info.gravity;
      triggerData.isCanShift = info.isCanShift;
      break;
    default: break;
  }
  showRate = info.showRate;
  useOwnHideDistance = info.useOwnHideDistance;
  OwnHideDistance = info.OwnHideDistance;
  useOwnShowDistance = info.useOwnShowDistance;
  showDistance = info.showDistance;
  useShakeScreen = info.useShakeScreen;
  shakeTime = info.shakeTime;
  shakeIntensity = info.shakeIntensity;
  cannotBeHitFly = info.cannotBeHitFly;
}

std::shared_ptr<ObstacleComponentFieldInfo> ObstacleComponent::Serialized() const {
  auto info = ObstacleComponentFieldInfo::CreateObstacleComponentInfo(*this);
  if (moveComponent) {
    moveComponent->Serialized(*info);
    info->moveActiveType = int(moveComponent->activeType);
  }
  if (aiComponent) aiComponent->Serialized(*info);
  if (animComponent) animComponent->Serialized(*info);
  if (awardComponent) awardComponent->Serialized(*info);
  if (monsterObstacleControl) monsterObstacleControl->Serialized(*info);
  return info;
}

// ---- Every frame ------------------------------------------------------------------------------------
void ObstacleComponent::onFrame() {
  if (!Program::isPlaying) return drawPaths();
  if (!Master::IsGameRun()) return;
  if (Enabled) {
    if (isHitFly) return HitFly();
    if (triggerResult == TriggerResult::碰撞击飞 && isTriggered) updateKickFlight();
    if (triggerResult == TriggerResult::点击击飞) OnTapAttack();
    updateMovement();
  }
  if (audioComponent) audioComponent->UpdateAudio();
  if (animComponent) animComponent->UpdateAnimation();
}

void ObstacleComponent::updateMovement() {
  if (!moveComponent || !Master::IsGameRun() || !object().isActive()) return;
  bool flies = triggerResult == TriggerResult::点击击飞 || triggerResult == TriggerResult::碰撞击飞;
  if (flies && isTriggered) return;
  bool shouldMove = triggerResult == TriggerResult::主角跟随 ? isTriggered : !monsterObstacleControl;
  if (shouldMove) UpdateMove();
}

bool ObstacleComponent::UpdateMove() {
  if (!moveComponent) return true;
  moveComponent->UpdateMove(1, false);
  return !moveComponent || moveComponent->isMoveEnd;
}

// Ends the hero's ride on the obstacle. Otherwise, he couldn't keep running after the obstacle has disappeared.
void ObstacleComponent::onDisable() { OnFollowEnd(); }

// ---- Contacts ---------------------------------------------------------------------------------------
void ObstacleComponent::GetObstacle(Ref<CharacterControl> runner) {
  VelkarLog::Log("isTriggered:", isTriggered);
  if (isTriggered || !runner) return;
  act(*runner);
  if (animComponent) animComponent->GetTrigger();
  if (runner->IsPlayer()) playContactEffects();  // contacts with rivals make no sound and don't shake the screen
}

void ObstacleComponent::act(CharacterControl& runner) {
  switch (triggerResult) {
    case TriggerResult::角色受伤: return hurt(runner);
    case TriggerResult::生成物体: return startObjectCreation(false);
    case TriggerResult::碰撞击飞: return startKickFlight(runner);
    case TriggerResult::加速: return speedUp(runner);
    case TriggerResult::弹跳: return bounce(runner);
    case TriggerResult::主角跟随: return startCarryingHero(runner);
    case TriggerResult::加速攻击: return attack(runner);
    case TriggerResult::点击击飞:
    case TriggerResult::生成收集物组: return;
  }
}

void ObstacleComponent::playContactEffects() {
  if (audioComponent) audioComponent->GetTrigger();
  if (useShakeScreen && CameraFollow::Instance) CameraFollow::Instance->ShakeCamera(shakeTime, shakeIntensity);
}

void ObstacleComponent::hurt(CharacterControl& runner) {
  if (!runner.IsPlayer()) return;
  if (runner.eventReveiver) runner.eventReveiver->OnCharacterGetObstacle();
  Remove();
}

void ObstacleComponent::startKickFlight(const CharacterControl& runner) {
  if (PetBossCtrl::Instance && PetBossCtrl::Instance->isPlaySlow) return Log::info("Boss Die Ball Stay");
  ResetHurtBomb();
  isTriggered = true;
  triggerEndTime = 0;
  moveDirection = Quat::fromEuler({0, triggerData.shiftAngle, 0}) * runner.object().forward();
}

// Arms the obstacle if it is a ball that can be kicked at the floating boss.
void ObstacleComponent::ResetHurtBomb() {
  auto bomb = object().getInChildren<BossHurtBomb>(true);
  if (!bomb) return;
  bomb->Kick();
  if (PetBossCtrl::Instance) PetBossCtrl::Instance->TestPetDied(bomb->demageNum);
}

// If the runner is the hero, marks a speed strip or bounce pad as used up, changes the camera if necessary and returns
// the component with the camera settings. For rivals, it only returns null.
Ref<CameraParameterRecorder> ObstacleComponent::markUsedAndChangeCamera(const CharacterControl& runner) {
  isTriggered = runner.IsPlayer();
  if (!isTriggered) return nullptr;
  auto recorder = get<CameraParameterRecorder>();
  if (recorder && cameraParamType == CameraParamType::替换相机参数加自动恢复) recorder->TriggerResult();
  return recorder;
}

static void playSoundFor(const CharacterControl& runner, const char* key) {  // rivals make no sound
  if (runner.IsPlayer()) MusicManager::PlayOneShotGame(key, false, 0);
}

void ObstacleComponent::speedUp(CharacterControl& runner) {
  playSoundFor(runner, "加速音效");
  auto recorder = markUsedAndChangeCamera(runner);
  GameEventDispatcher::dispatcherEvent(this, CharacterAccEvent(true, &runner, triggerData.accTime, recorder, true));
}

void ObstacleComponent::bounce(CharacterControl& runner) {
  if (!triggerData.bounceTarget || !triggerData.bounceStart) return;
  playSoundFor(runner, "弹跳板音效");
  auto recorder = markUsedAndChangeCamera(runner);
  runner.character->isCanShift = triggerData.isCanShift;
  GameEventDispatcher::dispatcherEvent(
      this, CharacterBounceEvent(triggerData.bounceTarget->position(), triggerData.bounceStart->position(),
                                 triggerData.flySpeed, triggerData.gravity, &runner, recorder));
}

void ObstacleComponent::attack(CharacterControl& runner) {
  if (runner.character->isAcc) return;
  GameEventDispatcher::dispatcherEvent(
      this,
      CharacterAccHitEvent(true, &runner, triggerData.accTime, triggerData.accHitDamage, triggerData.accHitMaxSpeed));
  if (PetBossCtrl::Instance && runner.IsPlayer()) PetBossCtrl::Instance->DoCameraChange();
}

bool ObstacleComponent::CanBeHitFly() const {
  using enum TriggerResult;
  return !cannotBeHitFly && triggerResult != 加速 && triggerResult != 弹跳 && triggerResult != 主角跟随 &&
         triggerResult != 加速攻击;
}

void ObstacleComponent::ExitObstacle(Ref<CharacterControl> runner) {
  VelkarLog::Log("ObstacleComponent ExitObstacle: ");
  if (triggerResult == TriggerResult::加速)
    GameEventDispatcher::dispatcherEvent(this,
                                         CharacterAccEvent(false, runner, 0, get<CameraParameterRecorder>(), true));
}

// ---- Creating objects -------------------------------------------------------------------------------
void ObstacleComponent::onTriggerEnter(Ref<Collider> other) {
  auto& touching = other->object();
  if (touching.tag != "Obstacle" || touching.layer == Layer::Trigger) return;
  if (triggerResult == TriggerResult::生成物体 && !isTriggered) startObjectCreation(true);
}

void ObstacleComponent::startObjectCreation(bool isByObstacle) {
  isTriggered = true;
  if (thecollider) thecollider->setEnabled(false);
  startRoutine(OnCreateObj(triggerData.delyTime, isByObstacle));
}

Routine ObstacleComponent::OnCreateObj(float delay, bool isByObstacle) {
  for (; delay > 0; delay -= Time::delta) co_await nextFrame();
  if (!triggerData.newPrefab) co_return;
  auto made = world.copy(triggerData.newPrefab, body().position(), body().rotation());
  if (triggerData.createPos) made->setParent(triggerData.createPos);
  if (isByObstacle) made->setLocalPosition({});
}

// ---- Carrying the hero ------------------------------------------------------------------------------
static std::string describeRide(Vec3 from, Vec3 to, float distance) {
  return "start" + toString(from) + "obver" + toString(to) + "distance " + toString(distance);
}
static float& splineDistance(PlayerControl& hero) {
  static float none = 0;
  return hero.splineRun ? hero.splineRun->curDistance : none;
}

void ObstacleComponent::startCarryingHero(const CharacterControl& runner) {
  auto hero = runner.IsPlayer() ? PlayerControl::Instance() : nullptr;
  bool hasEnd = moveComponent && (moveComponent->type == ObstacleMoveType::两点移动 ||
                                  moveComponent->type == ObstacleMoveType::曲线移动);
  if (!hero || !hasEnd) return;  // without an end, the ride would never stop
  isTriggered = true;
  isFollowEnd = false;
  startPos = endPos = hero->object().position();
  hero->character->isAutoMove = true;
  VelkarLog::Log("startdistance " + toString(splineDistance(*hero)));
  moveComponent->SetMoveCallBack(whileAlive(this, &ObstacleComponent::OnFollowMove));
  moveComponent->SetFinishCallBack(whileAlive(this, [this] {
    OnFollowMove(body().position());  // at the end of the path, the move callback is called too late or not at all
    OnFollowEnd();
  }));
}

void ObstacleComponent::OnFollowMove(Vec3 place) {
  auto hero = PlayerControl::Instance();
  if (isFollowEnd || !hero) return;
  hero->object().setPosition(place);
  endPos = place;
}

void ObstacleComponent::OnFollowEnd() {
  if (std::exchange(isFollowEnd, true)) return;
  auto hero = PlayerControl::Instance();
  if (!hero) return;
  float& way = splineDistance(*hero);
  VelkarLog::Log(describeRide(startPos, endPos, way));
  way += distance(startPos, endPos);
  VelkarLog::Log(describeRide(startPos, endPos, way));
  hero->character->isAutoMove = false;
  if (hero->running) hero->running->ResetTrackId(object().position());
}

// ---- Flights ----------------------------------------------------------------------------------------
void ObstacleComponent::HitFly() {
  constexpr float ahead = 200, up = 60, length = 2;
  triggerEndTime += Time::delta;
  if (auto hero = PlayerControl::Instance())
    object().translate((hero->object().forward() * ahead + object().up() * up) * Time::delta, true);
  if (triggerEndTime <= length) return;
  endFlight();
  reportDeath();
}

void ObstacleComponent::updateKickFlight() {
  triggerEndTime += Time::delta;
  float rise = triggerData.upSpeed - triggerEndTime * triggerData.gravity;
  body().translate((moveDirection * triggerData.flySpeed + Vec3::up * rise) * Time::delta, true);
  if (awardComponent) awardComponent->UpdateAward(triggerEndTime);
  if (triggerEndTime > triggerData.flyTime) endFlight();
}

void ObstacleComponent::OnTapAttack() {
  constexpr float tapRange = 60, length = 2;
  if (!isTriggered) {
    auto hero = HeroView::now();
    isCanbeTap = hero && hero->distanceSquared(object().position()) < tapRange * tapRange;
    if (!isCanbeTap || !isTapped()) return;
    isTriggered = true;
    if (triggerData.triggerAnimClip && !triggerData.triggerAnimClip->clip.empty()) {
      stopRoutines();
      if (animComponent) animComponent->GetTrigger();
    }
  }
  triggerEndTime += Time::delta;
  float rise = triggerData.upSpeed - triggerEndTime * triggerData.gravity;
  body().translate((object().forward() * -triggerData.flySpeed + body().up() * rise) * Time::delta, true);
  if (triggerEndTime <= length) return;
  isTriggered = false;
  Remove();
}

bool ObstacleComponent::isTapped() const {
  if (!Taps::wasTapped()) return false;
  auto hit = Taps::hitUnderPointer(Camera::main(), 100);
  return hit && &hit->object() == &object();
}

void ObstacleComponent::endFlight() {
  if (triggerData.bombEffect) destroy(world.copy(triggerData.bombEffect, body().position(), Quat()), 1);
  resetAndRemove();
}

// ---- Removal ----------------------------------------------------------------------------------------
void ObstacleComponent::OnHitFly() {
  CreateAward();  // do it now, while the obstacle is still in front of the hero
  isHitFly = true;
}
void ObstacleComponent::OnHitBySkill() {
  CreateAward();
  resetAndRemove();
  reportDeath();
}
void ObstacleComponent::resetAndRemove() {
  MusicManager::PlayOneShotGame("机甲兵死亡音效", false, 0);
  isTriggered = false;
  if (obstacleTrans) {
    obstacleTrans->setLocalPosition({});
    obstacleTrans->setLocalRotation({});
  }
  Remove();
}
void ObstacleComponent::reportDeath() {
  if (staticsticsType == StatisticsType::怪物)
    GameEventDispatcher::dispatcherEvent(this, MonsterDieEvent(Ref<ObstacleComponent>(this)));
}

void ObstacleComponent::Remove() { object().setActive(false); }
bool ObstacleComponent::RecycleAsset() {
  destroy(Ref(&object()));
  GameEventDispatcher::dispatcherEvent(monsterObstacleControl, MonsterDieEvent(Ref<ObstacleComponent>(this)));
  return true;
}

// ---- Other components -------------------------------------------------------------------------------
void ObstacleComponent::CreateAward() {
  if (awardComponent) awardComponent->CreateAwardAfterCleanWithSkill();
}
void ObstacleComponent::PlayTriggerAudio() {
  if (audioComponent) audioComponent->GetTrigger();
}
AIType ObstacleComponent::GetAIType() const { return aiComponent ? aiComponent->aiType : AIType::忽略; }
int ObstacleComponent::GetMoveDir() const { return aiComponent ? aiComponent->GetMoveDir() : 5; }

}  // namespace game
