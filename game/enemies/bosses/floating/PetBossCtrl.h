// Controls the floating boss. The boss appears out of nowhere and hovers `normalDistance` ahead of the hero while the
// newest road piece is repeated. The sequence of its attacks depends on its health (see PetBossObstacleManager).
//
// The boss can be hurt by charges, kicked balls and skills, but not by shots. The hero charges at the boss when he runs
// over a certain strip on the road (see `ObstacleComponent::attack`).
//
// As soon as it is clear that a charge or a kicked ball will kill the boss, time slows down and the player's input is
// disabled for a moment.
#pragma once
#include "game/camera/CameraParam.h"
#include "game/enemies/bosses/floating/PetBossObstacleManager.h"
#include "game/enemies/monster/MonsterControl.h"

namespace engine {
class Animator;
class Material;
}  // namespace engine

namespace game {

enum class AttackBossType : int;

ENUM(PetBossStatus, 初始, 出场, 靠近, 移动, 待机漂浮, 攻击准备, 开始攻击, 近身攻击, 释放技能, 制造障碍, 受伤, 死亡,
     停止)
ENUM(RoadPos, 左道, 中道, 右道)

class PetBossCtrl final : public MonsterControl {
 public:
  COMPONENT(PetBossCtrl, MonsterControl, animator, attackMoveSpeed, stats, normalDistance, mainCamTrans, deadHealth,
            deadRewardPre, AttackID, obstacleDistance, hitParShowTime, showAnimTime, showParAnimTime,
            CreateObstacleDelyTime, BossDeadDelyTime, SkillDelyTime, skillAnimTime, createObstacleAnimTime,
            slowTimeScale, slowTimeDuration, slowTimeSpeed, slowTimeDelay, roleSkillDamage, parAni, petMesh, hurtMat,
            hurtParTime, orderConfig, curAttackIndex, petPos, isPlaySlow, createSkillId, shakeInten, shakeLength,
            accHitReward, accHitRewardDis, DeadBombDelayTime, DeadBombContinueTime, DeadBombEffectPrefab,
            DeadBombEffectCount, DeadBombRange, hitCameraAttri, petPosOffset, PetBossObtacleMgrObj, curDistance,
            statsTime, skillHurtTime, DontMove, attackCrossObjs, lastConfigIndex, accHitDamage, useAccCameraChange,
            OnSkillHurt, OnForceDead, OnBallHurt, TestPetDied, DoCameraChange, SkillAnimOver, ShowAttackCross,
            HideAttackPointCross, LineMove, OnVictoryCGEnd, ShowBossModel, HideTeleEffect, CheckIsRoleHurt,
            RecoverHurtMat, OnBossDead, AccHurtBoss, SetSkillValiable, RestoreCamera)
  static inline Ref<PetBossCtrl> Instance;  // the most recently created boss

  // ---- Engine callbacks ----
  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  void onDestroy() override;
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;

  // ---- Start ----
  void Init(const BaseMonsterGenerator* = nullptr, Ref<SceneObject> target = nullptr, int looptimes = 0) override;
  void SkillAnimOver();  // called at the end of an attack with circling stones

  // ---- Hits ----
  void OnHurt(float /*damage*/) override {}  // explosions, lightning, lasers and summoned helpers do no damage
  void OnHurt(float damage, AttackBossType type);
  void OnSkillHurt();  // does damage at most once every 5 seconds
  void OnBallHurt(float damage);
  void OnForceDead();
  void TestPetDied(float damage);  // starts the slow motion if a hit with this damage will kill the boss
  void DoCameraChange();           // changes the camera settings for one second if `useAccCameraChange` is true

  // ---- For content files; not called by the game ----
  void ShowAttackCross();
  void HideAttackPointCross();
  bool LineMove(Vec3 place);  // moves the model in a straight line and returns true when it is near `place`
  void OnVictoryCGEnd();

  // ---- Parts ----
  Ref<Animator> animator;
  Ref<Renderer> petMesh;          // its material flashes after a hit
  Ref<Material> hurtMat;          // replaces the material of `petMesh`; may be null
  Ref<SceneObject> parAni;        // effect that is shown while the boss appears
  Ref<SceneObject> mainCamTrans;  // the main camera, which the model faces between attacks
  Ref<SceneObject> PetBossObtacleMgrObj;

  // ---- Appearance and position ----
  float showParAnimTime = 3;  // seconds until the model is shown
  float showAnimTime = 3;     // seconds until `parAni` is hidden
  float normalDistance = 0;
  float petPosOffset = 4;  // how far the model moves sideways per lane
  RoadPos petPos = RoadPos::中道;
  float curDistance = 0;  // distance to keep from the hero; slowly approaches `normalDistance`
  bool DontMove = false;  // true once the death animation has ended

  // ---- Attacks. The times are in seconds since the start of the attack, except for `SkillDelyTime`. ----
  std::vector<PetObstacleOrderConfig> orderConfig;
  const PetObstacleArryConfig* curArrayConfig() const;  // the current sequence of attacks; may be null
  int lastConfigIndex = 0;                              // ID of the current sequence
  int curAttackIndex = 0;                               // index in the current sequence
  int AttackID = 0;                                     // type of the current or last attack, a `BossAttackType`
  int createSkillId = 1;
  // `SkillDelyTime`: seconds until the boss returns to the middle lane after throwing fire.
  float skillAnimTime = 4, skillHurtTime = 1.5f, SkillDelyTime = 0.5f;
  float createObstacleAnimTime = 1, CreateObstacleDelyTime = 0.5f;
  float obstacleDistance = 2;  // how far ahead of the boss thrown obstacles appear
  float attackMoveSpeed = 5;
  std::vector<Ref<SceneObject>> attackCrossObjs;
  PetBossStatus stats = PetBossStatus::初始;
  float statsTime = 0;

  // ---- Hits ----
  float deadHealth = 100;  // the boss dies when its health drops to this value
  float roleSkillDamage = 2000;
  float hurtParTime = 0.3f;
  // Seconds from the end of the hero's charge until the boss is hurt. Negative if the boss is hurt before the end.
  float hitParShowTime = -0.2f;
  float accHitDamage = 100000;  // damage done by the hero's current charge
  // Despite the names, `shakeInten` is the duration of the camera shake, and `shakeLength` is its intensity.
  float shakeInten = 0.3f, shakeLength = 0.8f;
  std::vector<Ref<SceneObject>> accHitReward;
  float accHitRewardDis = 0;
  bool useAccCameraChange = false;
  ChangeCameraAttri hitCameraAttri;

  // ---- Death ----
  bool isPlaySlow = false;  // true once a charge or ball that will kill the boss is on its way
  float slowTimeScale = 0.3f, slowTimeDuration = 1, slowTimeSpeed = 1, slowTimeDelay = 0;
  float BossDeadDelyTime = 0.5f;
  float DeadBombDelayTime = 0, DeadBombContinueTime = 2;
  int DeadBombEffectCount = 0;
  float DeadBombRange = 3;
  Ref<SceneObject> DeadBombEffectPrefab, deadRewardPre;

 private:
  // ---- Moving ----
  void followRoad();
  void moveToLane();
  void faceCamera();
  // ---- Attacking ----
  void act();
  void enter(PetBossStatus);
  bool lasts(float seconds);  // advances `statsTime` by one frame; returns false once it exceeds `seconds`
  void prepareAttack();
  void startAttack();
  void startSkill();
  void startThrow();
  void startMeleeAttack();
  bool isResting() const;  // true if the model has returned to its normal animation
  int randomTemplateId();  // returns a random template ID for the current attack, or 0 if there is none
  void createSkillObject();
  void throwObstacle();
  void selectNextAttack();
  void ChangeOrderConfig(float healthShare);
  // ---- Being hit ----
  void OnAccHit(Ref<Object> sender, const GameEvent&);
  void AccHurtBoss();
  void giveReward();
  void flash(bool isOn);
  void die();
  // ---- Slow motion ----
  void startSlowMotion();
  Routine slowMotion();
  void endSlowMotion();
  // ---- Delayed calls ----
  void ShowBossModel();
  void HideTeleEffect();
  void CheckIsRoleHurt() { petPos = RoadPos::中道; }
  void RecoverHurtMat() { flash(false); }
  Routine explode();
  void OnBossDead();
  void SetSkillValiable();
  void RestoreCamera();

  bool hasStarted_ = false;     // true once the fight has started
  bool isDispatchHurt = false;  // true once the current attack's skill or obstacle has been created
  bool isInSlowMotion_ = false;
  ChangeCameraAttri preCameraAttri;
  std::vector<Ref<SceneObject>> thrownObstacles_;
};

}  // namespace game
