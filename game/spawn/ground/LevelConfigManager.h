// What the campaign's levels add to the game scene. The child "Level3" carries the third level's map plan.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MapRandom;
class RoadAssetInfo;

class LevelConfigManager final : public Component {
 public:
  struct LevelConfig {
    RECORD(LevelConfig, mapRandom, changeCamera, cameraAttriID, skyboxMatID, startSceneID, npcShowDistance)
    Ref<MapRandom> mapRandom;
    bool changeCamera = false;
    int cameraAttriID = 0;
    int skyboxMatID = 1;
    int startSceneID = 1;  // where its opening scene plays
    float npcShowDistance = 200;
  };
  COMPONENT(LevelConfigManager, Component, levelConfigs, roadAssetInfos, AddLevelConfig, InitRoadAssetInfo)
  static Ref<LevelConfigManager> Instance();  // the scene's, or none
  std::vector<LevelConfig> levelConfigs;      // level 1 is the first
  std::vector<Ref<RoadAssetInfo>> roadAssetInfos;

  Ref<MapRandom> InitLevelConfig(int levelID);  // none for an unknown level

  // ---- For those who make levels ----
  void AddLevelConfig();     // a fresh record a child
  void InitRoadAssetInfo();  // notes on each child how many obstacles its pieces need

  static inline Ref<LevelConfigManager> instance;
};

}  // namespace game
