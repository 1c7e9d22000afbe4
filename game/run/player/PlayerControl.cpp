#include "game/run/player/PlayerControl.h"

#include "engine/motion/Animator.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/text/LanguageManager.h"
#include "game/enemies/defence/DefenseProtectObj.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/run/level/DeadTrigger.h"
#include "game/run/level/QualityManager.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/movement/PlayerInput.h"
#include "game/run/movement/Running.h"
#include "game/run/movement/SplineRun.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/Healthy.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/player/ShipsControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/RunScreens.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(PlayerControl)

static void hideCrosshair() {
  if (KVUIInterface::instance) KVUIInterface::instance->SetIsShowCross(false);
  if (ShootCanvas::instance) ShootCanvas::instance->HideCross();
}

// ---- Creation and removal ------------------------------------------------------------------------------
Ref<PlayerControl> PlayerControl::Instance() {
  if (!instance) instance = world.findFirst<PlayerControl>();
  return instance;
}

void PlayerControl::onCreate() {
  instance = this;
  trans = &object();
  playerContainer = object().getInChildren<ShipsControl>(true);
  if (playerContainer) playerContainer->characterCtrl = this;
  if (runbackPlatform) runbackPlatform->setActive(false);
  if (AirWall) airWallDir = AirWall->position() - object().position();
  if (QualityManager::isLow && ShadowContainer) destroy(ShadowContainer);
}

void PlayerControl::Init() {
  CharacterControl::Init();
  prePosition = object().position();
  playerInput = get<PlayerInput>();
  if (playerInput) playerInput->Init();
  attackCtrl = get<PlayerAttackCtrl>();
  if (runbackPlatform) runbackPlatform->setActive(false);
}

static bool isRunInProgress() {
  return Master::GameState == GameState::Running || Master::GameState == GameState::LevelComplete;
}

void PlayerControl::onFrame() {
  if (playerModelCtrl && runFollowEffect) runFollowEffect->setActive(playerModelCtrl->IsPlayRunAni());
  if (isRunInProgress())
    UpdateRun();
  else if (Master::GameState == GameState::Die)
    UpdateDeath();
  updateStance();
}

void PlayerControl::UpdateLate() {
  if (aura) aura->setActive(!isInCutScene);
  bool isMoving = isRunInProgress() || Master::GameState == GameState::Die;
  if (isMoving && characterState) characterState->UpdateLate();
}

// ---- Stance --------------------------------------------------------------------------------------------
bool PlayerControl::isOnPlatform() const { return runbackPlatform && runbackPlatform->isSelfActive(); }

Stance PlayerControl::stance() const {
  if (playerContainer && playerContainer->isDriver) return Stance::Rides;
  if (character->isRide || (playerContainer && playerContainer->isOnAirShip())) return Stance::OnAirShip;
  if (character->isFly) return Stance::Flies;
  bool isCarried = isOnPlatform() || (playerModelCtrl && playerModelCtrl->driveOnTank);
  bool isHeld = isInCutScene || Master::GameState == GameState::Start || (Master::isHeroHalted() && !isMovedByScript);
  bool waits = isHeld || StunTime > 0 || currentSpeed == 0;
  if (isCarried || waits) return Stance::Stands;
  return character->isRollLoop ? Stance::Rolls : Stance::Runs;
}

void PlayerControl::updateStance() {
  if (!character || !playerContainer || !playerAnimCtrl || !playerAnimCtrl->animator) return;
  if (!playerAnimCtrl->object().isActive()) return;
  playerContainer->changePlayerPos_Y();
  if (auto ride = playerContainer->Driver) ride->setActive(!character->isDead);
  playerAnimCtrl->setStance(stance());
  playerAnimCtrl->animator->setBool("IsShootMode", isShootMode);
  float pace = character->isAutoMove ? 0 : isMovedByScript ? characterState->speed : currentSpeed;
  if (startSpeed > 0) playerAnimCtrl->SetRunSpeed(pace / startSpeed);
}

// ---- The run, frame by frame ---------------------------------------------------------------------------
void PlayerControl::UpdateRun() {
  UpdatePetPosition();
  UpdateAirWalls();
  if (StunTime > 0 && isStun) {
    StunTime -= Time::delta;
    if (StunTime > 0) return;
    StunTime = 0;
    isStun = false;
    VelkarLog::Log("眩晕恢复");
    return;
  }
  if (EnableInput && playerInput && !isShootMode) playerInput->HandleInput();
  if (!characterState) return;
  if (Master::isHeroHalted()) return characterState->FallToGround();
  characterState->Move();
  UpdatePlayerTrackInfo();
  UpdateRunTime();
}

void PlayerControl::UpdatePetPosition() {
  if (!petOffsetTrans || !playerContainer || !playerContainer->PetContainerTrans) return;
  auto pet = playerContainer->PetContainerTrans;
  pet->setPosition(petOffsetTrans->position());
  pet->setRotation(petOffsetTrans->rotation());
}

void PlayerControl::UpdateAirWalls() {
  auto rig = CameraFollow::Instance;
  if (!AirWall || !rig || !rig->target || !rig->tr) return;
  AirWall->setPosition(object().position() + rig->target->rotation() * airWallDir);
  AirWall->setForward(rig->tr->forward());
}

void PlayerControl::UpdateRunTime() {
  DynamicData::SetRunTime(DynamicData::RunTime() + Time::delta);
  Vec3 position = object().position();
  float step = std::min(Time::delta * 60, 1.f);  // lowers the threshold in the next line at high frame rates
  if ((position - prePosition).lengthSquared() > 0.001f * step * step)
    uncountedDistance_ += Time::delta * characterState->speed;
  runDis = std::trunc(uncountedDistance_ * 100) / 100;  // the remainder is carried over to the next frame
  uncountedDistance_ -= runDis;
  prePosition = position;
  if (auto tutorial = TutorialManager::Instance(); tutorial && tutorial->IsTutorial) return;
  DynamicData::SetRunDistance(DynamicData::RunDistance() + runDis);
  DynamicData::SetRunScore(DynamicData::RunScore() + runDis);
}

// Sets the start, direction and length of the segment that begins at the current node. `step` is 1 if the next node has
// a higher index, or -1 if it has a lower one. At the last node, the direction and length of the previous segment are
// used. If `facing` is -1, the direction is reversed.
static void measureSegment(EnemyTrackInfo& place, int step, float facing) {
  auto& nodes = place.curGroundNodes;
  int from = place.trackPoint.curIndex, count = int(nodes.size());
  if (from < 0 || from >= count) return;
  place.start = nodes[size_t(from)]->position();
  if (count < 2) return;
  bool isLast = from + step < 0 || from + step >= count;
  Vec3 neighbour = nodes[size_t(isLast ? from - step : from + step)]->position();
  Vec3 segment = isLast ? place.start - neighbour : neighbour - place.start;
  place.moveDir = segment.normalized() * facing;
  place.wayPointDis = segment.length();
}

void PlayerControl::UpdatePlayerTrackInfo() {
  auto road = GroundManager::Instance();
  if (!road || !road->curGround) return;
  trackNodes = road->curGround->trackNode;
  if (!playerTrackInfo) playerTrackInfo = std::make_shared<EnemyTrackInfo>();
  EnemyTrackInfo& info = *playerTrackInfo;
  if (IsSplineRun()) {
    splineTrackInfo = splineRun->trackInfo;
    info.trackPoint.curIndex = splineTrackInfo.wayPointIndex;
    info.trackPoint.deltaDistance = splineTrackInfo.deltaDistance;
  } else {
    trackInfo = running->curTrackInfo;
    if (!trackInfo) return;
    info.trackPoint.curIndex = trackInfo->id;
    info.trackPoint.deltaDistance = running->GetGroundDistance(trackNodes, trackInfo->id) * trackInfo->percent;
  }
  info.curGround = road->curGround;
  info.curGroundNodes = trackNodes;
  if (!road->isReverse)
    measureSegment(info, 1, 1);
  else if (IsSplineRun())
    measureSegment(info, 1, -1);  // on a spline, `curIndex` is always the lower of the segment's two node indices
  else
    measureSegment(info, -1, 1);
}

// ---- Events --------------------------------------------------------------------------------------------
void PlayerControl::sendAnimatorEvent(AnimatorEventType type, int param) {
  GameEventDispatcher::dispatcherEvent(this, AnimatorEvent(type, param, 0));
}
void PlayerControl::OnJump() { sendAnimatorEvent(AnimatorEventType::Jump); }
void PlayerControl::OnRoll() {
  MusicManager::PlayOneShotGame("下滚音效", false, 0);
  sendAnimatorEvent(AnimatorEventType::Roll);
}
static void playLaneChangeSound() { MusicManager::PlayOneShotGame("换道音效", false, 0); }
void PlayerControl::OnTurnLeft(bool isTurnBack) {
  if (!isTurnBack) playLaneChangeSound();
  sendAnimatorEvent(AnimatorEventType::Turn_Left, isTurnBack);
}
void PlayerControl::OnTurnRight(bool isTurnBack) {
  if (!isTurnBack) playLaneChangeSound();
  sendAnimatorEvent(AnimatorEventType::Turn_Right, isTurnBack);
}
void PlayerControl::OnBounceJump() { sendAnimatorEvent(AnimatorEventType::HighJump); }
void PlayerControl::OnGround() {
  character->isCanShift = true;
  sendAnimatorEvent(AnimatorEventType::Fall_To_Ground);
}
void PlayerControl::OnHurt() {
  ShowHurtEffect();
  sendAnimatorEvent(AnimatorEventType::Hurt);
}

void PlayerControl::ShowHurtEffect() {
  auto camera = Camera::main();
  if (!DestyorObsEffectPrefab || !camera) return;
  auto effect = copy(DestyorObsEffectPrefab, &camera->object());
  effect->setLocalPosition({0.02371121f, -0.2133656f, 2.079678f});
  destroy(effect, 0.7);
}

// ---- State ---------------------------------------------------------------------------------------------
bool PlayerControl::IsSplineRun() const { return characterState && characterState == splineRun; }
bool PlayerControl::IsDeadInAir() const { return character->isJump || character->isFly; }

float PlayerControl::GetHPPercent() const {
  if (!Healthy::instance) return 0;
  int role = GameDataManager::getCurrentRoleId();
  int level = KVUIInterface::instance ? KVUIInterface::instance->GetRoleLevel(role) : 1;
  auto attributes = RoleManager::instance().getRoleLevelAttr(role, level);
  return attributes && attributes->blood > 0 ? float(Healthy::instance->healthyValue) / attributes->blood : 0;
}

// ---- Death and revival ---------------------------------------------------------------------------------
void PlayerControl::OnDead() {
  if (character->isDead || RunKeeper::hasEnded()) return;  // an enemy may hit the hero after he has fallen to his death
  Master::SetState(GameState::Die);
  character->isDead = true;
  VelkarLog::Log("PlayerControl OnDead");
  HideFire();
  sendAnimatorEvent(AnimatorEventType::Dead);
}

void PlayerControl::UpdateDeath() {
  // Lets the dead hero fall to the ground. If he falls off the road, `isDieByTrigger` becomes true.
  if (characterState) characterState->FallToGround();
  deadTime += Time::delta;
  if (deadTime <= 1.5f) return;
  character->isDead = true;
  ShowGameOverUI();
}

void PlayerControl::ShowGameOverUI() {
  VelkarLog::Log("GameOver");
  if (RoleManager::instance().PlayerResurrectAdd(GameDataManager::getVali(G_DataType::Resurrect_Count))) {
    if (UIManager::instance) UIManager::instance->showAlertTip(LanguageManager::GetString("免费复活提示"));
    return Resurrection();
  }
  RunKeeper::hold(this, RunKeeper::Play | RunKeeper::Root);
  if (!UIManager::instance || !KVUIInterface::instance) return;
  VelkarLog::Log("KVUIInterface.instance.ShowResurrect");
  KVUIInterface::instance->ShowResurrect();
}

void PlayerControl::Resurrection() {
  if (RunKeeper::hasEnded() || Master::GameState == GameState::Start) return;
  if (character->isDieByTrigger) {
    ResetPosition(resurrectPosition);
    if (running) running->ResetTrackId(resurrectPosition);
    character->isDieByTrigger = false;
  }
  GameDataManager::addVal(G_DataType::Resurrect_Count, 1);
  if (character->healthy && character->healthy->isDie) {
    character->healthy->OnResurrection();
    OnResurrect();
  }
  if (auto ally = DefenseProtectObj::instance; ally && ally->isDead) ally->OnResurrect();
  GameEventDispatcher::dispatcherEvent(this, CharacterResurrectionEvent());
  character->isDead = false;
  deadTime = 0;
  RunKeeper::release(this);
  Master::SetState(GameState::Running);
  if (MusicManager::instance) MusicManager::instance->PlayResurrect(GameDataManager::getCurrentRoleId());
}

void PlayerControl::OnResurrect() {
  if (isPushCam) characterMoveOutCamera();
  sendAnimatorEvent(AnimatorEventType::Resurrection, Healthy::instance ? Healthy::instance->healthyValue : 0);
  if (attackCtrl && attackCtrl->isEnableWeapon && playerAnimCtrl) {
    playerAnimCtrl->Reset();
    playerAnimCtrl->playResurrection(0);
    Master::canPause = true;
  }
  if (attackCtrl) attackCtrl->ClearAroundMonster();
  GameEventDispatcher::dispatcherEvent(this, ClearBulletEvent());
  if (isShootMode) EnableBulletEmitter(true);
}

void PlayerControl::SetResurrectDistance(Ref<DeadTrigger> trigger) {
  resurrectPosition = trigger->GetResurrectPosition();
}
void PlayerControl::SetResurrectDistance(Ref<SceneObject> point) {
  if (point) resurrectPosition = point->position();
}
void PlayerControl::ResetPosition(Vec3 pos) {
  object().setPosition(pos);
  prePosition = pos;
}

// ---- Turning round, stun, the camera -------------------------------------------------------------------
void PlayerControl::setRunBack(bool runback) {
  character->isRunBack = runback;
  // The hero's position on the road depends on the running direction, so it has to be calculated again.
  if (running) running->hadCalculateGroundTrackInfo = false;
}
void PlayerControl::RunBackAndFreeShoot() {
  auto road = GroundManager::Instance();
  road->ReverseMoveDirection(true);
  setRunBack(true);
  if (road->curGround) currentSpeed = road->curGround->Speed();
  Master::SetGameMode(GameMode::NormalRun);
}

void PlayerControl::StartRunBack(bool runback) {
  if (runbackPlatform) runbackPlatform->setActive(runback);
  if (playerContainer) playerContainer->changePlayerPos_Y();
  setRunBack(runback);
}

void PlayerControl::OnStun(float time) {
  StunTime = time;
  isStun = true;
  VelkarLog::Log("眩晕了！");
}

void PlayerControl::HideShadow() {
  if (ShadowContainer) ShadowContainer->setActive(false);
}
void PlayerControl::ShowShadow() {
  if (ShadowContainer) ShadowContainer->setActive(true);
}

void PlayerControl::characterMoveToCamera() {
  VelkarLog::Log("characterMoveToCamera");
  auto container = playerContainer ? playerContainer->PlayerContainer : nullptr;
  if (!container || isPushCam) return;
  isPushCam = true;
  boatPos = container->localPosition();
  container->setLocalPosition({-0.2515755f, 3.108061f, -5.742645f});
}
void PlayerControl::characterMoveOutCamera() {
  VelkarLog::Log("characterMoveOutCamera");
  if (!std::exchange(isPushCam, false) || !playerContainer || !playerContainer->PlayerContainer) return;
  playerContainer->PlayerContainer->setLocalPosition(boatPos);
}

// ---- Shooting ------------------------------------------------------------------------------------------
void PlayerControl::EnableBulletEmitter(bool enable) {
  if (playerModelCtrl) playerModelCtrl->EnableBulletEmitter(enable);
  if (KVUIInterface::instance) KVUIInterface::instance->SetIsShowCross(enable);
  if (!enable && ShootCanvas::instance) ShootCanvas::instance->HideCross();
}
void PlayerControl::HideFire() {
  if (playerModelCtrl) playerModelCtrl->HideFire();
  hideCrosshair();
}
void PlayerControl::PlayFireAni() {
  if (playerModelCtrl && !character->isDead && !isStun) playerModelCtrl->PlayFireAni();
}
void PlayerControl::ChangeShootType(BulletEmitterType shootType) {
  if (playerModelCtrl) playerModelCtrl->ChangeShootType(shootType);
}
void PlayerControl::UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig> config, Ref<SceneObject> bullet,
                                  bool use) {
  if (playerModelCtrl) playerModelCtrl->UseTempBullet(std::move(config), bullet, use);
}
void PlayerControl::ResetShootType() {
  if (playerModelCtrl) playerModelCtrl->ResetShootType();
}
void PlayerControl::ResetFireWave() {
  if (playerModelCtrl) playerModelCtrl->ResetFireWave();
}

}  // namespace game
