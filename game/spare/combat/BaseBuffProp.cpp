#include "game/spare/combat/BaseBuffProp.h"

#include "engine/core/Random.h"
#include "engine/physics/Collider.h"
#include "game/common/log/VelkarLog.h"
#include "game/run/movement/CharacterControl.h"

namespace game {

REGISTER(BaseBuffProp)

void BaseBuffProp::activeThis(bool isActive, bool isRewardItem) {
  isTriggerd = !isActive;
  if (auto box = get<BoxCollider>()) box->setEnabled(isActive);
  if (needhideModel) needhideModel->setActive(isActive && !(rewardItem && isRewardItem));
  if (rewardItem) rewardItem->setActive(isActive && isRewardItem);
}

void BaseBuffProp::onEnable() {
  curReCreateTime = 0;
  activeThis(true, true);
  isRandomRate = Random::range(0, 100) < rewardRate;
}

void BaseBuffProp::onFrame() {
  if (!isTriggerd) return;
  curReCreateTime += Time::delta;
  if (curReCreateTime < autoCreateTime) return;
  curReCreateTime = 0;
  isReward = false;
  activeThis(true, false);
}

void BaseBuffProp::onTriggerEnter(Ref<Collider> other) {
  auto& touching = other->object();
  bool isRunner = (touching.tag == "Player" && touching.name == "Player") || touching.tag == "Npc";
  auto runner = isRunner && !isTriggerd ? touching.get<CharacterControl>() : nullptr;
  if (!runner || runner->isBuffProp) return;
  runner->SetBuffProp();
  VelkarLog::Log("OnCharacterGotBuff:" + touching.name + "__" +
                 std::string(typeOf<BuffPropType>()->enumeratorName(int(type))));
  activeThis(false, false);
}

std::shared_ptr<BuffPropInfo> BaseBuffProp::Serialize() const {
  auto info = std::make_shared<BuffPropInfo>();
  info->localPosition = object().localPosition();
  info->localRotation = object().localRotation();
  info->localScale = object().localScale();
  info->spawnID = spawnID;
  info->type = type;
  info->buffKeepDuration = buffKeepDuration;
  info->showRate = showRate;
  info->isShow = isShow;
  if (auto box = get<BoxCollider>()) info->colliderSize = box->size;
  return info;
}

void BaseBuffProp::DeSerialize(const BuffPropInfo& info) {
  object().setLocalPosition(info.localPosition);
  object().setLocalRotation(info.localRotation);
  object().setLocalScale(info.localScale);
  spawnID = info.spawnID;
  type = info.type;
  buffKeepDuration = info.buffKeepDuration;
  showRate = info.showRate;
  isShow = info.isShow;
  isTriggerd = false;
  auto box = get<BoxCollider>();
  if (!box) return;
  box->size = info.colliderSize;
  box->onFieldsChanged();
}

}  // namespace game
