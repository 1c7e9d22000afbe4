/*
 * Shakes the camera, if there is a CameraFollow, and plays the landing sound when an animation
 * clip calls ShakeCamera.
 */
#include "game/enemies/bosses/floating/PetBossAniEventReceiver.h"

#include "game/camera/CameraFollow.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(PetBossAniEventReceiver)

void PetBossAniEventReceiver::ShakeCamera() {
  if (CameraFollow::Instance) CameraFollow::Instance->ShakeCamera(shakeTime, shakeIntensity);
  MusicManager::PlayOneShotGame("BossKrell技能障碍方块落地音", false, 0);
}

}  // namespace game
