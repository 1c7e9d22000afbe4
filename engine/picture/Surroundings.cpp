/*
 * Holds the scene's fog, ambient light and sky as static fields, which a Surroundings component
 * overwrites on creation. Lights add themselves to `drawing.lights` when enabled and leave it when
 * disabled.
 */
#include "engine/picture/Surroundings.h"

#include "engine/core/SceneObject.h"
#include "engine/picture/Drawing.h"
#include "engine/picture/Light.h"

namespace engine {

REGISTER(Fog)
REGISTER(Ambient)
REGISTER(Sky)
REGISTER(Surroundings)
REGISTER(Light)

bool Fog::isOn = false;
FogMode Fog::mode = FogMode::Linear;
Colour Fog::colour = Colour::grey;
float Fog::start = 0, Fog::end = 300, Fog::density = 0.01f;
Colour Ambient::colour{0.45f, 0.45f, 0.5f, 1};
Ref<Material> Sky::material;

// The fields are copied only here, so changing them afterwards leaves the static ones as they are.
void Surroundings::onCreate() {
  Fog::isOn = fog;
  Fog::mode = fogMode, Fog::colour = fogColour;
  Fog::start = fogStart, Fog::end = fogEnd, Fog::density = fogDensity;
  Ambient::colour = ambient;
  Sky::material = sky;
  LightMaps::maps = lightMaps;
}

void Light::onEnable() { drawing.lights.push_back(this); }
void Light::onDisable() { std::erase(drawing.lights, Ref<Light>(this)); }

}  // namespace engine
