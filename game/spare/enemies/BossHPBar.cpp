/*
 * Eases the displayed fill towards the last value set and turns the bar to the main camera, which
 * is looked up when none is assigned.
 */
#include "game/spare/enemies/BossHPBar.h"

#include "engine/picture/Camera.h"
#include "engine/picture/Renderer.h"

namespace game {

REGISTER(BossHPBar)

void BossHPBar::SetValue(float value) {
  targetValue = value;
  showTime = 0;
  object().setActive(true);
}

void BossHPBar::onFrame() {
  // Covers a share of the remaining gap. At 0.02 s per frame that is a tenth, so a change from 1
  // to 0.5 first shows 0.95.
  curValue = lerp(curValue, targetValue, 5 * Time::delta);
  if (renderer) renderer->ownMaterial()->setFloat("_FillAmount", curValue);
  showTime += Time::delta;
  if (camTrans)
    object().lookAt(camTrans->position(), object().up());
  else if (auto camera = Camera::main())
    camTrans = &camera->object();
}

}  // namespace game
