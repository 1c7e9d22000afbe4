// Controls a small monster that is placed on the road like an obstacle. If `useDazeState` is set, the monster dozes
// until a shot, a level script or its behaviour graph wakes it. The graph also decides what it does afterwards.
//
// The monster's object also has an ObstacleComponent and optionally an ObstacleMoveComponent.
#pragma once
#include "engine/core/Curve.h"
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Behaviour;
class Clip;
class ClipPlayer;
}  // namespace engine

namespace game {

class DropItems;
class GameEvent;
class HPBarCtrl;
class ObstacleMoveComponent;
struct ObstacleComponentFieldInfo;

ENUM(MonsterObstacleState, 等待, 飞向玩家, 移动到指定位置, 死亡, 向玩家移动, 攻击, 飞行中攻击, 发呆, 惊讶)

class MonsterObstacleControl final : public Component {
 public:
  COMPONENT(MonsterObstacleControl, Component, mostate, health, curHealth, monsterTrans, anim, aiFSM, HPBar, HPTrans,
            hurtEffect, dieEffect, dieAnis, DieTimeScale, DieTimeScaleTime, shakeScreenValue, hurtScaleCurve,
            flyToPlayer, flySpeed, StayPosID, dropItemCom, useDazeState, dazeIdle, dazeIdleTime, diTime, dazeWalkTime,
            dwTime, idleAni, dazemoveAni, moveAni, jumpAni, awakeAni, AwakeDistance, AwakeEffect, isAwaked, AttackDis,
            Init, OnBulletHurt, OnHurt, OnSkillKilled, DoFsmHurt, UpdateHealth, CheckDie, ChangeModelScale, DoAwake,
            DoAfterWake, RestoreTimeScale, HideHPBar, UpdateAI)
  void onCreate() override;
  void onEnable() override;
  void onDisable() override;

  void Init();  // prepares the monster; also call this when a pooled monster is reused
  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&);

  // ---- Waking ----
  void OnFindPlayer(Ref<Object> sender, const GameEvent&);
  void DoAwake();
  void DoAfterWake();

  // ---- Hits ----
  void OnBulletHurt(float damage) { DoFsmHurt(damage); }
  void OnHurt(float damage) { DoFsmHurt(damage); }
  void OnSkillKilled() { DoFsmHurt(curHealth); }
  void DoFsmHurt(float damage);

  // ---- For behaviour graphs and clips ----
  void UpdateHealth(float damage);
  void CheckDie();
  void RestoreTimeScale();
  Routine ChangeModelScale();  // scales the model as defined by `hurtScaleCurve`; not called by the game
  void HideHPBar() {}
  void UpdateAI() {}

  MonsterObstacleState mostate = MonsterObstacleState::等待;
  float health = 3, curHealth = 0;
  Ref<SceneObject> monsterTrans;  // the model
  Ref<ClipPlayer> anim;
  Ref<Behaviour> aiFSM;
  Ref<HPBarCtrl> HPBar;
  Ref<SceneObject> HPTrans;  // where the health bar is attached

  // ---- Sleep ----
  bool useDazeState = false, isAwaked = false;
  bool dazeIdle = false;  // true if the monster stands still while it dozes, false if it walks about
  // Upper limits for `diTime` and `dwTime`, in seconds.
  float dazeIdleTime = 2, dazeWalkTime = 2;
  float diTime = 0, dwTime = 0;  // random times for standing and for walking about; currently not used
  float AwakeDistance = 150;
  Ref<SceneObject> AwakeEffect;
  Ref<Clip> idleAni, dazemoveAni, moveAni, jumpAni, awakeAni;

  // ---- Attack and death ----
  bool flyToPlayer = false;
  float flySpeed = 5;
  // Index of the monster's hover position in front of the hero, counted from 1. Only used if `flyToPlayer` is true.
  int StayPosID = 0;
  float AttackDis = 0;
  Ref<ObstacleMoveComponent> moveCom;
  Ref<SceneObject> hurtEffect, dieEffect;
  std::vector<Ref<Clip>> dieAnis;
  // Time scale after the monster's death; 1 means no slow motion. Ignored if `dieAnis` is empty.
  float DieTimeScale = 1;
  float DieTimeScaleTime = 0.2f;  // duration of the slow motion and the camera shake, in seconds of game time
  float shakeScreenValue = 0;
  Ref<DropItems> dropItemCom;
  Curve hurtScaleCurve;

 private:
  SceneObject& model() const { return monsterTrans ? *monsterTrans : object(); }
  void attachHealthBar();
  void doze();
  void wake();
  void prepareGraph();
  void play(Ref<Clip>);
  void setColliderEnabled(bool isOn);
  void showHealth();
  void leave();
  Vec3 oriModelScale{1, 1, 1};
};

}  // namespace game
