// What makes an object seen.
#pragma once
#include "engine/core/Component.h"
#include "engine/core/Mesh.h"
#include "engine/picture/Material.h"

namespace engine {

class Renderer : public Component {
 public:
  COMPONENT(Renderer, Component, material, lightMapIndex, lightMapScaleOffset, castsShadows)
  Ref<Material> material;  // shared with others
  int lightMapIndex = -1;  // in LightMaps; -1: none
  Vec4 lightMapScaleOffset{1, 1, 0, 0};
  bool castsShadows = true;

  Ref<Material> ownMaterial();                   // from here on a private copy, destroyed with the renderer
  bool isVisible() const { return isVisible_; }  // to a camera, in the last frame drawn
  virtual Bounds bounds() const = 0;             // in the world
  void onEnable() override;                      // a class that overrides these calls them
  void onDisable() override;
  void onDestroy() override;

 private:
  friend class Drawing;
  Ref<Material> own_;
  uint32_t place_ = 0;  // in the list of what can be seen, from 1
  bool isVisible_ = false;
};

class MeshFilter final : public Component {
 public:
  COMPONENT(MeshFilter, Component, mesh)
  Ref<Mesh> mesh;
};

class MeshRenderer final : public Renderer {  // draws the mesh of the MeshFilter beside it
 public:
  COMPONENT(MeshRenderer, Renderer)
  Ref<Mesh> mesh() const;
  Bounds bounds() const override;

 private:
  mutable Ref<MeshFilter> filter_;
};

// The baked light maps of the scene.
struct LightMaps {
  static std::vector<Ref<Texture>> maps;
};

}  // namespace engine
