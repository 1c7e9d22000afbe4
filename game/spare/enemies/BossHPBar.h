#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Renderer;
}

namespace game {

class BossHPBar final : public Component {  // a bar in the world that faces the camera
 public:
  COMPONENT(BossHPBar, Component, renderer, camTrans, curValue, targetValue, showTime, SetValue)
  void onFrame() override;
  void SetValue(float value);  // the share that is full; shows the bar

  Ref<Renderer> renderer;  // its material has "_FillAmount"
  Ref<SceneObject> camTrans;
  float curValue = 0, targetValue = 0;
  float showTime = 0;  // seconds since it was set
};

}  // namespace game
