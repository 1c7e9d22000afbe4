// Decides which road piece comes next in a run.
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
  std::vector<MapContentArr> mapContentArrList;                        // one a scene list
  std::vector<MapLib> mapLib{{"3_1,3_2,3_3,3_4,3_5,3_15", "纯岩石"}};  // one piece of each is drawn
  std::vector<MapLib> mapPackage{{"1_16,1_17", "连续螃蟹难"}};         // all pieces are played in order
  std::vector<MapLib> mapPackageIDsArr{{"1,2", "连续螃蟹难"}};         // one package of each is drawn
  bool isDebug = false;  // plays only the entries from `mapContentStartID` to `…EndID`
  int mapContentStartID = 0, mapContentEndID = 0;
  bool useLoop = false;  // after the last scene list the first one comes again
  int sceneNum = 3;
  bool isShowDecorationID = false, isShowPathID = false;

  int SceneID = 1;                     // the position of the scene list, from 1
  int SceneMapId = 0, ArrayMapId = 0;  // the entry, and the piece within its package
  int RandomPackMapId = -1;            // the package drawn from a package list; -1: none yet

  void onStart() override;

  std::optional<MapConfig> GetNextMapContent();  // none at the end
  std::optional<MapConfig> SkipMap(int skipNum);
  // Both from 1; none if there is no such entry.
  std::optional<MapConfig> GotoNewSceneAndMap(int sceneId, int mapId);
  void ResetMapRandom();

  // Which maps the sequence and its forks may need, by scene number and map number, and how many copies of each.
  using MapDiction = std::map<int, LoadMapInfo>;
  void GetAllMapID(std::map<int, MapDiction>& sceneMapList, const std::map<int, Ref<MapRandom>>& forkMapRandomList);
  void AddToMapDiction(MapDiction&, int mapID);
  int GetRoadCount(int id) const;  // pieces of one pass through a scene list
  int GetSceneMapCount(int sceneID) const;
  std::vector<int> GetAllSceneID() const;
  int GetFirstSceneID() const;
  int GetSceneMapID() const { return SceneMapId; }
  void ParseConfig(std::string_view item);

 private:
  MapContent* currentEntry();  // null at the end
  MapConfig takeEntry(MapContent&);
  void leavePackage();  // the next one is played from its start
  void addLibrary(MapDiction&, const MapLib&);
  int GroundID = 0, ObstaclesID = 0, DecorationID = 0, PathID = 1;
  int LoadMapInfoPreMapID = 0;
  bool isCollecting_ = false;
};

}  // namespace game
