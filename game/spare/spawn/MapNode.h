// Marks the start and end of a handmade road piece.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MapNode final : public Component {
 public:
  COMPONENT(MapNode, Component, StartPoint, EndPoint, EndPoint2, ThemeID, ID, transitionType, isCurve, EnableStartPoint)
  Ref<SceneObject> StartPoint, EndPoint;  // the children "Start" and "End"
  Ref<SceneObject> EndPoint2;             // the child "End2"; set only if `transitionType` is above 0
  int ThemeID = 0, ID = 0;
  int transitionType = 0;
  bool isCurve = false;
  void onCreate() override;

  void EnableStartPoint();  // enables the collider of the start point
};

}  // namespace game
