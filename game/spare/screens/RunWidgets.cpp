/*
 * Tints the crosshair's images and, on each frame, places its parts along their directions, scaled
 * by `disPercent` times `disScale`, so 0.5 and 10 give a factor of 5.
 */
#include "game/spare/screens/RunWidgets.h"

#include "engine/interface/Image.h"

namespace game {

REGISTER(CrossItem)
REGISTER(GameRunLevelUI)

void CrossItem::SetColor(bool fresh) {
  for (auto& image : crosses) image->colour = fresh ? freshColor : normalColor;
}
void CrossItem::onFrame() {
  for (size_t i = 0; i < std::min(crossPart.size(), targetPosiTion.size()); ++i)
    crossPart[i]->setLocalPosition(targetPosiTion[i] * (disPercent * float(disScale)));
}

}  // namespace game
