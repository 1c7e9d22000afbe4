#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Box;
class Canvas;
}  // namespace engine

namespace game {

class ButtonClickEffect final : public Component {  // shows an effect for a while when its element is pressed
 public:
  COMPONENT(ButtonClickEffect, Component, clickPar, delyTime, HidePar)
  Ref<SceneObject> clickPar;
  float delyTime = 1;

  void onEnable() override;
  void onFrame() override;
  void HidePar() { clickPar->setActive(false); }

 private:
  bool isReached(Vec2 pixel) const;  // nothing else lies above it there
  void press();
  Ref<Box> box_;
  Ref<Canvas> canvas_;
};

}  // namespace game
