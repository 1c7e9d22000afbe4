// Controls a monster. The behaviour graphs on the monster's object decide what it does. This class connects them to the
// game: it starts the graphs with the monster's values, sends them events when the monster is hit, and provides the
// functions that they call.
//
//   auto monster = SpawnManager::Instance()->GetSpawnObject(SpawnType::怪物, id)->get<MonsterControl>();
//   monster->object().setActive(true);
//   monster->Init(&spawner, target, 0);       // also call this when a pooled monster is reused
//
// A boss with its own logic can derive from this class, as PetBossCtrl does. Its `onCreate` doesn't have to call the
// base version.
#pragma once
#include "engine/motion/StateGraph.h"
#include "game/enemies/bosses/BossBar.h"
#include "game/run/movement/MovementBehaviour.h"

namespace engine {
class AudioSource;
class Behaviour;
class ClipPlayer;
class Renderer;
class Timeline;
}  // namespace engine

namespace game {

class GameEvent;
class HPBarCtrl;
class MonsterIdleMoveComponent;
class MonsterMovePathConfig;
enum class BossType : int;
enum class DropType : int;
struct BaseMonsterGenerator;
struct MonsterFieldInfo;

// A stage of a boss fight. The stages are sorted by `HpPercent`, highest first.
struct WeakPointConfig {
  RECORD(WeakPointConfig, weakPoints, HpPercent, weakPointHpPercent, hurtHpPercent)
  std::vector<Ref<SceneObject>> weakPoints;  // positions where weak points can appear
  float HpPercent = 0;                       // the stage ends when the boss's health drops to this fraction
  float weakPointHpPercent = 0.01f;          // health of a weak point, as a fraction of the boss's full health
  // Fraction of its full health that the boss loses when the last weak point is destroyed. If this is 0, the boss loses
  // the total health of the weak points.
  float hurtHpPercent = 0;
};

class MonsterControl : public MovementBehaviour {
 public:
  ENUM_INSIDE(SelfBombType, 炸怪物, 炸玩家, 炸怪物和玩家)
  struct AiFsmConfig {
    RECORD(AiFsmConfig, aiFSM, oriEnable)
    Ref<Behaviour> aiFSM;
    bool oriEnable = false;  // whether the behaviour graph is enabled in the template
  };
  COMPONENT(MonsterControl, MovementBehaviour, monsterID, targetTrans, monsterTrans, attackTip, flyPosId,
            monsterCenterTrans, anim, health, curHealth, isLookPlayer, hurtDistance, towardSpeed, isCheckRoadDis,
            dropPosition, dropSpeed, hpScale, isShowAni, freezTime, isNeedAwake, AwakeDistance, walkAwakeDistance,
            isBornInWave, attackforce, showRate, showDis, alertDis, attackDis, hurtEffect, HPBar, HPTrans,
            ExploreEffect, ExploreEffectTrans, bombRange, bombDamage, selfBombType, idleMoveComponent, movespeed,
            isSummoned, throwStonePrefab, throwMonsterPos, specialHurtEffect, showSpecialHurtEffectPos, useDeadFadeOut,
            fadeAlpha, useDazeState, needSendEscapePos, needInitSelf, targetCross, disToPlayer, isInvincible,
            afterMoveEndWaitTime, HurtStillMove, timeline, dropType, dropItemId, dropItemNum, dropItemPos, bossType,
            renders, onHitColor, isAwaked, normalRunAfterSpeed, curRunAfterSpeed, defalutCheckWidth, isBoss,
            weakPointCfg, WPPrefab, targetWeakPointNum, weakPointObjs, bossCanBeHurt, isShowWeakPoint, modelSize, isFly,
            DontShowFinishCG, skillHurtProtectedTime, SetWaveBorn, AddDieCount, RecycleAsset, GiveUp,
            RacycleAssetOutWave, SendEventByName, ShowTargetCross, GetRoadDistanceWithPlayer, OpenRoadLoop,
            CloseRoadLoop, RunAfter, RunForward, InitRunAfter, UpdateMove, MoveBack, IsJump, GetPlayerCurSpeed,
            GetMonsterCurSpeed, AddMonsterPosFix, RemoveMonsterPosFix, GameFinish, DoGameFinish, DoDropLogic,
            ThrowLittlrMonster, ResetAnimationSpeed, UpdateAnimationSpeed, OnBulletHurt, OnHurt, OnSkillHit,
            OnSkillKilled, OnForceKilled, ShowHurtSpecialEffect, SetInvincible, SetCanBeHurt, ShowRandomWeakPoints,
            HideWeakPoints, DestroyAllWeakPoint, IptvDestroyAllWeakPoint, ShowWeakPointTutotial, RestoreHO,
            ResetHighlightObject)

  // ---- Engine callbacks ----
  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  void onFrame() override;

  // ---- Spawning and removal ----
  // Starts the monster. Also call this when a pooled monster is reused. If `generator` is null, the monster keeps its
  // own values. If `target` is null, it attacks the hero. `looptimes` is ignored.
  virtual void Init(const BaseMonsterGenerator* generator = nullptr, Ref<SceneObject> target = nullptr,
                    int looptimes = 0);
  void SetTarget(Ref<SceneObject> target);  // changes the target; null means the hero
  void RestoreTemplateValues();             // restores the values that layouts can change, except the movement path
  void SetWaveBorn() { isBornInWave = true; }
  // Passes a copy of this path to the behaviour graphs, in the variable "移动路径". Call this before `Init`.
  void SetMoveConfig(const MonsterMovePathConfig& config, const BaseMonsterGenerator& generator);
  virtual void AddDieCount();   // tells the wave that this monster is gone; only the first call counts
  virtual void RecycleAsset();  // kills the monster and returns it to its pool
  void GiveUp();                // returns the monster to its pool without counting it as killed
  void RacycleAssetOutWave();   // stops the behaviour graphs and, unless the monster can explode, kills and recycles it
  void DoDropLogic();

  // ---- Behaviour graphs. The setters change the variable in every graph that declares it. ----
  void SendEventByName(const std::string& eventname);  // sends an event to all running graphs
  void SetFsmSceneObject(HashedName name, Ref<SceneObject> value);
  void SetFsmObject(HashedName name, Ref<Object> value);
  void SetFsmFloat(HashedName name, float value);
  // Shows the monster at once instead of waiting for its target to come near.
  void ShowImmediately() { SetFsmFloat("出场距离", 1000); }
  void SetFsmBool(HashedName name, bool value);
  void SetFsmVector3(HashedName name, Vec3 value);
  void ResetAiFSMsEnable();

  // ---- Hits ----
  virtual void OnBulletHurt(float damage);
  virtual void OnHurt(float damage) { OnBulletHurt(damage); }  // for explosions, lightning, lasers and summoned helpers
  virtual void OnSkillHit();  // a boss loses the health that is left in the current stage of the fight
  virtual void OnSkillKilled();
  void OnForceKilled() { OnSkillKilled(); }
  void ShowHurtSpecialEffect(Vec3 showPos);
  void SetInvincible(bool is) { isInvincible = is; }
  void SetCanBeHurt(bool can) { bossCanBeHurt = can; }

  // ---- Weak points of bosses ----
  void ShowRandomWeakPoints(int num, float changeColorTime);
  void HideWeakPoints();
  void DestroyAllWeakPoint() { hurtWeakPoints(10000); }
  void IptvDestroyAllWeakPoint();

  // ---- Moving along the road. Only the first call in each frame moves the monster. ----
  // Finds the road position below `monsterTr`, or below the model if `monsterTr` is null.
  void InitTrackInfo(Ref<SceneObject> monsterTr = nullptr);
  Vec3 GetEnemyTrackPosition() const;
  void InitRunAfter() {}
  void RunAfter(bool isRush);         // runs against the road's direction, to chase a hero who runs backwards
  void RunForward(bool runSelf);      // runs at the hero's speed; moves only the model unless `runSelf` is true
  float GetRoadDistanceWithPlayer();  // returns NaN unless the hero is on the same road piece or an adjacent one
  void OpenRoadLoop();                // repeats the newest road piece until `CloseRoadLoop` is called
  void CloseRoadLoop();

  // ---- Moving along the monster's own path ----
  bool UpdateMove(float speedPercent);    // returns true at the end of the path, or if the monster has no path
  bool MoveBack(float backSpeedPercent);  // moves back along the path
  bool IsJump() const;
  float GetPlayerCurSpeed() const;
  float GetMonsterCurSpeed() const;

  // ---- Attack position, end of the level, and others ----
  void AddMonsterPosFix();  // keeps the graph variable "修正目标位置" set to a free position to attack from
  void RemoveMonsterPosFix();
  void OnSetFixTargetPos(Vec3 tpos);
  void GameFinish(float delay, bool DontShowFinishCG);  // ends the level after `delay` seconds
  void DoGameFinish();
  void ThrowLittlrMonster();
  void ShowTargetCross();

  // ---- Animation clips ----
  void ResetAnimationSpeed(float speed);
  void UpdateAnimationSpeed(float speedRate);  // sets the speed of the current clip
  static std::string GetCurrentPlayingAnimationClip(Ref<ClipPlayer> animation);

  // ---- Parts ----
  Ref<SceneObject> monsterTrans;        // the model; its position counts as the monster's position
  Ref<SceneObject> monsterCenterTrans;  // the point to aim at; may be null
  Ref<ClipPlayer> anim;
  Ref<HPBarCtrl> HPBar;
  Ref<SceneObject> HPTrans;      // where the health bar is attached
  Ref<SceneObject> attackTip;    // warns the player of an attack
  Ref<SceneObject> targetCross;  // marks this monster as the target of a homing shot; hidden when the monster is hit
  Ref<MonsterIdleMoveComponent> idleMoveComponent;  // moves the monster along its own path; may be null
  Ref<SceneObject> self;
  Ref<Timeline> timeline;  // clock for movement along the monster's own path; may be null
  Ref<AudioSource> audioSource;
  std::vector<Ref<Renderer>> renders;
  std::vector<AiFsmConfig> aiFSMs;

  // ---- Properties ----
  int monsterID = 0;  // ID in the spawn registry (SpawnManager), starting at 1
  float health = 3, curHealth = 0;
  int attackforce = 1;  // damage when the monster attacks or the hero touches it
  float hpScale = 1;
  float showRate = 0;  // stored in layouts, but not used
  float showDis = 60;  // distance to the target at which the monster appears
  float alertDis = 60;
  float attackDis = 30;       // distance to the target at which the monster attacks
  float hurtDistance = 1000;  // bullets do no damage if the hero is farther away than this
  float towardSpeed = 5;      // speed towards the target; `RunAfter(true)` adds it to the hero's speed
  float movespeed = 0;        // speed from the spawner; not used
  float afterMoveEndWaitTime = 0;
  bool HurtStillMove = false, isLookPlayer = false, isCheckRoadDis = false;
  Vec3 dropPosition;  // passed to the behaviour graphs, but none of them uses it
  float dropSpeed = 10;
  bool isShowAni = true;
  float freezTime = 0;
  // Index of the monster's hover position in front of the hero, counted from 1. 0 or less means none.
  int flyPosId = 0;
  float modelSize = 0;  // radius that other monsters keep free around this one if the model's scale is 1
  bool isFly = false;
  bool needInitSelf = false;  // if true, `onCreate` calls `Init`; for monsters that are placed in a scene
  bool isSummoned = false;

  // ---- Sleep ----
  bool isNeedAwake = false;  // if true, the monster sleeps until a shot, a hit or a level script wakes it
  bool isAwaked = false;     // true once a shot or level script has woken the monster; not reset when it is reused
  float AwakeDistance = 150, walkAwakeDistance = 10;

  // ---- Effects and drops ----
  Ref<SceneObject> hurtEffect, specialHurtEffect, showSpecialHurtEffectPos, ExploreEffect, ExploreEffectTrans;
  Ref<SceneObject> throwStonePrefab, throwMonsterPos;
  Colour onHitColor{1, 0, 0, 1};
  bool useDeadFadeOut = false, useDazeState = false, needSendEscapePos = false;
  float fadeAlpha = 0;
  float bombRange = 0, bombDamage = 0;
  SelfBombType selfBombType = SelfBombType::炸怪物;
  DropType dropType{};
  int dropItemId = 0;   // ID of the pickup to drop
  int dropItemNum = 0;  // index of the pattern that the pickups form, counted from 1
  Ref<SceneObject> dropItemPos;

  // ---- State ----
  Ref<SceneObject> targetTrans;
  bool isBornInWave = false;
  bool isInvincible = false;
  bool hadPaused = false;  // true while the behaviour graphs are paused because the "Monster" clock has stopped
  float skillHurtProtectedTime = 0;
  float disToPlayer = 0;  // distance to the hero; only set when his weapon searches for a target
  Ref<MonsterMovePathConfig> mMovePathCfg;
  bool DontShowFinishCG = false;

  // ---- Bosses ----
  bool isBoss = false;
  BossType bossType{};
  BossBar bossBar;
  bool bossCanBeHurt = false;
  std::vector<WeakPointConfig> weakPointCfg;
  Ref<SceneObject> WPPrefab;
  bool isShowWeakPoint = false;
  int targetWeakPointNum = 0;  // number of weak points that haven't been destroyed yet
  std::vector<Ref<SceneObject>> weakPointObjs;
  float hpPercent = 0, targetHurtHp = 0;
  Vec3 oriModelScale{1, 1, 1};
  std::vector<Ref<Renderer>> hos;  // if empty, hits aren't highlighted; always empty if graphics memory is low

  // ---- Position on the road ----
  std::shared_ptr<EnemyTrackInfo> enemyTrackInfo;  // null until `InitTrackInfo` has found the road
  float trackShift = 0;                            // distance to the left of the road's centre line
  float trackHeight = 0;                           // height above the road's centre line
  bool hadRunAfteredInCurFrame = false;
  float normalRunAfterSpeed = 40;  // movement speed at which the run clip plays at its normal speed
  float curRunAfterSpeed = 0;
  Vec3 preTrackPosition, moveDirect;
  Quat targetRot;
  float defalutCheckWidth = 15;

 protected:
  void OnFindPlayer(Ref<Object> sender, const GameEvent&);  // called when a shot or a level script wakes monsters
  void OnOneWeakPointDestroy();
  void ShowWeakPointTutotial();
  void WeakPointTutotialEnd();
  void RestoreHO();
  void ResetHighlightObject() {}  // does nothing, but behaviour graphs may call it
  void showHealth();              // updates the boss bar or the bar above the monster

 private:
  SceneObject& model() const { return monsterTrans ? *monsterTrans : object(); }
  template <class T> void setVariable(HashedName name, const T& value);
  void listenForWakeUp();
  void setGraphVariables();
  void assignHoverPosition();
  void prepareHealthBar();
  void updateGraphPause();
  void stopGraphs();
  void reportDeath();
  void leave();
  bool tryBeginRoadStep();  // returns true if the monster may move along the road, but only once per frame
  void moveAlongRoad(SceneObject& moved);
  void loseHealth(Behaviour& graph, float amount);
  void damageAndInterrupt(float loss);  // reduces the health by `loss` and interrupts the monster's attack
  void showHit();
  void highlight();
  const WeakPointConfig* currentWeakPointConfig();  // returns null if the fight has no stages
  void createWeakPoint(Ref<SceneObject> place, float pointHealth, float changeColorTime);
  void hurtWeakPoints(float damage);
  void removePathCopy();
  std::shared_ptr<MonsterFieldInfo> templateValues_;
  // Copy of the path from `SetMoveConfig`. It is destroyed when the monster is disabled.
  Ref<MonsterMovePathConfig> pathCopy_;
  bool isRemoved_ = false;
};

}  // namespace game
