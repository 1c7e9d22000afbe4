#pragma once
#include "engine/core/Names.h"
#include "engine/data/Templates.h"
#include "game/common/Common.h"

namespace engine {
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

}  // namespace game
