// A way of moving: on the lanes, along a spline or along a rail. One of a runner's states is its present one.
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

  // ---- The runner's driver calls Move in every frame and UpdateLate at its end ----
  virtual void Init();
  virtual void Move() {}
  virtual void ComeDown() {}  // he is to stand: what he does in the air ends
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

  // ---- Paths, where a road piece has several ----
  // Takes the road over to the path under the runner; during a lane change only with `ignoreShift`.
  void CheckGroundPath(Ref<CharacterControl> playerCtrl, bool ignoreShift);
  int GetPathId(Ref<CharacterControl> playerCtrl, Ref<Collider> ground);  // -1 if it belongs to none
  void ResetTrackId(Vec3 position);                                       // the player's lane, from where he is
  int GetTurnChangePathState(Ref<CharacterControl> playerCtrl, bool isLeft);

  Ref<SceneObject> Self;
  Ref<Character> character;
  Ref<CapsuleMover> characterController;
  static inline float speedMultiplier = 0;  // of all runners together; kept from run to run
  float shiftSpeed = 20;                    // sideways
  bool canControl = true;
  float speed = 0;
  int groundLayer = 0;
  bool skipLateUpdateOnce = false;  // the state was just changed
  Vec3 temptarget;
  int pathId = 0;
  RayHit temphit;
  float theight = 0;
  Ref<CameraParameterRecorder> recorder;  // of the acceleration or bounce that is on

 protected:
  static float facing();     // -1 on a reversed road: the runner looks back to where he comes from
  static float frameTime();  // a frame too long to move by counts as a short one
  uint32_t groundMask() const { return 1u << groundLayer; }
  void beginAcc(float accTime, Ref<CameraParameterRecorder>, bool speedUp);
  void countAcc();  // ends it when its time is up
  void endAcc();

  // ---- What a move shows: the player's own, never a rival's ----
  bool isPlayer() const;
  void startSpeedEffect();
  void stopSpeedEffect();
  void restoreCamera();
  void startSlopeCamera();
  void playJumpSound();
};

}  // namespace game
