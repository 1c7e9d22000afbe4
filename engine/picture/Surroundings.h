// The fog, ambient light and sky of the scene.
//
// Code can change the static fields at any time. When a scene is loaded, they are set by the `Surroundings` component
// in its file, if there is one.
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
  static float start, end;  // distances at which linear fog begins and at which it hides everything
  static float density;     // only for exponential fog
};

struct Ambient {
  RECORD(Ambient, colour)
  static Colour colour;  // light from all directions
};

struct Sky {  // the background of cameras with `ClearFlags::Sky`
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
