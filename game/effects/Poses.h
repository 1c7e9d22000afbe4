// Turning things, and the first pose of a clip.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Clip;
class ClipPlayer;
}  // namespace engine

namespace game {

void showFirstPose(ClipPlayer&, const Clip&);  // and play nothing; the player knows the clip

class SimpleRotation final : public Component {  // turns by the game's time: all at the same angle
 public:
  COMPONENT(SimpleRotation, Component, velocity, rotationVector, mantainOriginalRotation, trans, originalRotation)
  void onStart() override;
  void onFrame() override;
  float velocity = 0;                    // by this and
  Vec3 rotationVector;                   // these degrees a second
  bool mantainOriginalRotation = false;  // from how it stood
  Ref<SceneObject> trans;
  Quat originalRotation;
};

}  // namespace game
