/*
 * Finds the piece's marker children by name on creation; `EnableStartPoint` does nothing if the
 * start or its collider is missing.
 */
#include "game/spare/spawn/MapNode.h"

#include "engine/physics/Collider.h"

namespace game {

REGISTER(MapNode)

void MapNode::onCreate() {
  StartPoint = object().find("Start");
  EndPoint = object().find("End");
  if (transitionType > 0) EndPoint2 = object().find("End2");
}

void MapNode::EnableStartPoint() {
  if (auto collider = StartPoint ? StartPoint->get<Collider>() : nullptr) collider->setEnabled(true);
}

}  // namespace game
