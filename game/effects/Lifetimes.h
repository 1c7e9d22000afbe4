// When effects go, and when objects show late or hide by themselves.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class DestroyObject final : public Component {  // ends its object `DisableTime` seconds after it was enabled
 public:
  COMPONENT(DestroyObject, Component, DisableTime, dTime, isEnable, isGame)
  void onEnable() override;
  void onFrame() override;
  float DisableTime = 0, dTime = 0;
  bool isEnable = false;  // it counts
  bool isGame = false;    // only while the run goes on
};

class EffectScript final : public Component {  // ends its object after 1.5 s
 public:
  COMPONENT(EffectScript, Component)
  void onStart() override { destroy(refTo(&object()), 1.5); }
};

class Delay final : public Component {  // each time its object is shown, it appears so much later
 public:
  COMPONENT(Delay, Component, delayTime, start, DelayFunc)
  void onEnable() override;
  void onDisable() override;
  void DelayFunc();
  float delayTime = 1;
  bool start = false;  // the waiting has begun: the next showing counts
};

}  // namespace game
