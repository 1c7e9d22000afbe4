// A shot: of the hero, his mech, a preview model or a monster. Who fires it takes it from a pool, activates it, puts
// it at the muzzle, turns it to its target and says what it is. From then on it flies, strikes and returns by itself:
//
//   bullet->type = BulletType::抛物线, bullet->owner = BulletOwner::怪物, bullet->damage = 1;
//   bullet->Init(target, 0, nullptr);
//
// The hero's shots strike what they meet. A monster's hurts him by arriving where it was aimed, unless his shield is up.
// A shot that has ended is as it was made: whoever gets it next sets only what differs from its template.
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

ENUM(BulletOwner, 玩家, 怪物)  // 玩家: the mech's and the previews', too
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

  // ---- Who fires it ----
  // Turned aside by `offset` degrees; the monster is one that it shall follow, or none.
  void Init(Vec3 targetPos, float offset, Ref<MonsterControl> targetMonster);
  void InitLocal(float offset);  // at the hero, with whom it moves; `offset` beside him it misses
  void SetAddAttri(const BulletLevelPropertyConfig&);
  void SetAddAttri(const MechLevelPropertyConfig&);
  void SetTarget(Ref<SceneObject> followed) { target = followed; }
  bool lingers() const;  // at its muzzle, with which it has to move: make it its child

  // ---- What it is told ----
  void OnBulletHurt(float damage);  // a monster's can be shot down while its collider is on
  void ForceClearBullet() { needClearBullet = true; }
  void OnBulletEnter() { end(); }
  void OnBulletCollide();

  // ---- What it is ----
  int BulletID = 0;  // its place in the spawn registry, from 1
  BulletType type{};
  BulletOwner owner{};
  float speed = 50, range = 30;  // units a second; of an arc its share a second
  float damage = 1, damageRangeLow = 0, damageRangeHigh = 0;
  float startWaitTime = 0;         // seconds at the muzzle
  float rayDis = 2;                // how far ahead it strikes
  Ref<SceneObject> exploreEffect;  // where it strikes
  Ref<Timeline> timeline;          // none: it goes by the frame time
  bool isPreView = false;          // flies in any state of the run, strikes nothing
  bool isNoDamage = false;         // flies right to its target and strikes nothing
  float hp = 0;                    // of one that can be shot down
  Ref<Collider> boxCollider;       // where
  float secondDirDistance = 0;     // how far it misses
  Vec3 secondMoveDir;              // to which side; zero: it doesn't
  Ref<MonsterControl> targetMonster;
  Ref<SceneObject> target;  // what it follows

  // ---- Of the shooter's level: chances in percent ----
  float bulletBombDamage = 0, bulletBombRange = 0;
  float stunChance = 0, critChance = 0, passChance = 0;
  SlowInfo slowInfo;

  // ---- 跟踪导弹. Both distances are squares ----
  float idleTime = 0, idleSpeed = 50;  // before it speeds up
  float lineAccSpeed = 10, lineMaxSpeed = 50;
  float turnSpeed = 1, turnSpeedAcc = 3;
  float followPathDis = 15, destroyDis = 5;  // it turns to its target beyond the one, strikes within the other

  // ---- 闪电链 ----
  int FlashHitNum = 4;   // links to come
  float FlashSize = 40;  // how long the model is
  Ref<SceneObject> FlashBulletPrefab;
  bool isCopyFlash = false;  // a link that another has made

  // ---- 激光 ----
  Ref<LineRenderer> lineRenderer;

  // ---- 抛物线, 升高再直线 ----
  float g = -10;
  float curvetime = 2;             // seconds of flight
  float paraMoveStartUpSpeed = 0;  // 0: the gravity is given, else it follows from this
  float FlyY = 3;                  // how high it rises
  bool needRot = true;             // then it turns to its target
  float FlyWaitTime = 1.5f;        // for so long

  // ---- 曲折移动: rests at each point, where it can be shot down ----
  int MaxTargetNum = 4;
  float dartFlyOffset = 2, DartWaitTime = 1;
  Ref<SceneObject> weakPointObj;  // shown meanwhile

  // ---- 分裂 ----
  std::vector<Ref<SceneObject>> splitObjs, splitPoses;
  float splitDistance = 5, splitWaitTime = 2;

  // ---- 直线销毁, 曲线 ----
  float moveBacPer = 0;  // the share of the way to the target that it flies
  Vec2 curveAngleRange;  // of the arc about its chord, degrees

  // ---- Its flight ----
  bool needClearBullet = false;  // ends with the next frame
  Vec3 targetPos, moveDirect;
  float moveDis = 0;

 private:
  void NeedClearBullet(Ref<Object>, const GameEvent&) { ForceClearBullet(); }
  void prepare();
  void move();
  void end();  // back to where it came from
  std::array<float*, 16> changing();
  uint32_t enemyLayer() const;
  bool isPassed(Vec3 way) const;  // its muzzle has moved on, and the way to its target is no longer the one aimed along
  float deltaTime() const;

  // The hero's: Bullet.cpp
  void LineMove();
  void FollowMove();
  void MoveWithoutTarget();
  void speedUp();
  bool isSpent();  // at the end of its range
  std::optional<RayHit> lookAhead(float margin, float step, uint32_t layers) const;
  void strike(const RayHit&);
  void strikeTarget();

  // Those that strike at once: InstantShots.cpp
  void startFlash();
  uint32_t conductingLayers() const;
  void stretchFlash(Vec3 way);
  void FixFlashChain();
  void DoFlashAttack();
  void nextFlash(Ref<Collider>);
  void startLaser();
  void FixLaser();

  // The monsters': MonsterShots.cpp
  void arrive(bool hurts);
  void explode();
  Vec3 followHero();  // how far he has gone since the last frame
  Vec3 besideHero() const;
  void MonsterLineMove();
  void LocalLineMove();
  void InitParaCurveMove();
  void aimParabola();
  void ParacurveMove();
  void startDart();
  void DartMove();
  void rest(bool isResting);
  void SplitMove();
  void GoHightMove();
  Quat towardsAim() const;
  void startDrift();
  void HorizontalCurveMove();
  void LineDestroy();
  void startBounce();
  void DoBounceMove();

  bool isLocal_ = false;  // moves with the hero
  float localOffset_ = 0;
  Vec3 heroBefore_;
  Vec3 carried_;  // the hero's own speed, beside the shot's
  float idleMoveTimer_ = 0;
  float timer_ = 0;        // of the wait, then of the rise
  float progress_ = 0;     // of a parabola in seconds, of an arc as a share
  bool needInit_ = false;  // a parabola starts where it stands after its wait
  Vec3 start_;             // speed of a parabola; an arc's beginning, as seen from its centre
  Vec3 arcCentre_, arcEnd_;
  Vec3 drift_;
  std::vector<Vec3> dartPoints_;
  size_t dartIndex_ = 0;
  bool isResting_ = false, isHidden_ = false;
  Ref<SphereCollider> restCollider_;

  std::array<float, 16> made_{};  // its template's values of what changes
  BulletType madeType_{};
  int madeLinks_ = 0;
  Vec3 madeScale_;
};

}  // namespace game
