// Settings for levels whose map plans are on the child objects "Level1", "Level2" and so on. The game's scenes don't
// use this component. Their plans are on the `GroundManager` object and its children.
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
    int startSceneID = 1;  // number of the opening cutscene's scenery, counted from 1
    float npcShowDistance = 200;
  };
  COMPONENT(LevelConfigManager, Component, levelConfigs, roadAssetInfos, AddLevelConfig, InitRoadAssetInfo)
  static Ref<LevelConfigManager> Instance();  // returns null if the scene has none
  std::vector<LevelConfig> levelConfigs;      // level 1 comes first
  std::vector<Ref<RoadAssetInfo>> roadAssetInfos;

  Ref<MapRandom> InitLevelConfig(int levelID);  // returns null for an unknown level

  // ---- For creating levels ----
  void AddLevelConfig();     // replaces `levelConfigs` with new records, one for each child object
  void InitRoadAssetInfo();  // stores on each child how many obstacles a single road piece may need

  static inline Ref<LevelConfigManager> instance;
};

}  // namespace game
