#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// A trigger that kills the hero, such as a pit. It has no effect after the end of the level or on a hero who is already
// falling to his death.
class DeadTrigger final : public Component {
 public:
  COMPONENT(DeadTrigger, Component, rescurrectPoint)
  void onTriggerEnter(Ref<Collider>) override;
  Vec3 GetResurrectPosition() const;
  // Kills the hero; call it with null if he fell off the road without touching a trigger.
  static void Kill(Ref<DeadTrigger>);
  Ref<SceneObject> rescurrectPoint;  // where the hero is revived; if null, at the start of the road piece
};

}  // namespace game
