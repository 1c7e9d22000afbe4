#include "game/obstacles/contact/ObstacleAwardComponent.h"

#include "game/obstacles/layout/LayoutRecords.h"

namespace game {

REGISTER(ObstacleAwardClass)
REGISTER(ObstacleAwardComponent)

void ObstacleAwardComponent::Reset(Ref<SceneObject> model) {
  obstacleTrans = model;
  isCreated.assign(awardClasses.size(), false);
}

void ObstacleAwardComponent::UpdateAward(float flown) {
  for (size_t i = 0; i < isCreated.size(); ++i) {
    if (isCreated[i] || awardClasses[i].createTime > flown) continue;
    isCreated[i] = true;
    create(awardClasses[i]);
  }
}

void ObstacleAwardComponent::create(const ObstacleAwardClass& award) const {
  bool isManuallyPlaced = award.type == ObstacleAwardType::手动摆放;
  if (!award.award || !obstacleTrans || (isManuallyPlaced && !award.createTrans)) return;
  auto& place = isManuallyPlaced ? *award.createTrans : *obstacleTrans;
  auto made = world.copy(award.award, obstacleTrans->position(), place.rotation());
  if (isManuallyPlaced) made->send("MoveTo", place.position(), Need::None);
  if (award.isChild) made->setParent(&place);
}

void ObstacleAwardComponent::CreateAwardAfterCleanWithSkill() {
  for (size_t i = 0; i < isCreated.size(); ++i) {
    auto& award = awardClasses[i];
    if (isCreated[i]) continue;
    isCreated[i] = true;
    if (award.type == ObstacleAwardType::手动摆放 && award.award && award.createTrans)
      world.copy(award.award, award.createTrans->position(), award.createTrans->rotation());
  }
}

void ObstacleAwardComponent::Serialized(ObstacleComponentFieldInfo& info) const {
  info.awardPoses = emptyValue;
  info.awardTimes = emptyValue;
  for (auto& award : awardClasses) {
    bool isManuallyPlaced = award.type == ObstacleAwardType::手动摆放 && award.createTrans;
    info.awardPoses.push_back(isManuallyPlaced ? award.createTrans->localPosition() : Vec3());
    info.awardTimes.push_back(award.createTime);
  }
}
void ObstacleAwardComponent::Deserialize(const ObstacleComponentFieldInfo& info) {
  for (size_t i = 0; i < awardClasses.size(); ++i) {
    auto& award = awardClasses[i];
    bool isManuallyPlaced = award.type == ObstacleAwardType::手动摆放 && award.createTrans;
    if (isManuallyPlaced && i < info.awardPoses.size()) award.createTrans->setLocalPosition(info.awardPoses[i]);
    if (i < info.awardTimes.size()) award.createTime = info.awardTimes[i];
  }
}

}  // namespace game
