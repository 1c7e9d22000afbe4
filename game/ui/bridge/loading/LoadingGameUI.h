#pragma once
#include "engine/core/Names.h"
#include "engine/data/Templates.h"
#include "game/common/Common.h"

namespace engine {
class Box;
class Label;
class Slider;
}  // namespace engine

namespace game {

// The first scene's screen. It loads the menu, has those panels made meanwhile that are wanted first, and goes.
class LoadingGameUI final : public Component {
 public:
  COMPONENT(LoadingGameUI, Component, slider, text, cashText, delay, Is_Preload)
  Ref<Slider> slider;
  Ref<Label> text, cashText;             // cashText tells that panels are being made
  float delay = 1;                       // seconds before
  static inline bool Is_Preload = true;  // panels that are shown are only being made: they offer nothing yet
  void onStart() override;
  void onFrame() override;
  static bool ShowLoginDay();  // hasn't today's reward been taken?

 private:
  Routine load();
  void LoadInitPanel();
  void OnGameLoaded();
  std::shared_ptr<Scenes::Loading> async;
};

// A bar that eases to its value, with something that runs ahead of it.
class LoadingSliderItem final : public Component {
 public:
  COMPONENT(LoadingSliderItem, Component, value, ForeParts, MaskHide, MoveTras, speed, Init, InitSlider, SetSliderValue,
            moveF, moveB)
  float value = 0;
  Ref<Box> ForeParts;
  Ref<Box> MaskHide;          // clips the bar
  Ref<SceneObject> MoveTras;  // runs ahead
  float speed = 1;
  void onFrame() override;

  void Init();
  void InitSlider();
  void SetSliderValue(float _value);
  void moveF() { moveBy(1); }  // ForeParts among its siblings
  void moveB() { moveBy(-1); }

 private:
  void moveBy(int places);
  float maxWidth = 0, moveTrasLeftPos = 0, fromValue = 0, toValue = 0;
};

}  // namespace game
