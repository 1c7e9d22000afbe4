// The model of the hero's ride (a scooter). Plays the animations that match what the hero is doing.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace game {

class AnimatorControl;
class CharacterControl;

class DriverModelController final : public Component {
 public:
  COMPONENT(DriverModelController, Component, charactorCtrl, aniControl, changeRunAniTime, changeRunAniProb,
            originalPos, tempT)
  void onCreate() override;
  void onStart() override;
  void onFrame() override;
  void onDestroy() override;

  void init(Ref<CharacterControl> runner);  // if `runner` is null, the player's hero is used

  Ref<CharacterControl> charactorCtrl;
  Ref<AnimatorControl> aniControl;
  float changeRunAniTime = 3;  // seconds between attempts to change the run animation
  int changeRunAniProb = 80;   // approximate percentage of attempts that succeed
  Vec3 originalPos;            // local position to return to after landing
  float tempT = 0;             // seconds since the last attempt

 private:
  void onAnimatorEvent(Ref<Object> sender, const GameEvent&);
  void onAccEvent(Ref<Object> sender, const GameEvent&);
};

}  // namespace game
