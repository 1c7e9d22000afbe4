#include "game/spare/run/SmallParts.h"

#include "engine/physics/Collider.h"
#include "game/run/level/TutorialManager.h"

namespace game {

REGISTER(TutorialShowTip)
REGISTER(PowerUp)
REGISTER(CGAnimationEventReceiver)

void TutorialShowTip::onTriggerEnter(Ref<Collider>) {
  if (std::exchange(isTriggered, true)) return;
  if (auto tutorial = TutorialManager::Instance()) tutorial->ShowTutorialTip(textString, 2);
}

void PowerUp::onTriggerEnter(Ref<Collider> other) {
  if (other->object().tag == "Player") object().setActive(false);
}

}  // namespace game
