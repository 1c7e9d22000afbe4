#pragma once
#include "game/common/config/ConfigAnalyse.h"

namespace game {

struct SpecialLevelConfig {  // a challenge: a campaign level to be won several times; a row of the table of that name
  RECORD(SpecialLevelConfig, ChId, LevelId, ChCount, MainRewardId, ExtraRewards)
  int ChId = 0;     // from 1
  int LevelId = 0;  // the level that is played
  int ChCount = 0;  // so many times
  int MainRewardId = 0;
  std::string ExtraRewards;  // a list of items

  void InitData() { rewardsList = ConfigAnalyse::ChangeStringToItems(ExtraRewards); }
  const ItemList& GetExtraRewards() const { return rewardsList; }

 private:
  ItemList rewardsList;
};

struct ModelLevelConfig {  // the table "model_level_config"
  RECORD(ModelLevelConfig, endLessPayConfigId, physicPayConfigId, physicAdd)
  static constexpr const char* FILE_NAME = "model_level_config";
  int endLessPayConfigId = 30, physicPayConfigId = 29, physicAdd = 10;

  static ModelLevelConfig& getInstance();  // reads the table when first asked for
  static void OnCfgUpdateResult(const std::string& name);
  static void CreateDefaultConfig();  // for authors

 private:
  static void load(ModelLevelConfig&);
};

}  // namespace game
