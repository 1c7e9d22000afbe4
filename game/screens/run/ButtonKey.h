#pragma once
#include "engine/core/Names.h"
#include "engine/input/Input.h"
#include "game/common/Common.h"

namespace engine {
class Label;
}

namespace game {

// Lets a number key press the button on the same object. The number keys of a TV remote are reported like those of a
// keyboard.
class ButtonKey final : public Component {
 public:
  // Runs before the panels. Otherwise, the key could press a button behind a panel that closes in the same frame.
  static constexpr int order = -10;
  COMPONENT(ButtonKey, Component, key, sign)
  Key key{};        // must be a digit
  Ref<Label> sign;  // shows the digit; only visible on TVs
  void onEnable() override;
  void onDisable() override;
  void onFrame() override;
};

// Returns true if no other screen covers the run's buttons. The tutorial panel doesn't cover them, so it may be on top.
bool isRunOnTop();

}  // namespace game
