// Tells rivals how to get past an obstacle.
#pragma once
#include <optional>

#include "game/obstacles/contact/ObstacleComponent.h"

namespace game {

class ObstacleAIComponent final : public Component {
 public:
  COMPONENT(ObstacleAIComponent, Component, aiType, up, down, left, right, GetMoveDir, GetMoveDirTest)
  AIType aiType = AIType::忽略;
  bool up = false, down = false, left = false, right = false;  // directions in which rivals can pass

  // Returns one of these directions at random (0 up, 1 down, 2 left, 3 right), or 4 if there is none.
  int GetMoveDir() const;
  void GetMoveDirTest() const;
  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&);  // restores the template's settings if the record has none

 private:
  struct Settings {
    AIType aiType;
    bool up, down, left, right;
  };
  std::optional<Settings> templateSettings_;  // set by the first `Deserialize`
};

}  // namespace game
