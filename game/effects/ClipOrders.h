// Components that choose which animation clip the ClipPlayer on the same object plays, and when.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Clip;
class ClipPlayer;
}  // namespace engine

namespace game {

// Plays a clip when the hero comes near. Until then, the clip's first pose is shown.
class AnimationByDistance final : public Component {
 public:
  COMPONENT(AnimationByDistance, Component, animClip, activeDistance)
  void onEnable() override { Reset(); }
  void onBecameVisible() override { Reset(); }
  void onFrame() override;
  void Reset();
  Ref<Clip> animClip;
  float activeDistance = 50;

 private:
  Ref<SceneObject> hero_;
  bool isWaitingForHero_ = false;
};

// Keeps playing clips that are chosen at random.
class RandomAnimation final : public Component {
 public:
  COMPONENT(RandomAnimation, Component, anims, p, totalP, upTime)
  void onEnable() override;
  void onFrame() override;
  int Draw(int r) const;  // returns the index of the clip for a random number from 0 to 99
  std::vector<Ref<Clip>> anims;
  std::vector<int> p;  // weight of each clip
  int totalP = 0;
  float upTime = 0;  // seconds since the current clip started

 private:
  Ref<Clip> next();
  Ref<ClipPlayer> clipPlayer_;
  Ref<Clip> currentClip_;
};

}  // namespace game
