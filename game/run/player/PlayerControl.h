// Controls the player's hero: moves him through the run, keeps track of time, distance and score, and handles his death
// and revival. The game scene contains one instance.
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
            ShadowContainer, stance, IsSplineRun, IsDeadInAir, GetHPPercent, OnDead, Resurrection, ResetPosition,
            RunBackAndFreeShoot, StartRunBack, OnStun, EnableBulletEmitter, HideFire, PlayFireAni, ResetShootType,
            ResetFireWave, HideShadow, ShowShadow, characterMoveToCamera, characterMoveOutCamera)
  static inline Ref<PlayerControl> instance;
  static Ref<PlayerControl> Instance();  // null if the scene has none
  void onCreate() override;
  void onFrame() override;

  // ---- Events ----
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

  // Returns the pose for the current state of the run; the hero's model adopts it every frame.
  Stance stance() const;
  bool isOnPlatform() const;
  bool IsSplineRun() const;
  bool IsDeadInAir() const;
  float GetHPPercent() const;  // hit points divided by `RoleLevelAttr::blood`; above 1 at full health

  // ---- Death and revival ----
  // `Resurrection` revives the hero where he died, or at `resurrectPosition` if a fall or a `DeadTrigger` killed him.
  void Resurrection();
  void SetResurrectDistance(Ref<DeadTrigger>);
  void SetResurrectDistance(Ref<SceneObject> point);
  void ResetPosition(Vec3 pos);  // moves the hero without adding to the distance he has run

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

  Ref<SceneObject> DestyorObsEffectPrefab;  // effect shown in front of the camera when the hero is hit
  Ref<PlayerInput> playerInput;
  Ref<PlayerAttackCtrl> attackCtrl;
  Ref<ShipsControl> playerContainer;
  bool useFirstView = false;
  bool isRoadSpline = false;  // set while a `RoadSplineTrigger` carries the hero along its spline
  // Positions in front of the hero where flying monsters hover. A monster's `flyPosId` or `StayPosID` selects one of
  // them, counted from 1.
  std::vector<Ref<SceneObject>> FlyMonsterStayPoses;
  Ref<SceneObject> AirWall;  // invisible wall that moves with the hero
  Vec3 airWallDir;
  Ref<SceneObject> runbackPlatform;  // a platform that can carry the hero while he moves backwards
  bool isShootMode = false;  // whether the player shoots instead of steering; call EnableBulletEmitter to start firing
  Ref<SceneObject> runFollowEffect;  // visible while the run animation plays
  Ref<SceneObject> CallAllVrnPrefab;
  Ref<SceneObject> petOffsetTrans;  // position that the pet follows
  bool ShootDontCheckNoUV = false;
  // The hero's position on the road, from which monsters calculate their distance to him. Null until he moves.
  std::shared_ptr<EnemyTrackInfo> playerTrackInfo;
  std::vector<Ref<SceneObject>> trackNodes;  // nodes of the current road piece's path
  SplineTrackInfo splineTrackInfo;  // the hero's position on the current spline; valid only while he runs along one
  std::shared_ptr<TrackInfo> trackInfo;  // the hero's position on the road; valid only while he runs on the lanes
  bool EnableInput = true;
  Vec3 prePosition;        // position in the previous frame
  float deadTime = 0;      // seconds since the hero died
  Vec3 resurrectPosition;  // where the hero is revived if a fall or a `DeadTrigger` killed him
  float runDis = 0;        // distance run in the last frame, rounded down to a multiple of 0.01
  bool isPushCam = false;
  Vec3 boatPos;  // local position of `ShipsControl::PlayerContainer` before `characterMoveToCamera`
  float StunTime = 0;
  bool isStun = false;
  Held isInCutScene;      // true during most skill cutscenes and while all heroes gather (VRNShow.h)
  Held isMovedByScript;   // true while a script moves the hero although he is halted (see `Master::isHeroHalted`)
  Ref<SceneObject> aura;  // parent of the shadow and the shields; hidden while `isInCutScene` is true
  Ref<SceneObject> ShadowContainer;

 private:
  void setRunBack(bool runback);
  void updateStance();
  void UpdateRun();
  void UpdatePetPosition();
  void UpdateAirWalls();
  void UpdateRunTime();
  void UpdatePlayerTrackInfo();
  void UpdateDeath();
  void ShowGameOverUI();
  void ShowHurtEffect();
  void sendAnimatorEvent(AnimatorEventType type, int param = 0);
  float uncountedDistance_ = 0;  // distance below 0.01, carried over to the next frame
};

}  // namespace game
