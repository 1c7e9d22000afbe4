// What plays clips, and what they call.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Clip;
class ClipPlayer;
class ClipState;
}  // namespace engine

namespace game {

class AirShipCtrl final : public Component {  // its weapons become fire points once it has come
 public:
  COMPONENT(AirShipCtrl, Component, firePoints, weapons, aniSpeed, OnStartAnimOver)
  void onEnable() override { arm(false); }
  void OnStartAnimOver() { arm(true); }  // by its clip
  std::vector<Ref<SceneObject>> firePoints, weapons;
  float aniSpeed = 2;  // carried

 private:
  void arm(bool isReady);
};

class AnimationOrderPlay final : public Component {  // one after another, then it switches itself off
 public:
  COMPONENT(AnimationOrderPlay, Component, animClips, anim)
  void onEnable() override;
  void onFrame() override;
  std::vector<Ref<Clip>> animClips;
  Ref<ClipPlayer> anim;

 private:
  void begin(size_t index);
  size_t index_ = 0;
  Ref<ClipState> playing_;
};

class StartWithFirstFrame final : public Component {  // stands as the clip begins
 public:
  COMPONENT(StartWithFirstFrame, Component, anim, aniClip)
  void onCreate() override;
  void onEnable() override;
  Ref<ClipPlayer> anim;
  Ref<Clip> aniClip;
};

}  // namespace game
