// The plan of a level, from which MapRandom chooses the road pieces.
#pragma once
#include "game/road/Common.h"

namespace game {

// The types of entries in a level's plan, in this order: a map (a road piece), a random map from a library, all maps in
// a package, a special entry such as the start of a tutorial, a random package, and a fork.
ENUM(MapType, 指定, 随机, 打组, 特殊, 随机组, 分叉路)

// An entry in a level's plan, such as a road piece or a fork.
struct MapContent {
  RECORD(MapContent, type, mapID, obstacleID, decorationID, pathID, speed, speeds, info, dontDestroy)
  MapType type = MapType::指定;
  int mapID = 1;  // number of the map, library, package or list of packages, counted from 1; 0 marks a tutorial
  int obstacleID = 1, decorationID = 1, pathID = 1;
  float speed = 0;
  std::vector<float> speeds;
  std::string info;  // for a fork: the indices of the map plans for its branches, separated by commas
  bool dontDestroy = false;

  MapContent() = default;
  MapContent(MapType, int mapID, int obstacleID, float speed, int decorationID, int pathID);
  // Parses an entry in one of these formats. The last number is always the speed.
  //
  //   "A:3_1:12"   map 3 with obstacle layout 1
  //   "R:2:12"     a random map from library 2
  //   "Z:1:12"     all maps in package 1
  //   "Boss:12"    a special entry that adds no road piece
  explicit MapContent(std::string_view text);
};

struct MapContentArr {  // a scene list: entries of a level's plan that share a theme
  RECORD(MapContentArr, mapContents, SceneID)
  std::vector<MapContent> mapContents;
  int SceneID = 1;  // theme of the road pieces, such as 2 for "Road_2_1"
};

// A library or a package of road pieces, or a list of packages. Road pieces are written as "map_layout", optionally
// followed by "_decoration" and "_path". The items of a list of packages are package numbers.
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

// The next road piece, fork or special entry, as chosen by MapRandom.
struct MapConfig {
  RECORD(MapConfig, type, sceneID, mapID, obstacleID, speed, speeds, decorationID, pathID, info, dontDestroy)
  MapType type = MapType::指定;
  int sceneID = 0, mapID = 0, obstacleID = 0;
  float speed = 0;
  std::vector<float> speeds;
  int decorationID = 0, pathID = 1;
  std::string info;
  bool dontDestroy = false;
};

struct LoadMapInfo {  // number of copies of a map to create in advance
  RECORD(LoadMapInfo, mapID, num)
  int mapID = 0, num = 0;
};

int parseInteger(std::string_view);  // throws std::invalid_argument if the string isn't a whole number

}  // namespace game
