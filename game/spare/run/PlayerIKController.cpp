#include "game/spare/run/PlayerIKController.h"

#include "engine/motion/Animator.h"

namespace game {

REGISTER(PlayerIKController)

void PlayerIKController::onCreate() { animator = get<Animator>(); }

void PlayerIKController::onBonesPosed(int) {
  if (!animator) return;
  auto& reach = animator->leftHand;
  reach.positionWeight = reach.rotationWeight = ikActive ? 0.5f : 0;
  if (!ikActive) return;
  reach.hand = leftHand;
  reach.position = leftHandTargetPostion;
  reach.rotation = leftHandTargetRotation;
}

void PlayerIKController::SetIKState(Vec3 position, Quat rotation) {
  leftHandTargetPostion = position;
  leftHandTargetRotation = rotation;
  ikActive = true;
}

}  // namespace game
