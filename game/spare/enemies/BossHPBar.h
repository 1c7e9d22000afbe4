#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Renderer;
}

namespace game {

// A health bar in the 3D world that turns towards the camera.
class BossHPBar final : public Component {
 public:
  COMPONENT(BossHPBar, Component, renderer, camTrans, curValue, targetValue, showTime, SetValue)
  void onFrame() override;
  void SetValue(float value);  // shows the bar, which then gradually changes to this fraction

  Ref<Renderer> renderer;  // its material needs the property "_FillAmount"
  Ref<SceneObject> camTrans;
  float curValue = 0, targetValue = 0;
  float showTime = 0;  // seconds since the last call to `SetValue`
};

}  // namespace game
