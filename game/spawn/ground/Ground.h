// A road piece. It has one or more paths side by side, numbered from 1. One of them is the current path. GroundManager
// joins the pieces to form the road.
#pragma once
#include <array>
#include <functional>
#include <map>
#include <optional>

#include "engine/core/Names.h"
#include "game/spawn/ground/TrackInfo.h"

namespace game {

class CharacterControl;
class Obstacles;
enum class BuildLoadType : int;

class Ground final : public Component {
 public:
  COMPONENT(Ground, Component, isSpline, RoadWidth, moveSpeed, speeds, needResetObjects, trackNode, trackNodes,
            trackChunks, keepRoadIDs, isOld, isInScene, preGround, nextGround, waypoints, startNodeId, roadID,
            defaultRoadID, curRoadID, preRoadID, sceneID, obstacleID, buildID, SceneID, SceneMapId, key, obstacles,
            start, keepRoadID, buildLoadType, isDefaultChanged, isStartPos, dontDestroy, endPathID, Speed, StartPoint,
            EndPoint, DefaultStartPoint, DefaultEndPoint, Reset, ResetRoad, SetTrackNode, SetDefaultTrackNode,
            OnReverse, GetWaypointIndex, SetOldFlag, CheckOutScene, HideGround, InitRoadLine)
  using SplineSection = std::array<int, 3>;  // indices of the first and last waypoints, then an unused 0
  void onCreate() override { curRoadID = -1; }

  // ---- Start and end of the current path, and where neighbours are joined ----
  Ref<SceneObject> StartPoint() const { return trackNode.empty() ? nullptr : trackNode.front(); }
  Ref<SceneObject> EndPoint() const { return trackNode.empty() ? nullptr : trackNode.back(); }
  Ref<SceneObject> EntryPoint() const;  // the end where the hero enters the piece
  void SetStartPoint(Ref<SceneObject>);
  void SetEndPoint(Ref<SceneObject>);
  Ref<SceneObject> DefaultStartPoint() const;
  Ref<SceneObject> DefaultEndPoint() const;
  float Speed() const;  // running speed at the current difficulty

  // ---- Paths ----
  void Reset(int defaultRoadID);  // switches to the given path; if `keepRoadID` is set, the next piece switches as well
  void ResetRoad();               // switches to the default path
  void SetTrackNode(int roadID);
  void SetDefaultTrackNode(int pathId);
  void OnReverse() { ResetStartNodeId(); }
  void ResetStartNodeId();
  static bool IsBreakPoint(Vec3 A, Vec3 B, Vec3 C);  // returns true if the road turns sharply at B and hardly rises

  // ---- Positions on the current path ----
  // Finds the segment of the current path that contains `pos`, and describes the position in `trackInfo`. The search
  // starts where the runner was last found and continues in the running direction. Returns false if nothing is found.
  bool MoveDirection(Vec3 pos, TrackInfo& trackInfo, Ref<CharacterControl> characterCtrl);
  // Follows the current path from this position in the running direction. Every metre, calls `isEnough` with the
  // position of the floor, or with nullopt if there is a hole. Stops when `isEnough` returns true.
  void ScanFloorAhead(Vec3 from, const std::function<bool(std::optional<Vec3>)>& isEnough) const;
  std::optional<Vec3> findFloorAfter(Vec3 hole) const;  // returns a position beyond the hole where the hero can stand
  int GetWaypointIndex(Vec3 pos) const;                 // returns the segment, or -1 if the position isn't on the path
  void SetTrackInfo(int id, Vec3 pos, TrackInfo& trackInfo, Ref<CharacterControl> characterCtrl);
  void ResetTrackID(Vec3 pos, const TrackInfo& trackInfo);  // sets the hero's lane to the one at this position
  static int LaneAt(Vec3 pos, const TrackInfo& trackInfo);  // -1 left, 0 middle, 1 right
  // Returns the spline section that contains this segment. Returns null if there is none, and also for the last segment
  // of a section, where the run along the spline ends.
  const SplineSection* GetSplineNodesInfo(int waypointIndex) const;

  // ---- Removal after the hero has left the piece far behind ----
  void SetOldFlag(bool isOld);
  void CheckOutScene();
  void HideGround();

  // ---- For creating pieces ----
  void InitRoadLine();  // creates the paths from markers named "Lines/Line1/Point1" …
  void ReverseTrackNode();
  void RotTrackNode();
  void InitLocalWayPointsPoses();
  const std::vector<Vec3>& GetLocalWayPointsPoses(int i) const { return localwayPointsPoses.at(size_t(i)); }
  const std::vector<float>& GetWayPointDistances();  // for each node of path 1, the distance from the previous node
  void DrawPaths() const;                            // draws the paths in the editor's scene view
  void DrawSpline(const std::vector<Ref<SceneObject>>& points) const;

  // Whether the hero follows a spline instead of lanes after entering the road piece from a fork.
  bool isSpline = false;
  static inline float RoadWidth = 5;  // half the road's width; waypoints can have their own value
  float moveSpeed = 0;
  // Running speeds by difficulty, for handmade road pieces. If there is none for the difficulty, `moveSpeed` is used.
  std::vector<float> speeds;
  std::vector<Ref<SceneObject>> needResetObjects;        // `ResetRoad` sends them the message "Reset"
  std::vector<Ref<SceneObject>> trackNode;               // nodes of the current path
  std::vector<GroundTrackNode> trackNodes;               // path 1 comes first
  std::vector<std::vector<TrackChunkInfo>> trackChunks;  // one list for each path
  // For each path, the number of the path that continues it on the next road piece; 0 if the number stays the same.
  std::vector<int> keepRoadIDs;
  bool isOld = false;  // set when the road piece no longer lies ahead of the hero
  bool isInScene = false;
  Ref<Ground> preGround, nextGround;     // `nextGround` comes next in the running direction
  std::vector<TrackWaypoint> waypoints;  // waypoints of the current path
  int startNodeId = 0;                   // node where the hero was last found; the next search starts there
  int roadID = 1;                        // path passed to the last `Reset`; used to look up spline sections
  int defaultRoadID = 1;
  std::vector<bool> roadBreakPoint;  // for each node, whether the road turns sharply at the next one
  int curRoadID = -1;
  int preRoadID = 1;  // current path of the previous road piece when this one was added
  std::map<int, std::vector<SplineSection>> splineSegmentInfo;  // where the hero follows a spline, by path number
  int sceneID = 0, obstacleID = 0, buildID = 0;  // numbers of the theme, the obstacle layout and the scenery layout
  int SceneID = 0, SceneMapId = 0;  // `MapRandom::SceneID` and `MapRandom::SceneMapId` when the piece was added
  std::string key;
  Ref<Obstacles> obstacles;  // manages the piece's obstacle and scenery layouts; may be null
  Ref<SceneObject> start;
  bool keepRoadID = false;  // whether paths continue on the next road piece as specified by `keepRoadIDs`
  BuildLoadType buildLoadType{};
  bool isDefaultChanged = false;  // whether changing the current path also changes the default path
  bool isStartPos = false;
  bool dontDestroy = false;  // whether to keep the road piece after the hero has left it
  int endPathID = 0;         // if above 0, the next road piece is joined to path `endPathID` + 1
  int SplineStep = 50;
  std::vector<std::vector<Vec3>> localwayPointsPoses;
  std::vector<float> wayPointDistances;

 private:
  void replaceNode(size_t i, Ref<SceneObject>);  // replaces a node of the current path
  void usePath(int path);
  int firstNodeToSearch(Ref<CharacterControl>) const;
  int findSegment(Vec3 pos, int start) const;  // returns -1 if the position isn't on a segment
  int findSegmentBackwards(Vec3 pos, int start) const;
  int findNearestSegment(Vec3 pos, int start, int step) const;
  bool isInSegment(int i, Vec3 pos) const;  // only for segments that are followed by another one
  bool isSharpTurnAfter(int node) const {
    return node >= 0 && size_t(node) < roadBreakPoint.size() && roadBreakPoint[size_t(node)];
  }
  float halfWidth(int node) const;
  Vec3 nodePosition(int node) const { return trackNode[size_t(node)]->position(); }
};

}  // namespace game
