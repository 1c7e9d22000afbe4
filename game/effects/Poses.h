// A component that rotates its object, and a function that shows the first pose of a clip.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Clip;
class ClipPlayer;
}  // namespace engine

namespace game {

// Puts the object into the clip's first pose without playing the clip. The ClipPlayer must contain the clip.
void showFirstPose(ClipPlayer&, const Clip&);

// Rotates an object. The angle depends only on the game's time, so all copies turn in sync.
class SimpleRotation final : public Component {
 public:
  COMPONENT(SimpleRotation, Component, velocity, rotationVector, mantainOriginalRotation, trans, originalRotation)
  void onStart() override;
  void onFrame() override;
  // The object turns by `velocity` * `rotationVector` degrees per second.
  float velocity = 0;
  Vec3 rotationVector;
  bool mantainOriginalRotation = false;  // whether to add the rotation to the original one
  Ref<SceneObject> trans;
  Quat originalRotation;
};

}  // namespace game
