// Fixture with a moving object that can be updated at any frame rate.
#pragma once
#include "game/obstacles/layout/LayoutRecords.h"
#include "game/obstacles/movement/BaseMovePathInfo.h"
#include "game/obstacles/movement/FreeMoves.h"
#include "game/obstacles/movement/LineMoveObstacleAttribute.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/obstacles/movement/ObstacleMoveComponent.h"
#include "game/obstacles/movement/SplineCameraAttribute.h"
#include "game/obstacles/movement/SplineObstacleAttribute.h"
#include "tests/game/run/movement/Track.h"

namespace game {

struct Path : Track {
  Ref<ObstacleMoveComponent> movement = make();

  static Ref<ObstacleMoveComponent> make() {
    auto movement = SceneObject::create("Mover")->add<ObstacleMoveComponent>();
    movement->movableTrans = SceneObject::create("Body", &movement->object());
    return movement;
  }
  template <class T>
  T& use(ObstacleMoveType type, std::shared_ptr<T> MovePath::* field, Ref<ObstacleMoveComponent> on = nullptr) {
    auto& to = on ? *on : *movement;
    to.type = type;
    return *(to.*field = std::make_shared<T>());
  }
  MoveObstacleAttribute& twoPoints(Vec3 end, float speed, bool isLoop) {
    auto& path = use(ObstacleMoveType::两点移动, &MovePath::moveObstacleAttribute);
    path.PointB = end;
    path.Speed = speed;
    path.isLoop = isLoop;
    return path;
  }
  LineMoveObstacleAttribute& square(bool isClosed, bool isLoop) {  // side length 10, speed 5
    auto& path = use(ObstacleMoveType::折线移动, &MovePath::lineMoveObstacleAttribute);
    path.mTransforms = nodes({{0, 0, 0}, {0, 0, 10}, {10, 0, 10}, {10, 0, 0}});
    path.speed = 5;
    path.AutoClose = isClosed;
    path.isLoop = isLoop;
    return path;
  }
  SplineObstacleAttribute& spline(bool isClosed, bool isLoop) {
    auto& path = use(ObstacleMoveType::曲线移动, &MovePath::splineObstacleAttribute);
    path.mTransforms = nodes({{0, 0, 0}, {0, 0, 10}, {10, 0, 10}, {10, 0, 0}});
    path.speed = 5;
    path.AutoClose = isClosed;
    path.isLoop = isLoop;
    return path;
  }
  static PathNodes nodes(const std::vector<Vec3>& places) {
    return buildNodes(*SceneObject::create("Nodes"), places, {});
  }
  void run(float seconds, int rate = 60, bool isMoveBack = false, float speed = 1) {
    Time::delta = 1.f / float(rate);
    for (int i = 0; i < int(std::lround(seconds * float(rate))); ++i) movement->UpdateMove(speed, isMoveBack);
  }
  Vec3 place() const { return movement->movableTrans->position(); }
};

inline void expectNear(Vec3 a, Vec3 b, float off = 0.01f) {
  EXPECT_LT(distance(a, b), off) << a.x << " " << a.y << " " << a.z << " is not " << b.x << " " << b.y << " " << b.z;
}

}  // namespace game
