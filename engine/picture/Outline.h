#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

class Material;
class MeshRenderer;

// A coloured edge around the meshes on an object and below it; seen by cameras with a live HighlightEffect.
class Outline final : public Component {
 public:
  COMPONENT(Outline, Component, colour, width)
  Colour colour;
  float width = 3;  // pixels

  void refresh();  // after meshes below it came or went
  void onEnable() override;
  void onDisable() override;
  void onDestroy() override;

 private:
  friend class Drawing;
  Ref<Material> material_;
  std::vector<Ref<MeshRenderer>> meshes_;
};

class HighlightEffect final : public Component {  // stands beside the camera
 public:
  COMPONENT(HighlightEffect, Component)
};

}  // namespace engine
