#pragma once
#include "game/common/config/ConfigAnalyse.h"

namespace game {

// A row of the table "SpecialLevelConfig": a challenge to win a campaign level a certain number of times.
struct SpecialLevelConfig {
  RECORD(SpecialLevelConfig, ChId, LevelId, ChCount, MainRewardId, ExtraRewards)
  int ChId = 0;     // IDs start at 1
  int LevelId = 0;  // campaign level to play
  int ChCount = 0;  // number of wins needed
  int MainRewardId = 0;
  std::string ExtraRewards;  // item IDs and counts: "2_300,1_5"

  void InitData() { rewardsList = ConfigAnalyse::ChangeStringToItems(ExtraRewards); }
  const ItemList& GetExtraRewards() const { return rewardsList; }

 private:
  ItemList rewardsList;
};

struct ModelLevelConfig {  // the table "model_level_config"; the game doesn't use its values
  RECORD(ModelLevelConfig, endLessPayConfigId, physicPayConfigId, physicAdd)
  static constexpr const char* FILE_NAME = "model_level_config";
  int endLessPayConfigId = 30, physicPayConfigId = 29, physicAdd = 10;

  static ModelLevelConfig& getInstance();  // loads the table on the first call
  static void OnCfgUpdateResult(const std::string& name);
  static void CreateDefaultConfig();  // developer tool: writes a sample table

 private:
  static void load(ModelLevelConfig&);
};

}  // namespace game
