// The runner that the player steers: one in the game scene. It drives him through the run, counts time,
// distance and score, and sees to his death and revival.
#pragma once
#include "game/common/utility/Holds.h"
#include "game/road/splines/Spline.h"
#include "game/run/movement/CharacterControl.h"
#include "game/run/movement/MovementBehaviour.h"
#include "game/run/player/Stance.h"

namespace game {

class DeadTrigger;
class PlayerAttackCtrl;
class PlayerInput;
class ShipsControl;
enum class AnimatorEventType : int;
enum class BulletEmitterType : int;
struct BulletLevelPropertyConfig;
struct TrackInfo;

class PlayerControl final : public CharacterControl {
 public:
  COMPONENT(PlayerControl, CharacterControl, DestyorObsEffectPrefab, playerInput, attackCtrl, playerContainer,
            useFirstView, isRoadSpline, FlyMonsterStayPoses, AirWall, airWallDir, runbackPlatform, isShootMode,
            runFollowEffect, CallAllVrnPrefab, petOffsetTrans, ShootDontCheckNoUV, playerTrackInfo, EnableInput,
            prePosition, deadTime, resurrectPosition, runDis, isPushCam, boatPos, StunTime, isStun, (aura, "needed"),
            ShadowContainer, stance, IsSplineRun, IsDeadInAir, GetHPPercent, OnHurt, OnDead, Resurrection,
            ResetPosition, RunBackAndFreeShoot, StartRunBack, OnStun, EnableBulletEmitter, HideFire, PlayFireAni,
            ResetShootType, ResetFireWave, HideShadow, ShowShadow, characterMoveToCamera, characterMoveOutCamera)
  static inline Ref<PlayerControl> instance;
  static Ref<PlayerControl> Instance();  // the scene's, or none
  void onCreate() override;
  void onFrame() override;

  // ---- What the runner is told ----
  void Init() override;
  void UpdateLate() override;
  void OnJump() override;
  void OnRoll() override;
  void OnTurnLeft(bool isTurnBack) override;
  void OnTurnRight(bool isTurnBack) override;
  void OnBounceJump() override;
  void OnGround() override;
  void OnHurt() override;
  void OnDead() override;
  void OnResurrect() override;
  void OnDestroyObstacle() override { ShowHurtEffect(); }

  Stance stance() const;  // by the run's state; whatever model he has shows it in each frame
  bool isOnPlatform() const;
  bool IsSplineRun() const;
  bool IsDeadInAir() const;
  float GetHPPercent() const;  // of the role level's `blood`: a full hero has several times that

  // ---- Death and revival ----
  void Resurrection();
  void SetResurrectDistance(Ref<DeadTrigger>);
  void SetResurrectDistance(Ref<SceneObject> point);
  void ResetPosition(Vec3 pos);  // without counting as way run

  // ---- Turning round, stun, the camera ----
  void RunBackAndFreeShoot();
  void StartRunBack(bool runback);
  void OnStun(float time);
  void HideShadow();
  void ShowShadow();
  void characterMoveToCamera();
  void characterMoveOutCamera();

  // ---- Shooting ----
  void EnableBulletEmitter(bool enable);
  void HideFire();
  void PlayFireAni();
  void ChangeShootType(BulletEmitterType shootType);
  void UseTempBullet(std::shared_ptr<BulletLevelPropertyConfig>, Ref<SceneObject> bullet, bool use);
  void ResetShootType();
  void ResetFireWave();

  Ref<SceneObject> DestyorObsEffectPrefab;  // shown before the camera at a hit
  Ref<PlayerInput> playerInput;
  Ref<PlayerAttackCtrl> attackCtrl;
  Ref<ShipsControl> playerContainer;
  bool useFirstView = false;
  bool isRoadSpline = false;                          // a trigger on the road carries him along its spline
  std::vector<Ref<SceneObject>> FlyMonsterStayPoses;  // where flying monsters hover, by their StayPosID from 1
  Ref<SceneObject> AirWall;                           // goes with him
  Vec3 airWallDir;
  Ref<SceneObject> runbackPlatform;  // under him while he runs backwards
  bool isShootMode = false;          // touches shoot instead of steering; he fires by EnableBulletEmitter
  Ref<SceneObject> runFollowEffect;  // while the model runs
  Ref<SceneObject> CallAllVrnPrefab;
  Ref<SceneObject> petOffsetTrans;  // where the pet keeps to
  bool ShootDontCheckNoUV = false;
  std::shared_ptr<EnemyTrackInfo> playerTrackInfo;  // his place on the road, for those who follow him; none at first
  std::vector<Ref<SceneObject>> trackNodes;         // of the current road piece
  SplineTrackInfo splineTrackInfo;                  // his place while he runs along a spline
  std::shared_ptr<TrackInfo> trackInfo;             // his place on the lanes
  bool EnableInput = true;
  Vec3 prePosition;        // in the frame before
  float deadTime = 0;      // since his death
  Vec3 resurrectPosition;  // after a death by the road
  float runDis = 0;        // of the last frame
  bool isPushCam = false;
  Vec3 boatPos;  // of the hero's container, before it was pushed to the camera
  float StunTime = 0;
  bool isStun = false;
  Held isInShow;          // a show moves his figure away
  Held isLed;             // he is halted, but somebody walks him on
  Ref<SceneObject> aura;  // shadow and shields, which come and go by themselves: hidden in shows
  Ref<SceneObject> ShadowContainer;

 private:
  void setRunBack(bool runback);
  void showStance();
  void UpdateRun();
  void UpdatePetPosition();
  void UpdateAirWalls();
  void UpdateRunTime();
  void UpdatePlayerTrackInfo();
  void UpdateDeath();
  void ShowGameOverUI();
  void ShowHurtEffect();
  void RaiseAnimator(AnimatorEventType type, int param = 0);
  float uncountedWay_ = 0;  // less than a hundredth
};

}  // namespace game
