// A volume on the road that starts a level script when the hero enters it.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

struct ObstacleTriggerInfo;

class ObstacleTrigger final : public Component {
 public:
  COMPONENT(ObstacleTrigger, Component, containerId, ObstacleID)
  // Its layout activates it, calls these two, and destroys it when it is put back.
  void DeSerialize(std::shared_ptr<ObstacleTriggerInfo>);
  void Init();
  std::shared_ptr<ObstacleTriggerInfo> Serialized() const;  // for the level editor

  int containerId = 0;
  int ObstacleID = 0;                         // in the spawn registry, from 1
  std::shared_ptr<ObstacleTriggerInfo> info;  // shared with the layout
};

}  // namespace game
