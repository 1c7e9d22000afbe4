// Runs along the waypoints of the road on one of three lanes, jumps, rolls and bounces.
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
  void ComeDown() override;
  void StartAcc(float accTime, Ref<CameraParameterRecorder>, bool speedUp) override;
  void StopAcc() override;
  void BounceToPosition(Vec3 start, Vec3 target, float speed, float gravity, Ref<CameraParameterRecorder>) override;
  void HandleCriticalHit() override {}
  void HandleDoubleTap() override {}
  void HandleSwipe(SwipeDir) override;
  void UpdateLate() override;
  Vec3 GetMoveDirect() override;
  void SetSpeedImmediate(float speed) override;

  void Reset();  // back from a spline
  void StartHitAcc(float accTime, float _maxSpeed);
  void SetRunState(PlebRunState runStateVal) { runState = runStateVal; }
  float GetGroundDistance(const std::vector<Ref<SceneObject>>& trackNode, int id) const;  // of one segment
  float GetDeltaDistance() const;  // along the road, since the frame before
  bool isForwardMove() const;
  bool canBalanceLeft() const;
  bool canBalanceRight() const;
  void Test() const;

  // ---- Steps of a move ----
  void UpdateSpeed();
  void MoveForward();
  void CheckTrack();  // how far to shift towards the lane in the next frame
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

  // ---- Runners that look for their ground themselves ----
  void GetMoveDirection();
  void GetGroundPoint(Ref<Ground>);
  void GetGroundPointNormal(Ref<Ground>);
  void GetGroundPointReverse(Ref<Ground>);

  Ref<CharacterControl> playerCtrl;
  bool isAutoMove = false;
  std::shared_ptr<TrackInfo> groundTrackInfo;             // the road's one record, once the runner has asked the road
  std::shared_ptr<TrackInfo> preTrackInfo, curTrackInfo;  // of the player: only id and percent
  Vec3 groundMoveDirection;
  float rotSpeed = 10;
  Vec3 moveDir;                          // velocity
  Vec3 shiftDir, verticleDir, moveDiff;  // shiftDir, verticleDir: by how much to move beside it
  Quat targetRot;
  float speedY = 0;
  bool showSpeedEffect = false;
  float bounceSpeed = 0, bounceGravity = 0;
  float shiftTime = 0;
  float sqrRoadWidth = 0;
  float MaxSpeed = 40, MinSpeed = 20;  // which accelerations approach
  float AccSpeedDamp = 5, DecSpeedDamp = 5;
  Vec3 initPos;
  std::shared_ptr<TrackInfo> tempinfo;
  float curSpeed = 0;
  float changeTrackTime = 0.1f;  // how far ahead the neighbouring lane must be free
  Vec3 bounceTarget;
  float balanceX = 0;
  int jumpCount = 0;  // frames since the take-off
  bool isSelfGround = false, isFindGround = true;
  Ref<Ground> selfGround;
  float tempang = 0;
  Vec3 tempdir;
  float deltaTime = 0;
  bool hadCalculateGroundTrackInfo = false;  // since the last move
  bool isDrawNPCFindRoad = false;
  int groundPoint1Ind = -1, groundPoint2Ind = -1;
  float groundPoint1Dis = 0, groundPoint2Dis = 0;
  PlebRunState runState = PlebRunState::正常行走;
  bool isGrounded = true;   // not for a whole second in the air
  float leaveGroundT = 0;   // seconds since it stood
  bool isHovering = false;  // above a gap, which he can't fall into
  Vec3 shiftPoint, middlePoint;
  Curve shiftCurve = Curve::constant(1);  // share of shiftSpeed by (distance to the lane / roadWidth)²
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
  bool findTrackInfo();  // into groundTrackInfo; false if there is no road
  bool hasFallenOff(const TrackInfo&) const;
  void endFall(const TrackInfo&);
  bool hasAnotherAsked() const;
  static void keepPlace(std::shared_ptr<TrackInfo>& in, const TrackInfo&);
  void turn();
  void turnTo(int side);
  bool canTurn(int side, float height) const;
  bool hasRoomBeside(int side) const;
  void land();
  void hover();
  void findSegment(Ref<Ground>, int step);
};

}  // namespace game
