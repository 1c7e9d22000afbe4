// The model of a ride, which moves as its rider does.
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

  void init(Ref<CharacterControl> runner);  // none: the player

  Ref<CharacterControl> charactorCtrl;
  Ref<AnimatorControl> aniControl;
  float changeRunAniTime = 3;  // seconds from draw to draw
  int changeRunAniProb = 80;   // a draw of 0 to 99 up to this changes the run
  Vec3 originalPos;            // where it sits after a landing
  float tempT = 0;             // since the last draw

 private:
  void onAnimatorEvent(Ref<Object> sender, const GameEvent&);
  void onAccEvent(Ref<Object> sender, const GameEvent&);
};

}  // namespace game
