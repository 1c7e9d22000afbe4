#include "game/run/movement/PlayerActionInput.h"

#include "engine/physics/Collider.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/defence/Defense.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/enemies/waves/MonsterGeneratorManager.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/PlayerInput.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/run/skills/SkillControl.h"
#include "game/run/skills/SkillManager.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(PlayerActionInput)

void PlayerActionInput::onTriggerEnter(Ref<Collider> other) {
  if (isTriggered || other->object().tag != "Player") return;
  isTriggered = true;
  if (auto player = PlayerControl::Instance()) act(player);
}

static void setCanUseSkill(bool can) {
  if (auto skills = SkillManager::Instance()) skills->canUseSkill = can;
}

void PlayerActionInput::act(Ref<PlayerControl> player) {
  auto screens = KVUIInterface::instance;
  switch (action) {
    case PlayerAction::SwipeRight: return player->characterState->HandleSwipe(SwipeDir::Right);
    case PlayerAction::ShowFog:
      if (auto rig = CameraFollow::Instance) rig->ShowFog(0);
      return;
    case PlayerAction::ForbidSkill:
      if (auto skills = SkillManager::Instance(); skills && skills->skillControl) {
        skills->skillControl->EndFly();
        skills->skillControl->EndGrowUp();
      }
      return setCanUseSkill(false);
    case PlayerAction::CanUseSkill: return setCanUseSkill(true);
    case PlayerAction::TestPet:
      if (screens && !player->character->isGrowUp && GameDataManager::getVali(G_DataType::Pet_ID) <= 0)
        screens->ShowTestPetPanl();
      return;
    case PlayerAction::ChangeMoveDirect:
      if (auto road = GroundManager::Instance()) road->ReverseMoveDirection(true);
      player->character->isRunBack = true;
      return;
    case PlayerAction::StopAndDefense: return stopAndDefend(player);
    case PlayerAction::ChangeHorizen: return player->playerInput->ReserveHorizon();
    case PlayerAction::CreateSceneObject:
      if (prefab && objTrans) world.copy(prefab, objTrans->position(), objTrans->rotation())->name = prefab->name;
      return;
    case PlayerAction::RollTillStop:
      player->playerInput->SetVerticleMove(false);
      return GameEventDispatcher::dispatcherEvent(player, AnimatorEvent(AnimatorEventType::RollLoop, 1, 0));
    case PlayerAction::StopRoll:
      player->playerInput->SetVerticleMove(true);
      if (player->playerAnimCtrl) player->playerAnimCtrl->Reset();
      return GameEventDispatcher::dispatcherEvent(player, AnimatorEvent(AnimatorEventType::RollLoop, 0, 0));
    case PlayerAction::DecreaseNPCDistance:
      return GameEventDispatcher::dispatcherEvent(player, DecreaseNPCDistanceEvent(5));
    case PlayerAction::ChangeSkyboxMat: return;
  }
}

void PlayerActionInput::stopAndDefend(Ref<PlayerControl> player) {
  player->EnableInput = false;
  player->character->trackId = 0;
  if (auto attacks = player->attackCtrl) {
    attacks->driverId = iParam;
    if (prefab) attacks->defenseTowerCtrl = prefab->get<DefenseTowerCtrl>();
    attacks->monsterGenManager = get<MonsterGeneratorManager>();
  }
  if (player->playerAnimCtrl) player->playerAnimCtrl->PlayHunkerAnim();
  setCanUseSkill(false);
  if (auto screens = KVUIInterface::instance) screens->HideSkillBtn();
}

}  // namespace game
