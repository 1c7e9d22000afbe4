// Chooses the next road piece during a run, following the level's plan. A plan consists of scene lists, each of which
// has a theme and contains entries such as road pieces and forks (see MapContent.h).
#pragma once
#include <map>
#include <optional>

#include "game/road/maps/MapContent.h"

namespace game {

class MapRandom final : public Component {
 public:
  static constexpr int SPEED_NUM = 2;
  COMPONENT(MapRandom, Component, mapContentArrList, mapLib, mapPackage, mapPackageIDsArr, isDebug, mapContentStartID,
            mapContentEndID, useLoop, sceneNum, isShowDecorationID, isShowPathID, SceneID, SceneMapId, ArrayMapId,
            RandomPackMapId, ResetMapRandom)
  std::vector<MapContentArr> mapContentArrList;                        // the map plan; each list has its own theme
  std::vector<MapLib> mapLib{{"3_1,3_2,3_3,3_4,3_5,3_15", "纯岩石"}};  // a random road piece is chosen from a library
  std::vector<MapLib> mapPackage{{"1_16,1_17", "连续螃蟹难"}};         // all road pieces in a package are used in order
  std::vector<MapLib> mapPackageIDsArr{{"1,2", "连续螃蟹难"}};         // a random package is chosen from a list
  // If true, only the entries from `mapContentStartID` to `mapContentEndID` of the current scene list are used. Both
  // numbers are counted from 1.
  bool isDebug = false;
  int mapContentStartID = 0, mapContentEndID = 0;
  // If true, the current scene list is followed by the next one, and the last list by the first. If false, the plan
  // ends with the current list.
  bool useLoop = false;
  int sceneNum = 3;
  bool isShowDecorationID = false, isShowPathID = false;

  int SceneID = 1;           // number of the current list in `mapContentArrList`, counted from 1
  int SceneMapId = 0;        // index of the next entry in that list
  int ArrayMapId = 0;        // index of the next road piece in the current package
  int RandomPackMapId = -1;  // index of the chosen package in its package list, or -1

  void onStart() override;

  std::optional<MapConfig> GetNextMapContent();  // returns nullopt at the end of the map plan
  std::optional<MapConfig> SkipMap(int skipNum);
  // Continues with entry `mapId` of scene list `sceneId`, both counted from 1. Returns nullopt if it doesn't exist.
  std::optional<MapConfig> GotoNewSceneAndMap(int sceneId, int mapId);
  void ResetMapRandom();

  // Collects the maps that this plan and its forks can use, and how many copies of each should be created in advance.
  // `sceneMapList` is keyed by theme, then by map number.
  using MapDiction = std::map<int, LoadMapInfo>;
  void GetAllMapID(std::map<int, MapDiction>& sceneMapList, const std::map<int, Ref<MapRandom>>& forkMapRandomList);
  void AddToMapDiction(MapDiction&, int mapID);
  // Returns the number of road pieces in a scene list. Special entries and forks count as one piece each. For a random
  // package, the pieces of all packages that can be chosen are counted.
  int GetRoadCount(int id) const;
  int GetSceneMapCount(int sceneID) const;
  std::vector<int> GetAllSceneID() const;
  int GetFirstSceneID() const;
  int GetSceneMapID() const { return SceneMapId; }
  void ParseConfig(std::string_view item);

 private:
  MapContent* currentEntry();  // returns null at the end of the map plan
  MapConfig takeEntry(MapContent&);
  void resetPackage();  // makes the next package start with its first road piece
  void addLibrary(MapDiction&, const MapLib&);
  int GroundID = 0, ObstaclesID = 0, DecorationID = 0, PathID = 1;
  int LoadMapInfoPreMapID = 0;
  bool isCollecting_ = false;
};

}  // namespace game
