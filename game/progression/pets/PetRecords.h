// The rows of the pet tables. In lists of numbers, entries are separated by ',' and may be preceded by spaces.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Names.h"
#include "engine/core/Type.h"
#include "game/progression/equipment/Growth.h"

namespace game {

template <class Row> using Rows = std::vector<std::shared_ptr<Row>>;

struct PetConfig {  // a row of the table "petConfigList"
  RECORD(PetConfig, m_Name, m_Sex, m_PetId, m_Version, m_BuffId, m_SkillIds, m_InitLevel, buyFragmentId,
         priceInFragement, upgradeFragmentId, payConfigId, m_StrExpByLevel, m_FoodPackByLevel, m_EvolutionByLevel,
         m_StrEvolutionLevelPrice, m_StrEvolutionPrice, levelIds, m_DescriptionOnEvo, targetRoleId, QualityImg,
         (skillIdsArr, "unstored"))
  std::string m_Name = "宠物名称";
  int m_Sex = 1;
  int m_PetId = 0;    // item ID
  int m_Version = 1;  // version of the pet's models on the server
  int m_BuffId = 0;
  std::string m_SkillIds;
  int m_InitLevel = 1;
  int buyFragmentId = 0;     // item ID of the fragments that can be exchanged for the pet
  int priceInFragement = 0;  // number of these fragments needed
  int upgradeFragmentId = 0;
  int payConfigId = 0;  // price ID of the pet
  std::string m_StrExpByLevel, m_FoodPackByLevel;
  // For each stage except the final one: its last level and the number of fragments that `PetEvolve` takes.
  std::string m_EvolutionByLevel = "5_1, 10_1, 15_2, 20_2, 25_2";
  std::string m_StrEvolutionLevelPrice = "5, 10, 15, 20, 25", m_StrEvolutionPrice = "5, 10, 15, 20, 25";
  std::string levelIds = "1,2,3,4,5,6,7,8,9,10,11,12,13,14,15";  // row ID in "PetLevelConfig" for each level
  std::string m_DescriptionOnEvo =
      "进化后会发生变化$ 进化后会发生变化$ 进化后会发生变化$ 进化后会发生变化$ 进化后会发生变化";
  int targetRoleId = 0;  // the hero that the pet belongs to
  std::string QualityImg;
  // These fields are parsed from the strings above.
  std::vector<int> skillIdsArr;
  GrowthStages stages;

  PetConfig();
  void InitData();  // parses the lists; throws if one of them is invalid
  const std::vector<int>& GetSkillIds() const { return skillIdsArr; }
  int m_MaxEvoLevel() const { return stages.finalStage(); }  // 0 if the pet can't evolve
  int m_MaxLevel() const { return 0; }
  // Returns a number from a list such as "5_1, 10_2": the first number of an entry, or the one after '_' if `part` is
  // 1. Entries are counted from 0. Returns 0 if there is no such number.
  static int NumberIn(const std::string& list, int entry, int part = 0);
};

struct PetLevel : GrowthLevel {
  RECORD_OF(PetLevel, GrowthLevel, petQuality)
  int petQuality = 0;
};

class PetSkill {
 public:
  RECORD(PetSkill, m_Id, m_Name, m_Description, m_baseEffect, m_Increment, m_DescriptionAdd, m_InitCD, m_CDDecrement,
         m_Duration, skillSpriteName, skillColor, priceInDiamond, m_PartisCount, m_PartisInterval)
  int m_Id = 0;
  std::string m_Name = "技能名称", m_Description = "收集场景中的金币";
  float m_baseEffect = 100, m_Increment = 0.1f;
  std::string m_DescriptionAdd = "技能描述补充";
  float m_InitCD = 20, m_CDDecrement = 3, m_Duration = 5;  // seconds; `m_CDDecrement` isn't used
  std::string skillSpriteName = "cw_fangda", skillColor = "#FFFFFFFF";
  int priceInDiamond = 20;
  std::string m_PartisCount;  // number of shots at each evolution stage
  float m_PartisInterval = 0;

  void Init();  // loads `isUsable` from the settings
  void Save() const;
  bool IsUsable() const { return isUsable; }
  void SetIsUsable(bool);
  void InitData();  // parses `m_PartisCount`; throws if it is invalid
  int GetSkillPartisCount(int stage) const;
  float EffectAt(int level) const { return m_baseEffect * (m_Increment * float(level) + 1); }

 private:
  std::vector<int> countList;
  bool isUsable = false;
};

struct PetFood {
  RECORD(PetFood, m_Exp, m_priceLess, m_priceMore, m_ItemId)
  int m_Exp = 100;
  std::string m_priceLess = "10_12", m_priceMore = "50_13";
  int m_ItemId = 71;
  int m_FoodId() const { return m_ItemId - 71; }
};

struct FoodPack {
  RECORD(FoodPack, mFood, mCount)
  std::shared_ptr<PetFood> mFood;  // null if there is no such food
  int mCount = 0;
  FoodPack() = default;
  FoodPack(int foodItemId, int count);
};

struct PetBuff {  // a bonus that the selected pet gives in a run, such as a shield that lasts 10% longer
  RECORD(PetBuff, m_Id, m_Description, m_InitBonus, m_BonusIncrement)
  int m_Id = 0;
  std::string m_Description = "金币获取增加";
  float m_InitBonus = 0.05f;        // bonus at the first evolution stage; 0.05 means 5%
  float m_BonusIncrement = 0.005f;  // added for each further stage
};

struct PetEvolutionData {  // the requirements for an evolution
  RECORD(PetEvolutionData, m_EvolutionLevel, m_RequiredLevel, m_RequiredCount)
  int m_EvolutionLevel = 0;  // stage that the pet reaches
  int m_RequiredLevel = 0;
  int m_RequiredCount = 0;  // number of fragments
};

struct PetConfigs {
  RECORD(PetConfigs, ServerURL, (m_PetFoodArr, "unstored"), (m_PetConfigArr, "unstored"), (m_PetBuffArr, "unstored"),
         (m_PetSkillArr, "unstored"), (m_PetLevelArr, "unstored"))
  std::string ServerURL;  // base URL of the pet models
  Rows<PetFood> m_PetFoodArr;
  Rows<PetConfig> m_PetConfigArr;
  Rows<PetBuff> m_PetBuffArr;
  Rows<PetSkill> m_PetSkillArr;
  Rows<PetLevel> m_PetLevelArr;
  int m_TotalPetCount() const { return int(m_PetConfigArr.size()); }
};

}  // namespace game
