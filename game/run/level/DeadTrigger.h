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
  // Where the hero is revived after his first death at this trigger. If null, he is revived at the start of the road
  // piece.
  Ref<SceneObject> rescurrectPoint;

 private:
  // Records a kill and returns whether the trigger had killed the hero before. An earlier kill at another position
  // doesn't count, because the road piece has been reused since.
  bool recordKill();
  Vec3 lastKillPosition_{INFINITY, 0, 0};  // position of the trigger when it last killed the hero
};

}  // namespace game
