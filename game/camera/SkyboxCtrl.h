// Controls the sky. SkyboxCtrl keeps the sky centred on the hero, and SkyBoxSet chooses a texture that matches the
// road's theme.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Material;
class Texture;
}  // namespace engine

namespace game {

class GroundManager;

class SkyboxCtrl final : public Component {
 public:
  COMPONENT(SkyboxCtrl, Component, Instance, mat, matColors, SetSkyBoxMaterial)
  void onCreate() override { Instance = this; }
  void onStart() override;
  void onLateFrame() override;
  void SetSkyBoxMaterial(int matID);  // tints `mat` with a colour from `matColors`; `matID` starts at 1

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
  // The first texture belongs to theme 1. If a theme has no texture, the sky isn't changed.
  std::vector<Ref<Texture>> skyBoxs = std::vector<Ref<Texture>>(4);
  Ref<GroundManager> groundsManager;  // by default, the scene's GroundManager
};

}  // namespace game
