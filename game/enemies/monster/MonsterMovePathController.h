#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MonsterMovePathConfig;

// Chooses a random path for each monster that a wave creates at this spawn point.
class MonsterMovePathController final : public Component {
 public:
  struct PathConfig {
    RECORD(PathConfig, mPathCfg, weight)
    Ref<MonsterMovePathConfig> mPathCfg;
    float weight = 0;
  };
  COMPONENT(MonsterMovePathController, Component, PathConfigList, allweight, GetMovePath)
  void onCreate() override;
  Ref<MonsterMovePathConfig> GetMovePath();  // chooses a path by weight; may return null
  std::vector<PathConfig> PathConfigList;
  float allweight = 0;
};

}  // namespace game
