#pragma once
#include "engine/core/Names.h"
#include "engine/input/Input.h"
#include "game/common/Common.h"

namespace engine {
class Label;
}

namespace game {

// Presses the button on the same object when the player presses a number key. The number keys of a TV remote are
// reported like those of a keyboard.
class ButtonKey final : public Component {
 public:
  static constexpr int order =
      -10;  // updated before the panels, so that a key that closes a panel doesn't also press a button behind it
  COMPONENT(ButtonKey, Component, key, sign)
  Key key{};        // must be a digit
  Ref<Label> sign;  // shows the digit; only visible on TVs
  void onEnable() override;
  void onDisable() override;
  void onFrame() override;
};

}  // namespace game
