// What both brutes share: it meets the hero, attacks in rounds, and opens crosses on its body meanwhile. Who shoots
// them all in time staggers it. Its clips tell it by `BossBrumaxAnimReceiver` when a blow lands.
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
  void OnSkillHit();            // costs it a fifth of its health and breaks the open crosses
  void OnAttackPointDestroy();  // one of the present attack's crosses
  void OnStoneDestroy();

  // ---- Its clips ----
  virtual void OnAttackAnimStart(int attackId);
  virtual void OnAttackAnimEnd();
  void OnHurtAnimEnd() { stats = BossBrumaxStats::移动; }
  virtual void CreateLaser();

  virtual void StartAttackPrepare();  // attacks now
  virtual void OnVictoryCGEnd();      // the run goes on without it

  // ---- What it is ----
  Ref<SceneObject> bossModel;  // with the animator; hidden until it meets the hero
  float showDis = 50;
  float Health = 0, deadHealth = 0;
  float NormalDistance = 20, CastSkillDistance = 20, HurtDistance = 30, AttackDistance = 10, ThrowStoneDistance = 10;
  float attackPrepareTime = 4;             // seconds between two attacks
  std::vector<int> HealthPercent;          // falling; the first that its health is above…
  std::vector<std::string> AttackConfigs;  // …says among which attacks it chooses: "1,2,2"
  Ref<SceneObject> APCrossPrefab, StonePrefab;
  Ref<SceneObject> castSkillEffect, castSkillEffectTR, laserPrefab, laserTR;
  float stoneMinHeight = 4, stoneMaxHeight = 6;  // where stones hang before the hero

  // ---- Its state ----
  BossBrumaxStats stats = BossBrumaxStats::初始;
  float health = 0;
  int AttackID = 0;
  float MoveDistance = 15;  // from which the chosen attack starts
  float curDistance = 0;    // how far it is from there
  float attackTimer = 0;
  AttackPointData attackPointData;
  std::vector<Ref<SceneObject>> attackCrossObjs;
  int attackPointNum = 0, destroyPointNum = 0;
  bool isCastSkill = false;  // all crosses are open, and its time runs
  float castSkillTime = 0, CastSkillTime = 3;
  Ref<SceneObject> castSkillEffectObj;
  std::vector<Ref<BossBrumaxStoneCtrl>> stoneCtrls;  // that hang before the hero
  int stoneNum = 0, destroyStoneNum = 0;
  Ref<SceneObject> playerTrans;
  Ref<Animator> bossAnim;
  Ref<BossBrumaxAttackPointCtrl> attackPointCtrl;
  Ref<CharacterControl> characterCtrl;

 protected:
  virtual void act() {}  // in every frame of the run
  virtual float distanceToHero() const { return distance(object().position(), playerTrans->position()); }
  virtual AttackPointData chooseSet() { return attackPointCtrl->GetAttackPointDataByAttackID(AttackID); }
  virtual int chooseAttack() const;
  virtual void showCrosses(bool /*areShown*/) {}  // a guide may follow them
  virtual void stagger();
  virtual bool laserHurts() const { return true; }
  void waitForHero();
  void prepare(int attack);
  void checkAttack();  // is it near enough?
  void countDown();    // the crosses' time
  void countDownStones();
  void hideCrosses();
  void playVictory(Ref<SceneObject> scene);  // one without a cut-scene ends at once

 private:
  Routine openCrosses();
  void openCross(size_t i);
  void stopCast();
  void throwStones();
  Ref<RunningRoutine> opening_;
  std::vector<Ref<SceneObject>> thrown_;  // all of its stones
  BossBar bossBar;
  Ref<LevelCGCtrl> victory_;
  bool isBeaten_ = false;
};

}  // namespace game
