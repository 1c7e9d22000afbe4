// Base class for all kinds of movement. The owner, for example an ObstacleMoveComponent or an ObstacleContainer, calls
// `UpdateMove` in every frame. Only SplineCameraAttribute has a function of its own for this.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Timeline;
}

namespace game {

ENUM(ObstacleMoveType, 静态障碍, 两点移动, 原地漂浮, 曲线移动, 向目标移动, 圆形移动, 折线移动, 主相机曲线移动)
// What starts a movement or activates an obstacle's animation. With 无, an ObstacleMoveComponent starts immediately.
ENUM(ActiveType, 无, 主角距离, 主角碰撞, 障碍碰撞)
ENUM(LocalMoveType, 相对主角移动, 相对父对象移动)  // whether a local movement is relative to the hero or to the parent

class BaseObstacleMoveAttribute {
 public:
  RECORD(BaseObstacleMoveAttribute, deltatime)
  virtual ~BaseObstacleMoveAttribute() = default;
  // `self` owns the movement. `moveableChild` is the object that moves, except with 原地漂浮, which moves `self`. They
  // may be the same.
  virtual void Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) {
    Self = self;
    child = moveableChild;
  }
  // Restarts the movement. A straight path (两点移动, 折线移动) then begins where the object is, and a spline at its
  // first node.
  virtual void Reset() {}
  // Moves the object. Call this once per frame. `speedPercent` is a factor; 1 is the normal speed. If it is negative,
  // the object goes back the way it came, and reaching the start doesn't count as the end of the path. With 两点移动,
  // an object that has already reached the end stays there, unless it jumped. If `isMoveBack` is true, the object moves
  // towards the start of the path, which then counts as its end (only with 两点移动 and 曲线移动).
  void UpdateMove(float speedPercent = 1, bool isMoveBack = false);

  Ref<SceneObject> Self, child;
  Ref<Timeline> timeline;  // timeline of the moving monster; may be null
  bool useTimeline = false;
  float deltatime = 0;  // length of this step in seconds

 protected:
  virtual void move(float /*speedPercent*/, bool /*isMoveBack*/) {}
};

}  // namespace game
