// Plays the sounds of the hero's footsteps and landings.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class AudioClip;
}

namespace game {

class Footsteps final : public Component {
 public:
  COMPONENT(Footsteps, Component, steps)
  void onStart() override;
  void onFrame() override;
  int steps = 0;  // number of steps so far

 private:
  void step();
  std::vector<Ref<AudioClip>> clips_;
  Vec3 lastPosition_;
  float distanceSinceStep_ = 0;  // distance run since the last step
  float airTime_ = 0;            // seconds in the air
};

}  // namespace game
