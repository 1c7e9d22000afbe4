// Which clip plays next, and when the first one starts. They play on the ClipPlayer beside them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Clip;
class ClipPlayer;
}  // namespace engine

namespace game {

class AnimationByDistance final : public Component {  // once the hero comes near; until then its first pose shows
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
  bool isArmed_ = false;
};

class RandomAnimation final : public Component {  // any of them, by weight, for ever
 public:
  COMPONENT(RandomAnimation, Component, anims, p, totalP, upTime)
  void onEnable() override;
  void onFrame() override;
  int Draw(int r) const;  // the clip for a number from 0 to 99
  std::vector<Ref<Clip>> anims;
  std::vector<int> p;  // a weight each
  int totalP = 0;
  float upTime = 0;  // since the present clip began

 private:
  Ref<Clip> next();
  Ref<ClipPlayer> player_;
  Ref<Clip> playing_;
};

}  // namespace game
