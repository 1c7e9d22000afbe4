#include "game/combat/pickups/MonsterDropItem.h"

#include "engine/input/Input.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/utility/Taps.h"
#include "game/run/movement/Master.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/TvArrows.h"

namespace game {

REGISTER(MonsterDropItem)

void MonsterDropItem::onEnable() {
  if (sign) sign->setActive(!DataController::IsIPTV);
}
void MonsterDropItem::onFrame() {
  if (isPicked || !Master::IsGameRun() || !isTouched()) return;
  isPicked = true;
  if (ItemManager::instance) ItemManager::instance->AddItem(getItemId(), getItemNum);
  if (pickupEffect) destroy(world.copy(pickupEffect, object().position(), object().rotation()), 1);
  double seconds = 0;
  if (anim && pickupAni) {
    anim->add(pickupAni);
    anim->play(pickupAni->name);
    seconds = double(pickupAni->length);
  }
  destroy(Ref(&object()), seconds);
}

bool MonsterDropItem::isTouched() const {
  if (TvArrows::wasAnyPressed()) return true;
  if (!Input::isPointerDown()) return false;
  auto hit = Taps::hitUnderPointer(Camera::main(), 200, 1u << Layer::Item);
  return hit && &hit->object() == &object();
}

}  // namespace game
