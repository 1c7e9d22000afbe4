// Merges child decorations, which are copies of the same template, into one mesh. The mesh keeps their light maps.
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

  void CombineWithLightMap();  // merges the children and removes their own meshes and renderers
  void GetChildMaterial();
  void ResetChildMaterial();  // restores the children so that they can be returned to the pools

  bool combinePrefab = false;  // whether to merge the children in `onCreate`

 private:
  Ref<Mesh> mergedMesh_;
};

}  // namespace game
