// Another version of the obstacle record. No level layout uses it.
#pragma once
#include "game/common/Common.h"
#include "game/leveldata/format/DataSerializable.h"
#include "game/leveldata/records/CameraData.h"
#include "game/leveldata/records/ObstacleComponentFieldInfoData.h"

namespace game {

ENUM(ObstacleMoreState, 初始化, 激活)
ENUM(ObstacleMoreItemType, 显示, 隐藏, 移动, 旋转, 动画)
ENUM(ObstacleDebuffType, NPC, 自己)
ENUM(AnimationWrapMode, Default, Once, Clamp = 1, Loop, PingPong = 4, ClampForever = 8)

struct CatchObstacleInfoData : IDataSerializable {
  Vec3 localPosition, localRotation, localScale;

  void Serialize(DataSerializer&) override;
};
using CatchObstacleInfoFactory = DefaultDataSerializableFactory<CatchObstacleInfoData>;

struct BrokenLineAnimEventData : IDataSerializable {
  int type = 0;
  DataText animName;
  float animSpeed = 0;
  bool loop = false;
  float moveSpeed = 0;
  bool isExpend = false;

  void Serialize(DataSerializer&) override;
};
using BrokenLineAnimEventFactory = DefaultDataSerializableFactory<BrokenLineAnimEventData>;

struct ObstacleMoreData : IDataSerializable {
  ObstacleMoreState state = ObstacleMoreState::初始化;
  float gapTime = 0;
  ObstacleMoreItemType type = ObstacleMoreItemType::显示;
  Vec3 Vec;
  float time = 0;
  DataText str;
  Ref<SceneObject> target;  // not stored

  void Serialize(DataSerializer&) override;
  void SetData(const ObstacleMoreData&);
};
using ObstacleMoreDataFactory = DefaultDataSerializableFactory<ObstacleMoreData>;

struct ObstacleComponentCurvedVO : IDataSerializable {
  bool isOpen = true;
  Vec2 target;
  float distance = 100, duration = 2;

  void Serialize(DataSerializer&) override;
  void SetData(const ObstacleComponentCurvedVO&);
};
using ObstacleComponentCurvedFactory = DefaultDataSerializableFactory<ObstacleComponentCurvedVO>;

struct ObstacleComponentDebuffVO : IDataSerializable {
  float debuffLifeTime = 2, debuffAddSpeed = 1, debuffRemoveSpeed = 1, debuffMin = 0, debuffMax = 100, debuffCurr = 50;
  ObstacleDebuffType debuffType = ObstacleDebuffType::NPC;
  int debuffOtherId = 1, debuffOtherRemoveDistance = 48;
  DataList<int> debuffSeflLiveIdList = emptyValue;

  void Serialize(DataSerializer&) override;
  void SetData(const ObstacleComponentDebuffVO&);
};
using ObstacleComponentDebuffFactory = DefaultDataSerializableFactory<ObstacleComponentDebuffVO>;

struct ObstacleMultiAnimData : IDataSerializable {
  Vec3 animTargetPos;
  bool isActive = false;
  float nextTime = 0.2f;
  bool defShow = true, activeShow = true;
  DataText animName = emptyValue;
  float speed = 1;
  AnimationWrapMode wrapMode = AnimationWrapMode::Once;
  bool isMove = false;
  Vec3 moveVec;
  float moveTime = 0.8f;
  bool isRot = false;
  Vec3 rotVec;
  float rotTime = 0.8f;
  Ref<SceneObject> animTarget;  // not stored

  void Serialize(DataSerializer&) override;
  void SetData(const ObstacleMultiAnimData&);
};
using ObstacleMultiAnimDataFactory = DefaultDataSerializableFactory<ObstacleMultiAnimData>;

struct ObstacleMultiAnimTriggerData : IDataSerializable {
  float activeTime = 2;

  void Serialize(DataSerializer&) override;
  void SetData(const ObstacleMultiAnimTriggerData&);
};
using ObstacleMultiAnimTriggerDataFactory = DefaultDataSerializableFactory<ObstacleMultiAnimTriggerData>;

struct KeyframeAnimAttributeData : IDataSerializable {
  int keyframeAnimType = 0, keyframe = 0, totalFrame = 0;
  float time = 0;
  DataText runAnimName, keyframeAnimName;
  float playerSpeed = 0;
  int wayPointIndex = 0;
  float deltaDistance = 0;
  Vec3 position;

  void Serialize(DataSerializer&) override;
};
using KeyframeAnimAttributeFactory = DefaultDataSerializableFactory<KeyframeAnimAttributeData>;

struct ObstacleComponentFieldInfoData1 : IDataSerializable {
  bool isSpawned = false, isHide = false;
  int containerId = 0, obstacleID = 0;
  float moveSpeed = 0, activeDistance = 0;
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  float colliderRadius = 1;
  Vec3 colliderCenter, colliderSize{3, 3, 1};
  int activeType = 0;
  std::shared_ptr<TriggerTargetData> triggerTargetInfo;
  int spaceType = 0;
  Vec3 moveStart, moveEnd, PointB;
  float rotationSmooth = 0;
  bool isLoop = false, AutoClose = true;
  DataList<Vec3> splineNodePos;
  DataList<Quat> splineNodeRot;
  int openType = 0;
  DataList<Vec3> brokenLinePos;
  DataRecords<BrokenLineAnimEventData> brokenLineAnimEvent;
  std::shared_ptr<CatchObstacleInfoData> catchObsInfo;
  int spawnType = 0, spawnID = 0, catchAnimID = 0;
  float startSpeed = 0;
  Vec3 bounceTarget, bounceStart, openMechanism1, openMechanism2, openMechanism3, openMechanism4;
  int mechanismCount = 0;
  bool isCanShift = false;
  float upSpeed = 15, flySpeed = 15, gravity = 15, accTime = 0.7f;
  bool up = false, down = false, left = false, right = false;
  int aiType = 0;
  bool random = false;
  float randomRate = 0;
  int totemsAniID = 1;
  float activeAnimDis = 1;
  bool isFowardPlay = true, isActiveTargetEffect = true;
  int resurrectionType = 0;
  Vec3 resurrectPos;
  DataRecords<ObstacleMoreData> moreDataList = emptyValue;
  std::shared_ptr<ObstacleComponentCurvedVO> obstacleCurved = std::make_shared<ObstacleComponentCurvedVO>();
  std::shared_ptr<ObstacleComponentDebuffVO> obstacleDebuff = std::make_shared<ObstacleComponentDebuffVO>();
  int animType = 0;
  std::shared_ptr<ObstacleAnimClipData> animClip, activeAnimClip;
  DataList<std::string> idleAnimNames;
  std::shared_ptr<ObstacleMultiAnimData> multiAnimDef = std::make_shared<ObstacleMultiAnimData>();
  DataRecords<ObstacleMultiAnimData> multiAnimList = emptyValue;
  std::shared_ptr<ObstacleMultiAnimTriggerData> multiAnimTriggerData = std::make_shared<ObstacleMultiAnimTriggerData>();
  float minRandomTime = 0, maxRandomTime = 0;
  int particleType = 0;
  float activeParticleDis = 0;
  bool isRender = true, openDistanceMode = false;
  std::shared_ptr<KeyframeAnimAttributeData> keyframeAttribute;
  int cameraParamType = 0;
  std::shared_ptr<CameraParameterRecorderData> cameraParameterRecorderData;
  bool skillProtected = false;

  void Serialize(DataSerializer&) override;
};

}  // namespace game
