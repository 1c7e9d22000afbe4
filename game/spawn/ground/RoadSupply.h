// Takes the next road piece from its pool. The level's map plan and `groundType` determine which one.
#pragma once
#include <map>
#include <optional>

#include "engine/core/Names.h"
#include "game/road/maps/MapContent.h"

namespace game {

class MapRandom;
class MapRandomManager;

ENUM(GroundType, Normal, IsLoading, Rainbow, Boss, Tutorial)

class RoadSupply : public Component {
 public:
  COMPONENT(RoadSupply, Component, newMap, mapRandom, groundType, levelID, mapRandomManager, maxSpeed,
            changeSpeedInEndlessLevel, RoadLoop, isTutorial, InitLevelModel)
  RoadSupply();
  ~RoadSupply() override;
  void onCreate() override;
  void onContentCheck() override;

  // ---- Map plans ----
  void InitLevelModel(int levelID);                        // uses the level's own map plan if the scene has one
  std::map<int, Ref<MapRandom>> GetMapRandomDict() const;  // returns the plans for the branches of forks, by index
  Ref<MapRandom> mapRandom;                                // the current map plan
  Ref<MapRandomManager> mapRandomManager;
  int levelID = 0;
  std::optional<MapConfig> mapConfig;         // the last entry that was read from the map plan
  std::optional<MapConfig> premapConfig;      // the last entry that specified a road piece
  std::optional<MapConfig> curforkMapConfig;  // the map plan's entry for the fork ahead

  // ---- Pieces ----
  void InitMapData(Ref<SceneObject> map, int sceneId, int obstacleID, int buildId, float speed, int pathId,
                   const std::string& key, bool dontDestroy);
  bool AddSpecialRoad();  // handles a special entry in the map plan; returns true if it adds no road piece
  Ref<SceneObject> newMap;
  GroundType groundType = GroundType::Normal;
  bool RoadLoop = false;                  // whether to repeat the entry in `premapConfig`
  float maxSpeed = 0;                     // highest speed so far in an endless run
  bool changeSpeedInEndlessLevel = true;  // prevents endless runs from getting slower
  // `mapID` of the map plan's special entry before a tutorial. The tutorial is skipped unless `isTutorial` is set.
  static constexpr int Special_Type_Tutorial = 0;
  bool isTutorial = false;

 protected:
  bool fetchPiece();  // sets `newMap`; returns false if there is no road piece to add
  bool fetch(const MapConfig&);
  void takeBranch(int roadid);  // `roadid` is the branch of the fork ahead, counted from 0

 private:
  bool fetchPlannedPiece();
  bool fetchTutorialPiece();
  Ref<MapRandom> planForBranch(int roadid) const;  // returns null if the fork has no such branch
  int specialEntryDepth_ = 0;
};

}  // namespace game
