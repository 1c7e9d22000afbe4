#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

// A directional light that shines along its object's forward axis. If there are several, only the one with the
// highest `intensity` is used.
class Light final : public Component {
 public:
  COMPONENT(Light, Component, colour, intensity)
  Colour colour;
  float intensity = 1;

  void onEnable() override;
  void onDisable() override;
};

}  // namespace engine
