// Components that change the material of a surface.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace game {

// Tints the material of the object's renderer and scrolls its texture.
class CadrelMaterial final : public Component {
 public:
  COMPONENT(CadrelMaterial, Component, life, _TintColor, alphaCurve, UVTile, UVSpeed, myRender, CadrelDelete)
  void onStart() override;
  void onFrame() override;
  void CadrelDelete() { destroy(refTo(&object())); }
  float life = 0;  // seconds until the object is destroyed; 0 means never
  Colour _TintColor{0.5f, 0.5f, 0.5f, 0.5f};
  // The tint's alpha is multiplied by this curve's value at `Time::now`.
  Curve alphaCurve = Curve::linear(0, 1, 2, 1);
  Vec2 UVTile{1, 1}, UVSpeed;
  Ref<Renderer> myRender;
};

// Assigns one material to several parts of a character, so that variants of the character can replace it in one place.
class Paint final : public Component {
 public:
  COMPONENT(Paint, Component, parts, material)
  void onCreate() override;
  std::vector<Ref<Renderer>> parts;
  Ref<Material> material;
};

}  // namespace game
