// One way of moving. An ObstacleMoveComponent, a container or a scripted camera owns one and steps it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Timeline;
}

namespace game {

ENUM(ObstacleMoveType, 静态障碍, 两点移动, 原地漂浮, 曲线移动, 向目标移动, 圆形移动, 折线移动, 主相机曲线移动)
ENUM(ActiveType, 无, 主角距离, 主角碰撞, 障碍碰撞)  // what starts a move that is held back
ENUM(LocalMoveType, 相对主角移动, 相对父对象移动)   // a local move rides with the hero, or stays below its parent

class BaseObstacleMoveAttribute {
 public:
  RECORD(BaseObstacleMoveAttribute, deltatime)
  virtual ~BaseObstacleMoveAttribute() = default;
  // `self` carries the movement, `moveableChild` is what moves; they may be the same.
  virtual void Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) {
    Self = self;
    child = moveableChild;
  }
  virtual void Reset() {}  // back to the start
  // One frame. `speedPercent` 1 is the nominal speed; below 0 it retreats the way it came, without ever ending.
  void UpdateMove(float speedPercent = 1, bool isMoveBack = false);

  Ref<SceneObject> Self, child;
  Ref<Timeline> timeline;  // of the monster that moves, if any
  bool useTimeline = false;
  float deltatime = 0;  // of this step

 protected:
  virtual void move(float /*speedPercent*/, bool /*isMoveBack*/) {}
};

}  // namespace game
