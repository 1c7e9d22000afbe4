// A trigger in a level layout: a box on the road that starts a level script when the hero enters it.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"
#include "game/leveldata/records/BaseMovePathInfoData.h"
#include "game/leveldata/records/CameraData.h"

namespace game {

enum class AnimatorEventType : int;
enum class Gesture : int;
enum class ShootTutorialStep : int;

// What a step in a level script does. Files store these values as numbers, so their order must not change.
ENUM(ObstacleExecuteType, 发送人物动画事件, 发送其他动画事件, 镜头切换, 射击参数变化, 简单出怪, 复杂出怪, 分叉路选择,
     显示坦克, 结束后是否用坦克, 停下来消灭特定怪物, 修改人物移动速度, 启动摄像机展示, 结束后是否允许开火, 允许开火,
     切换到自由射击, 触发移动, 恢复摄像机参数, 人物反向, 人物正向, 反向跑, 慢镜头, 生成飞行怪, 显示障碍方案, 人物停止,
     正向跑, 结束复杂生怪, 震屏, 开始跑酷, 开始射击, 开启人物随引导线旋转, 关闭人物随引导线旋转, 跟随人物移动, 停止开火,
     停止射击镜头拉近效果, 启用射击镜头拉近效果, 关卡结束, 发送怪物状态机事件, 射击不检测无UV路段, 射击检测无UV路段,
     相机淡入, 相机淡出, 修改路径ID, 展示大礼包, 开启镜头模糊, 关闭镜头模糊, 清除人物身后怪物, 显示BOSS预警,
     跑酷新手引导, 射击新手引导, 结束跑酷新手引导, 发送游戏中日志)

struct SimpleMonsterGeneratorInfoData : IDataSerializable {
  DataText createPointName;
  int MonsterID = 0;
  bool isMonster = false, isObstacle = false;
  int ObstacleID = 0;
  float duration = 2, createTime = 0;
  int maxNum = 0;
  float health = 0;
  int attackforce = 0;
  float speed = 0, monsterScale = 1;
  bool isTowardPlayer = true;
  float towardSpeed = 10, afterMoveEndWaitTime = 0;
  bool HurtStillMove = false, isShowAni = false;
  float attackDistance = 0;
  int dropType = 0, dropItemId = 0, dropItemNum = 0;

  void Serialize(DataSerializer&) override;
};
using SimpleMonsterGeneratorInfoFactory = DefaultDataSerializableFactory<SimpleMonsterGeneratorInfoData>;

struct MonsterGeneratorInfoData : IDataSerializable {
  DataText createPointName;
  int MonsterID = 0;
  float duration = 2, createTime = 0;
  int maxNum = 0;
  float monsterScale = 0, health = 0;
  int attackforce = 0;
  float speed = 0, attackDistance = 0;
  int showEffectID = 0;
  float showEffectSize = 0;
  bool isTowardPlayer = true;
  float towardSpeed = 10, afterMoveEndWaitTime = 0;
  bool HurtStillMove = false, isShowAni = false;
  int dropType = 0, dropItemId = 0, dropItemNum = 0;

  void Serialize(DataSerializer&) override;
};
using MonsterGeneratorInfoFactory = DefaultDataSerializableFactory<MonsterGeneratorInfoData>;

struct MonsterGeneratorConfigInfoData : IDataSerializable {
  float interval = 3;
  bool changeCamera = false;
  int changeCameraId = 0;
  bool changeToMech = false;
  int mechId = 0;
  bool useFirstView = false, isBossFight = false;
  DataRecords<MonsterGeneratorInfoData> generators = emptyValue;

  void Serialize(DataSerializer&) override;
};
using MonsterGeneratorConfigInfoFactory = DefaultDataSerializableFactory<MonsterGeneratorConfigInfoData>;

struct ExecuteConfigInfoData : IDataSerializable {  // a step in a level script
  int ExecuteID = 0;
  int WaveID = 0;       // for `afterWaveDefenseEcfgs`: the wave after which the step is executed, counted from 1
  float startTime = 0;  // seconds after the list of steps starts running
  ObstacleExecuteType executeType{};
  AnimatorEventType aniType{};
  int aniparam = 0;
  float aniSecondParam = 0;
  int ID = 0;
  DataText aniname;
  DataText TargetIDs;  // IDs of the monster or obstacle types that the hero must destroy, such as "3,4"
  int TargetNum = 0;
  int pathID = 0;  // position in `ObstacleTriggerInfoData::camPathNames`, counted from 1
  float fixPlayerSpeed = 0, timeScale = 0, timeScaleTime = 0;
  DataText cameraName;
  int obstacleID = 0;  // number of the obstacle layout that the script step shows, counted from 1
  float durationTime = 0, shakeIntensity = 0, shakeTime = 0;
  Colour color{0, 0, 0, 0};
  DataText tutorialTextString;
  float tutorialShowTime = 2;
  Gesture gesture{};
  ShootTutorialStep shootTutorialStep{};

  void Serialize(DataSerializer&) override;
};
using ExecuteConfigInfoFactory = DefaultDataSerializableFactory<ExecuteConfigInfoData>;

struct RoadChoiceData {  // settings of the RoadChooser component
  Vec3 RC_EndLocalPos, RC_LeftLocalPos, RC_RightLocalPos, RC_LeftLocalRot, RC_RightLocalRot;
  DataText RC_EndName, RC_LeftName, RC_RightName;
  bool useCurRoad = false, useLeftRoad = false, useRightRoad = false;
};
struct ShootChangeData {  // settings of the ChangeShootAttri component
  bool changeShootType = false;
  int shootType = 0;
  int BulletID = 0;  // number in the spawn registry (SpawnManager), counted from 1
  bool useTempBullet = false;
  float bulletBombDamage = 0, bulletBombRange = 0, bulletDamage = 0;
  int bulletNumber = 0;
  DataText bulletOffsets;
  float cdTime = 0, minCdTime = 0, countChance = 0, countDamage = 0, critChance = 0, moveSpeed = 0, passChance = 0,
        shootRate = 0, slowPercent = 0, slowTime = 0, stunChance = 0;
};

struct ObstacleTriggerInfoData : IDataSerializable, RoadChoiceData, ShootChangeData {
  int containerId = 0;  // ID of the container that carries the trigger; 0 if none
  int ObstacleID = 0;   // number in the spawn registry (SpawnManager), counted from 1
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;

  // ---- Optional components; their settings are ignored unless the flag is set ----
  bool useSimpleMonsterGenerator = false, useChangeCameraAttri = false, useChangeShootAttri = false,
       useMonsterGeneratorManager = false, useRoadChooser = false;
  DataRecords<SimpleMonsterGeneratorInfoData> smgInfoDatas = emptyValue;
  DataRecords<ChangeCameraAttriInfoData> changeCameraData = emptyValue;
  DataRecords<MonsterGeneratorConfigInfoData> mgCfgs = emptyValue;
  float finishDelyTime = 0;

  // ---- Script steps that are executed when the hero enters the box, after all waves, or after a certain wave ----
  DataRecords<ExecuteConfigInfoData> ecfgs = emptyValue, afterDefenseEcfgs = emptyValue,
                                     afterWaveDefenseEcfgs = emptyValue;
  DataRecords<BaseMovePathInfoData> movePathInfoDatas = emptyValue;
  DataList<std::string> camPathNames = emptyValue;  // names of the paths in `movePathInfoDatas` that cameras use
  bool useFireAfterAll = false, useTankAfterAll = false;
  float wakeMonsterTime = 0;
  bool DontShowFinishCG = false;

  void Serialize(DataSerializer&) override;
};
using ObstacleTriggerInfoFactory = DefaultDataSerializableFactory<ObstacleTriggerInfoData>;

}  // namespace game
