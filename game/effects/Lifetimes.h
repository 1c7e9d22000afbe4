// Components that destroy their object after some time or delay its appearance.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Destroys its object `DisableTime` seconds after it was enabled.
class DestroyObject final : public Component {
 public:
  COMPONENT(DestroyObject, Component, DisableTime, dTime, isEnable, isGame)
  void onEnable() override;
  void onFrame() override;
  float DisableTime = 0, dTime = 0;
  bool isEnable = false;  // whether the countdown is running
  bool isGame = false;    // true if only the time during a run counts
};

// Destroys its object after 1.5 seconds.
class EffectScript final : public Component {
 public:
  COMPONENT(EffectScript, Component)
  void onStart() override { destroy(refTo(&object()), 1.5); }
};

// Whenever its object is activated, delays its appearance by `delayTime` seconds.
class Delay final : public Component {
 public:
  COMPONENT(Delay, Component, delayTime, start, DelayFunc)
  void onEnable() override;
  void onDisable() override;
  void DelayFunc();
  float delayTime = 1;
  bool start = false;  // true during the delay and while the object is visible
};

}  // namespace game
