#include "game/spawn/pieces/AssetManager.h"

#include "engine/core/Text.h"
#include "engine/data/Templates.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/defence/Defense.h"
#include "game/leveldata/util/XMLReader.h"
#include "game/road/maps/MapRandom.h"
#include "game/road/model/Segment.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/QualityManager.h"
#include "game/services/centre/SDKManager.h"
#include "game/spawn/ground/GroundManager.h"
#include "game/spawn/pieces/RoadModelConfig.h"
#include "game/spawn/pool/PrefabLightData.h"
#include "game/spawn/pool/PrefabLightObj.h"

namespace game {

REGISTER(AssetManager)

// Progress when all road pieces have been built; the spawn pools come next.
static constexpr float piecesBuiltProgress = 0.6f;

static std::string roadName(int theme, int map) { return "Road_" + std::to_string(theme) + "_" + std::to_string(map); }

// Returns the number after the first underscore, or 0 if there is none.
static int themeOf(const std::string& road) {
  auto first = road.find('_');
  if (first == std::string::npos) return 0;
  int theme = 0;
  auto number = std::string_view(road).substr(first + 1);
  readText(theme, number.substr(0, number.find('_')));
  return theme;
}

Ref<AssetManager> AssetManager::Instance() {
  if (!instance) instance = world.findFirst<AssetManager>();
  return instance;
}

void AssetManager::onCreate() { dicArrys.resize(size_t(std::max(countThemes, 0))); }

// ---- Before the run ---------------------------------------------------------------------------------
void AssetManager::LoadAsset(OnAssetLoaded callBack) {
  assetLoadedCallBack = std::move(callBack);
  loadPercent = 0;
  startRoutine(LoadSceneAsset());
}

Routine AssetManager::LoadSceneAsset() {
  VelkarLog::Log("LoadSceneAsset Start!");
  std::map<int, MapRandom::MapDiction> plan;
  auto chain = GroundManager::Instance();
  if (chain && chain->mapRandom) chain->mapRandom->GetAllMapID(plan, chain->GetMapRandomDict());
  size_t kinds = 0;
  for (auto& [theme, maps] : plan) kinds += maps.size();

  int built = 0;
  for (auto& [theme, maps] : plan) {
    for (auto& [map, info] : maps) {
      std::string name = roadName(theme, map);
      auto piece = GetRoadSystemObj(name);
      if (!piece) {
        VelkarLog::Log(RoadAssetPath(theme, map) + " 不存在！");
        continue;
      }
      for (int i = 1; piece; ++i) {
        addObject(piece, true);
        ++built;
        piece = i < info.num ? GetRoadSystemObj(name) : nullptr;
      }
      loadPercent += piecesBuiltProgress / float(kinds);
      co_await nextFrame();
    }
  }
  loadPercent = piecesBuiltProgress;
  VelkarLog::Log("LoadSceneAsset End! Total Loaded Num : " + std::to_string(built));
  finishLoading();
}

Routine AssetManager::LoadDefenseSceneAsset() {
  VelkarLog::Log("LoadDefenseSceneAsset Start!");
  ImportLightData();
  auto levels = DefenseLevelConfigManager::Instance();
  std::string path = "Scenes/Level_" + std::to_string(levels ? levels->levelConfig.id : 0);
  if (hasTemplate(path)) {
    auto level = spawn(path);
    level->name = loadTemplate(path)->name;
    if (auto lit = level->get<PrefabLightObj>()) AddLightData(lit->prefabLightObj);
    co_await seconds(0.1);
  } else {
    VelkarLog::Log(path + " 不存在！");
  }
  loadPercent = 0.9f;
  VelkarLog::Log("LoadSceneAsset End!");
  finishLoading();
}

void AssetManager::finishLoading() {
  if (auto loaded = std::exchange(assetLoadedCallBack, nullptr)) loaded();
}

// ---- Idle pieces ------------------------------------------------------------------------------------
Ref<SceneObject> AssetManager::GetRoad(int themeId, int id) {
  VelkarLog::Log("GetRoad:" + std::to_string(themeId) + " " + std::to_string(id));
  return getObject(roadName(themeId, id));
}

Ref<SceneObject> AssetManager::getObject(const std::string& _tag) {
  int theme = themeOf(_tag);
  if (theme >= 1 && theme <= int(dicArrys.size())) {
    auto& idle = dicArrys[size_t(theme) - 1][_tag];
    while (!idle.empty()) {
      auto piece = idle.front();
      idle.pop_front();
      if (!piece) continue;
      piece->setParent(nullptr);
      return piece;
    }
  }
  if (auto piece = GetRoadSystemObj(_tag)) return piece;

  std::string path = "Scene" + std::to_string(theme) + "/" + _tag;
  if (!hasTemplate(path)) {
    VelkarLog::Log(path + " 不存在!");
    return nullptr;
  }
  auto piece = spawn(path);
  VelkarLog::Error("*********map: " + piece->name + " error********");
  piece->name = _tag;
  return piece;
}

void AssetManager::addObject(Ref<SceneObject> _obj, bool /*isActive*/) {
  if (!_obj) return;
  _obj->setPosition(initLocation);
  if (_obj->name.starts_with("Tutorial")) return destroy(_obj);
  _obj->name = templateName(_obj->name);
  if (_obj->name.find('_') == std::string::npos) return;
  int theme = themeOf(_obj->name);
  if (theme < 1 || theme > int(dicArrys.size())) {
    VelkarLog::Error("road piece " + _obj->name + " doesn't belong to a known theme");
    _obj->setActive(false);
    return destroy(_obj);
  }

  _obj->setParent(findOrCreateThemeParent(theme));
  auto& idle = dicArrys[size_t(theme) - 1][_obj->name];
  if (std::find(idle.begin(), idle.end(), _obj) != idle.end())
    VelkarLog::Log(_obj->name + "already exist");
  else if (!idle.empty() && shouldKeepOneCopy())
    destroy(_obj);
  else
    idle.push_back(_obj);
  _obj->setActive(false);
}

Ref<SceneObject> AssetManager::findOrCreateThemeParent(int theme) {
  std::string name = "Map" + std::to_string(theme);
  auto holder = object().find(name);
  return holder ? holder : SceneObject::create(name, &object());
}

bool AssetManager::shouldKeepOneCopy() {
  auto run = GameControl::Instance();
  return QualityManager::isLow && !(run && run->isLevelMode) && SDKManager::instance && SDKManager::instance->lowDevice;
}

Ref<SceneObject> AssetManager::GetRoadSystemObj(const std::string& segmentName) const {
  auto segment = LoadRoadSystemSegment(segmentName);
  if (!segment) return nullptr;
  auto root = SceneObject::create(segmentName);
  if (RoadModelConfig::CreateChunkFromSegmentGenerators(segment, root, SceneObject::create("model", root))) return root;
  destroyNow(root);
  return nullptr;
}

std::shared_ptr<Segment> AssetManager::LoadRoadSystemSegment(const std::string& segmentName) {
  if (Resources::file("Segments/" + segmentName).empty()) return nullptr;
  return loadSegment(segmentName);
}

std::string AssetManager::RoadAssetPath(int sceneID, int mapID) {
  return "Scene" + std::to_string(sceneID) + "/" + roadName(sceneID, mapID);
}

Ref<SceneObject> AssetManager::GetTutorialRoad() {
  if (TutorialRoads.empty()) return nullptr;
  bool hasNext = tutorialId >= 0 && tutorialId < int(TutorialRoads.size());
  auto road = TutorialRoads[hasNext ? size_t(tutorialId++) : 0];
  if (road) road->setActive(true);
  return road;
}

// ---- Light maps -------------------------------------------------------------------------------------
std::optional<std::vector<PrefabLightData>> AssetManager::ImportXMLDataInPlayingMode(const std::string& path) {
  try {
    return XMLReader<std::vector<PrefabLightData>>::ImportXMLDataInPlayingMode(path);
  } catch (const std::exception& e) {
    VelkarLog::Error(e.what());  // the level works without light maps
    return std::nullopt;
  }
}

void AssetManager::ImportLightData() {
  if (!lightList) lightList = std::make_shared<LightList>(readLightList());
  VelkarLog::Log("导入光照数据 " + std::to_string(lightList->size()) + "个");
}

void AssetManager::AddLightData(Ref<SceneObject> obj) const {
  if (lightList && obj && !applyLightData(*lightList, *obj)) VelkarLog::Log(templateName(obj->name) + "灯光数据错误");
}

}  // namespace game
