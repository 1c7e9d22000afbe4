#include "game/run/player/CharacterEventReceiver.h"

#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/movement/Master.h"
#include "game/run/movement/Running.h"
#include "game/run/movement/SplineRun.h"
#include "game/run/player/Healthy.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/SkillControl.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(CharacterEventReceiver)

static constexpr std::pair<const char*, void (CharacterEventReceiver::*)(Ref<Object>, const GameEvent&)> handlers[] = {
    {CharacterStateChangeEvent::Name, &CharacterEventReceiver::OnCharacterStateChange},
    {CharacterAccEvent::Name, &CharacterEventReceiver::OnCharacterAcc},
    {CharacterBounceEvent::Name, &CharacterEventReceiver::OnCharacterBounce},
    {CharacterDieEvent::Name, &CharacterEventReceiver::OnCharacterDie},
    {CharacterGetHurtEvent::Name, &CharacterEventReceiver::OnCharacterHurt},
    {CharacterHitEvent::Name, &CharacterEventReceiver::OnCharacterHitEnemy}};

void CharacterEventReceiver::onCreate() {
  for (auto& [tag, handler] : handlers) GameEventDispatcher::addListener(tag, {this, handler});
}
void CharacterEventReceiver::onDestroy() {
  for (auto& [tag, handler] : handlers) GameEventDispatcher::removeListener(tag, {this, handler});
}

Ref<CharacterControl> CharacterEventReceiver::runner() {
  if (!characterCtrl) characterCtrl = get<CharacterControl>();
  return characterCtrl;
}

static void playDeathSound() {
  if (MusicManager::instance) MusicManager::instance->PlayDie(GameDataManager::getCurrentRoleId());
}

// ---- Movement ------------------------------------------------------------------------------------------
void CharacterEventReceiver::OnCharacterStateChange(Ref<Object> sender, const GameEvent& event) {
  auto& evt = static_cast<const CharacterStateChangeEvent&>(event);
  auto changed = evt.playerControl;
  if (!changed) return;
  auto become = [&](Ref<CharacterState> state, GameMode mode) {
    changed->SetCharacterState(state);
    VelkarLog::Log("playerControl.characterState:", changed->characterState);
    Master::SetGameMode(mode);
  };
  if (evt.characterStateType == CharacterStateType::SplineRun) {
    auto road = as<GroundManager>(sender);
    if (!road) road = GroundManager::Instance();
    changed->splineRun->Reset(road->spline);
    if (changed->characterState != changed->splineRun) {
      changed->splineRun->speed = changed->running->speed;
      if (changed->characterState) changed->characterState->skipLateUpdateOnce = true;
    }
    become(changed->splineRun, GameMode::SplineRun);
  } else if (changed->characterState != changed->running) {
    changed->running->Reset();
    changed->running->speed = changed->currentSpeed;
    become(changed->running, GameMode::NormalRun);
    changed->running->skipLateUpdateOnce = true;
  }
  changed->changeCharacterState = true;
}

void CharacterEventReceiver::OnCharacterAcc(Ref<Object>, const GameEvent& event) {
  auto& evt = static_cast<const CharacterAccEvent&>(event);
  if (Master::GameState == GameState::LevelComplete || !evt.isAcc || !evt.characterCtrl) return;
  evt.characterCtrl->characterState->StartAcc(evt.accTime, evt.recorder, evt.speedUp);
}

void CharacterEventReceiver::OnCharacterBounce(Ref<Object>, const GameEvent& event) {
  auto& evt = static_cast<const CharacterBounceEvent&>(event);
  if (!evt.playerControl) return;
  evt.playerControl->characterState->BounceToPosition(evt.startPos, evt.target, evt.speedX, evt.gravity, evt.recorder);
  if (CameraFollow::Instance && evt.playerControl->IsPlayer()) CameraFollow::Instance->StartHighJumpEffect();
}

// ---- Damage and death ----------------------------------------------------------------------------------
void CharacterEventReceiver::OnCharacterDie(Ref<Object> sender, const GameEvent&) {
  if (!sender || sender != runner()) return;
  characterCtrl->OnDead();
  playDeathSound();
}

void CharacterEventReceiver::OnCharacterGetObstacle() {
  auto character = runner()->character;
  if (Master::GameState != GameState::Running || !character || character->isInvicinble || !character->healthy) return;
  if (character->isShield)
    character->healthy->SetInvincible(Character::InvicinbleTime);
  else
    character->healthy->OnHurt(3, Character::InvicinbleTime, characterCtrl);
}

void CharacterEventReceiver::OnCharacterHurt(Ref<Object>, const GameEvent& event) {
  auto& evt = static_cast<const CharacterGetHurtEvent&>(event);
  hurtPlayer(evt.damage, evt.shakeCamera);
}
void CharacterEventReceiver::OnHurt() { hurtPlayer(0, false); }

void CharacterEventReceiver::hurtPlayer(float damage, bool shakeCamera) {
  auto player = PlayerControl::Instance();
  if (lockHurt || runner() != player) return;  // only the hero is hurt by these events
  struct Lock {
    bool& flag;
    explicit Lock(bool& flag) : flag(flag) { flag = true; }
    ~Lock() { flag = false; }
  } lock(lockHurt);

  auto character = player->character;
  if (!character || character->isInvicinble || !character->healthy) return;
  if (character->isShield) {
    if (character->skillCtrl) character->skillCtrl->DestroyShield();
    character->healthy->SetInvincible(2);
    return;
  }
  if (!character->healthy->OnHurt(damage, 0, nullptr)) return;
  if (shakeCamera && CameraFollow::Instance) CameraFollow::Instance->ShakeCamera();
  if (character->healthy->healthyValue > 0) return player->OnHurt();
  player->OnDead();
  playDeathSound();
}

void CharacterEventReceiver::OnCharacterHitEnemy(Ref<Object>, const GameEvent& event) {
  auto& evt = static_cast<const CharacterHitEvent&>(event);
  if (evt.characterCtrl != runner()) return;
  GameEventDispatcher::dispatcherEvent(characterCtrl, AnimatorEvent(AnimatorEventType::HitEnemy, 0, 0));
}

}  // namespace game
