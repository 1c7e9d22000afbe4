// Keeps the road under the hero: joins a piece to the last one's end as he nears it, and knows the piece he is on. Which
// piece comes next is RoadSupply's, where somebody is RoadPlace's.
#pragma once
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/RoadSupply.h"

namespace game {

class Spline;
struct SplineStretch;
struct StartRoadConfig;

class GroundManager final : public RoadSupply {
 public:
  COMPONENT(GroundManager, RoadSupply, FirstGround, newMapGround, SceneID, AddNextMapDistance, isReverse, curGround,
            speedID, playerTrans, isBuildStatic, spline, RoadAddDistance, ShowTrackNodes, StartRoadConfigs,
            spawnObstacleNum, endGround, trackInfo, Initialize, AddNextRoad, ReverseMoveDirection,
            ChangeCurGroundByConfig, ResetNextMapByChangeTrack, RemoveNextGround, MoveToRoadStart, MoveToCurGroundStart,
            CreateTheChooseRoad, EnterRainbowRoad, SetDifficultyLevel, IsBuildStatic, GetSceneAssetInfo)
  static Ref<GroundManager> Instance();  // the scene's, or none
  static bool isRoadReversed();          // false without one
  GroundManager();
  ~GroundManager() override;
  void onCreate() override;
  void onFrame() override;  // adds a piece when the hero nears the road's end

  // ---- The chain of pieces ----
  void Initialize();  // at the run's start
  void AddNextRoad();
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
  bool IsAhead(Ref<Ground> piece) const;          // or under the hero
  static Ref<Ground> pieceBeyond(const Ground&);  // its last node: on a reversed road the one that he has come from
  bool IsGapAhead(Vec3 from, float way) const;    // of somebody on the current piece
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

  // ---- How many obstacles of each kind one piece needs at most: for the sizes of pools ----
  void GetSceneAssetInfo();
  void GetMapAssetInfo(Ref<MapRandom> mapRandom, std::vector<int>& spawnObstacleNum);
  const std::vector<int>& GetSpawnObstacleNumber() const { return spawnObstacleNum; }

  static inline Ref<GroundManager> instance;
  Ref<SceneObject> FirstGround;                    // the scene's own: destroyed when the hero has left it
  Ref<Ground> newMapGround;                        // the newest of the chain
  int SceneID = 0;                                 // whose sky and fog are shown
  static inline float AddNextMapDistance = 80000;  // squared: old pieces farther from the player go
  bool isReverse = false;
  Ref<Ground> curGround;  // under the hero
  int speedID = 0;        // the difficulty, from 0
  Ref<SceneObject> playerTrans;
  uint32_t groundLayer = 0;  // a mask
  bool isBuildStatic = false;
  Ref<Spline> spline;           // of the section being entered
  int splineStart = 0;          // its first node on the path
  float RoadAddDistance = 350;  // to the newest piece's end
  bool ShowTrackNodes = false;
  std::vector<StartRoadConfig> StartRoadConfigs;
  std::map<int, int> startRoadDict;   // by level
  std::map<int, int> MaxObstacleNum;  // by spawn template, from 1
  std::vector<int> spawnObstacleNum;  // the same as a list
  Ref<Ground> endGround;              // the next piece joins it
  std::shared_ptr<TrackInfo> trackInfo = std::make_shared<TrackInfo>();
  Ref<CharacterControl> characterCtrl;  // who asked last
  bool startChooseRoad = false;
  Ref<SceneObject> nextRoadStartTrans;  // of the chosen branch

 private:
  bool isEndNear();
  float lengthAhead() const;  // of the pieces after the current one, along the road
  int pathOfNewPiece() const;
  void leave(Ref<Ground> to);
  void enter(Ref<Ground>, Ref<CharacterControl>);
  Ref<Ground> pieceOf(Ref<CharacterControl>) const;  // where to look for him first
  void findAgain(Vec3 position, Ref<CharacterControl>);
  void arrive(Ref<Ground>, Ref<CharacterControl>);
  void removeAfter(Ref<Ground>);
  void clearWayBack();
  void movePlayerTo(Ref<SceneObject> start);
  void run(const std::optional<SplineStretch>&);  // none: by lanes
  Ref<Ground> wayBack_;                           // behind the hero when the road was reversed
};

}  // namespace game
