// Stores which part of the baked light maps each renderer of a template uses. Templates don't contain this data. It is
// loaded from a single file and applied to copies of the templates.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct PrefabLightData {
  RECORD(PrefabLightData, prefabName, lightmapIndex, lightmapScaleOffset)
  static constexpr const char* file = "R3D Tools/AssetDataUtils/PrefabLightConfig";

  std::string prefabName;
  std::vector<int> lightmapIndex{1};  // one for each renderer, depth first, including inactive ones
  std::vector<Vec4> lightmapScaleOffset{Vec4{0, 0, 0, 0}};

  PrefabLightData clone() const { return *this; }
  bool applyTo(const SceneObject&) const;  // returns false and changes nothing if the number of renderers doesn't match
};

std::string templateName(std::string copyName);  // removes every "(Clone)"

using LightList = std::map<std::string, PrefabLightData>;  // by template name
LightList readLightList();                                 // returns an empty list if the file can't be read
// Returns false if the data doesn't match the renderers.
bool applyLightData(const LightList&, const SceneObject& copy);

}  // namespace game
