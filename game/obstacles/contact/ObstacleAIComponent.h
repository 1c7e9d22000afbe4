// Tells rivals how to get past an obstacle.
#pragma once
#include <optional>

#include "game/obstacles/contact/ObstacleComponent.h"

namespace game {

class ObstacleAIComponent final : public Component {
 public:
  COMPONENT(ObstacleAIComponent, Component, aiType, up, down, left, right, GetMoveDir, GetMoveDirTest)
  AIType aiType = AIType::忽略;
  bool up = false, down = false, left = false, right = false;  // where they may go

  int GetMoveDir() const;  // one of these, drawn: 0 up, 1 down, 2 left, 3 right; 4: none
  void GetMoveDirTest() const;
  void Serialized(ObstacleComponentFieldInfo&) const;
  void Deserialize(const ObstacleComponentFieldInfo&);  // one that says nothing leaves it as its template has it

 private:
  struct Own {
    AIType aiType;
    bool up, down, left, right;
  };
  std::optional<Own> own_;  // once a layout has placed it
};

}  // namespace game
