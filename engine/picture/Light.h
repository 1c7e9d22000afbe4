#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

// The sun: shines along its forward axis. The brightest live one counts.
class Light final : public Component {
 public:
  COMPONENT(Light, Component, colour, intensity)
  Colour colour;
  float intensity = 1;

  void onEnable() override;
  void onDisable() override;
};

}  // namespace engine
