/*
 * Checks in each frame of a running game whether the player picks the item up, and then handles
 * the whole pickup in that frame. The reward is added first, and the object is destroyed last,
 * after its clip if it has one. Coins go to the run screen, other items to the inventory.
 */
#include "game/combat/pickups/MonsterDropItem.h"

#include "engine/input/Input.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/utility/Taps.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/movement/Master.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/TvArrows.h"

namespace game {

REGISTER(MonsterDropItem)

void MonsterDropItem::onEnable() {
  if (sign) sign->setActive(!DataController::IsIPTV);
}
void MonsterDropItem::onFrame() {
  if (isPicked || !Master::IsGameRun() || !isTouched()) return;
  // The object stays alive while the clip plays, and `onFrame` may run again in that time. Setting
  // the flag first keeps the reward from being added twice.
  isPicked = true;
  addToInventory();
  if (pickupEffect) destroy(world.copy(pickupEffect, object().position(), object().rotation()), 1);
  double seconds = 0;
  if (anim && pickupAni) {
    anim->add(pickupAni);
    anim->play(pickupAni->name);
    seconds = double(pickupAni->length);
  }
  destroy(Ref(&object()), seconds);
}

void MonsterDropItem::addToInventory() const {
  auto screens = KVUIInterface::instance;
  // Coins also go to the ItemManager if there is no run screen to receive them; the level's goal
  // isn't updated then.
  if (getItemId() != int(ItemID::Coin) || !screens) {
    if (ItemManager::instance) ItemManager::instance->AddItem(getItemId(), getItemNum);
    return;
  }
  screens->AddRunCoins(getItemNum);
  constexpr int coinPickup = 1;  // the `spawnID` of `Spawns/Coin`
  auto run = GameControl::Instance();
  auto goal = run && run->isLevelMode ? LevelModelManager::Instance() : nullptr;
  if (goal) goal->CompareTarget(LevelType::GetPickup, coinPickup, getItemNum);
}

bool MonsterDropItem::isTouched() const {
  auto camera = Camera::main();
  // A key press has no position, so it counts for an item anywhere in front of the camera (z > 0),
  // even outside the view's edges.
  if (TvArrows::wasAnyPressed()) return camera && camera->worldToViewport(object().position()).z > 0;
  if (!Input::isPointerDown()) return false;
  auto hit = Taps::hitUnderPointer(camera, 200, 1u << Layer::Item);
  return hit && &hit->object() == &object();
}

}  // namespace game
