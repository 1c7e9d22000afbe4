#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class DeadTrigger final : public Component {  // a fall, or a deadly place: once a life
 public:
  COMPONENT(DeadTrigger, Component, rescurrectPoint)
  void onTriggerEnter(Ref<Collider>) override;
  Vec3 GetResurrectPosition() const;
  static void Kill(Ref<DeadTrigger>);  // the player; none: he fell off the road
  Ref<SceneObject> rescurrectPoint;    // none: the road piece's start

 private:
  bool hasCaughtHere();
  Vec3 caughtAt_{INFINITY, 0, 0};  // pools use it again elsewhere
};

}  // namespace game
