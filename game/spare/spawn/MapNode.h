// Marks where a map piece made by hand begins and ends.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MapNode final : public Component {
 public:
  COMPONENT(MapNode, Component, StartPoint, EndPoint, EndPoint2, ThemeID, ID, transitionType, isCurve, EnableStartPoint)
  Ref<SceneObject> StartPoint, EndPoint;  // the children "Start" and "End"
  Ref<SceneObject> EndPoint2;             // "End2", of a transition
  int ThemeID = 0, ID = 0;
  int transitionType = 0;  // 0: none
  bool isCurve = false;
  void onCreate() override;

  void EnableStartPoint();  // its collider
};

}  // namespace game
