// Where the parts of a template lie in the baked light maps. Templates carry none of it themselves: one file
// holds it for all of them, by name, and every copy is lit from there.
#pragma once
#include <map>

#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct PrefabLightData {
  RECORD(PrefabLightData, prefabName, lightmapIndex, lightmapScaleOffset)
  static constexpr const char* file = "R3D Tools/AssetDataUtils/PrefabLightConfig";

  std::string prefabName;
  std::vector<int> lightmapIndex{1};  // one for each renderer, depth first, inactive ones too
  std::vector<Vec4> lightmapScaleOffset{Vec4{0, 0, 0, 0}};

  PrefabLightData clone() const { return *this; }
  bool applyTo(const SceneObject&) const;  // false, and nothing changed, if it was made for other renderers
};

std::string templateName(std::string copyName);  // without any "(Clone)"

using LightList = std::map<std::string, PrefabLightData>;  // by template
LightList readLightList();                                 // empty if there is no such file
bool addLight(const LightList&, const SceneObject& copy);  // false if its template's data was made for other renderers

}  // namespace game
