// A small monster that is an obstacle of the road: it dozes, walks or waits, wakes at a shot, and comes at the hero.
// Beside it stand the ObstacleComponent, perhaps a movement, and the behaviour graph that says when it does what.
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

  void Init();  // ready for a new use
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

  // ---- For its graph and clips ----
  void UpdateHealth(float damage);
  void CheckDie();
  void RestoreTimeScale();
  Routine ChangeModelScale();  // it swells at a hit
  void HideHPBar() {}          // graphs may name these two, but there is nothing to do
  void UpdateAI() {}

  MonsterObstacleState mostate = MonsterObstacleState::等待;
  float health = 3, curHealth = 0;
  Ref<SceneObject> monsterTrans;  // its model
  Ref<ClipPlayer> anim;
  Ref<Behaviour> aiFSM;
  Ref<HPBarCtrl> HPBar;
  Ref<SceneObject> HPTrans;  // where the bar stands

  // ---- Sleep ----
  bool useDazeState = false, isAwaked = false;
  bool dazeIdle = false;                     // dozes standing, not walking
  float dazeIdleTime = 2, dazeWalkTime = 2;  // at most
  float diTime = 0, dwTime = 0;              // and this time
  float AwakeDistance = 150;
  Ref<SceneObject> AwakeEffect;
  Ref<Clip> idleAni, dazemoveAni, moveAni, jumpAni, awakeAni;

  // ---- Its way and its end ----
  bool flyToPlayer = false;
  float flySpeed = 5;
  int StayPosID = 0;  // its place beside the hero, from 1
  float AttackDis = 0;
  Ref<ObstacleMoveComponent> moveCom;
  Ref<SceneObject> hurtEffect, dieEffect;
  std::vector<Ref<Clip>> dieAnis;
  float DieTimeScale = 1, DieTimeScaleTime = 0.2f;  // time is slowed for so long
  float shakeScreenValue = 0;
  Ref<DropItems> dropItemCom;
  Curve hurtScaleCurve;

 private:
  SceneObject& model() const { return monsterTrans ? *monsterTrans : object(); }
  void takeBar();
  void doze();
  void prepareGraph();
  void play(Ref<Clip>);
  void setCollider(bool isOn);
  void showHealth();
  void leave();
  Vec3 oriModelScale{1, 1, 1};
};

}  // namespace game
