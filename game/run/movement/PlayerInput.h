// Reads swipes, taps and keys, and steers the hero with them.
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

// FourDirect: swipes steer the hero. CutTarget: taps remove obstacles; not used by the game.
ENUM(InputMode, FourDirect, CutTarget)

struct Swipe {
  RECORD(Swipe, end, endTime, start, startTime, active)
  Vec3 end;  // screen position; z is 0
  float endTime = 0;
  Vec3 start;  // screen position; z is 0
  float startTime = 0;
  bool active = false;  // whether this touch can still become a swipe
};

class PlayerInput final : public Component {
 public:
  // Minimum length of a swipe in metres, measured on a plane 2 m in front of the camera.
  static constexpr float SWIPE_MIN_DISTANCE = 0.1f;
  static constexpr float DOUBLE_TAP_DURACTION = 0.3f;
  COMPONENT(PlayerInput, Component, inputMode, Cam, laserLength, isHorizonReverse, isEnableVerticleMove, HandleSwipe,
            ReserveHorizon, SetVerticleMove, Clean)
  struct SwipeInfo {
    float distanceMin = 0.1f, doubleTapDuration = 0.3f;
  };

  void Init();
  void HandleInput();          // call this every frame while the player can steer the hero
  void HandleSwipe(SwipeDir);  // steers the hero; called for swipes, keys and the TV remote
  SwipeDir AnalyzeSwipe(const Swipe&) const;
  void HandleTap() {}
  void Clean() { currentSwipe.active = false; }
  void ReserveHorizon() { isHorizonReverse = !isHorizonReverse; }
  void SetVerticleMove(bool isEnable);  // if false, the hero rolls and can't jump until this is called with true

  Swipe currentSwipe;
  InputMode inputMode = InputMode::FourDirect;
  Ref<Camera> Cam;  // camera used to find tapped objects; by default the main camera
  Ref<TutorialManager> tutorialManager;
  Ref<PlayerControl> playerControl;
  float laserLength = 10;
  bool isHorizonReverse = false, isEnableVerticleMove = false;

 private:
  int lastFrame_ = 0;  // frame number of the last call to `HandleInput`
  void processSwipe();
  void processKeys();
  void processTap();
};

}  // namespace game
