#include "game/spare/combat/MonsterDropItem.h"

#include "engine/input/Input.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/utility/Taps.h"
#include "game/run/movement/Master.h"

namespace game {

REGISTER(MonsterDropItem)

void MonsterDropItem::onFrame() {
  if (isPicked || !Master::IsGameRun() || !Input::isPointerDown() || !isTouched()) return;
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
  auto hit = Taps::hitUnderPointer(Camera::main(), 200, 1u << Layer::Item);
  return hit && &hit->object() == &object();
}

}  // namespace game
