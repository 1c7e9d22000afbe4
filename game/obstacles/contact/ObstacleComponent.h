// An obstacle on the road. `triggerResult` decides what happens when a runner touches it.
//
// A layout (`ObstacleGroup`) takes the obstacle from its pool, calls `Deserialize` with its record, activates it and
// calls `Init`. Afterwards, most kinds of obstacles react to the hero only once.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class CameraParameterRecorder;
class CharacterControl;
class MonsterObstacleControl;
class ObstacleAIComponent;
class ObstacleAnimComponent;
class ObstacleAudioComponent;
class ObstacleAwardComponent;
class ObstacleMoveComponent;
struct ObstacleAnimClip;
struct ObstacleComponentFieldInfo;
struct SimpleMonsterGenerator;

ENUM(TriggerType, 普通, 上跳, 下滑)  // 上跳: runners can jump over the obstacle; 下滑: they can roll under it
ENUM(TriggerResult, 角色受伤, 生成物体, 点击击飞, 碰撞击飞, 加速, 弹跳, 主角跟随, 生成收集物组, 加速攻击)
ENUM(StatisticsType, 障碍, 怪物)                   // 怪物: hitting the obstacle counts as killing a monster
ENUM(AIType, 忽略, 普通, 道具)                     // whether rivals ignore, avoid or collect the obstacle
ENUM(CameraParamType, 无, 替换相机参数加自动恢复)  // whether a speed strip or bounce pad changes the camera

struct TriggerResultData {  // settings for `TriggerResult`
  RECORD(TriggerResultData, newPrefab, createPos, delyTime, triggerAnimClip, upSpeed, flySpeed, shiftAngle, gravity,
         flyTime, newPrefabTime, bounceTarget, bounceStart, isCanShift, accTime, bombEffect, accHitDamage,
         accHitMaxSpeed)
  // For 生成物体 (create an object): `newPrefab` appears `delyTime` seconds after contact, as a child of `createPos`.
  // After contact with a runner, it appears where the obstacle is. After contact with another obstacle, it appears at
  // `createPos`.
  Ref<SceneObject> newPrefab, createPos;
  float delyTime = 0;
  // For 点击击飞 (fly away after a tap): if this is set, the tap also activates the obstacle's animation.
  std::shared_ptr<ObstacleAnimClip> triggerAnimClip;
  // Settings for flights started by contact or a tap:
  // - After a tap (点击击飞) or a kick (碰撞击飞), the obstacle flies away. Only a kick uses `flyTime` (in seconds) and
  //   `shiftAngle` (degrees between the flight and the runner's direction).
  // - On a bounce pad (弹跳), the runner flies. Only `flySpeed` and `gravity` are used.
  float upSpeed = 15, flySpeed = 15, shiftAngle = 10, gravity = 15, flyTime = 2;
  float newPrefabTime = 1;  // unused, but stored in road files
  Ref<SceneObject> bounceTarget, bounceStart;
  bool isCanShift = false;      // whether the runner can change lanes while bouncing
  float accTime = 0.7f;         // duration of the speed boost after contact (加速, 加速攻击), in seconds
  Ref<SceneObject> bombEffect;  // shown at the end of the obstacle's flight, unless a tap started the flight
  float accHitDamage = 1, accHitMaxSpeed = 60;
};

class ObstacleComponent : public Component {
 public:
  COMPONENT(ObstacleComponent, Component, obstacleID, obstacleTrans, modelCenter, moveComponent, animComponent,
            audioComponent, aiComponent, awardComponent, monsterObstacleControl, triggerType, triggerResult,
            triggerData, staticsticsType, showRate, cameraParamType, useOwnHideDistance, OwnHideDistance,
            useOwnShowDistance, showDistance, useShakeScreen, shakeTime, shakeIntensity, cannotBeHitFly, isTriggered,
            isHitFly, isCanbeTap, OnHitFly, OnHitBySkill, Remove, RecycleAsset, CreateAward, PlayTriggerAudio,
            GetMoveDir)
  void onCreate() override;
  void onFrame() override;
  void onDisable() override;
  void onTriggerEnter(Ref<Collider>) override;
  void onBecameVisible() override { Enabled = true; }
  void onBecameInvisible() override { Enabled = false; }

  // ---- For layouts and spawners ----
  // Prepares the obstacle for its next use. If a spawner is passed, it determines the obstacle's speed.
  void Init(const SimpleMonsterGenerator*);
  void Deserialize(const ObstacleComponentFieldInfo&);
  void RestoreTemplateValues();  // restores the template's settings after a layout has changed them
  std::shared_ptr<ObstacleComponentFieldInfo> Serialized() const;

  // ---- For runners and skills ----
  void GetObstacle(Ref<CharacterControl> runner);  // called when a runner touches the obstacle
  void ExitObstacle(Ref<CharacterControl> runner);
  // Returns true if the hero's mount or a skill can remove the obstacle. Returns false for obstacles that help runners,
  // and if `cannotBeHitFly` is set.
  bool CanBeHitFly() const;
  bool CheckHitFly() const { return isHitFly; }
  void OnHitFly();  // called when the hero's mount knocks the obstacle away
  void OnHitBySkill();
  void CreateAward();
  void PlayTriggerAudio();
  AIType GetAIType() const;
  // Returns how rivals can get past the obstacle: 0 up, 1 down, 2 left, 3 right, 4 not at all, or 5 if there is no
  // `aiComponent`.
  int GetMoveDir() const;
  void Remove();        // hides the obstacle; its layout later returns it to the pool
  bool RecycleAsset();  // destroys the obstacle and sends a MonsterDieEvent
  bool UpdateMove();    // moves the obstacle; returns true if it has arrived or can't move

  SceneObject& ObstacleTrans() const { return obstacleTrans ? *obstacleTrans : object(); }
  SceneObject& body() const { return ObstacleTrans(); }
  SceneObject& centre() const { return modelCenter ? *modelCenter : body(); }

  int obstacleID = 0;  // number in the spawn registry (SpawnManager), counted from 1
  // The model, which flies away when the obstacle is kicked or tapped. If this is null, the whole object flies away.
  // `moveComponent` also moves the model, unless it has a `movableTrans` of its own or its type is 原地漂浮 (floating).
  Ref<SceneObject> obstacleTrans;
  Ref<SceneObject> modelCenter;  // the point that skills aim at; by default the model's position
  Ref<ObstacleMoveComponent> moveComponent;
  Ref<ObstacleAnimComponent> animComponent;
  Ref<ObstacleAudioComponent> audioComponent;
  Ref<ObstacleAIComponent> aiComponent;
  Ref<ObstacleAwardComponent> awardComponent;
  Ref<MonsterObstacleControl> monsterObstacleControl;  // set if the obstacle contains a monster

  TriggerType triggerType = TriggerType::普通;
  TriggerResult triggerResult = TriggerResult::角色受伤;
  TriggerResultData triggerData;
  StatisticsType staticsticsType = StatisticsType::障碍;
  CameraParamType cameraParamType = CameraParamType::无;
  float showRate = 1;
  bool useOwnHideDistance = false;
  float OwnHideDistance = 0;
  bool useOwnShowDistance = false;
  float showDistance = 100;
  bool useShakeScreen = false;
  float shakeTime = 0, shakeIntensity = 0;
  bool cannotBeHitFly = false;

  bool Enabled = true;       // becomes false when the obstacle goes out of view, and true when it is visible again
  bool isTriggered = false;  // true after the obstacle has been kicked, tapped or used up
  bool isHitFly = false;     // true once the hero's mount has knocked the obstacle away
  bool isCanbeTap = false;   // true while the obstacle is close enough to the hero to be knocked away by a tap

 private:
  // ---- Contact ----
  void act(CharacterControl& runner);
  void playContactEffects();
  void hurt(CharacterControl& runner);
  void startObjectCreation(bool isByObstacle);
  void startKickFlight(const CharacterControl& runner);
  void speedUp(CharacterControl& runner);
  void bounce(CharacterControl& runner);
  void attack(CharacterControl& runner);
  void ResetHurtBomb();
  Ref<CameraParameterRecorder> markUsedAndChangeCamera(const CharacterControl& runner);
  Routine OnCreateObj(float delay, bool isByObstacle);
  // ---- Carrying the hero ----
  void startCarryingHero(const CharacterControl& runner);
  void OnFollowMove(Vec3 place);
  void OnFollowEnd();
  // ---- Flights ----
  void HitFly();            // moves the obstacle after the hero's mount has knocked it away
  void updateKickFlight();  // moves the obstacle after a runner has kicked it
  void OnTapAttack();       // waits for a tap, then moves the obstacle
  bool isTapped() const;
  void endFlight();
  void resetAndRemove();
  void reportDeath();
  void updateMovement();
  // ---- For the level editor ----
  void drawPaths() const;
  void DrawBeHitPath() const;
  void DrawBounceLine() const;
  float GetBounceSpeedY(Vec3 target, float speed, float gravity) const;

  Ref<Collider> thecollider;
  // Null until a layout changes the settings.
  std::shared_ptr<ObstacleComponentFieldInfo> templateSettings_;
  Vec3 obsTempPos;  // the model's rest position
  Quat obsTempRot;
  Vec3 moveDirection;
  Vec3 startPos;             // the hero's position at the start of his ride on the obstacle
  Vec3 endPos;               // the hero's latest position during the ride
  bool isFollowEnd = true;   // false while the obstacle carries the hero
  float triggerEndTime = 0;  // seconds since the flight began
};

}  // namespace game
