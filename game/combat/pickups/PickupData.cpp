/*
 * Adds rewards to the run's totals and provides the steps that pickups and drops share when they
 * are attracted and collected. `Credit` returns the amount after doubling, so that callers can
 * count the same amount towards a goal. The effects keep no state of their own; they ask the
 * current hero, pet and quality setting on each call.
 */
#include "game/combat/pickups/PickupData.h"

#include "game/combat/companions/PetModelController.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/run/level/QualityManager.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/movement/Character.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/ShipsControl.h"
#include "game/run/skills/SkillControl.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(PickupData)

int PickupData::Credit() const {
  auto skills = SkillControl::instance;
  // Only coins are doubled: `num` 50 gives 100 with the skill active, while 50 of another type
  // stays 50.
  int worth = type == PickUpType::金币 && skills && skills->hasDoubleCoins() ? 2 * num : num;
  GameDataManager::addVal(type, worth);
  auto tutorial = TutorialManager::Instance();
  // Without a TutorialManager, the run counts as a normal one and the score increases.
  if (type == PickUpType::积分 && !(tutorial && tutorial->IsTutorial))
    DynamicData::SetRunScore(DynamicData::RunScore() + float(num));
  return worth;
}

Ref<SceneObject> PickupEffects::magnetTarget() {
  auto hero = PlayerControl::Instance();
  if (!hero) return nullptr;
  auto ships = ShipsControl::instance;
  auto skills = hero->character ? hero->character->skillCtrl : nullptr;
  // The pet is chosen only if it exists, has a model and was the launcher of the skill. If any of
  // these fails, the hero is the target; without a hero, the result is null.
  bool isPetMagnet =
      ships && ships->isHavePet && ships->petModelCtrl && skills && skills->skillLauncher == SkillLauncher::PET;
  return isPetMagnet ? &ships->petModelCtrl->object() : &hero->object();
}

void PickupEffects::PlayCoin() {
  if (MusicManager::instance) MusicManager::instance->PlayCoin();
}

void PickupEffects::Show(Ref<SceneObject> effect, Vec3 place, Quat turn, Ref<SceneObject> follower) {
  if (effect && !QualityManager::isLow) destroy(world.copy(effect, place, turn, follower), 1);
}

void PickupEffects::release(SceneObject& thing) {
  // An object counts as pooled if its name is already the plain template name. Renaming a pooled
  // object can therefore cause it to be destroyed here instead of reused.
  if (thing.name == templateName(thing.name)) return SpawnManager::returnToPool(&thing);
  thing.setActive(false);
  destroy(Ref(&thing));
}

}  // namespace game
