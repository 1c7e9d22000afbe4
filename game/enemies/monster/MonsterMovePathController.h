#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MonsterMovePathConfig;

class MonsterMovePathController final : public Component {  // of a place where monsters appear: chooses their path
 public:
  struct PathConfig {
    RECORD(PathConfig, mPathCfg, weight)
    Ref<MonsterMovePathConfig> mPathCfg;
    float weight = 0;
  };
  COMPONENT(MonsterMovePathController, Component, PathConfigList, allweight, GetMovePath)
  void onCreate() override;
  Ref<MonsterMovePathConfig> GetMovePath();  // by weight; may be none
  std::vector<PathConfig> PathConfigList;
  float allweight = 0;
};

}  // namespace game
