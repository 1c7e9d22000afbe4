// Components that play animation clips or are called by them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Clip;
class ClipPlayer;
class ClipState;
}  // namespace engine

namespace game {

// Hides the airship's weapons and activates its fire points when the entrance animation is over.
class AirShipCtrl final : public Component {
 public:
  COMPONENT(AirShipCtrl, Component, firePoints, weapons, aniSpeed, OnStartAnimOver)
  void onEnable() override { arm(false); }
  void OnStartAnimOver() { arm(true); }  // call this when the entrance animation is over
  std::vector<Ref<SceneObject>> firePoints, weapons;
  float aniSpeed = 2;  // not used

 private:
  void arm(bool isReady);
};

// Plays clips one after another, then disables itself.
class AnimationOrderPlay final : public Component {
 public:
  COMPONENT(AnimationOrderPlay, Component, animClips, anim)
  void onEnable() override;
  void onFrame() override;
  std::vector<Ref<Clip>> animClips;
  Ref<ClipPlayer> anim;

 private:
  void begin(size_t index);
  size_t index_ = 0;
  Ref<ClipState> clipState_;
};

// Shows the first pose of a clip.
class StartWithFirstFrame final : public Component {
 public:
  COMPONENT(StartWithFirstFrame, Component, anim, aniClip)
  void onCreate() override;
  void onEnable() override;
  Ref<ClipPlayer> anim;
  Ref<Clip> aniClip;
};

}  // namespace game
