// Base class for the ways a runner can move: on the floor of the road (Running) or along a spline (SplineRun). The
// active one is `CharacterControl::characterState`.
#pragma once
#include "engine/core/Names.h"
#include "engine/physics/Physics.h"
#include "game/common/Common.h"
#include "game/run/movement/SwipeDir.h"

namespace engine {
class CapsuleMover;
}

namespace game {

class CameraParameterRecorder;
class Character;
class CharacterControl;

class CharacterState : public Component {
 public:
  COMPONENT(CharacterState, Component, speedMultiplier, shiftSpeed, canControl, speed, skipLateUpdateOnce, pathId,
            HandleSwipe, ResetTrackId, SetSpeedImmediate)
  void onCreate() override;

  // ---- Overridden by subclasses. `Move` is called every frame while the runner moves. ----
  virtual void Init();
  virtual void Move() {}
  virtual void FallToGround() {}  // called instead of `Move` while the hero is halted or dead; lets him fall
  virtual void StartAcc(float /*accTime*/, Ref<CameraParameterRecorder>, bool /*speedUp*/) {}
  virtual void StopAcc() {}
  virtual void BounceToPosition(Vec3 /*start*/, Vec3 /*target*/, float /*speedX*/, float /*gravity*/,
                                Ref<CameraParameterRecorder>) {}
  virtual void HandleCriticalHit() {}
  virtual void HandleDoubleTap() {}
  virtual void HandleSwipe(SwipeDir) {}
  virtual void UpdateLate();
  virtual Vec3 GetMoveDirect() { return Vec3::forward; }
  virtual void UpdateSpeedMultiper(float target);
  virtual bool PauseActiveModifiers() const { return false; }
  virtual void SetSpeedImmediate(float /*speed*/) {}

  // ---- Road pieces with several paths ----
  // Makes the path below the hero the road's current path. Does nothing for rivals and during bounces and flights. If
  // `ignoreShift` is false, it also does nothing during lane changes.
  void CheckGroundPath(Ref<CharacterControl> playerCtrl, bool ignoreShift);
  // Returns the number of the path that `ground` belongs to, or -1. Also stores `ground` in the runner's `curCollider`.
  int GetPathId(Ref<CharacterControl> playerCtrl, Ref<Collider> ground);
  // Sets the hero's lane to the one at `position`.
  void ResetTrackId(Vec3 position);
  // Returns 1 if the hero can change lanes to that side. Returns -1 if there is no floor there, or if the floor there
  // belongs to a path and isn't the one that he is standing on. Not used by the game.
  int GetTurnChangePathState(Ref<CharacterControl> playerCtrl, bool isLeft);

  Ref<SceneObject> Self;
  Ref<Character> character;
  Ref<CapsuleMover> characterController;
  static inline float speedMultiplier = 0;  // shared by all runners; kept between runs
  float shiftSpeed = 20;                    // sideways speed during a lane change; not used on splines
  bool canControl = true;
  float speed = 0;
  int groundLayer = 0;
  bool skipLateUpdateOnce = false;  // skips one `UpdateLate`; set when switching between Running and SplineRun
  Vec3 temptarget;
  int pathId = 0;
  RayHit temphit;
  float theight = 0;
  // Camera settings of the obstacle that caused the last acceleration or bounce; may be null.
  Ref<CameraParameterRecorder> recorder;

 protected:
  static float facing();  // -1 on a reversed road, where the runner moves backwards; otherwise 1
  uint32_t groundMask() const { return 1u << groundLayer; }
  void beginAcceleration(float accTime, Ref<CameraParameterRecorder>, bool speedUp);
  void updateAcceleration();  // advances the acceleration by one frame and ends it when its time is up
  void endAcceleration();

  // ---- Effects; only for the player's hero, not for rivals ----
  bool isPlayer() const;
  void startSpeedEffect();
  void stopSpeedEffect();
  void restoreCamera();
  void startSlopeCamera();
  void playJumpSound();
};

}  // namespace game
