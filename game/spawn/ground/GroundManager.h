// Keeps the road under the hero: takes pieces by the level's map plan, joins each to the last one's end as he
// nears it, and knows the piece he is on.
#pragma once
#include <map>
#include <optional>

#include "game/road/maps/MapContent.h"
#include "game/spawn/ground/Ground.h"

namespace game {

class MapRandom;
class MapRandomManager;
class Spline;
struct StartRoadConfig;

ENUM(GroundType, Normal, IsLoading, Rainbow, Boss, Tutorial)

class GroundManager final : public Component {
 public:
  COMPONENT(GroundManager, Component, FirstGround, newMap, newMapGround, SceneID, AddNextMapDistance, isReverse,
            curGround, speedID, mapRandom, groundType, levelID, playerTrans, mapRandomManager, maxSpeed,
            changeSpeedInEndlessLevel, isBuildStatic, spline, RoadAddDistance, ShowTrackNodes, RoadLoop,
            StartRoadConfigs, spawnObstacleNum, endGround, isTutorial, trackInfo, Initialize, InitLevelModel,
            AddNextRoad, ReverseMoveDirection, ChangeCurGroundByConfig, ResetNextMapByChangeTrack, RemoveNextGround,
            MoveToRoadStart, MoveToCurGroundStart, CreateTheChooseRoad, EnterRainbowRoad, SetDifficultyLevel,
            IsBuildStatic, GetSceneAssetInfo)
  static Ref<GroundManager> Instance();  // the scene's, or none
  static bool isRoadReversed();          // false without one
  GroundManager();
  ~GroundManager() override;
  void onCreate() override;
  void onFrame() override;  // adds a piece when the hero nears the road's end

  // ---- The run's start ----
  void InitLevelModel(int levelID);  // the level's own plan, where the scene has one
  void Initialize();

  // ---- The chain of pieces ----
  void AddNextRoad();
  void InitMapData(Ref<SceneObject> map, int sceneId, int obstacleID, int buildId, float speed, int pathId,
                   const std::string& key, bool dontDestroy);
  bool AddSpecialRoad();                      // true: no more to be done for this piece
  void RemoveNextGround();                    // all after the current piece
  void ResetNextMapByChangeTrack();           // they follow the current piece's present path
  void ReverseMoveDirection(bool isReverse);  // from here on the road is built in front of its start
  // Goes on elsewhere in the plan, both numbers from 1: the entry's piece takes the current one's place, or
  // the road ahead begins with the entry after it.
  void ChangeCurGroundByConfig(int sceneId, int mapId, bool changeCurGround);
  // Goes on by a fork's branch, from 0.
  void CreateTheChooseRoad(Ref<SceneObject> nextRoadStartTrans, Vec3 dir, int roadid);
  void EnterRainbowRoad(bool isEnter);
  void MoveToRoadStart();  // the player, to the newest piece
  void MoveToCurGroundStart();

  // ---- Where runners are ----
  // The answer is one record for all, which the next question overwrites. Beside the road the nearest segment counts.
  std::shared_ptr<TrackInfo> GetMoveDirection(Vec3 position, bool changeCurGround, Ref<CharacterControl> characterCtrl);
  bool GetMoveDirectionByGround(Vec3 position, Ref<Ground> ground, Ref<CharacterControl> characterCtrl);
  bool InGround(Ref<Ground> ground, Vec3 position) const;
  std::shared_ptr<TrackInfo> GetLastTrackInfo() const { return trackInfo; }
  bool IsAhead(Ref<Ground> piece) const;  // or under the hero
  void ChangeCurGround(Ref<Ground> ground, bool changeCurGround);
  void EnterNewGround(Ref<Ground> ground, bool changeCurGround);  // by a fork's branch
  void ResetTrackID(Vec3 pos, const TrackInfo& trackInfo);
  float GetDistanceByRoad(Vec3 /*playerPos*/, Vec3 /*targetPos*/) const { return 0; }

  // ---- Lanes or splines: sections of a piece that are run as a spline ----
  void ChangeCharaterState(int waypointIndex);  // all by the segment's number
  void CheckSplineState(int waypointIndex);
  void ChangeCurGroundFromSpline();  // the section ends

  // ---- Settings ----
  void SetDifficultyLevel(int level);  // from 1
  void CheckCameraState();             // sky and fog become those of the piece under the hero
  bool IsBuildStatic() const;
  std::map<int, Ref<MapRandom>> GetMapRandomDict() const;  // the forks' plans

  // ---- How many obstacles of each kind one piece needs at most: for the sizes of pools ----
  void GetSceneAssetInfo();
  void GetMapAssetInfo(Ref<MapRandom> mapRandom, std::vector<int>& spawnObstacleNum);
  const std::vector<int>& GetSpawnObstacleNumber() const { return spawnObstacleNum; }

  static inline Ref<GroundManager> instance;
  Ref<SceneObject> FirstGround;  // the scene's own: destroyed when the hero has left it
  Ref<SceneObject> newMap;
  Ref<Ground> newMapGround;                        // the newest of the chain
  int SceneID = 0;                                 // whose sky and fog are shown
  static inline float AddNextMapDistance = 80000;  // squared: old pieces farther from the player go
  bool isReverse = false;
  Ref<Ground> curGround;     // under the hero
  int speedID = 0;           // the difficulty, from 0
  Ref<MapRandom> mapRandom;  // the plan in use
  GroundType groundType = GroundType::Normal;
  int levelID = 0;
  Ref<SceneObject> playerTrans;
  uint32_t groundLayer = 0;  // a mask
  Ref<MapRandomManager> mapRandomManager;
  float maxSpeed = 0;                     // so far, in an endless run
  bool changeSpeedInEndlessLevel = true;  // which then never gets slower
  bool isBuildStatic = false;
  Ref<Spline> spline;           // of the section being entered
  int splineStart = 0;          // its first node on the path
  float RoadAddDistance = 350;  // to the newest piece's end
  bool ShowTrackNodes = false;
  bool RoadLoop = false;  // the last entry again and again
  std::vector<StartRoadConfig> StartRoadConfigs;
  std::map<int, int> startRoadDict;                // by level
  std::map<int, int> MaxObstacleNum;               // by spawn template, from 1
  std::vector<int> spawnObstacleNum;               // the same as a list
  Ref<Ground> endGround;                           // the next piece joins it
  std::optional<MapConfig> mapConfig;              // of the piece being added
  std::optional<MapConfig> premapConfig;           // of the last one that had a piece
  static constexpr int Special_Type_Tutorial = 0;  // map number of a special entry before a tutorial's pieces
  bool isTutorial = false;
  std::shared_ptr<TrackInfo> trackInfo = std::make_shared<TrackInfo>();
  Ref<CharacterControl> characterCtrl;  // who asked last
  bool startChooseRoad = false;
  Ref<SceneObject> nextRoadStartTrans;        // of the chosen branch
  std::optional<MapConfig> curforkMapConfig;  // the fork ahead

 private:
  bool isEndNear();
  float lengthAhead() const;  // of the pieces after the current one, along the road
  bool fetchPiece();          // by the road's type; false if nothing is to be joined
  bool fetchPlanned();
  bool fetch(const MapConfig&);
  bool fetchTutorial();
  int pathOfNewPiece() const;
  Ref<MapRandom> planOfBranch(int roadid) const;  // none if the fork doesn't name it
  void leave(Ref<Ground> to);
  Ref<Ground> pieceOf(Ref<CharacterControl>) const;  // where to look for him first
  void findAgain(Vec3 position, Ref<CharacterControl>);
  void arrive(Ref<Ground>, Ref<CharacterControl>);
  void removeAfter(Ref<Ground>);
  void clearWayBack();
  void movePlayerTo(Ref<SceneObject> start);
  bool isAtNode(int node, Vec3 position) const;
  void enterSection(const Ground::SplineSection&);
  void runAsSpline(bool);
  Ref<Ground> wayBack_;  // behind the hero when the road was reversed
  int passedSpecials_ = 0;
};

}  // namespace game
