// The lists from which a level's road pieces are chosen.
#pragma once
#include "game/road/Common.h"

namespace game {

ENUM(MapType, 指定, 随机, 打组, 特殊, 随机组, 分叉路)

struct MapContent {  // one entry of a scene's list
  RECORD(MapContent, type, mapID, obstacleID, decorationID, pathID, speed, speeds, info, dontDestroy)
  MapType type = MapType::指定;
  int mapID = 1;  // a map, or the position of a library, package or package list, from 1
  int obstacleID = 1, decorationID = 1, pathID = 1;
  float speed = 0;
  std::vector<float> speeds;
  std::string info;  // of a fork: the numbers of the sequences it may lead to
  bool dontDestroy = false;

  MapContent() = default;
  MapContent(MapType, int mapID, int obstacleID, float speed, int decorationID, int pathID);
  // "A:3_1:12" map 3 with layout 1 at speed 12, "R:2:12" from library 2, "Z:1:12" package 1, "Boss:12".
  explicit MapContent(std::string_view text);
};

struct MapContentArr {
  RECORD(MapContentArr, mapContents, SceneID)
  std::vector<MapContent> mapContents;
  int SceneID = 1;  // as in the names of road pieces
};

// A library, a package or a list of packages. Items are "map_layout", "…_decoration" and "…_path", or positions.
struct MapLib {
  RECORD(MapLib, maps, info)
  std::string maps = "3_1,3_2,3_3,3_4,3_5,3_15", info = "地图库描述";
  std::vector<int> mapIDs, obstacleIDs, decorationIDs;

  MapLib() = default;
  MapLib(std::string maps, std::string info) : maps(std::move(maps)), info(std::move(info)) {}
  void ParseData();
  int GetMapID(int index);
  int GetObstacleID(int index);
  int GetDecorationID(int index);
  int Count();
  std::vector<MapContent> GetMapContentArray(float speed);
  std::vector<std::string> Items() const;
};

struct MapConfig {  // the next road piece, for its builder
  RECORD(MapConfig, type, sceneID, mapID, obstacleID, speed, speeds, decorationID, pathID, info, dontDestroy)
  MapType type = MapType::指定;
  int sceneID = 0, mapID = 0, obstacleID = 0;
  float speed = 0;
  std::vector<float> speeds;
  int decorationID = 0, pathID = 1;
  std::string info;
  bool dontDestroy = false;
};

struct LoadMapInfo {  // how many copies of a map are made ahead
  RECORD(LoadMapInfo, mapID, num)
  int mapID = 0, num = 0;
};

int wholeNumber(std::string_view);  // throws std::invalid_argument for anything else

}  // namespace game
