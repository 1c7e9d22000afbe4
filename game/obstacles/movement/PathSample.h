// Draws the path of its object and restarts the movement whenever it ends. Used by content/Scenes/PathSample.xml.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Material;
}

namespace game {

class ObstacleMoveComponent;

class PathSample final : public Component {
 public:
  COMPONENT(PathSample, Component, speedPercent, isMoveBack, pause, line)
  float speedPercent = 1;
  bool isMoveBack = false;
  float pause = 1;  // seconds to wait at the end before starting again
  Ref<Material> line;
  void onStart() override;
  void onFrame() override;

 private:
  void begin();
  void drawPath();
  void flyCamera();
  Ref<ObstacleMoveComponent> movement_;
  float timeSinceEnd_ = 0;
};

}  // namespace game
