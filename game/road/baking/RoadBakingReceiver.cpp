/*
 * Copies the light map settings of renderers into records grouped by road name, and looks them up
 * again by name and layout. The map `roadBakingDic` is the shared state: `onCreate` fills it from
 * the resource file, while `SaveData` rebuilds it from the child objects and writes it back.
 * Recording consumes the scene, because each child is destroyed once it has been handled.
 */
#include "game/road/baking/RoadBakingReceiver.h"

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/picture/Renderer.h"
#include "game/leveldata/format/DataSerializer.h"
#include "game/road/baking/RoadBakingTools.h"

namespace game {

REGISTER(RoadBakingReceiver)

void RoadBakingReceiver::onCreate() {
  instance = this;
  readFile();
}

Ref<RoadBakingReceiver> RoadBakingReceiver::Instance() {
  // Searches the world only while nothing is cached. `onCreate` normally fills the cache; if the
  // object "Baking" or its component is missing, the result is null and the next call searches
  // again.
  if (!instance)
    if (auto baking = world.find("Baking")) instance = baking->get<RoadBakingReceiver>();
  return instance;
}

// ---- Recording --------------------------------------------------------------------------------------
template <class R> static DataRecords<LightmapBakingData> recordLightMaps(SceneObject& root) {
  // The records hold no renderer names, so they can be matched to renderers only by their order in
  // this list.
  DataRecords<LightmapBakingData> records = emptyValue;
  for (auto renderer : root.getAllInChildren<R>(true)) {
    auto record = std::make_shared<LightmapBakingData>();
    record->lightmapIndex = renderer->lightMapIndex;
    record->lightmapTilingOffset = renderer->lightMapScaleOffset;
    records.push_back(record);
  }
  return records;
}

DataRecords<LightmapBakingData> RoadBakingReceiver::GetRoadBakingData(SceneObject& road) const {
  auto model = road.find("model");
  return model ? recordLightMaps<MeshRenderer>(*model) : emptyValue;
}

// Makes one record for each direct child that has renderers. Positions in the result can differ
// from child positions: children with 2, 0 and 1 renderers give two records, the second of which
// belongs to the third child.
DataRecords<LightmapBakingArrayData> RoadBakingReceiver::GetBuildBakingData(SceneObject& layout) const {
  DataRecords<LightmapBakingArrayData> records = emptyValue;
  for (auto child : layout.children()) {
    auto record = std::make_shared<LightmapBakingArrayData>();
    record->lightmapBakingData = recordLightMaps<Renderer>(*child);
    if (!record->lightmapBakingData.empty()) records.push_back(record);
  }
  return records;
}

void RoadBakingReceiver::SaveData() {
  roadBakingDic.clear();
  // Takes the first child until none is left. This ends only because `destroyNow` at the bottom
  // removes the child immediately, including one that was skipped as a duplicate.
  while (object().childCount() > 0) {
    auto road = object().child(0);
    auto tools = road->get<RoadBakingTools>();
    // A road piece without RoadBakingTools counts as layout 0 and gets no decoration records.
    int buildId = tools ? tools->buildId : 0;
    auto& list = roadBakingDic[road->name];
    // The first piece with a given name and `buildId` wins; later ones are logged and ignored.
    if (CheckBakingExist(list, buildId)) {
      engine::Log::error(road->name + "的第" + std::to_string(buildId) + "个装饰已存在，忽略");
    } else {
      auto record = std::make_shared<RoadBakingData>();
      record->buildId = buildId;
      record->roadBakingData = GetRoadBakingData(*road);
      if (auto layout = tools ? tools->GetBuildLayout() : nullptr)
        record->buildBakingData = GetBuildBakingData(*layout);
      list.push_back(record);
    }
    destroyNow(road);
  }
  writeFile();
}

bool RoadBakingReceiver::CheckBakingExist(const DataRecords<RoadBakingData>& list, int buildId) {
  return std::any_of(list.begin(), list.end(), [buildId](auto& r) { return r->buildId == buildId; });
}

// Returns the stored record itself, so changes made by a caller also show up in `roadBakingDic`.
// An unknown road or layout gives null.
std::shared_ptr<RoadBakingData> RoadBakingReceiver::GetRoadBakingData(const std::string& roadName, int buildId) const {
  auto road = roadBakingDic.find(roadName);
  if (road == roadBakingDic.end()) return nullptr;
  for (auto& record : road->second)
    if (record->buildId == buildId) return record;
  return nullptr;
}

// ---- The file ---------------------------------------------------------------------------------------
void RoadBakingReceiver::readFile() {
  auto bytes = Resources::text(file);
  if (!bytes) return;
  RoadBakingFileData data;
  try {
    DataSerializer::Deserialize(data, *bytes);
  } catch (const std::exception& e) { engine::Log::error("can't read the light maps in '" + file + "': " + e.what()); }
  // Replaces the list of each road found in the file and keeps other entries of the map. If the
  // file names a road twice, the later entry wins.
  for (auto& road : data.roads) roadBakingDic[road->name] = road->bakings;
}

void RoadBakingReceiver::writeFile() const {
  RoadBakingFileData data;
  for (auto& [name, bakings] : roadBakingDic) {
    auto road = std::make_shared<RoadBakingListData>();
    road->name = name;
    road->bakings = bakings;
    data.roads.push_back(road);
  }
  Files::write(Files::contentFolder + "/" + file + ".bytes", DataSerializer::Serialize(data));
}

}  // namespace game
