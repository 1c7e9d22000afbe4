#include "game/spawn/ground/RoadSupply.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/progression/levels/ModelLevelMessage.h"
#include "game/road/maps/MapRandom.h"
#include "game/run/level/GameControl.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/MapRandomManager.h"
#include "game/spawn/ground/RainbowManger.h"
#include "game/spawn/pieces/AssetManager.h"
#include "game/spawn/pieces/Obstacles.h"
#include "game/spawn/pieces/RoadModelGenerator.h"

namespace game {

REGISTER(RoadSupply)

RoadSupply::RoadSupply() = default;
RoadSupply::~RoadSupply() = default;

void RoadSupply::onCreate() {
  mapRandom = get<MapRandom>();
  mapRandomManager = get<MapRandomManager>();
}

// ---- Map plans --------------------------------------------------------------------------------------
static Ref<MapRandom> findPlan(const SceneObject& road, int levelID) {
  auto level = road.find("Level" + std::to_string(levelID));
  return level ? level->get<MapRandom>() : nullptr;
}
void RoadSupply::onContentCheck() {
  std::vector<ModelLevelMessage> levels;
  FileUtil::loadConfig("ModelLevelData", levels, {}, true);
  for (auto& level : levels)
    if (!findPlan(object(), level.levelID))
      Log::error("Road/GroundManager.xml has no plan 'Level" + std::to_string(level.levelID) + "'");
}
void RoadSupply::InitLevelModel(int levelID) {
  if (levelID < 0) return;
  this->levelID = levelID;
  auto plan = findPlan(object(), levelID);
  if (!plan) return;
  mapRandom = plan;
  mapRandom->ResetMapRandom();  // `MapRandom::onStart` would do this, but isn't called on inactive objects
}

std::map<int, Ref<MapRandom>> RoadSupply::GetMapRandomDict() const {
  if (mapRandomManager) return mapRandomManager->GetMapRandomDict();
  return {};
}

Ref<MapRandom> RoadSupply::planForBranch(int roadid) const {
  if (!curforkMapConfig || !mapRandomManager) return nullptr;
  auto branches = splitText(curforkMapConfig->info, ',');
  int plan = -1;
  if (roadid < 0 || roadid >= int(branches.size()) || !readText(plan, branches[size_t(roadid)])) return nullptr;
  auto& plans = mapRandomManager->mapRandomList;
  return plan >= 0 && plan < int(plans.size()) ? plans[size_t(plan)] : nullptr;
}

void RoadSupply::takeBranch(int roadid) {
  if (auto branch = planForBranch(roadid)) {
    mapRandom = branch;
    mapRandom->ResetMapRandom();  // start over, because the plan of this branch may have been used before
  } else {
    Log::error("branch " + std::to_string(roadid) + " of the fork '" +
               (curforkMapConfig ? curforkMapConfig->info : "") +
               "' has no map plan; the road continues with the current one");
  }
}

// ---- Pieces -----------------------------------------------------------------------------------------
bool RoadSupply::fetchPiece() {
  switch (groundType) {
    case GroundType::Rainbow: {
      auto gold = RainbowManger::instance && mapConfig
                      ? RainbowManger::instance->GetGoldLevelMapConfig(mapConfig->sceneID)
                      : std::nullopt;
      if (!gold) return fetchPlannedPiece();  // without gold pieces, continue with the map plan
      MapConfig piece = *mapConfig;
      piece.sceneID = gold->sceneID;
      piece.mapID = gold->mapID;
      piece.obstacleID = gold->obstacleID;
      return fetch(piece);
    }
    case GroundType::Tutorial: return fetchTutorialPiece();
    case GroundType::IsLoading: return false;
    default: return fetchPlannedPiece();
  }
}

bool RoadSupply::fetchTutorialPiece() {
  auto pools = AssetManager::Instance();
  bool hasTutorialEnded = !pools || pools->IsTutorialEnd() || pools->tutorialId >= int(pools->TutorialRoads.size());
  newMap = hasTutorialEnded ? nullptr : pools->GetTutorialRoad();
  if (hasTutorialEnded) groundType = GroundType::Normal;
  auto piece = newMap ? newMap->get<Ground>() : nullptr;
  if (!piece) return false;
  InitMapData(newMap, piece->sceneID, piece->obstacleID, piece->buildID, piece->moveSpeed, piece->defaultRoadID,
              piece->key, piece->dontDestroy);
  return true;
}

bool RoadSupply::fetchPlannedPiece() {
  if ((RoadLoop || groundType == GroundType::Boss) && premapConfig) {
    mapConfig = premapConfig;
  } else {
    auto next = mapRandom ? mapRandom->GetNextMapContent() : std::nullopt;
    if (!next) return false;
    mapConfig = next;
  }
  if (mapConfig->type == MapType::特殊) return !AddSpecialRoad();
  if (mapConfig->type == MapType::分叉路) {
    curforkMapConfig = mapConfig;
    return false;
  }
  premapConfig = mapConfig;
  return fetch(*mapConfig);
}

bool RoadSupply::AddSpecialRoad() {
  if (mapConfig->mapID != Special_Type_Tutorial) return true;
  if (isTutorial) {
    // Limits the recursion, because a repeating map plan may contain nothing but special entries.
    constexpr int most = 100;
    bool isFetched = ++specialEntryDepth_ <= most && fetchPiece();
    --specialEntryDepth_;
    isTutorial = false;
    return !isFetched;
  }
  auto next = mapRandom ? mapRandom->SkipMap(int(mapConfig->speed)) : std::nullopt;
  if (!next) return true;
  mapConfig = next;
  if (next->type == MapType::分叉路) curforkMapConfig = next;
  if (next->type != MapType::指定) return true;
  premapConfig = next;
  return !fetch(*next);
}

bool RoadSupply::fetch(const MapConfig& entry) {
  auto pools = AssetManager::Instance();
  auto piece = pools ? pools->GetRoad(entry.sceneID, entry.mapID) : nullptr;
  if (!piece) return false;
  newMap = piece;
  InitMapData(piece, entry.sceneID, entry.obstacleID, entry.decorationID, entry.speed, entry.pathID, "",
              entry.dontDestroy);
  if (piece->get<Ground>()) return true;
  Log::error("road piece " + piece->name + " has no Ground");
  pools->addObject(piece, true);
  return false;
}

void RoadSupply::InitMapData(Ref<SceneObject> map, int sceneId, int obstacleID, int buildId, float speed, int pathId,
                             const std::string& key, bool dontDestroy) {
  if (!map) return;
  if (!map->isSelfActive()) map->setActive(true);
  if (auto generator = map->get<RoadModelGenerator>(); generator && !generator->isCreated) generator->CreateRoadModel();

  bool isEndless = !GameControl::Instance() || !GameControl::Instance()->isLevelMode;
  if (isEndless || GameDataManager::getVali(G_DataType::Game_Level) == -1) {
    maxSpeed = std::max(maxSpeed, speed);
    if (changeSpeedInEndlessLevel) speed = maxSpeed;
  }
  auto ground = map->get<Ground>();
  if (!ground) return;
  ground->moveSpeed = speed;
  ground->sceneID = sceneId;
  ground->obstacleID = obstacleID;
  ground->buildID = buildId;
  if (mapRandom) {
    ground->SceneID = mapRandom->SceneID;
    ground->SceneMapId = mapRandom->SceneMapId;
  }
  ground->SetDefaultTrackNode(pathId);
  ground->key = key;
  ground->dontDestroy = dontDestroy;
  if (auto schemes = map->get<Obstacles>()) schemes->SetObstacleID(obstacleID, buildId, ground->buildLoadType);
}

}  // namespace game
