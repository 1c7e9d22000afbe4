// Components that play a sound, show an object or create particles at a certain moment in an animation clip, and one
// that creates particles on impact. The components for clips start over whenever their object is activated, so they
// also work on scenery that is reused. Moments are normalised: 0 is the start of the clip and 1 is its end.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class AudioSource;
class Clip;
class ClipPlayer;
class ClipState;
}  // namespace engine

namespace game {

// Plays a sound once per loop of a clip, but only during a run, while its object is visible and the music is on.
class AduioWithAnimation final : public Component {
 public:
  COMPONENT(AduioWithAnimation, Component, animation, ani, playAudioTime)
  void onEnable() override;  // starts the clip at a random position, so that copies don't move in sync
  void onFrame() override;
  void onBecameVisible() override { setEnabled(true); }
  void onBecameInvisible() override { setEnabled(false); }
  Ref<ClipPlayer> animation;
  Ref<Clip> ani;
  float playAudioTime = 0.1f;

 private:
  Ref<ClipState> clipState_;
  Ref<AudioSource> sound_;
  bool hasPlayed_ = false;  // whether the sound has been played in this loop
};

// Shows an object at the given moment in a clip.
class AnimationActiveObject final : public Component {
 public:
  COMPONENT(AnimationActiveObject, Component, obj, animClip, time)
  void onEnable() override;
  void onFrame() override;
  void onDisable() override;
  Ref<SceneObject> obj;
  Ref<Clip> animClip;
  float time = 0;

 private:
  Ref<ClipState> pendingClip_;  // the clip that the object is waiting for; null if there is none
};

// Creates particles at the given moment in a clip.
class OnAnimationEnd final : public Component {
 public:
  COMPONENT(OnAnimationEnd, Component, animClip, particle, particleTr, isFollow, createTime)
  void onEnable() override;
  void onFrame() override;
  Ref<Clip> animClip;
  Ref<SceneObject> particle;    // template of the particles
  Ref<SceneObject> particleTr;  // where the particles are created; by default at this object
  bool isFollow = false;        // whether the particles move with `particleTr`
  float createTime = 0.6f;

 private:
  Ref<ClipState> pendingClip_;
};

// Creates particles where its object hits the ground.
class OnHitGround final : public Component {
 public:
  COMPONENT(OnHitGround, Component, particle)
  void onTriggerEnter(Ref<Collider>) override;
  Ref<SceneObject> particle;
};

}  // namespace game
