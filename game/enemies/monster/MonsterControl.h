// A monster. What it does when is told by the behaviour graphs on its object; this is their link to the game: it
// starts them with the monster's values, turns hits into their events, and offers the operations that they call.
//
//   auto monster = SpawnManager::Instance()->GetSpawnObject(SpawnType::怪物, id)->get<MonsterControl>();
//   monster->object().setActive(true);
//   monster->Init(&spawner, target, 0);       // also again, for a pooled one
//
// A boss with a life of its own derives from it and overrides the engine's calls and `Init`. Its versions may call
// these; nothing here needs `onCreate` to have run.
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

struct WeakPointConfig {  // a stage of a boss's fight; the stages stand in falling order
  RECORD(WeakPointConfig, weakPoints, HpPercent, weakPointHpPercent, hurtHpPercent)
  std::vector<Ref<SceneObject>> weakPoints;  // where points can open
  float HpPercent = 0;                       // it lasts while the boss has more than this share of its health
  float weakPointHpPercent = 0.01f;          // a point's health, as a share of the boss's
  float hurtHpPercent = 0;                   // what the boss loses with the last point; 0: as much as the points had
};

class MonsterControl : public MovementBehaviour {
 public:
  ENUM_INSIDE(SelfBombType, 炸怪物, 炸玩家, 炸怪物和玩家)
  struct AiFsmConfig {
    RECORD(AiFsmConfig, aiFSM, oriEnable)
    Ref<Behaviour> aiFSM;
    bool oriEnable = false;  // as the template has it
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

  // ---- The engine's calls ----
  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  void onFrame() override;

  // ---- Its life ----
  // Without a spawner it has its own values; without a target it is after the hero.
  virtual void Init(const BaseMonsterGenerator* generator = nullptr, Ref<SceneObject> target = nullptr,
                    int looptimes = 0);
  void TurnTo(Ref<SceneObject> target);  // attacks that from now on; none: the hero
  void BecomeAsMade();                   // forgets what a layout or spawner has given it in its last life
  void SetWaveBorn() { isBornInWave = true; }
  // For one without a movement of its own: a copy of the path. Before Init.
  void SetMoveConfig(const MonsterMovePathConfig& config, const BaseMonsterGenerator& generator);
  virtual void AddDieCount();   // its wave counts it as gone, once
  virtual void RecycleAsset();  // it dies, and returns to its pool
  void GiveUp();                // the same, but nobody has killed it
  void RacycleAssetOutWave();
  void DoDropLogic();

  // ---- Its graphs. A variable is written into each that has it ----
  void SendEventByName(const std::string& eventname);  // to those that run
  void SetFsmSceneObject(HashedName name, Ref<SceneObject> value);
  void SetFsmObject(HashedName name, Ref<Object> value);
  void SetFsmFloat(HashedName name, float value);
  void ShowFromAfar() { SetFsmFloat("出场距离", 1000); }  // it doesn't wait for its target to come near
  void SetFsmBool(HashedName name, bool value);
  void SetFsmVector3(HashedName name, Vec3 value);
  void ResetAiFSMsEnable();

  // ---- Hits ----
  virtual void OnBulletHurt(float damage);
  virtual void OnHurt(float damage) { OnBulletHurt(damage); }  // by splashes, missiles and helpers
  virtual void OnSkillHit();                                   // a boss loses its stage
  virtual void OnSkillKilled();
  void OnForceKilled() { OnSkillKilled(); }
  void ShowHurtSpecialEffect(Vec3 showPos);
  void SetInvincible(bool is) { isInvincible = is; }
  void SetCanBeHurt(bool can) { bossCanBeHurt = can; }

  // ---- Weak points of a boss ----
  void ShowRandomWeakPoints(int num, float changeColorTime);
  void HideWeakPoints();
  void DestroyAllWeakPoint() { hurtWeakPoints(10000); }
  void IptvDestroyAllWeakPoint();

  // ---- Along the road: once a frame, however many graphs ask for it ----
  void InitTrackInfo(Ref<SceneObject> monsterTr = nullptr);  // where is that, or the model?
  Vec3 GetEnemyTrackPosition() const;
  void InitRunAfter() {}
  void RunAfter(bool isRush);         // against the way of running: what was behind the hero comes up to him
  void RunForward(bool runSelf);      // at the hero's speed
  float GetRoadDistanceWithPlayer();  // not a number unless they are on one piece or neighbours
  void OpenRoadLoop();                // the road repeats its piece, until it is closed
  void CloseRoadLoop();

  // ---- Along its own path: true when that has ended ----
  bool UpdateMove(float speedPercent);
  bool MoveBack(float backSpeedPercent);  // the way it came
  bool IsJump() const;
  float GetPlayerCurSpeed() const;
  float GetMonsterCurSpeed() const;

  // ---- For its graphs ----
  void AddMonsterPosFix();  // from now on "修正目标位置" is its own place to attack from
  void RemoveMonsterPosFix();
  void OnSetFixTargetPos(Vec3 tpos);
  void GameFinish(float delay, bool DontShowFinishCG);  // ends the level
  void DoGameFinish();
  void ThrowLittlrMonster();
  void ShowTargetCross();

  // ---- Its clips ----
  void ResetAnimationSpeed(float speed);
  void UpdateAnimationSpeed(float speedRate);  // of the one that plays
  static std::string GetCurrentPlayingAnimationClip(Ref<ClipPlayer> animation);

  // ---- Parts of it ----
  Ref<SceneObject> monsterTrans;        // the model: its place is the monster's
  Ref<SceneObject> monsterCenterTrans;  // where to aim; may be none
  Ref<ClipPlayer> anim;
  Ref<HPBarCtrl> HPBar;
  Ref<SceneObject> HPTrans;                         // where the bar stands
  Ref<SceneObject> attackTip, targetCross;          // hints of a blow, and of a shot aimed at it
  Ref<MonsterIdleMoveComponent> idleMoveComponent;  // its own path; may be none
  Ref<SceneObject> self;
  Ref<Timeline> timeline;  // what its movement goes by; none: the frame time
  Ref<AudioSource> audioSource;
  std::vector<Ref<Renderer>> renders;
  std::vector<AiFsmConfig> aiFSMs;

  // ---- What it is ----
  int monsterID = 0;  // in the spawn registry, from 1
  float health = 3, curHealth = 0;
  int attackforce = 1;  // the damage of its contact, too
  float hpScale = 1;
  float showRate = 0;                                 // chance that a layout shows it
  float showDis = 60, alertDis = 60, attackDis = 30;  // of its entrance, its attacks
  float hurtDistance = 1000;                          // from the hero: farther away, bullets do nothing
  float towardSpeed = 5;                              // what it is faster than the hero, in a rush
  float movespeed = 0;                                // its spawner's
  float afterMoveEndWaitTime = 0;
  bool HurtStillMove = false, isLookPlayer = false, isCheckRoadDis = false;
  Vec3 dropPosition;  // where its entrance ends
  float dropSpeed = 10;
  bool isShowAni = true;
  float freezTime = 0;
  int flyPosId = 0;     // its place beside the hero, from 1; else none
  float modelSize = 0;  // the room that it takes beside others
  bool isFly = false;
  bool needInitSelf = false;  // stands in a scene: starts by itself
  bool isSummoned = false;

  // ---- Sleep ----
  bool isNeedAwake = false;  // until a shot or a level script wakes it
  bool isAwaked = false;     // stays so in its next lives
  float AwakeDistance = 150, walkAwakeDistance = 10;

  // ---- What it shows and throws ----
  Ref<SceneObject> hurtEffect, specialHurtEffect, showSpecialHurtEffectPos, ExploreEffect, ExploreEffectTrans;
  Ref<SceneObject> throwStonePrefab, throwMonsterPos;
  Colour onHitColor{1, 0, 0, 1};
  bool useDeadFadeOut = false, useDazeState = false, needSendEscapePos = false;
  float fadeAlpha = 0;
  float bombRange = 0, bombDamage = 0;
  SelfBombType selfBombType = SelfBombType::炸怪物;
  DropType dropType{};
  int dropItemId = 0, dropItemNum = 0;  // the pickup, and the figure in which it comes, from 1
  Ref<SceneObject> dropItemPos;

  // ---- Its state ----
  Ref<SceneObject> targetTrans;
  bool isBornInWave = false;
  bool isInvincible = false;
  bool hadPaused = false;  // its graphs stand, with the clock "Monster"
  float skillHurtProtectedTime = 0;
  float disToPlayer = 0;                    // for the hero's weapon
  Ref<MonsterMovePathConfig> mMovePathCfg;  // chosen by its spawner
  bool DontShowFinishCG = false;

  // ---- Of a boss ----
  bool isBoss = false;
  BossType bossType{};
  BossBar bossBar;
  bool bossCanBeHurt = false;
  std::vector<WeakPointConfig> weakPointCfg;
  Ref<SceneObject> WPPrefab;
  bool isShowWeakPoint = false;
  int targetWeakPointNum = 0;  // still standing
  std::vector<Ref<SceneObject>> weakPointObjs;
  float hpPercent = 0, targetHurtHp = 0;
  Vec3 oriModelScale{1, 1, 1};
  std::vector<Ref<Renderer>> hos;  // outlined at each hit; none on a weak device

  // ---- Its place on the road ----
  std::shared_ptr<EnemyTrackInfo> enemyTrackInfo;  // none until it is asked for
  float trackShift = 0, trackHeight = 0;           // beside and above the road's line
  bool hadRunAfteredInCurFrame = false;
  float normalRunAfterSpeed = 40;  // at which the run clip plays as it was made
  float curRunAfterSpeed = 0;
  Vec3 preTrackPosition, moveDirect;
  Quat targetRot;
  float defalutCheckWidth = 15;

 protected:
  void OnFindPlayer(Ref<Object> sender, const GameEvent&);  // somebody has shot
  void OnOneWeakPointDestroy();
  void ShowWeakPointTutotial();
  void WeakPointTutotialEnd();
  void RestoreHO();
  void ResetHighlightObject() {}  // for graphs that name it
  void showHealth();              // on the boss bar, or above it

 private:
  SceneObject& model() const { return monsterTrans ? *monsterTrans : object(); }
  template <class T> void setVariable(HashedName name, const T& value);
  void listenForShots();
  void writeValues();
  void takePlaceBesideHero();
  void prepareBar();
  void pauseGraphs();
  void stopGraphs();
  void tellDeath();
  void leave();
  bool isStepDue();
  void moveAlongRoad(SceneObject& moved);
  void loseHealth(Behaviour& graph, float amount);
  void breakOff(float loss);  // its attack
  void showHit();
  void highlight();
  const WeakPointConfig* stage();
  void openWeakPoint(Ref<SceneObject> place, float pointHealth, float changeColorTime);
  void hurtWeakPoints(float damage);
  void dropPath();
  std::shared_ptr<MonsterFieldInfo> made_;  // as its template is
  Ref<MonsterMovePathConfig> givenPath_;    // its copy, for this life
  bool isRetired_ = false;
};

}  // namespace game
