#include "game/run/level/LevelEnding.h"

#include "engine/core/Random.h"
#include "engine/physics/Physics.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/run/movement/AnimatorEvent.h"
#include "game/run/movement/Character.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/movement/Master.h"
#include "game/run/movement/SplineRun.h"
#include "game/run/player/Healthy.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/skills/SkillControl.h"
#include "game/ui/framework/MusicManager.h"

namespace game::ending {

void beatMonsters() {
  if (!MonsterManager::Instance) return;
  auto monsters = MonsterManager::Instance->monsters;  // a copy: the hits may take some out of the list
  for (auto& monster : monsters)
    if (monster && !monster->isBoss) monster->OnSkillKilled();
}

void protectHero() {
  auto player = PlayerControl::Instance();
  if (!player || !player->character) return;
  if (auto skills = SkillControl::instance) {  // he would celebrate up there, or in a bubble
    skills->EndFly();
    skills->EndShield();
    skills->EndRideDriver();
  }
  if (player->character->healthy)
    player->character->healthy->SetInvincible(0.01f);  // or he would blink while he cheers
  player->character->isInvicinble = true;
}
void landHero() {
  auto player = PlayerControl::Instance();
  if (!player || !player->character || !player->character->isJump) return;
  SceneObject& hero = player->object();
  if (Master::gameMode == GameMode::NormalRun) {
    for (auto& hit : Physics::rayAll(hero.position(), -hero.up(), 100, Layer::mask({"Ground", "Default"})))
      if (!hit.collider->isTrigger) return hero.setPosition(hit.point);
  } else if (Master::gameMode == GameMode::SplineRun && player->splineRun) {
    hero.setPosition(hero.position() - hero.up() * player->splineRun->height);
  }
}
void slowHero() {
  auto player = PlayerControl::Instance();
  if (player && player->characterState) player->characterState->speed /= 2;
}
void turnCamera() {
  if (CameraFollow::Instance) CameraFollow::Instance->OnMissionComplete();
}
void askHero(AnimatorEventType result, int variant) {
  if (auto player = PlayerControl::Instance())
    GameEventDispatcher::dispatcherEvent(player, AnimatorEvent(result, variant, 0));
}
void askHero(AnimatorEventType result) { askHero(result, Random::range(1, 3)); }
void playResult(bool isWin) {
  if (MusicManager::instance) MusicManager::instance->PlayGameResult(GameDataManager::getCurrentRoleId(), isWin);
}

}  // namespace game::ending
