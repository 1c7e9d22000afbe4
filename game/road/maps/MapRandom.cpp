/*
 * Walks through a level's plan and returns one road piece, special entry or fork per call.
 * `SceneID` and `SceneMapId` mark the next entry, while `ArrayMapId` and `RandomPackMapId` mark
 * the place within a package, so a package stays the current entry over several calls.
 * GetNextMapContent lets currentEntry find the entry, and takeEntry converts it to a MapConfig and
 * moves on. SkipMap and GotoNewSceneAndMap change the position first and then do the same.
 * GetAllMapID goes through the whole plan and its forks without changing the position.
 */
#include "game/road/maps/MapRandom.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"

namespace game {

REGISTER(MapRandom)

// Returns an element of a list. `position` is counted from 1, as in the content files. If the element doesn't exist,
// throws an exception whose message starts with `what`.
template <class T> static T& at(std::vector<T>& list, int position, const char* what) {
  if (position >= 1 && position <= int(list.size())) return list[size_t(position) - 1];
  throw std::out_of_range(std::string(what) + " " + std::to_string(position) + " not found");
}
template <class T> static const T& at(const std::vector<T>& list, int position, const char* what) {
  return at(const_cast<std::vector<T>&>(list), position, what);
}

void MapRandom::onStart() {
  RandomPackMapId = -1;
  ArrayMapId = 0;
  // A start ID of 3 gives index 2, and an ID of 0 or 1 gives index 0. While debugging, `SceneID`
  // keeps its value, so any scene list can be tested.
  SceneMapId = isDebug ? std::max(mapContentStartID - 1, 0) : 0;
  if (!isDebug) SceneID = 1;
}

void MapRandom::ResetMapRandom() {
  SceneMapId = 0;
  SceneID = 1;
  resetPackage();
}

// ---- The next piece ---------------------------------------------------------------------------------
MapContent* MapRandom::currentEntry() {
  if (mapContentArrList.empty()) return nullptr;
  // There is one more pass than there are lists, because a search that begins at the end of the
  // only list with entries has to come back to it.
  for (size_t lists = 0; lists <= mapContentArrList.size(); ++lists) {
    auto& entries = at(mapContentArrList, SceneID, "scene list").mapContents;
    if (isDebug && SceneMapId > mapContentEndID - 1) {
      if (!useLoop) return nullptr;
      SceneMapId = std::max(mapContentStartID - 1, 0);
      ArrayMapId = 0;
    }
    if (SceneMapId < int(entries.size())) return &entries.at(size_t(SceneMapId));
    if (!useLoop) return nullptr;
    SceneMapId = ArrayMapId = 0;
    // With 3 lists, 1 becomes 2, 2 becomes 3, and 3 becomes 1.
    SceneID = SceneID % int(mapContentArrList.size()) + 1;
  }
  return nullptr;  // all lists are empty
}

std::optional<MapConfig> MapRandom::GetNextMapContent() {
  // Limits the number of attempts. Otherwise, a looping plan that contains only invalid entries
  // would never end.
  size_t entries = 1;
  for (auto& list : mapContentArrList) entries += list.mapContents.size();
  for (; entries > 0; --entries) {  // invalid entries are logged and skipped
    try {
      MapContent* entry = currentEntry();
      if (!entry || entry->type < MapType::指定 || entry->type > MapType::分叉路) return {};
      return takeEntry(*entry);
    } catch (const std::exception& e) {
      engine::Log::error("map sequence, list " + std::to_string(SceneID) + ", entry " + std::to_string(SceneMapId + 1) +
                         ": " + e.what());
      ++SceneMapId;
      resetPackage();
    }
  }
  return {};
}

MapConfig MapRandom::takeEntry(MapContent& entry) {
  // This changes the plan itself, so it is done once per entry. A speed of 12 gives the speeds 12
  // and 0.
  if (entry.speeds.empty()) {
    entry.speeds.assign(SPEED_NUM, 0);
    entry.speeds[0] = entry.speed;
  }
  MapConfig config;
  config.sceneID = at(mapContentArrList, SceneID, "scene list").SceneID;
  config.speed = entry.speed;
  config.speeds = entry.speeds;
  config.dontDestroy = entry.dontDestroy;

  // Uses the next item in a package. Returns true if it was the last one.
  auto takePackageItem = [this](const MapLib& package) {
    // The position changes only after ParseConfig has succeeded. If it throws, GetNextMapContent
    // moves on by one entry, which skips the rest of the package.
    auto items = package.Items();
    ParseConfig(items.at(size_t(ArrayMapId)));
    if (++ArrayMapId < int(items.size())) return false;
    ArrayMapId = 0;
    ++SceneMapId;
    return true;
  };
  switch (entry.type) {
    case MapType::随机: {
      auto items = at(mapLib, entry.mapID, "map library").Items();
      ParseConfig(items[size_t(Random::range(0, int(items.size())))]);
      ++SceneMapId;
      break;
    }
    case MapType::打组: takePackageItem(at(mapPackage, entry.mapID, "package")); break;
    case MapType::随机组: {
      auto packages = at(mapPackageIDsArr, entry.mapID, "package list").Items();
      // The choice is kept until the package is used up. If index 1 is chosen from "1,2" and
      // package 2 has two pieces, this call and the next return them, and the second one resets
      // the index.
      if (RandomPackMapId < 0) RandomPackMapId = Random::range(0, int(packages.size()));
      int package = parseInteger(packages.at(size_t(RandomPackMapId)));
      if (takePackageItem(at(mapPackage, package, "package"))) RandomPackMapId = -1;
      break;
    }
    default:  // a map, a special entry or a fork
      ++SceneMapId;
      config.type = entry.type;
      config.mapID = entry.mapID;
      config.obstacleID = entry.type == MapType::指定 ? entry.obstacleID : 0;
      config.decorationID = entry.decorationID;
      config.pathID = entry.pathID;
      if (entry.type != MapType::指定) config.info = entry.info;
      return config;
  }
  // `config.type` still has its default value here, so a piece from a library or package looks
  // like an ordinary map to the caller.
  config.mapID = GroundID;
  config.obstacleID = ObstaclesID;
  config.decorationID = DecorationID;
  config.pathID = PathID;
  return config;
}

// Stores the numbers in the members that takeEntry copies. "3_1" gives decoration 0 and path 1, so
// nothing is left over from an earlier item.
void MapRandom::ParseConfig(std::string_view item) {
  auto parts = splitText(item, '_');
  GroundID = parseInteger(parts[0]);
  ObstaclesID = parseInteger(parts.at(1));
  DecorationID = parts.size() > 2 ? parseInteger(parts[2]) : 0;
  PathID = parts.size() > 3 ? parseInteger(parts[3]) : 1;
}

void MapRandom::resetPackage() {
  ArrayMapId = 0;
  RandomPackMapId = -1;
}

// Counts entries, not road pieces. A partly used package is still the current entry, so skipping 1
// drops the rest of it, while skipping 0 continues with its next piece.
std::optional<MapConfig> MapRandom::SkipMap(int skipNum) {
  SceneMapId += skipNum;
  if (skipNum) resetPackage();
  return GetNextMapContent();
}

// The arguments are checked before anything changes, so the position is kept if the entry doesn't
// exist.
std::optional<MapConfig> MapRandom::GotoNewSceneAndMap(int sceneId, int mapId) {
  if (sceneId <= 0 || sceneId > int(mapContentArrList.size()) || mapId <= 0) return {};
  if (mapId > int(mapContentArrList[size_t(sceneId) - 1].mapContents.size())) return {};
  SceneID = sceneId;
  SceneMapId = mapId - 1;
  resetPackage();
  return GetNextMapContent();
}

// ---- Maps to create in advance ----------------------------------------------------------------------
void MapRandom::AddToMapDiction(MapDiction& maps, int mapID) {
  auto [place, isNew] = maps.try_emplace(mapID, LoadMapInfo{mapID, 1});
  if (!isNew && mapID == LoadMapInfoPreMapID) place->second.num = std::min(place->second.num + 1, 3);
  LoadMapInfoPreMapID = mapID;
}

void MapRandom::addLibrary(MapDiction& maps, const MapLib& library) {
  for (auto& item : library.Items()) AddToMapDiction(maps, parseInteger(splitText(item, '_')[0]));
}

void MapRandom::GetAllMapID(std::map<int, MapDiction>& sceneMapList,
                            const std::map<int, Ref<MapRandom>>& forkMapRandomList) {
  if (isCollecting_) return;  // a fork has led back to this plan, whose maps are already being collected
  isCollecting_ = true;
  auto followFork = [&](int number) {
    if (number < 0) return;
    auto fork = forkMapRandomList.find(number);
    if (fork != forkMapRandomList.end() && fork->second)
      fork->second->GetAllMapID(sceneMapList, forkMapRandomList);
    else
      engine::Log::error("MapRandom id = " + std::to_string(number) + "is not exist.");
  };
  for (auto& list : mapContentArrList) {
    // Following a fork can add themes to `sceneMapList`, but inserting into a std::map leaves this
    // reference valid.
    MapDiction& maps = sceneMapList[list.SceneID];
    for (auto& entry : list.mapContents) {
      try {
        if (entry.type == MapType::指定) AddToMapDiction(maps, entry.mapID);
        if (entry.type == MapType::随机) addLibrary(maps, at(mapLib, entry.mapID, "map library"));
        if (entry.type == MapType::打组) addLibrary(maps, at(mapPackage, entry.mapID, "package"));
        if (entry.type == MapType::随机组)
          for (auto& package : at(mapPackageIDsArr, entry.mapID, "package list").Items())
            addLibrary(maps, at(mapPackage, parseInteger(package), "package"));
        if (entry.type == MapType::分叉路)
          for (auto& number : splitText(entry.info, ',')) followFork(parseInteger(number));
      } catch (const std::exception& e) { engine::Log::error(std::string("map sequence: ") + e.what()); }
    }
  }
  // Invalid entries don't prevent this reset, because their exceptions are caught inside the loop.
  // If the flag stayed set, later calls would return at once.
  isCollecting_ = false;
}

// `id` is the position of the list, counted from 1, and not its theme. If there is no such list,
// this throws, whereas GetSceneMapCount logs an error and returns 0.
int MapRandom::GetRoadCount(int id) const {
  int count = 0;
  for (auto& entry : at(mapContentArrList, id, "scene list").mapContents) {
    if (entry.type == MapType::打组) {
      if (entry.mapID > int(mapPackage.size()))
        engine::Log::error("打组ID超过组数量");
      else
        count += int(at(mapPackage, entry.mapID, "package").Items().size());
    } else if (entry.type == MapType::随机组) {
      for (auto& package : at(mapPackageIDsArr, entry.mapID, "package list").Items())
        count += int(at(mapPackage, parseInteger(package), "package").Items().size());
    } else if (entry.type >= MapType::指定 && entry.type <= MapType::分叉路) {
      ++count;
    }
  }
  engine::Log::info("GetRoadCount:" + std::to_string(count));
  return count;
}

int MapRandom::GetSceneMapCount(int sceneID) const {
  if (sceneID >= 1 && sceneID <= int(mapContentArrList.size()))
    return int(mapContentArrList[size_t(sceneID) - 1].mapContents.size());
  engine::Log::error("sceneID：" + std::to_string(sceneID) + "无效！");
  return 0;
}

std::vector<int> MapRandom::GetAllSceneID() const {
  std::vector<int> ids;
  for (auto& list : mapContentArrList) {
    ids.push_back(list.SceneID);
    engine::Log::info(std::to_string(list.SceneID));
  }
  return ids;
}
// Returns the theme of the current list, which is no longer the first one once the plan has moved
// on.
int MapRandom::GetFirstSceneID() const { return at(mapContentArrList, SceneID, "scene list").SceneID; }

}  // namespace game
