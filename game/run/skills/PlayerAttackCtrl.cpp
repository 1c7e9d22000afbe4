#include "game/run/skills/PlayerAttackCtrl.h"

#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/defence/Defense.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/enemies/waves/MonsterGeneratorManager.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/player/Healthy.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/skills/SkillManager.h"
#include "game/run/skills/Sweep.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/TvArrows.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(PlayerAttackCtrl)

static constexpr int monsters = 1 << Layer::Monster, obstacles = 1 << Layer::Obstacle;

static constexpr double effectDuration = 2;  // seconds until the effect of an attack is removed

// Attaches an effect to the camera, so that it covers the screen.
static void showFullScreenEffect(Ref<SceneObject> effect) {
  auto camera = Camera::main();
  if (effect && camera) destroy(copy(effect, &camera->object()), effectDuration);
}
static void playExplosion() {
  if (MusicManager::instance) MusicManager::instance->PlayBombBoom();
  if (CameraFollow::Instance) CameraFollow::Instance->ShakeCamera();
}

// ---- Creation and removal ------------------------------------------------------------------------------
void PlayerAttackCtrl::onCreate() {
  Instance = this;
  self = &object();
  obstacleLayerMask = obstacles;
  groundLayer = 1 << Layer::Ground;
  playerControl = get<PlayerControl>();
}
void PlayerAttackCtrl::Init() {
  isEnableWeapon = false;
  if (shieldObject) shieldObject->setActive(false);
}

void PlayerAttackCtrl::onLateFrame() {
  if (Master::GameState != GameState::Running || playerControl->character->isRoll) return;
  if (!playerControl->isShootMode && !playerControl->character->isRide) UpdateAttackInRuning();
  if (isShield) updateShield();
  if (TvArrows::isAnyDown()) updateTvAttack();
}

void PlayerAttackCtrl::UpdateAttackInRuning() {
  Vec3 from = self->position() + self->up() * 0.5f, ahead = self->forward();
  if (showRayLine) SceneView::Line(from, from + ahead * rayDis, Colour::yellow);
  auto hit = Physics::ray(from, ahead, rayDis, uint32_t(obstacleLayerMask));
  if (!hit) return;
  auto obstacle = hit->object().get<ObstacleComponent>();
  if (!obstacle && hit->object().parent()) obstacle = hit->object().parent()->get<ObstacleComponent>();
  if (!obstacle || obstacle == preObsComp) return;
  preObsComp = obstacle;
  if (obstacle->triggerResult != TriggerResult::碰撞击飞) return;
  if (CameraFollow::Instance) CameraFollow::Instance->ShakeCamera(shakeTime, shakeIntensity);
  AttackAnimID = Random::range(1, 3);
  GameEventDispatcher::dispatcherEvent(this, CharacterHitEvent(playerControl));
}

float PlayerAttackCtrl::tvAttackDamage() {
  constexpr float damagePerSecond = 180;
  auto hero = PlayerControl::Instance();
  return damagePerSecond * Time::delta * (hero ? hero->character->shotDamageFactor() : 1);
}
void PlayerAttackCtrl::updateTvAttack() {
  bool hasMonsters = MonsterManager::Instance && !MonsterManager::Instance->monsters.empty();
  if (hasMonsters && TvArrows::wasAnyPressed())
    IptvClearAroundMonster();
  else
    ClearAroundMonster(IptvClearRange);  // without the effect, because this may run every frame
  if (!hasMonsters) return;
  auto all = MonsterManager::Instance->monsters;  // a copy, because the hits may remove monsters from the list
  for (auto& monster : all) {
    if (!monster || !monster->isBoss) continue;
    if (monster->isShowWeakPoint)
      monster->IptvDestroyAllWeakPoint();
    else
      monster->OnBulletHurt(tvAttackDamage());
  }
}

// ---- The shield ----------------------------------------------------------------------------------------
void PlayerAttackCtrl::UseSuperShield() {
  shiledTime = 0;
  isShield = true;
  if (shieldObject) shieldObject->setActive(true);
}
void PlayerAttackCtrl::updateShield() {
  shiledTime += Time::delta;
  if (shiledTime <= shieldDuration) return;
  isShield = false;
  if (shieldObject) shieldObject->setActive(false);
}

// ---- Attacks on everything around the hero -------------------------------------------------------------
Routine PlayerAttackCtrl::sweepSurroundings(float range, int layers, std::string message, float value) {
  return sweep(self->position(), range, uint32_t(layers), std::move(message), value);
}
Routine PlayerAttackCtrl::BombAround(float range) {
  return sweepSurroundings(range, obstacles | monsters, "OnBulletHurt", 100000);
}
Routine PlayerAttackCtrl::PushAround(float range, float pushDis) {
  return sweepSurroundings(range, monsters, "OnPushAway", pushDis);
}
Routine PlayerAttackCtrl::FrozenAround() {
  return sweepSurroundings(2000, obstacles | monsters, "OnFrozen", FrozenTime);
}

void PlayerAttackCtrl::clearSurroundings(float range) {
  ClearAroundMonster(range);
  if (clearAroundParticle) destroy(world.copy(clearAroundParticle, self->position(), Quat()), effectDuration);
}
void PlayerAttackCtrl::ClearAroundMonster() { clearSurroundings(clearAroundRange); }
void PlayerAttackCtrl::ClearAroundMonster(float range) { startRoutine(BombAround(range)); }
void PlayerAttackCtrl::IptvClearAroundMonster() { clearSurroundings(IptvClearRange); }
void PlayerAttackCtrl::PushAroundMonster() {
  startRoutine(PushAround(4, Random::range(pushAwayRange.x, pushAwayRange.y)));
}
void PlayerAttackCtrl::FrozenAroundMonster() { startRoutine(FrozenAround()); }

void PlayerAttackCtrl::UseFrozenBomb() { startRoutine(FrozenBomb()); }
Routine PlayerAttackCtrl::FrozenBomb() {
  showFullScreenEffect(frozenBombPrefab);
  startRoutine(FrozenAround());
  playExplosion();
  co_await nextFrame();
}

void PlayerAttackCtrl::UseSuperBomb() { startRoutine(SuperBomb()); }
Routine PlayerAttackCtrl::SuperBomb() {
  if (auto camera = Camera::main(); camera && superBombPrefab) {
    Ray sight = camera->viewportPointToRay({0.5f, 0.5f, 0});
    if (auto hit = Physics::ray(sight.origin, sight.direction, camera->farClip, uint32_t(groundLayer)))
      destroy(world.copy(superBombPrefab, hit->point, Quat()), effectDuration);
  }
  co_await seconds(0.5);
  startRoutine(BombAround(10000));
  playExplosion();
}

void PlayerAttackCtrl::UseMechSkill(float damage) {
  if (Healthy::instance) Healthy::instance->SetInvincible(2);
  startRoutine(ScreenAttack(damage, false));
}
void PlayerAttackCtrl::UseRoleSkill(float damage) {
  if (Healthy::instance) Healthy::instance->SetInvincible(2);
  startRoutine(ScreenAttack(damage, true));
}
Routine PlayerAttackCtrl::ScreenAttack(float damage, bool isRole) {
  auto& effects = isRole ? roleSkillEffects : mechSkillEffects;
  size_t role = size_t(GameDataManager::getCurrentRoleIndex());
  if (role < effects.size()) showFullScreenEffect(effects[role]);
  return sweepSurroundings(2000, obstacles | monsters, "OnSpecialHurt", damage);
}

// ---- The missile ---------------------------------------------------------------------------------------
void PlayerAttackCtrl::UseMissile(Vec3 screenPosition) {
  auto camera = Camera::main();
  Ray sight = camera ? camera->screenPointToRay(screenPosition) : Ray{};
  auto hit = camera ? Physics::ray(sight.origin, sight.direction, 200, uint32_t(groundLayer)) : std::nullopt;
  if (!hit) return VelkarLog::Log("导弹发射点不在地面范围内！");
  dropMissile(hit->point);
}
void PlayerAttackCtrl::UseMissileWithWorldPos(Vec3 position) { dropMissile({position.x, 0, position.z}); }
void PlayerAttackCtrl::dropMissile(Vec3 ground) {
  if (!missilePrefab) return VelkarLog::Log("请在 PlayerAttack 中添加导弹预制体！");
  if (auto missile = missilePrefab->get<DefenseMissile>())
    world.copy(missilePrefab, ground + Vec3::up * missile->height, missilePrefab->rotation());
}

// ---- The defence and other functions -------------------------------------------------------------------
void PlayerAttackCtrl::StartSingleManBattle() {
  Master::SetGameMode(GameMode::Defense);
  if (auto pools = SpawnManager::Instance()) pools->Clean();
  if (CameraFollow::Instance) CameraFollow::Instance->SetCompleteAnimID(1);
  playerControl->currentSpeed = 0;
  if (KVUIInterface::instance) KVUIInterface::instance->ChangeTowerUIModel();
  isEnableWeapon = true;
  Master::canPause = true;
  if (monsterGenManager) monsterGenManager->Init(nullptr, nullptr);
  if (defenseTowerCtrl) defenseTowerCtrl->Init();
  if (auto skills = SkillManager::Instance()) skills->canUseSkill = true;
}

Ref<SceneObject> PlayerAttackCtrl::GetHpBar() {
  hpBar = HPBarPrefab ? copy(HPBarPrefab) : nullptr;
  return hpBar;
}
void PlayerAttackCtrl::CreateBeatParticle() {
  if (!beatParticle || !playerControl->playerModelCtrl) return;
  auto effect = copy(beatParticle, &playerControl->playerModelCtrl->object());
  effect->setLocalPosition({});
  destroy(effect, effectDuration);
}
void PlayerAttackCtrl::ShowSummonButton() {
  if (Master::GameState == GameState::Pause) return;
  RunKeeper::hold(this);  // released by `ShipsControl` when the hero has boarded the airship
  playerControl->currentSpeed = 0;
  if (KVUIInterface::instance) KVUIInterface::instance->ShowDriverButton();
  isShowSummonBtn = true;
}

}  // namespace game
