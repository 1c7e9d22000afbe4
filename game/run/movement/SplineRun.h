// Runs along a section of the road that is a spline, through loops and the air.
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
  void ComeDown() override;
  Vec3 GetMoveDirect() override;
  void UpdateSpeedMultiper(float target) override;

  void Reset(Ref<Spline>);  // enters a section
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
  float curDistance = 0;  // along it
  Ref<SceneObject> playerTransform;
  float rotSpeed = 10;
  float curSpeed = 0;  // negative while running back
  float MaxSpeed = 40, MinSpeed = 20, AccSpeedDamp = 5, DecSpeedDamp = 5;
  Ref<SceneObject> CUBE;
  Vec3 splinePosition, preSplinePosition, moveDirect;
  float shift = 0;   // sideways, in lanes
  float height = 0;  // above the spline
  float curBalanceX = 0;
  int jumpCount = 0;
  int splineStart = 0;        // the section's first node on the path
  SplineTrackInfo trackInfo;  // with the segment's number on the path
  float deltaTime = 0;
  Vec3 shiftPoint;
  bool isInAir = false;

 private:
  void takeOverWay();
  void updateHeight();
  void turnTo(int side);
};

}  // namespace game
