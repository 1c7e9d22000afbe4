// An invisible object in a layout. It starts to move when the hero comes near or touches its box, and carries the
// obstacles and triggers whose records contain its ID. It only carries pickups if it moves between two points.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/obstacles/layout/LayoutRecords.h"

namespace game {

class PathMoveAttribute;
struct HeroView;

class ObstacleContainer final : public Component {
 public:
  COMPONENT(ObstacleContainer, Component, containerId, type, trans, Child, needDestroyWhenMoveEnd, Init,
            AddChildInSplineMode)
  ObstacleContainer();
  void onStart() override;
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;

  void Deserialize(const ObstacleContainerFieldInfo&);
  std::shared_ptr<ObstacleContainerFieldInfo> Serialized();  // for the level editor
  // Stops the movement and waits for the hero. A child that moves along a spline returns to the container. A container
  // that moves between two points stays where it is, unless `Deserialize` has moved it back.
  void Init();
  void AddChildInSplineMode();  // creates the child that moves along a spline, unless it already exists
  void UpdateLate();

  int containerId = 0;  // IDs start at 1
  ObstacleContainerType type{};
  std::shared_ptr<MoveObstacleAttribute> moveObstacleAttribute;
  std::shared_ptr<SplineObstacleAttribute> splineObstacleAttribute;
  Ref<SceneObject> trans;
  bool enabled = false;  // true once the movement has started; independent of `isEnabled()`
  Ref<SceneObject> Child;
  bool needDestroyWhenMoveEnd = false;  // whether to destroy the container and everything in it at the end of the path

 private:
  PathMoveAttribute& attribute() const;  // returns the movement that matches `type`
  void prepare();
  void start();
  bool shouldStart(const HeroView&) const;
  void drawPath() const;
};

}  // namespace game
