// A piece of the road. It has one path or several side by side, numbered from 1, of which one is current, and
// it hangs between its neighbours in the chain that GroundManager keeps.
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
  using SplineSection = std::array<int, 3>;  // first waypoint, last waypoint, 0
  void onCreate() override { curRoadID = -1; }

  // ---- Where it begins and ends: on the current path, and where its neighbours join it ----
  Ref<SceneObject> StartPoint() const { return trackNode.empty() ? nullptr : trackNode.front(); }
  Ref<SceneObject> EndPoint() const { return trackNode.empty() ? nullptr : trackNode.back(); }
  Ref<SceneObject> EntryPoint() const;  // the one of them that a runner comes to first
  void SetStartPoint(Ref<SceneObject>);
  void SetEndPoint(Ref<SceneObject>);
  Ref<SceneObject> DefaultStartPoint() const;
  Ref<SceneObject> DefaultEndPoint() const;
  float Speed() const;  // at which it is run, by the difficulty

  // ---- Paths ----
  void Reset(int defaultRoadID);  // onto that path; with `keepRoadID` the next pieces follow
  void ResetRoad();               // onto the default path
  void SetTrackNode(int roadID);
  void SetDefaultTrackNode(int pathId);
  void OnReverse() { ResetStartNodeId(); }
  void ResetStartNodeId();
  static bool IsBreakPoint(Vec3 A, Vec3 B, Vec3 C);  // does the road turn sharply at B?

  // ---- Places on the current path ----
  // Looks on from where the last place was found, in the direction of running; false if it isn't there.
  bool MoveDirection(Vec3 pos, TrackInfo& trackInfo, Ref<CharacterControl> characterCtrl);
  // The floor of each metre of the current path behind that place, in the direction of running, until `isEnough`.
  void FollowFloor(Vec3 from, const std::function<bool(std::optional<Vec3>)>& isEnough) const;
  std::optional<Vec3> FloorBehind(Vec3 hole) const;  // where the current path can be stood on again
  int GetWaypointIndex(Vec3 pos) const;              // of the segment; -1 beside the path
  void SetTrackInfo(int id, Vec3 pos, TrackInfo& trackInfo, Ref<CharacterControl> characterCtrl);
  void ResetTrackID(Vec3 pos, const TrackInfo& trackInfo);  // puts the player on the lane that he is over
  static int LaneAt(Vec3 pos, const TrackInfo& trackInfo);  // by the player's lanes: -1 left, 0, 1
  // By the segment's number. Null outside the spline sections, and on the last segment of one that is run.
  const SplineSection* GetSplineNodesInfo(int waypointIndex) const;

  // ---- Its end: it goes back to its pool once the hero has left it far behind ----
  void SetOldFlag(bool isOld);
  void CheckOutScene();
  void HideGround();

  // ---- For those who make pieces ----
  void InitRoadLine();  // paths from the markers "Lines/Line1/Point1" …
  void ReverseTrackNode();
  void RotTrackNode();
  void InitLocalWayPointsPoses();
  const std::vector<Vec3>& GetLocalWayPointsPoses(int i) const { return localwayPointsPoses.at(size_t(i)); }
  const std::vector<float>& GetWayPointDistances();  // of path 1, each from the node before
  void DrawPaths() const;                            // into the view of a scene being edited
  void DrawSpline(const std::vector<Ref<SceneObject>>& points) const;

  bool isSpline = false;              // all of it is run as a spline
  static inline float RoadWidth = 5;  // half of it
  float moveSpeed = 0;
  std::vector<float> speeds;                             // by difficulty, for pieces made by hand; before `moveSpeed`
  std::vector<Ref<SceneObject>> needResetObjects;        // are sent "Reset" by ResetRoad
  std::vector<Ref<SceneObject>> trackNode;               // of the current path
  std::vector<GroundTrackNode> trackNodes;               // path 1 is the first
  std::vector<std::vector<TrackChunkInfo>> trackChunks;  // by path
  std::vector<int> keepRoadIDs;  // by path: the next piece's path that it leads onto; 0: the same
  bool isOld = false;            // the hero has left it
  bool isInScene = false;
  Ref<Ground> preGround, nextGround;     // next: in the direction of running
  std::vector<TrackWaypoint> waypoints;  // of the current path
  int startNodeId = 0;                   // where the runner who moves the road on was found last
  int roadID = 1;                        // the path of the last `Reset`: its spline sections count
  int defaultRoadID = 1;
  std::vector<bool> roadBreakPoint;  // by node: a sharp turn at the following one
  int curRoadID = -1;
  int preRoadID = 1;                                            // the path before it, when it was attached
  std::map<int, std::vector<SplineSection>> splineSegmentInfo;  // by path
  int sceneID = 0, obstacleID = 0, buildID = 0;                 // as its entry in the map plan says
  int SceneID = 0, SceneMapId = 0;                              // where the plan stood
  std::string key;
  Ref<Obstacles> obstacles;  // what stands on it; may be none
  Ref<SceneObject> start;
  bool keepRoadID = false;  // paths lead on into the next piece by `keepRoadIDs`
  BuildLoadType buildLoadType{};
  bool isDefaultChanged = false;  // the current path becomes the default one
  bool isStartPos = false;
  bool dontDestroy = false;  // stays when it is old
  int endPathID = 0;         // from 1 on: where the next piece joins, a path counted from 0
  int SplineStep = 50;
  std::vector<std::vector<Vec3>> localwayPointsPoses;
  std::vector<float> wayPointDistances;

 private:
  void replaceNode(size_t i, Ref<SceneObject>);  // of the current path
  void usePath(int path);
  int searchStart(Ref<CharacterControl>) const;
  int findSegment(Vec3 pos, int start) const;  // -1 if there is none
  int findSegmentBack(Vec3 pos, int start) const;
  int findBetweenAreas(Vec3 pos, int start, int step) const;
  bool isInMiddleSegment(int i, Vec3 pos) const;  // of one with another behind it
  bool turnsSharply(int node) const {
    return node >= 0 && size_t(node) < roadBreakPoint.size() && roadBreakPoint[size_t(node)];
  }
  float halfWidth(int node) const;
  Vec3 nodeAt(int node) const { return trackNode[size_t(node)]->position(); }
};

}  // namespace game
