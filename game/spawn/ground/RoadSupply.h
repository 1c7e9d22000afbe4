// Takes the road's next piece from its pool: by the level's map plan, or by what the road is for the moment.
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
  void InitLevelModel(int levelID);                        // the level's own one, where the scene has it
  std::map<int, Ref<MapRandom>> GetMapRandomDict() const;  // the forks'
  Ref<MapRandom> mapRandom;                                // the one in use
  Ref<MapRandomManager> mapRandomManager;
  int levelID = 0;
  std::optional<MapConfig> mapConfig;         // of the piece being added
  std::optional<MapConfig> premapConfig;      // of the last one that had a piece
  std::optional<MapConfig> curforkMapConfig;  // the fork ahead

  // ---- Pieces ----
  void InitMapData(Ref<SceneObject> map, int sceneId, int obstacleID, int buildId, float speed, int pathId,
                   const std::string& key, bool dontDestroy);
  bool AddSpecialRoad();  // true: the entry brings no piece
  Ref<SceneObject> newMap;
  GroundType groundType = GroundType::Normal;
  bool RoadLoop = false;                           // the last entry again and again
  float maxSpeed = 0;                              // so far, in an endless run
  bool changeSpeedInEndlessLevel = true;           // which then never gets slower
  static constexpr int Special_Type_Tutorial = 0;  // map number of a special entry before a tutorial's pieces
  bool isTutorial = false;

 protected:
  bool fetchPiece();  // `newMap`, by the road's type; false if nothing is to be joined
  bool fetch(const MapConfig&);
  void takeBranch(int roadid);  // of the fork ahead, from 0

 private:
  bool fetchPlanned();
  bool fetchTutorial();
  Ref<MapRandom> planOfBranch(int roadid) const;  // none if the fork doesn't name it
  int passedSpecials_ = 0;
};

}  // namespace game
