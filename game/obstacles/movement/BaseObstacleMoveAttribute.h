// Base class for all kinds of movement. The owner, for example an ObstacleMoveComponent or an ObstacleContainer, calls
// `UpdateMove` to move the object. For a SplineCameraAttribute, `UpdateSpline` is called instead.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Timeline;
}

namespace game {

ENUM(ObstacleMoveType, 静态障碍, 两点移动, 原地漂浮, 曲线移动, 向目标移动, 圆形移动, 折线移动, 主相机曲线移动)
// What starts a movement or activates an obstacle's animation: nothing, the hero's distance, contact with the hero, or
// contact with an obstacle. With 无 (nothing), an ObstacleMoveComponent starts immediately.
ENUM(ActiveType, 无, 主角距离, 主角碰撞, 障碍碰撞)
ENUM(LocalMoveType, 相对主角移动, 相对父对象移动)  // whether a local movement is relative to the hero or to the parent

class BaseObstacleMoveAttribute {
 public:
  RECORD(BaseObstacleMoveAttribute, deltatime)
  virtual ~BaseObstacleMoveAttribute() = default;
  // `self` owns the movement. `moveableChild` is the object that moves. Both may be the same object. A
  // WaveObstacleAttribute moves `self` instead, and a SplineCameraAttribute moves the camera.
  virtual void Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) {
    Self = self;
    child = moveableChild;
  }
  // Restarts the movement. A straight path then starts at the object's current position, and a spline at its first
  // node.
  virtual void Reset() {}
  // Moves the object. Call this once per frame. `speedPercent` is a factor; 1 is the normal speed.
  // - If `speedPercent` is negative, an object that is still on its path goes back the way it came. Reaching the start
  //   doesn't count as the end of the path.
  // - If `isMoveBack` is true, the object moves in the opposite direction, and the start counts as the end. Only
  //   MoveObstacleAttribute and SplineObstacleAttribute support this.
  void UpdateMove(float speedPercent = 1, bool isMoveBack = false);

  Ref<SceneObject> Self, child;
  Ref<Timeline> timeline;  // timeline of the moving monster; may be null
  bool useTimeline = false;
  float deltatime = 0;  // length of the current frame in seconds

 protected:
  virtual void move(float /*speedPercent*/, bool /*isMoveBack*/) {}
};

}  // namespace game
