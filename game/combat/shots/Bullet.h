// A shot fired by the hero, his airship, a mech or a monster. To fire a shot, take it from its pool, activate it, place
// it at the muzzle, turn it towards the target, set its properties and call `Init`. The shot then flies, hits and
// returns to its pool by itself:
//
//   bullet->type = BulletType::抛物线, bullet->owner = BulletOwner::怪物, bullet->damage = 1;
//   bullet->Init(target, 0, nullptr);
//
// The hero's shots hit monsters in their path, unless `isNoDamage` is set. Most of the monsters' shots hurt the hero
// when they arrive at the point they were aimed at, unless he has a shield. Some miss him on purpose.
//
// Before a shot is reused, its type, scale, speed, damage and similar values are reset to those of its template.
#pragma once
#include <optional>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"

namespace engine {
class Collider;
class LineRenderer;
class SphereCollider;
class Timeline;
struct RayHit;
}  // namespace engine

namespace game {

class MonsterControl;
struct BulletLevelPropertyConfig;
struct MechLevelPropertyConfig;

ENUM(BulletOwner, 玩家, 怪物)  // the player (hero, airship or mech), or a monster
ENUM(BulletType, 直线, 跟踪导弹, 闪电链, 激光, 抛物线, 曲折移动, 分裂, 升高再直线, 水平曲线, 直线销毁, 曲线)

struct SlowInfo {
  RECORD(SlowInfo, slowTime, slowPercent)
  float slowTime = 0, slowPercent = 0;
};

class Bullet final : public Component {
 public:
  COMPONENT(Bullet, Component, BulletID, type, targetMonster, speed, idleTime, idleSpeed, lineAccSpeed, damage, range,
            turnSpeed, turnSpeedAcc, lineMaxSpeed, followPathDis, destroyDis, moveBacPer, owner, target, moveDirect,
            exploreEffect, bulletBombDamage, bulletBombRange, stunChance, critChance, passChance, startWaitTime,
            slowInfo, FlashHitNum, FlashSize, FlashBulletPrefab, isCopyFlash, lineRenderer, g, curvetime, MaxTargetNum,
            dartFlyOffset, weakPointObj, DartWaitTime, splitObjs, splitPoses, splitDistance, splitWaitTime, FlyY,
            needRot, FlyWaitTime, isPreView, needClearBullet, isNoDamage, damageRangeLow, damageRangeHigh,
            secondDirDistance, secondMoveDir, hp, boxCollider, curveAngleRange, paraMoveStartUpSpeed, timeline, rayDis,
            moveDis, targetPos, OnBulletHurt, ForceClearBullet, DoFlashAttack, OnBulletEnter, OnBulletCollide)
  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  void onFrame() override;

  // ---- Firing ----
  // Starts the flight. The shot is turned sideways by `offset` degrees, unless `isNoDamage` is true. `targetMonster` is
  // the monster that a homing shot follows; it may be null.
  void Init(Vec3 targetPos, float offset, Ref<MonsterControl> targetMonster);
  // Call this instead of `Init` to aim a monster's straight shot or parabola at the hero and make it move along with
  // him. A straight shot misses him by the distance `offset`, or hits him if `offset` is 0.
  void InitLocal(float offset);
  void SetAddAttri(const BulletLevelPropertyConfig&);
  void SetAddAttri(const MechLevelPropertyConfig&);
  void SetTarget(Ref<SceneObject> followed) { target = followed; }
  bool shouldStayAtMuzzle() const;  // true if the shot must be a child of its muzzle, so that they move together

  // ---- Messages ----
  void OnBulletHurt(float damage);  // damages a monster's shot and ends it when `hp` reaches 0
  void ForceClearBullet() { needClearBullet = true; }
  void OnBulletEnter() { end(); }
  void OnBulletCollide();

  // ---- Properties ----
  int BulletID = 0;  // stored but not used
  BulletType type{};
  BulletOwner owner{};
  // Metres per second or, if `type` is 曲线 (arc), fraction of the arc per second. A parabola uses `curvetime` instead.
  float speed = 50;
  float range = 30;
  float damage = 1, damageRangeLow = 0, damageRangeHigh = 0;
  float startWaitTime = 0;         // seconds to wait before flying
  float rayDis = 2;                // the shot hits enemies up to roughly this distance ahead
  Ref<SceneObject> exploreEffect;  // shown where the shot hits; may be null
  Ref<Timeline> timeline;          // if null, the shot uses the normal frame time
  bool isPreView = false;          // true for the shots of a mech in the menu, where no run is in progress
  bool isNoDamage = false;         // true if the shot is only for show and does no damage
  float hp = 0;                    // health of a shot that can be shot down
  Ref<Collider> boxCollider;       // while this is enabled, the hero can shoot the shot down
  // To make a monster's shot miss by a certain distance in a certain direction, set these two before `Init`. Only the
  // types 直线 (straight) and 水平曲线 (drifts sideways) can miss. A straight shot must also be turned to the side before
  // `Init`. While a drifting shot flies, `secondMoveDir` is its sideways velocity.
  float secondDirDistance = 0;
  Vec3 secondMoveDir;
  Ref<MonsterControl> targetMonster;
  Ref<SceneObject> target;  // the object that the shot follows

  // ---- Set from the shooter's level; chances are in percent ----
  float bulletBombDamage = 0, bulletBombRange = 0;
  float stunChance = 0, critChance = 0, passChance = 0;
  SlowInfo slowInfo;

  // ---- 跟踪导弹 (homing missile); distances are squared ----
  float idleTime = 0;    // seconds before the missile accelerates
  float idleSpeed = 50;  // speed before the missile accelerates
  float lineAccSpeed = 10, lineMaxSpeed = 50;
  float turnSpeed = 1, turnSpeedAcc = 3;
  float followPathDis = 15;  // closer than this, the missile flies straight to its target instead of turning gradually
  float destroyDis = 5;      // closer than this, the missile hits its target

  // ---- 闪电链 (chain lightning) ----
  int FlashHitNum = 4;   // how many more times the lightning can leap to an enemy
  float FlashSize = 40;  // length of the model
  Ref<SceneObject> FlashBulletPrefab;
  bool isCopyFlash = false;  // true for all links of the chain except the first one

  // ---- 激光 (laser) ----
  Ref<LineRenderer> lineRenderer;

  // ---- 抛物线 (parabola), 升高再直线 (rises, then flies straight) ----
  float g = -10;
  float curvetime = 2;  // duration of a parabola in seconds
  // Initial upward speed of a parabola, from which `g` is calculated; 0 sets `g` to -10. `InitLocal` ignores it.
  float paraMoveStartUpSpeed = 0;
  float FlyY = 3;            // how high the shot rises before it flies straight
  bool needRot = true;       // whether the shot turns towards its target after rising
  float FlyWaitTime = 1.5f;  // seconds it takes to turn towards the target

  // ---- 曲折移动 (zigzag); the shot can be shot down while it stops at a waypoint ----
  int MaxTargetNum = 4;  // number of waypoints, including the target
  float dartFlyOffset = 2, DartWaitTime = 1;
  Ref<SceneObject> weakPointObj;  // only shown while the shot is stopped

  // ---- 分裂 (splits into several shots) ----
  std::vector<Ref<SceneObject>> splitObjs, splitPoses;
  float splitDistance = 5, splitWaitTime = 2;

  // ---- 直线销毁 (flies straight, then disappears), 曲线 (arc) ----
  float moveBacPer = 0;  // fraction of the way to the target after which the shot disappears
  Vec2 curveAngleRange;  // range of the random angle by which the arc is tilted, in degrees

  // ---- Current flight ----
  bool needClearBullet = false;  // if true, the shot ends in the next frame
  Vec3 targetPos, moveDirect;
  float moveDis = 0;

 private:
  void NeedClearBullet(Ref<Object>, const GameEvent&) { ForceClearBullet(); }
  void prepare();
  void move();
  void end();  // resets the shot and returns it to its pool
  std::array<float*, 16> resettableValues();
  uint32_t enemyLayer() const;
  // Returns true if `way`, the direction to the target, differs so much from `moveDirect` that the shot must have
  // moved past the target.
  bool hasPassedTarget(Vec3 way) const;
  float deltaTime() const;

  // Used mainly for the hero's shots; defined in Bullet.cpp
  void LineMove();
  void FollowMove();
  void MoveWithoutTarget();
  void accelerate();
  bool endIfOutOfRange();  // updates the distance flown; if the shot is out of range, ends it and returns true
  std::optional<RayHit> findHitAhead(float margin, float step, uint32_t layers) const;
  void strike(const RayHit&);
  void strikeTarget();

  // Used for shots that don't fly; defined in InstantShots.cpp
  void startLightning();
  uint32_t lightningLayers() const;
  void stretchLightning(Vec3 way);
  void FixFlashChain();
  void DoFlashAttack();
  void leapTo(Ref<Collider>);
  void startLaser();
  void FixLaser();

  // Used mainly for monsters' shots; defined in MonsterShots.cpp
  void arrive(bool hurts);
  void explode();
  Vec3 consumeHeroMovement();  // returns the hero's movement since the last call
  Vec3 aimPosition() const;
  void MonsterLineMove();
  void LocalLineMove();
  void InitParaCurveMove();
  void aimParabola();
  void ParacurveMove();
  void startZigzag();
  void DartMove();
  void setStopped(bool isStopped);
  void SplitMove();
  void GoHightMove();
  Quat rotationToTarget() const;
  void startDrift();
  void HorizontalCurveMove();
  void LineDestroy();
  void startArc();
  void DoBounceMove();

  bool isMovingWithHero_ = false;  // true if the shot moves along with the hero
  float missDistance_ = 0;
  Vec3 lastHeroPosition_;
  Vec3 heroVelocity_;  // the hero's velocity; added to that of a homing missile once it has no target
  float idleMoveTimer_ = 0;
  float timer_ = 0;                 // seconds spent waiting, rising and turning
  float progress_ = 0;              // seconds spent on the parabola or at a waypoint; on an arc, the completed fraction
  bool isParabolaPending_ = false;  // true if the parabola has to be calculated when the shot stops waiting
  Vec3 startVector_;                // initial velocity on a parabola, or the start of an arc relative to its centre
  Vec3 arcCentre_, arcEnd_;
  Vec3 driftAcceleration_;
  std::vector<Vec3> waypoints_;
  size_t waypointIndex_ = 0;
  bool isStopped_ = false, isHidden_ = false;
  Ref<SphereCollider> weakPointCollider_;

  std::array<float, 16> templateValues_{};  // the initial values of `resettableValues`, which `end` restores
  BulletType templateType_{};
  int templateFlashHitNum_ = 0;
  Vec3 templateScale_;
};

}  // namespace game
