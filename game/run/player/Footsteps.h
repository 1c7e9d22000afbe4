// What is heard of the hero's feet: a step for each stride of his way, and his landing.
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
  int steps = 0;  // so far

 private:
  void step();
  std::vector<Ref<AudioClip>> clips_;
  Vec3 place_;
  float way_ = 0;    // since the last step
  float inAir_ = 0;  // seconds
};

}  // namespace game
