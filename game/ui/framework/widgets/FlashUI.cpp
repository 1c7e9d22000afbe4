#include "game/ui/framework/widgets/FlashUI.h"

#include "engine/interface/Image.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(FlashUI)

float FlashUI::reach() const { return 1.2f * imageTexture->sizeIn({}).x; }

void FlashUI::initPosition() {
  Quat tilt = imageMask->localRotation();
  imageTexture->object().setLocalRotation({tilt.x, tilt.y, -tilt.z, tilt.w});
  imageTexture->object().setActive(false);
  imageMask->setPosition(objRoot->position());
  moveTo(-reach());
}
void FlashUI::moveTo(float x) {
  posx = x;
  UI_TransformExtension::setLocalX(imageMask, x);
  imageTexture->object().setPosition(objRoot->position());
}
void FlashUI::onFrame() {
  moveTo(posx + 2 * reach() / std::max(onceTime, Time::step) * Time::delta);
  imageTexture->object().setActive(true);
  if (posx > reach()) initPosition();
}

}  // namespace game
