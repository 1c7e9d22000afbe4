#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Box;
class Canvas;
}  // namespace engine

namespace game {

// Shows an effect for `delyTime` seconds when the element is pressed.
class ButtonClickEffect final : public Component {
 public:
  COMPONENT(ButtonClickEffect, Component, clickPar, delyTime, HidePar)
  Ref<SceneObject> clickPar;
  float delyTime = 1;

  void onEnable() override;
  void onFrame() override;
  void HidePar() { clickPar->setActive(false); }

 private:
  bool isHitAt(Vec2 pixel) const;  // true if the pixel is on the element and isn't covered by another control
  void press();
  Ref<Box> box_;
  Ref<Canvas> canvas_;
};

}  // namespace game
