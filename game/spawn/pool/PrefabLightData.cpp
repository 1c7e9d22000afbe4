/*
 * Gives copies of templates their baked light map values. readLightList keys the records by
 * template name, a later record replacing an earlier one of the same name, and applyLightData
 * finds a copy's record by its name without clone marks. Values are matched to renderers by
 * position, so the order of the renderers matters.
 */
#include "game/spawn/pool/PrefabLightData.h"

#include "engine/picture/Renderer.h"
#include "game/spawn/pieces/AssetManager.h"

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

LightList readLightList() {
  LightList lights;
  if (auto list = AssetManager::ImportXMLDataInPlayingMode(PrefabLightData::file))
    for (auto& data : *list) lights.insert_or_assign(data.prefabName, data);
  return lights;
}
bool applyLightData(const LightList& lights, const SceneObject& copy) {
  auto known = lights.find(templateName(copy.name));
  // A copy without a record counts as a success.
  return known == lights.end() || known->second.applyTo(copy);
}

}  // namespace game
