// Base class of the brute bosses. A brute appears when the hero comes near and then attacks repeatedly. During most
// attacks, weak points marked by crosses appear on its body. If the player destroys all crosses in time, the brute
// staggers.
//
// The animation clips report blows and the end of attacks through BossBrumaxAnimReceiver.
#pragma once
#include "engine/core/Names.h"
#include "game/enemies/bosses/BossAttackPointCtrl.h"
#include "game/enemies/bosses/BossBar.h"

namespace engine {
class Animator;
}

namespace game {

class BossBrumaxStoneCtrl;
class CharacterControl;
class LevelCGCtrl;

ENUM(BossBrumaxStats, 初始, 出场, 靠近, 移动, 攻击准备, 释放技能, 近身攻击, 投掷石块, 受伤, 死亡, 停止)

class BrumaxBoss : public Component {
 public:
  COMPONENT(BrumaxBoss, Component, bossModel, showDis, Health, deadHealth, NormalDistance, CastSkillDistance,
            HurtDistance, AttackDistance, ThrowStoneDistance, APCrossPrefab, StonePrefab, stats, MoveDistance,
            castSkillEffect, castSkillEffectTR, attackPrepareTime, laserTR, laserPrefab, stoneMinHeight, stoneMaxHeight,
            health, AttackID, HealthPercent, AttackConfigs, isCastSkill, attackCrossObjs, attackPointNum,
            destroyPointNum, OnHurt, OnBulletHurt, OnAttackPointDestroy, OnAttackAnimStart, OnAttackAnimEnd,
            OnHurtAnimEnd, CreateLaser, OnStoneDestroy, OnVictoryCGEnd, StartAttackPrepare)
  enum Attack { Skill = 1, Blow, Stones };
  void onEnable() override;
  void onFrame() override;
  void onDisable() override;

  // ---- Hits ----
  virtual void OnHurt(float damage);
  void OnBulletHurt(float damage) { OnHurt(damage); }
  void OnSkillHit();            // the boss loses a fifth of its full health, and all visible crosses are destroyed
  void OnAttackPointDestroy();  // called for each destroyed cross
  void OnStoneDestroy();

  // ---- Called by clips ----
  virtual void OnAttackAnimStart(int attackId);
  virtual void OnAttackAnimEnd();
  void OnHurtAnimEnd() { stats = BossBrumaxStats::移动; }
  virtual void CreateLaser();

  // ---- Course of the fight ----
  virtual void StartAttackPrepare();  // chooses an attack, which starts once the hero is at the right distance
  virtual void OnVictoryCGEnd();      // removes the boss and continues the run

  // ---- Properties ----
  Ref<SceneObject> bossModel;  // has the Animator; hidden until the hero comes near
  float showDis = 50;
  float Health = 0;      // full health
  float deadHealth = 0;  // the boss is defeated once its health drops to this value
  float NormalDistance = 20, CastSkillDistance = 20, HurtDistance = 30, AttackDistance = 10, ThrowStoneDistance = 10;
  float attackPrepareTime = 4;  // how long a BossBrumaxCtrl waits before each attack or roar, in seconds
  // `AttackConfigs` lists the possible attacks for each stage of the fight, such as "1,2,2". `HealthPercent` contains a
  // limit for each stage. The current stage is the first one whose limit is below the boss's health in percent.
  std::vector<int> HealthPercent;
  std::vector<std::string> AttackConfigs;
  Ref<SceneObject> APCrossPrefab, StonePrefab;
  Ref<SceneObject> castSkillEffect, castSkillEffectTR, laserPrefab, laserTR;
  float stoneMinHeight = 4, stoneMaxHeight = 6;  // height at which stones hover in front of the hero

  // ---- State ----
  BossBrumaxStats stats = BossBrumaxStats::初始;
  float health = 0;
  int AttackID = 0;
  float MoveDistance = 15;  // distance to the hero at which the chosen attack starts
  float curDistance = 0;    // difference between `MoveDistance` and the current distance
  float attackTimer = 0;
  AttackPointData attackPointData;
  std::vector<Ref<SceneObject>> attackCrossObjs;
  int attackPointNum = 0, destroyPointNum = 0;
  bool isCastSkill = false;  // true while the countdown for destroying the crosses or stones is running
  float castSkillTime = 0;   // elapsed time of the countdown in seconds
  float CastSkillTime = 3;   // length of the countdown in seconds
  Ref<SceneObject> castSkillEffectObj;
  std::vector<Ref<BossBrumaxStoneCtrl>> stoneCtrls;  // stones of the current attack
  int stoneNum = 0, destroyStoneNum = 0;
  Ref<SceneObject> playerTrans;
  Ref<Animator> bossAnim;
  Ref<BossBrumaxAttackPointCtrl> attackPointCtrl;
  Ref<CharacterControl> characterCtrl;

 protected:
  virtual void act() {}  // called every frame while the run's state is `Running`
  virtual float distanceToHero() const { return distance(object().position(), playerTrans->position()); }
  virtual AttackPointData chooseAttackPoints() { return attackPointCtrl->GetAttackPointDataByAttackID(AttackID); }
  virtual int chooseAttack() const;
  // Called with true before the crosses (weak points) of an attack appear, and with false when they are hidden.
  virtual void onCrossesToggled(bool /*areShown*/) {}
  virtual void stagger();  // called when all crosses have been destroyed in time
  virtual bool canLaserHurt() const { return true; }
  void appearIfHeroNear();
  void prepare(int attack);
  void attackIfInRange();       // starts the chosen attack if the hero is about `MoveDistance` away
  void countDown();             // carries out the attack if the player hasn't destroyed all crosses in time
  void updateStoneCountdown();  // throws the remaining stones at the hero when the countdown ends
  void removeCrosses();
  // Plays the cutscene `scene`. If it is null or has no LevelCGCtrl, the run continues in the next frame.
  void playVictoryCutscene(Ref<SceneObject> scene);

 private:
  Routine createCrosses();
  void createCross(size_t i);
  void stopCountdown();
  void throwStones();
  Ref<RunningRoutine> crossRoutine_;
  std::vector<Ref<SceneObject>> thrownStones_;  // stones from all attacks; destroyed ones are null
  BossBar bossBar;
  Ref<LevelCGCtrl> victoryCutscene_;
  bool isBeaten_ = false;
};

}  // namespace game
