// Moves and turns the left hand of a model halfway towards a target.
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
  void onBonesPosed(int layer) override;

  void SetIKState(Vec3 position, Quat rotation);  // in world space
  void CloseIK() { ikActive = false; }

  Ref<Animator> animator;
  Ref<SceneObject> leftHand;  // its parent must be the forearm, whose parent must be the upper arm
  bool ikActive = false;
  Vec3 leftHandTargetPostion;
  Quat leftHandTargetRotation;
};

}  // namespace game
