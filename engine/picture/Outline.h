#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

class Material;
class MeshRenderer;

// Draws a coloured outline around the meshes of its object and all descendants. Only cameras with an enabled
// HighlightEffect show outlines.
class Outline final : public Component {
 public:
  COMPONENT(Outline, Component, colour, width)
  Colour colour;
  float width = 3;  // pixels

  void refresh();  // call this after adding or removing meshes
  void onEnable() override;
  void onDisable() override;
  void onDestroy() override;

 private:
  friend class Drawing;
  Ref<Material> material_;
  std::vector<Ref<MeshRenderer>> meshes_;
};

// Makes the camera on the same object show outlines.
class HighlightEffect final : public Component {
 public:
  COMPONENT(HighlightEffect, Component)
};

}  // namespace engine
