/*
 * Implements several independent components: one shows an object after a delay, one fits a panel
 * to the canvas and one scrolls a texture.
 */
#include "game/spare/ui/SmallBehaviours.h"

#include "engine/interface/Canvas.h"
#include "engine/picture/Material.h"
#include "engine/picture/Renderer.h"

namespace game {

REGISTER(AniActiveAnimation)
REGISTER(CanvasRectManager)
REGISTER(PanelRectItem)
REGISTER(GunRotation)
REGISTER(UIUVAni)
REGISTER(TestStringBuilder)
REGISTER(KVFuncButton)

void AniActiveAnimation::onEnable() {
  if (isAutoPlay) aniObj->setActive(false);
  // Enabling the component again restarts the delay instead of leaving an earlier call pending.
  cancelCalls("Show");
  callLater("Show", double(delyTime));
}

Vec2 CanvasRectManager::canvasRect() const { return canvas->size(); }
void PanelRectItem::onStart() {
  // `instance` is set in the manager's `onCreate`, which must have run by now.
  Vec2 room = CanvasRectManager::instance->canvasRect();
  // Each axis is scaled separately: a canvas of 1080 by 1280 stretches a panel of 720 by 1280 to
  // 1.5 times its width.
  object().setLocalScale({room.x / width, room.y / height, 1});
}

void UIUVAni::onStart() { mt = get<Renderer>()->ownMaterial(); }
void UIUVAni::onFrame() {
  vec.x += UVSpeed * Time::delta;
  mt->offset = vec;
}

}  // namespace game
