// Merges the decorations below its object, copies of one template, into one mesh that keeps their light maps.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Mesh;
}

namespace game {

class CombineBuildMaterial final : public Component {
 public:
  COMPONENT(CombineBuildMaterial, Component, combinePrefab, CombineWithLightMap, GetChildMaterial, ResetChildMaterial)
  void onCreate() override;
  void onDestroy() override;

  void CombineWithLightMap();  // the children lose their meshes and renderers
  void GetChildMaterial();
  void ResetChildMaterial();  // and get them back, before they return to the pools

  bool combinePrefab = false;  // merges as soon as it is created

 private:
  Ref<Mesh> merged_;
};

}  // namespace game
