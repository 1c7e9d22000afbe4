// Builds the road ahead of the hero and tracks which road piece he is on. RoadSupply chooses the next piece, and
// RoadPosition finds positions on the road.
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
  static Ref<GroundManager> Instance();  // returns null if the scene has none
  static bool isRoadReversed();          // returns false if there is no GroundManager
  GroundManager();
  ~GroundManager() override;
  void onCreate() override;
  void onFrame() override;  // adds a road piece when the hero nears the end of the road

  // ---- The pieces of the road ----
  void Initialize();  // called at the start of the run
  void AddNextRoad();
  void RemoveNextGround();                    // removes all road pieces after the current one
  void ResetNextMapByChangeTrack();           // moves the next pieces so that they join the end of the current path
  void ReverseMoveDirection(bool isReverse);  // continues the road from the other end of the current piece
  // Jumps to entry `mapId` of the map plan's scene list `sceneId` (see MapContent.h). Both are counted from 1. If
  // `changeCurGround` is true, the entry's road piece replaces the current one. Otherwise, it is skipped. Then the road
  // continues with the rest of the plan.
  void ChangeCurGroundByConfig(int sceneId, int mapId, bool changeCurGround);
  // Continues the road on a branch of a fork. `roadid` is counted from 0.
  void CreateTheChooseRoad(Ref<SceneObject> nextRoadStartTrans, Vec3 dir, int roadid);
  void EnterRainbowRoad(bool isEnter);
  void MoveToRoadStart();  // moves the hero to the start of the newest road piece
  void MoveToCurGroundStart();

  // ---- Positions of runners ----
  // Returns a shared record that is overwritten by the next call. If the position isn't on the road, it describes the
  // nearest segment. `changeCurGround` is ignored.
  std::shared_ptr<TrackInfo> GetMoveDirection(Vec3 position, bool changeCurGround, Ref<CharacterControl> characterCtrl);
  bool GetMoveDirectionByGround(Vec3 position, Ref<Ground> ground, Ref<CharacterControl> characterCtrl);
  // Returns whether there is ground between 10 m above and 90 m below the position. `ground` is ignored.
  bool InGround(Ref<Ground> ground, Vec3 position) const;
  std::shared_ptr<TrackInfo> GetLastTrackInfo() const { return trackInfo; }
  bool IsAhead(Ref<Ground> piece) const;  // also true for the current road piece
  // Returns the road piece after the last node of the given piece. On a reversed road, it is the piece that the hero
  // came from, or null if he changed direction on the given piece.
  static Ref<Ground> pieceAfterLastNode(const Ground&);
  bool IsGapAhead(Vec3 from, float way) const;  // `from` must be on the current road piece
  void ChangeCurGround(Ref<Ground> ground, bool changeCurGround);
  void EnterNewGround(Ref<Ground> ground, bool changeCurGround);  // called when the hero enters a branch of a fork
  void ResetTrackID(Vec3 pos, const TrackInfo& trackInfo);
  float GetDistanceByRoad(Vec3 /*playerPos*/, Vec3 /*targetPos*/) const { return 0; }

  // ---- Switching the hero between lanes and splines ----
  void ChangeCharaterState(int waypointIndex);  // switches to a spline or to lanes, depending on the segment
  void CheckSplineState(int waypointIndex);     // only switches to a spline, not to lanes
  void ChangeCurGroundFromSpline();             // called at the end of a spline section

  // ---- Settings ----
  void SetDifficultyLevel(int level);  // counted from 1
  void CheckCameraState();             // shows the sky when theme 1 begins and fog when theme 2 begins
  bool IsBuildStatic() const;

  // ---- Maximum number of obstacles of each kind on one road piece (see ObstacleDemand.h) ----
  void GetSceneAssetInfo();
  void GetMapAssetInfo(Ref<MapRandom> mapRandom, std::vector<int>& spawnObstacleNum);
  const std::vector<int>& GetSpawnObstacleNumber() const { return spawnObstacleNum; }

  static inline Ref<GroundManager> instance;
  Ref<SceneObject> FirstGround;  // part of the scene; destroyed after the hero has left it
  Ref<Ground> newMapGround;      // the newest road piece
  int SceneID = 0;               // last theme that `CheckCameraState` has handled; reset after the rainbow road
  // Squared distance from the hero at which old road pieces are removed.
  static inline float AddNextMapDistance = 80000;
  bool isReverse = false;  // true while the hero runs backwards
  Ref<Ground> curGround;   // the road piece that the hero is on
  int speedID = 0;         // the difficulty, counted from 0
  Ref<SceneObject> playerTrans;
  uint32_t groundLayer = 0;  // layer mask
  bool isBuildStatic = false;
  Ref<Spline> spline;        // the spline that the hero follows or last followed
  int splineStartIndex = 0;  // index of the path node where the spline starts
  // Distance to the end of the road at which a road piece is added. On a reversed road, it is always about 70.
  float RoadAddDistance = 350;
  bool ShowTrackNodes = false;
  std::vector<StartRoadConfig> StartRoadConfigs;
  // For each level ID, which of `StartCGCtrl::startRoads` the opening cutscene shows, counted from 1. The default is
  // the number of the map plan's first theme.
  std::map<int, int> startRoadDict;
  // For each obstacle (by its number in SpawnManager), the maximum number of copies on one road piece.
  std::map<int, int> MaxObstacleNum;
  std::vector<int> spawnObstacleNum;  // `MaxObstacleNum` as a list; only for endless runs
  Ref<Ground> endGround;              // the next road piece is joined to this one
  std::shared_ptr<TrackInfo> trackInfo = std::make_shared<TrackInfo>();
  Ref<CharacterControl> characterCtrl;  // the runner that was last passed to `GetMoveDirection`
  bool startChooseRoad = false;
  Ref<SceneObject> nextRoadStartTrans;  // start of the chosen branch

 private:
  bool isRoadEndNear();
  float lengthAhead() const;  // length of the road pieces after the current one
  int pathForNewPiece() const;
  void leave(Ref<Ground> to);
  void enter(Ref<Ground>, Ref<CharacterControl>);
  Ref<Ground> firstPieceToSearch(Ref<CharacterControl>) const;  // the road piece where the search for the runner starts
  void searchWholeRoad(Vec3 position, Ref<CharacterControl>);
  void arrive(Ref<Ground>, Ref<CharacterControl>);
  void removePiecesAfter(Ref<Ground>);
  void removePiecesBeforeReversal();
  void movePlayerTo(Ref<SceneObject> start);
  // Makes the hero follow this section's spline, or run in lanes if there is no section.
  void run(const std::optional<SplineStretch>&);
  Ref<Ground> pieceBeforeReversal_;  // the road piece that the hero came from when he last changed direction
};

}  // namespace game
