#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Box;
}

namespace game {

// Slides and fades an element in when this component is enabled, or out when `startOutro` is called. The component
// disables itself at the end. If `startOnEnable` is false, it disables itself immediately and plays nothing.
class KVTextSlideIn final : public Component {
 public:
  COMPONENT(KVTextSlideIn, Component, startAlpha, endAlpha, startPos, endPos, resetOnEnable, startOnEnable, timeToStart,
            timeCount, startSpeed, maxSpeed, slideAcceleration, mStatus, mSlideMode, reset, startIntro, startOutro)
  ENUM_INSIDE(STATUS, Intro, Outro, Hide, Show)
  ENUM_INSIDE(SLIDEMODE, TIME, DISTANCE, ACCELERATE)
  float startAlpha = 0, endAlpha = 1;
  Vec3 startPos, endPos;
  bool resetOnEnable = true, startOnEnable = false;
  float timeToStart = 0;  // delay in seconds
  // Duration in seconds. If `mSlideMode` is TIME, the actual duration also depends on the speed. If it is ACCELERATE,
  // this value isn't used.
  float timeCount = 0;
  float startSpeed = 0, maxSpeed = 0;
  float slideAcceleration = 0;  // set this only for ACCELERATE; it is calculated in the other modes
  STATUS mStatus = STATUS::Hide;
  SLIDEMODE mSlideMode = SLIDEMODE::TIME;

  void onCreate() override;
  void onEnable() override;
  void onFrame() override;
  void reset();
  void startIntro();
  void startOutro();

 private:
  void start(STATUS, float firstSpeed);
  void place(float share);
  float progress();
  float startTime = 0, deltaTime = 0, distance = 0, speed = 0;
  float oriAlpha = 0, destAlpha = 1;
  Vec3 oriPos, destPos;
  Ref<Box> widget;
};

}  // namespace game
