// Leads a model's left hand to a place.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Animator;
}

namespace game {

class PlayerIKController final : public Component {
 public:
  COMPONENT(PlayerIKController, Component, animator, leftHand, ikActive, leftHandTargetPostion, leftHandTargetRotation,
            SetIKState, CloseIK)
  void onCreate() override;
  void onTurnBones(int layer) override;

  void SetIKState(Vec3 position, Quat rotation);  // in the world
  void CloseIK() { ikActive = false; }

  Ref<Animator> animator;
  Ref<SceneObject> leftHand;  // its bone, two below the shoulder's
  bool ikActive = false;
  Vec3 leftHandTargetPostion;
  Quat leftHandTargetRotation;
};

}  // namespace game
