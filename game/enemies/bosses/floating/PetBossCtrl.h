// The floating boss. It comes out of nowhere, hovers at `normalDistance` ahead of the hero while the road repeats its
// newest piece, and attacks in an order that its health decides (`PetBossObstacleManager`). Charge strips, kicked
// balls and skills hurt it; shots don't.
//
// Once a hit will be its last one, time slows and the player's input rests until it lands.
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
  static inline Ref<PetBossCtrl> Instance;  // the last one made

  // ---- The engine's calls ----
  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  void onDestroy() override;
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;

  // ---- Its life ----
  void Init(const BaseMonsterGenerator* = nullptr, Ref<SceneObject> target = nullptr, int looptimes = 0) override;
  void SkillAnimOver();  // its stones have stopped circling

  // ---- Hits ----
  void OnHurt(float /*damage*/) override {}  // splashes and missiles
  void OnHurt(float damage, AttackBossType type);
  void OnSkillHurt();  // at most every 5 seconds
  void OnBallHurt(float damage);
  void OnForceDead();
  void TestPetDied(float damage);  // such a hit is on its way
  void DoCameraChange();           // for a second

  // ---- For content: clips, a victory's scene ----
  void ShowAttackCross();
  void HideAttackPointCross();
  bool LineMove(Vec3 place);  // the model goes straight there: true when it is near
  void OnVictoryCGEnd();

  // ---- Parts of it ----
  Ref<Animator> animator;
  Ref<Renderer> petMesh;          // whose material flashes at a hit
  Ref<Material> hurtMat;          // that material; none: it keeps its own
  Ref<SceneObject> parAni;        // shown while it arrives
  Ref<SceneObject> mainCamTrans;  // what it looks at while it rests
  Ref<SceneObject> PetBossObtacleMgrObj;

  // ---- Its arrival and place ----
  float showParAnimTime = 3, showAnimTime = 3;  // until the model shows, until `parAni` goes
  float normalDistance = 0;
  float petPosOffset = 4;  // from lane to lane, to the left
  RoadPos petPos = RoadPos::中道;
  float curDistance = 0;  // kept now; eases to `normalDistance`
  bool DontMove = false;  // it lies dead

  // ---- Its attacks: seconds into them at which something happens ----
  std::vector<PetObstacleOrderConfig> orderConfig;
  const PetObstacleArryConfig* curArrayConfig() const;  // the order in use; may be none
  int lastConfigIndex = 0;                              // its id
  int curAttackIndex = 0;
  int AttackID = 0;  // the kind of the coming one
  int createSkillId = 1;
  float skillAnimTime = 4, skillHurtTime = 1.5f, SkillDelyTime = 0.5f;
  float createObstacleAnimTime = 1, CreateObstacleDelyTime = 0.5f;
  float obstacleDistance = 2;  // ahead of it
  float attackMoveSpeed = 5;
  std::vector<Ref<SceneObject>> attackCrossObjs;
  PetBossStatus stats = PetBossStatus::初始;
  float statsTime = 0;

  // ---- Hits ----
  float deadHealth = 100;  // it dies when no more is left
  float roleSkillDamage = 2000;
  float hurtParTime = 0.3f;
  float hitParShowTime = -0.2f;                 // from a charge's end to its hit
  float accHitDamage = 100000;                  // of the charge under way
  float shakeInten = 0.3f, shakeLength = 0.8f;  // the camera shakes for so long, and so much
  std::vector<Ref<SceneObject>> accHitReward;
  float accHitRewardDis = 0;
  bool useAccCameraChange = false;
  ChangeCameraAttri hitCameraAttri;

  // ---- Its end ----
  bool isPlaySlow = false;  // the last hit is on its way
  float slowTimeScale = 0.3f, slowTimeDuration = 1, slowTimeSpeed = 1, slowTimeDelay = 0;
  float BossDeadDelyTime = 0.5f;
  float DeadBombDelayTime = 0, DeadBombContinueTime = 2;
  int DeadBombEffectCount = 0;
  float DeadBombRange = 3;
  Ref<SceneObject> DeadBombEffectPrefab, deadRewardPre;

 private:
  // ---- Moving ----
  void followRoad();
  void keepLane();
  void faceCamera();
  // ---- Attacking ----
  void act();
  void enter(PetBossStatus);
  bool lasts(float seconds);  // counts; false once it is over
  void prepareAttack();
  void startAttack();
  void startSkill();
  void startThrow();
  void startBlow();
  bool isResting() const;  // its model
  int drawId();            // of the present attack's templates; 0: it names none
  void conjure();
  void throwObstacle();
  void nextAttack();
  void ChangeOrderConfig(float healthShare);
  // ---- Being hit ----
  void OnAccHit(Ref<Object> sender, const GameEvent&);
  void AccHurtBoss();
  void giveReward();
  void flash(bool isOn);
  void die();
  // ---- Slow motion ----
  void slowDown();
  Routine slowMotion();
  void endSlowMotion();
  // ---- Later calls ----
  void ShowBossModel();
  void HideTeleEffect();
  void CheckIsRoleHurt() { petPos = RoadPos::中道; }
  void RecoverHurtMat() { flash(false); }
  Routine explode();
  void OnBossDead();
  void SetSkillValiable();
  void RestoreCamera();

  bool isMet_ = false;          // the road repeats for it
  bool isDispatchHurt = false;  // this attack has made its object
  bool isSlow_ = false;
  ChangeCameraAttri preCameraAttri;
  std::vector<Ref<SceneObject>> thrown_;
};

}  // namespace game
