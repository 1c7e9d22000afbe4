// Moves a runner along a spline. Some road pieces contain splines (see SplineStretch.h).
#pragma once
#include "game/road/splines/Spline.h"
#include "game/run/movement/CharacterState.h"

namespace game {

class SplineRun final : public CharacterState {
 public:
  COMPONENT(SplineRun, CharacterState, spline, curDistance, rotSpeed, curSpeed, MaxSpeed, MinSpeed, AccSpeedDamp,
            DecSpeedDamp, splinePosition, moveDirect, shift, height, trackInfo, isInAir, AddCurDistance)
  void Init() override;
  void Move() override;
  void StartAcc(float accTime, Ref<CameraParameterRecorder>, bool speedUp) override;
  void StopAcc() override;
  void HandleCriticalHit() override {}
  void HandleDoubleTap() override {}
  void HandleSwipe(SwipeDir) override;
  void UpdateLate() override;
  void FallToGround() override;
  Vec3 GetMoveDirect() override;
  void UpdateSpeedMultiper(float target) override;

  void Reset(Ref<Spline>);  // starts running along a spline
  void AddCurDistance(float add) { curDistance += add; }
  void UpdateSpeed();
  void MoveForward();
  void Jump();
  void Roll();
  bool canJump() const;
  bool canRoll() const;
  void CheckTrack() {}

  Ref<CharacterControl> playerCtrl;
  Quat targetRot;
  Ref<Spline> spline;
  float curDistance = 0;  // distance from the start of the spline
  Ref<SceneObject> playerTransform;
  float rotSpeed = 10;
  float curSpeed = 0;  // negative while the runner moves backwards
  float MaxSpeed = 40, MinSpeed = 20, AccSpeedDamp = 5, DecSpeedDamp = 5;
  Ref<SceneObject> CUBE;
  Vec3 splinePosition, preSplinePosition, moveDirect;
  float shift = 0;   // sideways position: -1 left, 0 middle, 1 right
  float height = 0;  // height above the spline
  float curBalanceX = 0;
  int jumpCount = 0;
  int splineStartIndex = 0;   // index of the spline's first node in the road piece's path
  SplineTrackInfo trackInfo;  // the runner's position; `wayPointIndex` counts from the start of the path
  float deltaTime = 0;
  Vec3 shiftPoint;
  bool isInAir = false;

 private:
  void adjustStartDistance();
  void updateHeight();
  void fall();  // applies one frame of falling; calls `OnGround` when the runner lands after flying
  void changeLane(int side);
};

}  // namespace game
