#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// A trigger that kills the hero, such as a pit. It has no effect on a hero who is already falling to his death.
class DeadTrigger final : public Component {
 public:
  COMPONENT(DeadTrigger, Component, rescurrectPoint)
  void onTriggerEnter(Ref<Collider>) override;
  Vec3 GetResurrectPosition() const;
  // Kills the hero; call it with null if he fell off the road without touching a trigger.
  static void Kill(Ref<DeadTrigger>);
  Ref<SceneObject> rescurrectPoint;  // where the hero is revived; by default at the start of the road piece

 private:
  bool hasKilledHere();                    // whether the trigger has already killed the hero at its current position
  Vec3 lastKillPosition_{INFINITY, 0, 0};  // position of the trigger; road pieces are reused at other positions
};

}  // namespace game
