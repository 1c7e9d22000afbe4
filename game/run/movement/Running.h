// Moves a runner along the road in one of three lanes. Handles lane changes, jumps, rolls and bounces.
#pragma once
#include "engine/core/Curve.h"
#include "game/leveldata/records/PlebData.h"
#include "game/run/movement/CharacterState.h"

namespace game {

class Ground;
struct TrackInfo;

class Running : public CharacterState {
 public:
  COMPONENT(Running, CharacterState, groundMoveDirection, rotSpeed, moveDir, speedY, MaxSpeed, MinSpeed, AccSpeedDamp,
            DecSpeedDamp, curSpeed, changeTrackTime, isSelfGround, isDrawNPCFindRoad, runState, isGrounded,
            leaveGroundT, shiftCurve, lastMaxSpeed, StartHitAcc, StopAcc, SetRunState, Jump, Roll, TurnLeft, TurnRight)
  void Init() override;
  void Move() override;
  void FallToGround() override;
  void StartAcc(float accTime, Ref<CameraParameterRecorder>, bool speedUp) override;
  void StopAcc() override;
  void BounceToPosition(Vec3 start, Vec3 target, float speed, float gravity, Ref<CameraParameterRecorder>) override;
  void HandleCriticalHit() override {}
  void HandleDoubleTap() override {}
  void HandleSwipe(SwipeDir) override;
  void UpdateLate() override;
  Vec3 GetMoveDirect() override;
  void SetSpeedImmediate(float speed) override;

  void Reset();  // call this when the runner leaves a spline and returns to the lanes
  void StartHitAcc(float accTime, float _maxSpeed);  // sets `MaxSpeed` to `_maxSpeed`; only `StopAcc` restores it
  void SetRunState(PlebRunState runStateVal) { runState = runStateVal; }
  // Returns the length of the road from node `id` to the next node in the direction of travel.
  float GetGroundDistance(const std::vector<Ref<SceneObject>>& trackNode, int id) const;
  float GetDeltaDistance() const;  // how far the hero moved along the road in the last frame; not used by the game
  bool isForwardMove() const;
  bool canBalanceLeft() const;
  bool canBalanceRight() const;
  void Test() const;

  // ---- Steps of `Move` ----
  void UpdateSpeed();
  void MoveForward();
  void CheckTrack();  // sets `shiftDir`, the sideways movement for the next frame
  void UpdateFlyHeight();
  void Bounce();
  void EndBounce();
  float GetBounceSpeedY(Vec3 start, Vec3 target, float speed, float gravity);

  // ---- Swipes ----
  void Jump();
  void Roll();
  void TurnLeft();
  void TurnRight();
  bool canJump() const;
  bool canRoll() const;
  bool CanTurnLeft() const;
  bool CanTurnRight() const;

  // ---- For runners that find the road piece below them on their own (`isSelfGround`) ----
  void GetMoveDirection();
  void GetGroundPoint(Ref<Ground>);
  void GetGroundPointNormal(Ref<Ground>);
  void GetGroundPointReverse(Ref<Ground>);

  Ref<CharacterControl> playerCtrl;
  bool isAutoMove = false;
  // The runner's position on the road. All runners without `isSelfGround` share this object and overwrite it.
  std::shared_ptr<TrackInfo> groundTrackInfo;
  // The hero's positions in the previous and the current frame; only `id`, `segment` and `percent` are set.
  std::shared_ptr<TrackInfo> preTrackInfo, curTrackInfo;
  Vec3 groundMoveDirection;
  float rotSpeed = 10;
  Vec3 moveDir;      // velocity of the runner
  Vec3 shiftDir;     // sideways movement per frame, in addition to `moveDir`
  Vec3 verticleDir;  // vertical movement per frame during a flight, in addition to `moveDir`
  Vec3 moveDiff;
  Quat targetRot;
  float speedY = 0;
  bool showSpeedEffect = false;
  float bounceSpeed = 0, bounceGravity = 0;
  float shiftTime = 0;
  float sqrRoadWidth = 0;
  float MaxSpeed = 40, MinSpeed = 20;  // target speeds for speeding up and slowing down
  float AccSpeedDamp = 5, DecSpeedDamp = 5;
  Vec3 initPos;
  std::shared_ptr<TrackInfo> tempinfo;
  float curSpeed = 0;
  // A lane change needs free space beside the position that the runner will reach after this many seconds.
  float changeTrackTime = 0.1f;
  Vec3 bounceTarget;
  float balanceX = 0;
  int jumpCount = 0;  // frames since the jump began
  bool isSelfGround = false, isFindGround = true;
  Ref<Ground> selfGround;
  float tempang = 0;
  Vec3 tempdir;
  float deltaTime = 0;
  bool hadCalculateGroundTrackInfo = false;  // whether `groundTrackInfo` is up to date
  bool isDrawNPCFindRoad = false;
  int groundPoint1Ind = -1, groundPoint2Ind = -1;
  float groundPoint1Dis = 0, groundPoint2Dis = 0;
  PlebRunState runState = PlebRunState::正常行走;
  bool isGrounded = true;   // if false, `OnGround` is called when the runner lands
  float leaveGroundT = 0;   // seconds since the runner last touched the ground
  bool isHovering = false;  // whether the runner is floating above a gap, for example on a scooter
  Vec3 shiftPoint, middlePoint;
  // Fraction of `shiftSpeed` to use, as a function of (distance to the lane / roadWidth)².
  Curve shiftCurve = Curve::constant(1);
  float curBalanceX = 0, lastBalanX = 0, targetBalanceX = 0, limitBalanceX = 0, maxBalanceX = 0.8f;
  Vec3 tmoveDir, tO, tA, tsp;
  float bounceTotalTime = 0;
  Vec3 bounceStart;
  float bounceTime = 0;
  Vec3 bounceDiretion;
  float bounceSpeedY = 0;
  Vec3 tempstartPos;
  float tempSpt = 0, tempspeedY = 0;
  float lastMaxSpeed = 60;

 private:
  bool updateTrackInfo();  // updates `groundTrackInfo`; returns false if no road was found
  bool hasFallenOffRoad(const TrackInfo&) const;
  void handleFallOffRoad(const TrackInfo&);
  bool isTrackInfoOverwritten() const;
  static void copyRoadPosition(std::shared_ptr<TrackInfo>& in, const TrackInfo&);
  void turn();
  void changeLane(int side);
  bool canChangeLane(int side, float height) const;
  bool hasRoomBeside(int side) const;
  void land();
  void hover();
  void findSegment(Ref<Ground>, int step);
};

}  // namespace game
