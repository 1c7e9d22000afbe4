// An invisible carrier in a layout: the obstacles and triggers that name its id travel with it, once the hero has come
// near or has touched its box.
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
  void Init();                                               // back to its start, where it waits
  void AddChildInSplineMode();                               // what travels along a spline; once
  void UpdateLate();

  int containerId = 0;  // from 1
  ObstacleContainerType type{};
  std::shared_ptr<MoveObstacleAttribute> moveObstacleAttribute;
  std::shared_ptr<SplineObstacleAttribute> splineObstacleAttribute;
  Ref<SceneObject> trans;
  bool enabled = false;  // it moves; not the component's own switch
  Ref<SceneObject> Child;
  bool needDestroyWhenMoveEnd = false;  // it goes with all that it carries

 private:
  PathMoveAttribute& attribute() const;  // of its type
  void prepare();
  void start();
  bool isDue(const HeroView&) const;
  void drawPath() const;
};

}  // namespace game
