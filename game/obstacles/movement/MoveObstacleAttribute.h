// Between two points, there and back, or in one jump to a target.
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
  void GetTotalDis();  // measures the way again
  void InitParaCurveMoveAttri();

  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&, Ref<SceneObject> owner);
  void Deserialize(const ObstacleContainerFieldInfo&);
  void DeSerialize(const BaseMovePathInfoData&, Ref<SceneObject> owner);
  void SetData(const MoveObstacleAttribute&);
  void DrawGizmos(Ref<SceneObject> moved);

  Vec3 PointA{0, 0, 2};   // as records store it: motion doesn't use it
  Vec3 PointB{0, 0, -2};  // the way's end from `Self`, in its axes
  Vec3 pointA, pointB;    // of the current motion: in the world, or with `isLocal` within the parent
  float Speed = 3;
  float RoationSmooth = 5;  // how fast it turns to where it goes; 0: not at all
  bool enableMove = true;

  // ---- The jump ----
  bool useParaCurveMove = false;
  Ref<SceneObject> paraTarget;
  Vec3 paraTargetPos;
  float paraCurveMoveTime = 2;  // seconds
  float upspeed = 10;           // at first, along the child's up axis
  float Timer = 0;

 protected:
  float pathSpeed() const override { return Speed; }
  float pathLength() const override { return totalLength; }
  float reached() const override;
  float wayLeft(bool toEnd) const override;
  void walk(float length, bool toEnd) override;
  void move(float speedPercent, bool isMoveBack) override;
  void place(float seconds, float speedPercent) override;

 private:
  void jump(float speedPercent, bool isMoveBack);
  Vec3 jumpPlace(float time) const;
  Vec3 childPlace() const;
  Vec3 TempPos;                          // where the jump began
  Vec3 paraCurveMoveV, paraCurveMoveGV;  // its velocity at first, and its fall
  float totalLength = 0;
};

struct MoveObstacleFieldInfo {
  RECORD(MoveObstacleFieldInfo, activeDistance, activeType, moveSpeed, moveStart, moveEnd, PointA, PointB,
         rotationSmooth, isLoop, isLocal)
  float activeDistance = 0;
  int activeType = 0;  // carried
  float moveSpeed = 0;
  Vec3 moveStart, moveEnd, PointA, PointB;
  float rotationSmooth = 0;
  bool isLoop = false, isLocal = false;
  static std::shared_ptr<MoveObstacleFieldInfo> CreateFieldInfo(const MoveObstacleAttribute&);
  void GetData(const MoveObstacleAttribute&);
  void SetData(MoveObstacleAttribute&) const;
};

}  // namespace game
