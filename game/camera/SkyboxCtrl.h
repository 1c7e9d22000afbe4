// The sky of a road's theme: an object round the hero, and the texture that it shows.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Material;
class Texture;
}  // namespace engine

namespace game {

class GroundManager;

class SkyboxCtrl final : public Component {  // goes with the hero
 public:
  COMPONENT(SkyboxCtrl, Component, Instance, mat, matColors, SetSkyBoxMaterial)
  void onCreate() override { Instance = this; }
  void onStart() override;
  void onLateFrame() override;
  void SetSkyBoxMaterial(int matID);  // tints it by `matColors`, from 1; any other number leaves it

  static inline Ref<SkyboxCtrl> Instance;
  Ref<SceneObject> tr;
  Ref<Material> mat;
  std::vector<Colour8> matColors;
};

class SkyBoxSet final : public Component {
 public:
  COMPONENT(SkyBoxSet, Component, mat, skyBoxs, groundsManager)
  void onImmediateDraw() override;

  Ref<Material> mat;
  std::vector<Ref<Texture>> skyBoxs = std::vector<Ref<Texture>>(4);  // by theme, from 1; without one the sky stays
  Ref<GroundManager> groundsManager;                                 // none: the scene's
};

}  // namespace game
