// A power-up box. It disappears for a while when a runner takes it. Each runner can take only one box. The power-ups
// themselves aren't implemented.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class CharacterControl;

ENUM(BuffPropType, 跟踪导弹 = 1, 护盾, 香蕉皮, 加速器, 大水泡, 飞碟, 红包)

struct BuffPropInfo {  // the settings of a power-up box
  BuffPropType type{};
  Vec3 localPosition;
  Quat localRotation{0, 0, 0, 0};
  Vec3 localScale;
  int spawnID = 0;
  float buffKeepDuration = 0, showRate = 1;
  Vec3 colliderSize{1, 1, 1};
  bool isShow = true;
  Ref<CharacterControl> buffCatser, buffReciever;
};

class BaseBuffProp final : public Component {
 public:
  COMPONENT(BaseBuffProp, Component, type, spawnID, buffKeepDuration, showRate, isShow, needhideModel, rewardItem,
            autoCreateTime, isTriggerd, isReward, rewardRate, isRandomRate, money, curReCreateTime, activeThis)
  void onEnable() override;
  void onFrame() override;
  void onTriggerEnter(Ref<Collider>) override;

  // Shows or hides the power-up box. If `isRewardItem` is true, `rewardItem` is shown instead of the box's normal
  // model.
  void activeThis(bool isActive, bool isRewardItem);
  std::shared_ptr<BuffPropInfo> Serialize() const;
  void DeSerialize(const BuffPropInfo&);

  BuffPropType type{};
  int spawnID = 0;
  float buffKeepDuration = 3, showRate = 100;
  bool isShow = true;
  Ref<SceneObject> needhideModel;  // normal model; may be null
  Ref<SceneObject> rewardItem;     // replaces the normal model until the power-up box is first taken; may be null
  float autoCreateTime = 2;        // seconds until the box comes back
  bool isTriggerd = false;         // true while the box is hidden after being taken
  bool isReward = false;
  int rewardRate = 70;  // only used for `isRandomRate`, which has no effect
  bool isRandomRate = false;
  std::string money;
  float curReCreateTime = 0;
};

}  // namespace game
