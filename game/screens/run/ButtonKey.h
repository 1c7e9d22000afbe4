#pragma once
#include "engine/core/Names.h"
#include "engine/input/Input.h"
#include "game/common/Common.h"

namespace engine {
class Label;
}

namespace game {

// Presses the run's button beside it, as a finger would. A remote's number keys are those of a keyboard: on a TV `sign`
// tells which one.
class ButtonKey final : public Component {
 public:
  static constexpr int order = -10;  // before the panels, which a key may close
  COMPONENT(ButtonKey, Component, key, sign)
  Key key{};  // a digit
  Ref<Label> sign;
  void onEnable() override;
  void onDisable() override;
  void onFrame() override;
};

}  // namespace game
