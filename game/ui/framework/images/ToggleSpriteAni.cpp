/*
 * A countdown that restarts at ChangeTime decides when to switch, and `index` is the sprite to
 * show next.
 */
#include "game/ui/framework/images/ToggleSpriteAni.h"

#include "game/ui/framework/ImageUtil.h"

namespace game {

REGISTER(ToggleSpriteAni)

void ToggleSpriteAni::onFrame() {
  tempTime -= Time::delta;
  if (tempTime <= 0) showNext();
}
void ToggleSpriteAni::showNext() {
  tempTime = ChangeTime;
  // With an empty list, the modulo below would divide by zero.
  if (SrcSpriteNames.empty()) return;
  ImageUtil::SetSprite(Target, SrcSpriteNames[index]);
  index = (index + 1) % SrcSpriteNames.size();
}

}  // namespace game
