#pragma once
#include "engine/core/Names.h"
#include "engine/data/Templates.h"
#include "game/common/Common.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game {

// The loading screen of the first scene. It loads the menu, creates the panels that the player will probably need
// first, and then removes itself.
class LoadingGameUI final : public Component {
 public:
  COMPONENT(LoadingGameUI, Component, slider, text, cashText, delay, Is_Preload)
  Ref<Slider> slider;
  Ref<Label> text, cashText;  // cashText gets its text when the menu starts to load
  float delay = 1;            // seconds before the menu is loaded
  // True until the loading screen has preloaded some panels by briefly opening them. Panels don't show offers while
  // this is true.
  static inline bool Is_Preload = true;
  void onStart() override;
  void onFrame() override;
  static bool ShowLoginDay();  // not used; true if today's login reward hasn't been claimed yet

 private:
  Routine load();
  void LoadInitPanel();
  void OnGameLoaded();
  std::shared_ptr<Scenes::Loading> async;
};

}  // namespace game
