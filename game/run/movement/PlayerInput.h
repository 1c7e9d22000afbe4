// Reads swipes, taps and keys, and hands directions to the player's movement.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/run/movement/SwipeDir.h"

namespace engine {
class Camera;
}

namespace game {

class PlayerControl;
class TutorialManager;

ENUM(InputMode, FourDirect, CutTarget)  // CutTarget: taps remove obstacles

struct Swipe {
  RECORD(Swipe, end, endTime, start, startTime, active)
  Vec3 end;  // on the screen, z = 0
  float endTime = 0;
  Vec3 start;
  float startTime = 0;
  bool active = false;  // nothing was taken from this touch yet
};

class PlayerInput final : public Component {
 public:
  static constexpr float SWIPE_MIN_DISTANCE = 0.1f;  // as seen 2 units before the camera
  static constexpr float DOUBLE_TAP_DURACTION = 0.3f;
  COMPONENT(PlayerInput, Component, inputMode, Cam, laserLength, isHorizonReverse, isEnableVerticleMove, HandleSwipe,
            ReserveHorizon, SetVerticleMove, Clean)
  struct SwipeInfo {
    float distanceMin = 0.1f, doubleTapDuration = 0.3f;
  };

  void Init();
  void HandleInput();          // in every frame in which the player may steer
  void HandleSwipe(SwipeDir);  // every direction passes here, whatever it comes from
  SwipeDir AnalyzeSwipe(const Swipe&) const;
  void HandleTap() {}
  void Clean() { currentSwipe.active = false; }
  void ReserveHorizon() { isHorizonReverse = !isHorizonReverse; }
  void SetVerticleMove(bool isEnable);  // without it the hero rolls on

  Swipe currentSwipe;
  InputMode inputMode = InputMode::FourDirect;
  Ref<Camera> Cam;  // the main one if none is given
  Ref<TutorialManager> tutorialManager;
  Ref<PlayerControl> playerControl;
  float laserLength = 10;
  bool isHorizonReverse = false, isEnableVerticleMove = false;

 private:
  int lastRead_ = 0;  // the frame
  void readSwipe();
  void readKeys();
  void readTap();
};

}  // namespace game
