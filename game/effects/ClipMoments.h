// What happens at a moment of a clip: sounds, objects and particles. Each is armed anew when its object is enabled, so
// scenery that is used again does it again. Moments are normalised: 0 the clip's begin, 1 its end.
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

class AduioWithAnimation final : public Component {  // a sound once a round, while the run goes on
 public:
  COMPONENT(AduioWithAnimation, Component, animation, ani, playAudioTime)
  void onEnable() override;  // somewhere in the clip: copies don't move in step
  void onFrame() override;
  void onBecameVisible() override { setEnabled(true); }
  void onBecameInvisible() override { setEnabled(false); }
  Ref<ClipPlayer> animation;
  Ref<Clip> ani;
  float playAudioTime = 0.1f;

 private:
  Ref<ClipState> playing_;
  Ref<AudioSource> sound_;
  bool hasSounded_ = false;  // in this round
};

class AnimationActiveObject final : public Component {  // shows an object
 public:
  COMPONENT(AnimationActiveObject, Component, obj, animClip, time)
  void onEnable() override;
  void onFrame() override;
  void onDisable() override;
  Ref<SceneObject> obj;
  Ref<Clip> animClip;
  float time = 0;

 private:
  Ref<ClipState> waiting_;  // none once it has happened
};

class OnAnimationEnd final : public Component {  // makes particles
 public:
  COMPONENT(OnAnimationEnd, Component, animClip, particle, particleTr, isFollow, createTime)
  void onEnable() override;
  void onFrame() override;
  Ref<Clip> animClip;
  Ref<SceneObject> particle, particleTr;  // the template, and its place
  bool isFollow = false;                  // they go with the place
  float createTime = 0.6f;

 private:
  Ref<ClipState> waiting_;
};

class OnHitGround final : public Component {  // makes particles where a falling thing meets the ground
 public:
  COMPONENT(OnHitGround, Component, particle)
  void onTriggerEnter(Ref<Collider>) override;
  Ref<SceneObject> particle;
};

}  // namespace game
