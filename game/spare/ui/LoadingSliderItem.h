#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Box;
}  // namespace engine

namespace game {

// A progress bar that moves smoothly to its value, with an object at its tip.
class LoadingSliderItem final : public Component {
 public:
  COMPONENT(LoadingSliderItem, Component, value, ForeParts, MaskHide, MoveTras, speed, Init, InitSlider, SetSliderValue,
            moveF, moveB)
  float value = 0;
  Ref<Box> ForeParts;
  Ref<Box> MaskHide;          // clips the bar
  Ref<SceneObject> MoveTras;  // the object at the front end of the bar
  float speed = 1;
  void onFrame() override;

  void Init();
  void InitSlider();
  void SetSliderValue(float _value);
  void moveF() { shiftSiblingIndex(1); }  // swaps `ForeParts` with its next sibling
  void moveB() { shiftSiblingIndex(-1); }

 private:
  void shiftSiblingIndex(int places);
  float maxWidth = 0, moveTrasLeftPos = 0, fromValue = 0, toValue = 0;
};

}  // namespace game
