// The moves without a path: round a centre, up and down, towards a target.
#pragma once
#include "engine/core/Curve.h"
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"

namespace game {

ENUM(CircleMoveType, 顺时针, 逆时针)  // clockwise as seen from above, or against it

class CircleAttribute final : public BaseObstacleMoveAttribute {
 public:
  RECORD_OF(CircleAttribute, BaseObstacleMoveAttribute, CircleCenter, duration, isLoop, cMoveType, enableMove, radius,
            asixY, movetime, moverot)
  void Reset() override;
  void SetData(const CircleAttribute&);
  void DrawGizmos();

  Vec3 CircleCenter{0, 0, 2};  // from `Self`
  float duration = 10;         // seconds a turn
  bool isLoop = true;
  CircleMoveType cMoveType = CircleMoveType::顺时针;
  bool enableMove = true;
  float radius = 0;     // shown in the editor
  Vec3 asixY{0, 1, 0};  // what a child on the centre spins about
  float movetime = 0;   // into the turn
  float moverot = 0;    // degrees
  Vec3 circlecenter;    // in the world
  Vec3 startVector;     // from the centre to the start

 protected:
  void move(float speedPercent, bool isMoveBack) override;

 private:
  void goTo(Vec3 place);
  void spin(float before);
  void endTurn();
};

class WaveObstacleAttribute final : public BaseObstacleMoveAttribute {  // moves `Self`
 public:
  RECORD_OF(WaveObstacleAttribute, BaseObstacleMoveAttribute, WaterClip, swing)
  void Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) override;
  void SetData(const WaveObstacleAttribute&);
  void GetCurve();  // a curve to begin with

  Curve WaterClip;     // height by time
  float swing = 0.5f;  // carried
  Vec3 TempPos;        // at rest

 protected:
  void move(float speedPercent, bool isMoveBack) override;
};

class MoveToTargetAttribute final : public BaseObstacleMoveAttribute {
 public:
  RECORD_OF(MoveToTargetAttribute, BaseObstacleMoveAttribute, target, speed)
  void Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) override;
  void SetData(const MoveToTargetAttribute&);

  Ref<SceneObject> target;  // the hero, unless another is given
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
