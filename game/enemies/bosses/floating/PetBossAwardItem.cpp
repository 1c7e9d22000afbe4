/*
 * Spreads the coins out until growTime and then moves them towards a point above the target, until
 * lifeTime is over, the coins are credited and the object destroys itself.
 */
#include "game/enemies/bosses/floating/PetBossAwardItem.h"

#include "game/combat/pickups/PickupData.h"

namespace game {

REGISTER(PetBossAwardItem)

void PetBossAwardItem::Init(Ref<SceneObject> newTarget) {
  target = newTarget;
  Timer = 0;
}

void PetBossAwardItem::onFrame() {
  Timer += Time::delta;
  if (Timer > lifeTime) {
    PickupData{PickUpType::金币, coinCount}.Credit();
    setEnabled(false);
    return destroy(Ref(&object()));
  }
  isPlaySound = isPlaySound || Timer > lifeTime - soundBeforeLife;
  for (auto& item : rewardItems) {
    if (!item) continue;
    if (Timer < growTime) {
      Vec3 place = item->localPosition();
      // The step grows with the coin's distance from the local origin, and a negative growSpeed
      // pulls the coins back in.
      item->setLocalPosition(place + Vec3{place.x, place.y, 0} * (Time::delta * growSpeed));
      growSpeed += accSpeed * Time::delta;
    } else if (target) {
      Vec3 above = target->position() + Vec3::up * downOffset;
      item->setPosition(lerp(item->position(), above, Time::delta * followSpeed));
      followSpeed += followAccSpeed * Time::delta;
    }
  }
}

}  // namespace game
