#include "game/spawn/pool/PrefabLightData.h"

#include "engine/picture/Renderer.h"

namespace game {

REGISTER(PrefabLightData)

bool PrefabLightData::applyTo(const SceneObject& copy) const {
  auto renderers = copy.getAllInChildren<Renderer>(true);
  if (renderers.size() != lightmapIndex.size() || renderers.size() != lightmapScaleOffset.size()) return false;
  for (size_t i = 0; i < renderers.size(); ++i) {
    renderers[i]->lightMapIndex = lightmapIndex[i];
    renderers[i]->lightMapScaleOffset = lightmapScaleOffset[i];
  }
  return true;
}

std::string templateName(std::string copyName) {
  constexpr std::string_view mark = "(Clone)";
  for (size_t at; (at = copyName.find(mark)) != std::string::npos;) copyName.erase(at, mark.size());
  return copyName;
}

}  // namespace game
