#include "game/run/level/LevelEnding.h"

#include "engine/core/Random.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/Physics.h"
#include "game/camera/CameraEffects.h"
#include "game/camera/CameraFollow.h"
#include "game/combat/pickups/PickupData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/SplineRun.h"
#include "game/run/player/AnimatorControl.h"
#include "game/run/player/Healthy.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"
#include "game/run/player/ShipsControl.h"
#include "game/run/skills/SkillControl.h"
#include "game/run/skills/SkillManager.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pool/SpawnBase.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/MusicManager.h"

namespace game::ending {

void killMonsters() {
  if (!MonsterManager::Instance) return;
  auto monsters = MonsterManager::Instance->monsters;  // a copy, because the hits may remove monsters from the list
  for (auto& monster : monsters)
    if (monster && !monster->isBoss) monster->OnSkillKilled();
}

static void endTemporaryInvincibility() {  // ends the blinking that shows temporary invincibility
  if (Healthy::instance) Healthy::instance->SetInvincible(0.01f);
}
void makeHeroInvincible() {
  auto player = PlayerControl::Instance();
  if (!player || !player->character) return;
  if (SkillControl::instance) SkillControl::instance->EndFly();
  endTemporaryInvincibility();
  player->character->isInvicinble = true;
}

static void endEffects(PlayerControl& player) {
  if (player.playerModelCtrl) player.playerModelCtrl->CancelSkill();
  if (auto skills = SkillControl::instance) {  // also ends buffs that were picked up after the end of the level
    skills->EndFly();
    skills->EndShield();
    skills->EndMagnet();
    skills->EndSpeedUp();
    skills->EndRideDriver();
  }
  if (player.playerContainer) player.playerContainer->ChangeMechToRole();
  if (auto moves = player.playerAnimCtrl) {
    moves->Reset();  // cancels the animation that `EndFly` may just have triggered
    moves->playFallToGround();
  }
  endTemporaryInvincibility();
  if (auto effects = CameraEffects::Instance) effects->StopSpeedEffect();
  if (auto screens = KVUIInterface::instance) screens->SetIsShowCross(false);  // hides the crosshair
}
static std::optional<Vec3> landingPosition(const SceneObject& hero) {
  for (auto& hit : Physics::allRayHits(hero.position(), -hero.up(), 100, Layer::mask({"Ground", "Default"})))
    if (!hit.collider->isTrigger) return hit.point;
  auto road = GroundManager::Instance();  // no floor was found, because the hero is above or in a pit
  return road && road->curGround ? road->curGround->findFloorAfter(hero.position()) : std::nullopt;
}
static void removeNearbyPickups(const SceneObject& hero) {  // removes coins and other pickups near the hero
  for (auto& collider : Physics::overlapSphere(hero.position(), 10, Layer::mask({"Item"})))
    if (auto item = collider ? collider->object().getInParents<SpawnBase>() : nullptr)
      PickupEffects::release(item->object());
}
void landHero() {
  auto player = PlayerControl::Instance();
  if (!player || !player->character) return;
  endEffects(*player);
  SceneObject& hero = player->object();
  auto mover = player->character->characterController;
  if (player->IsSplineRun())
    hero.setPosition(hero.position() - hero.up() * player->splineRun->height);
  else if (!mover || !mover->isGrounded())
    hero.setPosition(landingPosition(hero).value_or(hero.position()));
  if (auto skills = SkillManager::Instance()) skills->ClearHeroAround();
  removeNearbyPickups(hero);
}
void slowDownHero() {
  auto player = PlayerControl::Instance();
  if (player && player->characterState) player->characterState->speed /= 2;
}
void moveCameraToEndView() {
  if (CameraFollow::Instance) CameraFollow::Instance->OnMissionComplete();
}
void playHeroAnimation(AnimatorEventType result, int variant) {
  if (auto player = PlayerControl::Instance())
    GameEventDispatcher::dispatcherEvent(player, AnimatorEvent(result, variant, 0));
}
void playHeroAnimation(AnimatorEventType result) { playHeroAnimation(result, Random::range(1, 3)); }
void playResultSound(bool isWin) {
  if (MusicManager::instance) MusicManager::instance->PlayGameResult(GameDataManager::getCurrentRoleId(), isWin);
}

}  // namespace game::ending
