// What the whole scene is bathed in. The program changes the settings at any time; a scene's file starts them
// with a `Surroundings` component.
#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

class Material;
class Texture;

ENUM(FogMode, Linear, Exponential, ExponentialSquared)

struct Fog {
  RECORD(Fog, isOn, mode, colour, start, end, density)
  static bool isOn;
  static FogMode mode;
  static Colour colour;
  static float start, end;  // Linear: none before `start`, nothing else from `end` on
  static float density;     // the other modes
};

struct Ambient {
  RECORD(Ambient, colour)
  static Colour colour;  // light that comes from everywhere
};

struct Sky {  // behind everything, for cameras that clear with the sky
  RECORD(Sky, material)
  static Ref<Material> material;
};

class Surroundings final : public Component {
 public:
  COMPONENT(Surroundings, Component, fog, fogMode, fogColour, fogStart, fogEnd, fogDensity, ambient, sky, lightMaps)
  bool fog = false;
  FogMode fogMode = FogMode::Linear;
  Colour fogColour = Colour::grey;
  float fogStart = 0, fogEnd = 300, fogDensity = 0.01f;
  Colour ambient{0.45f, 0.45f, 0.5f, 1};
  Ref<Material> sky;
  std::vector<Ref<Texture>> lightMaps;

  void onCreate() override;
};

}  // namespace engine
