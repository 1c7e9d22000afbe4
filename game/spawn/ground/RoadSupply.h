// Takes the next piece of the road from its pool. The level's map plan and `groundType` determine which one.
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

  // ---- Plans ----
  void InitLevelModel(int levelID);                        // uses the level's own map plan if the scene has one
  std::map<int, Ref<MapRandom>> GetMapRandomDict() const;  // the map plans of forks
  Ref<MapRandom> mapRandom;                                // the current map plan
  Ref<MapRandomManager> mapRandomManager;
  int levelID = 0;
  std::optional<MapConfig> mapConfig;         // the plan's entry for the piece that is being added
  std::optional<MapConfig> premapConfig;      // the last entry that added a piece
  std::optional<MapConfig> curforkMapConfig;  // entry of the fork ahead

  // ---- Pieces ----
  void InitMapData(Ref<SceneObject> map, int sceneId, int obstacleID, int buildId, float speed, int pathId,
                   const std::string& key, bool dontDestroy);
  bool AddSpecialRoad();  // returns true if the entry adds no piece
  Ref<SceneObject> newMap;
  GroundType groundType = GroundType::Normal;
  bool RoadLoop = false;                  // repeats the last entry
  float maxSpeed = 0;                     // highest speed so far in an endless run
  bool changeSpeedInEndlessLevel = true;  // prevents endless runs from getting slower
  // Map number of the special entry that precedes the pieces of a tutorial.
  static constexpr int Special_Type_Tutorial = 0;
  bool isTutorial = false;

 protected:
  bool fetchPiece();  // sets `newMap`; returns false if there is no piece to add
  bool fetch(const MapConfig&);
  void takeBranch(int roadid);  // `roadid` is the branch of the fork ahead, counted from 0

 private:
  bool fetchPlanned();
  bool fetchTutorial();
  Ref<MapRandom> planOfBranch(int roadid) const;  // returns null if the fork has no such branch
  int passedSpecials_ = 0;
};

}  // namespace game
