// An obstacle on the road, and what touching it does to a runner.
//
// Its layout takes it from the pool, gives it its record (`Deserialize`), activates it and calls `Init`. From then on
// it acts once.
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

ENUM(TriggerType, 普通, 上跳, 下滑)  // acts on any contact, is to be jumped over, is to be rolled under
ENUM(TriggerResult, 角色受伤, 生成物体, 点击击飞, 碰撞击飞, 加速, 弹跳, 主角跟随, 生成收集物组, 加速攻击)
ENUM(StatisticsType, 障碍, 怪物)                   // what its end counts as
ENUM(AIType, 忽略, 普通, 道具)                     // what a rival makes of it: nothing, an obstacle, a prop
ENUM(CameraParamType, 无, 替换相机参数加自动恢复)  // whether its recorder changes the camera on contact

struct TriggerResultData {  // how strongly a contact acts
  RECORD(TriggerResultData, newPrefab, createPos, delyTime, triggerAnimClip, upSpeed, flySpeed, shiftAngle, gravity,
         flyTime, newPrefabTime, bounceTarget, bounceStart, isCanShift, accTime, bombEffect, accHitDamage,
         accHitMaxSpeed)
  // 生成物体: what appears at the obstacle's place, under which object, after how many seconds
  Ref<SceneObject> newPrefab, createPos;
  float delyTime = 0;
  std::shared_ptr<ObstacleAnimClip> triggerAnimClip;  // 点击击飞
  // 碰撞击飞 and 弹跳: the flight; the obstacle leaves `shiftAngle` degrees aside of the runner's way
  float upSpeed = 15, flySpeed = 15, shiftAngle = 10, gravity = 15, flyTime = 2;
  float newPrefabTime = 1;  // carried
  Ref<SceneObject> bounceTarget, bounceStart;
  bool isCanShift = false;  // whether a bouncing runner may change lanes
  // 加速 and 加速攻击
  float accTime = 0.7f;
  Ref<SceneObject> bombEffect;  // shown where an obstacle ends its flight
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

  // ---- Its layout, or a spawner ----
  void Init(const SimpleMonsterGenerator*);  // ready for a new use; a spawner sets its speed
  void Deserialize(const ObstacleComponentFieldInfo&);
  void BecomeAsMade();  // forgets what a layout has given it in its last life
  std::shared_ptr<ObstacleComponentFieldInfo> Serialized() const;

  // ---- Runners and skills ----
  void GetObstacle(Ref<CharacterControl> runner);  // the runner touched it
  void ExitObstacle(Ref<CharacterControl> runner);
  bool CanBeHitFly() const;  // by a rider or a skill: what helps runners on stays
  bool CheckHitFly() const { return isHitFly; }
  void OnHitFly();  // a riding hero ran into it
  void OnHitBySkill();
  void CreateAward();
  void PlayTriggerAudio();
  AIType GetAIType() const;
  int GetMoveDir() const;  // for rivals: up, down, left, right; 4: none, 5: it knows of none
  void Remove();           // hides it; its layout gives it back to the pool
  bool RecycleAsset();     // destroys it: a monster has died
  bool UpdateMove();       // true: its way has ended

  SceneObject& ObstacleTrans() const { return obstacleTrans ? *obstacleTrans : object(); }
  SceneObject& body() const { return ObstacleTrans(); }
  SceneObject& centre() const { return modelCenter ? *modelCenter : body(); }

  int obstacleID = 0;              // in the spawn registry, from 1
  Ref<SceneObject> obstacleTrans;  // the part that moves
  Ref<SceneObject> modelCenter;    // where effects and aims go; may be none
  Ref<ObstacleMoveComponent> moveComponent;
  Ref<ObstacleAnimComponent> animComponent;
  Ref<ObstacleAudioComponent> audioComponent;
  Ref<ObstacleAIComponent> aiComponent;
  Ref<ObstacleAwardComponent> awardComponent;
  Ref<MonsterObstacleControl> monsterObstacleControl;  // a monster in it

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

  bool Enabled = true;       // seen by a camera, as far as its own object has a picture
  bool isTriggered = false;  // has acted: further contacts do nothing
  bool isHitFly = false;     // a riding hero has knocked it away
  bool isCanbeTap = false;   // near enough to be tapped away

 private:
  // ---- Contact ----
  void act(CharacterControl& runner);
  void showContact();
  void hurt(CharacterControl& runner);
  void startCreation(bool isByObstacle);
  void beginPush(const CharacterControl& runner);
  void speedUp(CharacterControl& runner);
  void bounce(CharacterControl& runner);
  void attack(CharacterControl& runner);
  void ResetHurtBomb();
  Ref<CameraParameterRecorder> useCamera(const CharacterControl& runner);
  Routine OnCreateObj(float delay, bool isByObstacle);
  // ---- Carrying the hero ----
  void beginFollow(const CharacterControl& runner);
  void OnFollowMove(Vec3 place);
  void OnFollowEnd();
  // ---- Flights ----
  void HitFly();       // knocked away by a rider
  void pushAside();    // by a runner
  void OnTapAttack();  // by a tap
  bool isTapped() const;
  void endFlight();
  void resetModel();
  void tellDeath();
  void updateMovement();
  // ---- For the level editor ----
  void drawPaths() const;
  void DrawBeHitPath() const;
  void DrawBounceLine() const;
  float GetBounceSpeedY(Vec3 target, float speed, float gravity) const;

  Ref<Collider> thecollider;
  std::shared_ptr<ObstacleComponentFieldInfo> made_;  // as its template is; once a layout has placed it
  Vec3 obsTempPos;                                    // the model at rest
  Quat obsTempRot;
  Vec3 moveDirection;
  Vec3 startPos, endPos;     // of the hero's ride
  bool isFollowEnd = true;   // nobody rides
  float triggerEndTime = 0;  // seconds since the flight began
};

}  // namespace game
