// Moves an object from one point to another, once or back and forth, or makes it jump to a target.
#pragma once
#include "game/obstacles/movement/PathMoveAttribute.h"

namespace game {

struct BaseMovePathInfoData;
struct ObstacleComponentFieldInfo;
struct ObstacleContainerFieldInfo;

class MoveObstacleAttribute final : public PathMoveAttribute {
 public:
  RECORD_OF(MoveObstacleAttribute, PathMoveAttribute, PointA, PointB, pointA, pointB, Speed, RoationSmooth, enableMove,
            useParaCurveMove, paraTarget, paraCurveMoveTime, upspeed, Timer)
  MoveObstacleAttribute() { isLoop = true; }
  void Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) override;
  void Reset() override;
  void GetTotalDis();  // sets `totalLength` to the distance between `Self` and `pointB`
  void InitParaCurveMoveAttri();

  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&, Ref<SceneObject> owner);
  void Deserialize(const ObstacleContainerFieldInfo&);
  void DeSerialize(const BaseMovePathInfoData&, Ref<SceneObject> owner);
  void SetData(const MoveObstacleAttribute&);
  void DrawGizmos(Ref<SceneObject> moved);

  Vec3 PointA{0, 0, 2};   // unused, but stored in road files
  Vec3 PointB{0, 0, -2};  // the end point relative to `Self` or, if `isLocal` is set, to the parent
  // The current start and end points, in world space or, if `isLocal` is set, relative to the parent.
  Vec3 pointA, pointB;
  float Speed = 3;
  float RoationSmooth = 5;  // how fast the object turns to face its destination; 0 if it doesn't turn
  bool enableMove = true;

  // ---- The jump ----
  bool useParaCurveMove = false;
  Ref<SceneObject> paraTarget;
  Vec3 paraTargetPos;
  float paraCurveMoveTime = 2;  // duration of the jump in seconds
  float upspeed = 10;           // the object's initial speed along its own up axis
  float Timer = 0;

 protected:
  float pathSpeed() const override { return Speed; }
  float pathLength() const override { return totalLength; }
  float progress() const override;
  float distanceLeft(bool toEnd) const override;
  void walk(float length, bool toEnd) override;
  void move(float speedPercent, bool isMoveBack) override;
  void place(float seconds, float speedPercent) override;

 private:
  void jump(float speedPercent, bool isMoveBack);
  Vec3 jumpPosition(float time) const;
  Vec3 childPosition() const;
  Vec3 TempPos;                          // where the jump began
  Vec3 paraCurveMoveV, paraCurveMoveGV;  // initial velocity and gravity of the jump
  float totalLength = 0;
};

struct MoveObstacleFieldInfo {
  RECORD(MoveObstacleFieldInfo, activeDistance, activeType, moveSpeed, moveStart, moveEnd, PointA, PointB,
         rotationSmooth, isLoop, isLocal)
  float activeDistance = 0;
  int activeType = 0;  // not used
  float moveSpeed = 0;
  Vec3 moveStart, moveEnd, PointA, PointB;
  float rotationSmooth = 0;
  bool isLoop = false, isLocal = false;
  static std::shared_ptr<MoveObstacleFieldInfo> CreateFieldInfo(const MoveObstacleAttribute&);
  void GetData(const MoveObstacleAttribute&);
  void SetData(MoveObstacleAttribute&) const;
};

}  // namespace game
