// Movements without a path: around a centre, up and down, and towards a target.
#pragma once
#include "engine/core/Curve.h"
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"

namespace game {

ENUM(CircleMoveType, 顺时针, 逆时针)  // clockwise or anticlockwise, as seen from below

class CircleAttribute final : public BaseObstacleMoveAttribute {
 public:
  RECORD_OF(CircleAttribute, BaseObstacleMoveAttribute, CircleCenter, duration, isLoop, cMoveType, enableMove, radius,
            asixY, movetime, moverot)
  void Reset() override;
  void SetData(const CircleAttribute&);
  void DrawGizmos();

  Vec3 CircleCenter{0, 0, 2};  // offset from `Self` along the world axes
  float duration = 10;         // seconds per revolution
  bool isLoop = true;
  CircleMoveType cMoveType = CircleMoveType::顺时针;
  bool enableMove = true;
  float radius = 0;     // only used for drawing
  Vec3 asixY{0, 1, 0};  // the axis around which the child spins if it is at the centre
  float movetime = 0;   // seconds since the current revolution began
  float moverot = 0;    // degrees covered in the current revolution
  Vec3 circlecenter;    // in world space
  Vec3 startVector;     // vector from the centre to the starting point

 protected:
  void move(float speedPercent, bool isMoveBack) override;

 private:
  void moveChildTo(Vec3 place);
  void spin(float before);
  void endRevolution();
};

class WaveObstacleAttribute final : public BaseObstacleMoveAttribute {  // moves `Self` up and down
 public:
  RECORD_OF(WaveObstacleAttribute, BaseObstacleMoveAttribute, WaterClip, swing)
  void Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) override;
  void SetData(const WaveObstacleAttribute&);
  void GetCurve();  // creates a default curve

  Curve WaterClip;     // height above the rest position over time
  float swing = 0.5f;  // not used
  Vec3 TempPos;        // local rest position

 protected:
  void move(float speedPercent, bool isMoveBack) override;
};

class MoveToTargetAttribute final : public BaseObstacleMoveAttribute {
 public:
  RECORD_OF(MoveToTargetAttribute, BaseObstacleMoveAttribute, target, speed)
  void Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) override;
  void SetData(const MoveToTargetAttribute&);

  Ref<SceneObject> target;  // the hero by default
  float speed = 0;

 protected:
  void move(float speedPercent, bool isMoveBack) override;
};

struct MoveToTargetFieldInfo {
  RECORD(MoveToTargetFieldInfo, moveSpeed)
  float moveSpeed = 0;
  static std::shared_ptr<MoveToTargetFieldInfo> CreateFieldInfo(const MoveToTargetAttribute&);
  void GetData(const MoveToTargetAttribute& from) { moveSpeed = from.speed; }
  void SetData(MoveToTargetAttribute& to) const { to.speed = moveSpeed; }
};

}  // namespace game
