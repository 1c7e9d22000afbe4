#include "game/obstacles/contact/ObstacleAIComponent.h"

#include "engine/core/Random.h"
#include "game/common/log/VelkarLog.h"
#include "game/obstacles/layout/LayoutRecords.h"

namespace game {

REGISTER(ObstacleAIComponent)

int ObstacleAIComponent::GetMoveDir() const {
  const bool allowed[] = {up, down, left, right};
  int left = Random::range(0, up + down + this->left + right);
  for (int i = 0; i < 4; ++i)
    if (allowed[i] && left-- == 0) return i;
  return 4;
}

void ObstacleAIComponent::GetMoveDirTest() const {
  std::string draws;
  for (int i = 0; i < 10; ++i) draws += std::to_string(GetMoveDir()) + "_";
  VelkarLog::Log(draws);
}

void ObstacleAIComponent::Serialized(ObstacleComponentFieldInfo& info) const {
  info.up = up;
  info.down = down;
  info.left = left;
  info.right = right;
  info.aiType = int(aiType);
}
void ObstacleAIComponent::Deserialize(const ObstacleComponentFieldInfo& info) {
  if (!templateSettings_) templateSettings_ = {aiType, up, down, left, right};
  bool isEmpty = info.aiType == int(AIType::忽略) && !info.up && !info.down && !info.left && !info.right;
  Settings use =
      isEmpty ? *templateSettings_ : Settings{AIType(info.aiType), info.up, info.down, info.left, info.right};
  aiType = use.aiType;
  up = use.up;
  down = use.down;
  left = use.left;
  right = use.right;
}

}  // namespace game
