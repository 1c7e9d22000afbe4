#include "game/spare/screens/Records.h"

#include "engine/motion/ClipPlayer.h"

namespace game {

REGISTER(StorySound)
REGISTER(TutorialContentClass)
REGISTER(TutorialInfoClass)
REGISTER(ArmorUI)
REGISTER(ModellevelShowUI)
REGISTER(LevelModelInit)
REGISTER(CgStartRole)
REGISTER(NyxorCgClass)

void CgStartRole::CameraStartMove() {
  if (cameraAnimator) cameraAnimator->setEnabled(true);
}

}  // namespace game
