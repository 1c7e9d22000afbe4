// What moves a surface's picture and colour, and when it is drawn.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Material;
class Renderer;
}  // namespace engine

namespace game {

class CadrelMaterial final : public Component {  // tints its renderer's material and lets the picture flow
 public:
  COMPONENT(CadrelMaterial, Component, life, _TintColor, alphaCurve, UVTile, UVSpeed, myRender, CadrelDelete)
  void onStart() override;
  void onFrame() override;
  void CadrelDelete() { destroy(refTo(&object())); }
  float life = 0;  // seconds until its object ends; 0: never
  Colour _TintColor{0.5f, 0.5f, 0.5f, 0.5f};
  Curve alphaCurve = Curve::linear(0, 1, 2, 1);  // a factor, over the game's time: all pulse together
  Vec2 UVTile{1, 1}, UVSpeed;
  Ref<Renderer> myRender;
};

class Paint final : public Component {  // gives parts of a figure their common material, so that variants name it once
 public:
  COMPONENT(Paint, Component, parts, material)
  void onCreate() override;
  std::vector<Ref<Renderer>> parts;
  Ref<Material> material;
};

}  // namespace game
