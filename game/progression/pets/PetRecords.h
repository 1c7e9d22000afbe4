// The tables of pets. Lists in their texts are parted by ',', with blanks allowed.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Names.h"
#include "engine/core/Type.h"
#include "game/progression/equipment/Growth.h"

namespace game {

template <class Row> using Rows = std::vector<std::shared_ptr<Row>>;

struct PetConfig {  // a pet
  RECORD(PetConfig, m_Name, m_Sex, m_PetId, m_Version, m_BuffId, m_SkillIds, m_InitLevel, buyFragmentId,
         priceInFragement, upgradeFragmentId, payConfigId, m_StrExpByLevel, m_FoodPackByLevel, m_EvolutionByLevel,
         m_StrEvolutionLevelPrice, m_StrEvolutionPrice, levelIds, m_DescriptionOnEvo, targetRoleId, QualityImg,
         (skillIdsArr, "unstored"))
  std::string m_Name = "宠物名称";
  int m_Sex = 1;
  int m_PetId = 0;    // its item
  int m_Version = 1;  // of its models on the server
  int m_BuffId = 0;
  std::string m_SkillIds;
  int m_InitLevel = 1;
  int buyFragmentId = 0, priceInFragement = 0;  // so many of these fragments buy it
  int upgradeFragmentId = 0;
  int payConfigId = 0;  // its price
  std::string m_StrExpByLevel, m_FoodPackByLevel;
  std::string m_EvolutionByLevel = "5_1, 10_1, 15_2, 20_2, 25_2";  // each stage's last level, and fragments to go on
  std::string m_StrEvolutionLevelPrice = "5, 10, 15, 20, 25", m_StrEvolutionPrice = "5, 10, 15, 20, 25";
  std::string levelIds = "1,2,3,4,5,6,7,8,9,10,11,12,13,14,15";  // the PetLevel of each level
  std::string m_DescriptionOnEvo =
      "进化后会发生变化$ 进化后会发生变化$ 进化后会发生变化$ 进化后会发生变化$ 进化后会发生变化";
  int targetRoleId = 0;  // whose friend it is
  std::string QualityImg;
  std::vector<int> skillIdsArr;
  GrowthStages stages;  // read from the lists, as the skills' ids

  PetConfig();
  void InitData();  // reads the lists; throws if one is damaged
  const std::vector<int>& GetSkillIds() const { return skillIdsArr; }
  int m_MaxEvoLevel() const { return stages.last(); }  // 0 without any stage
  int m_MaxLevel() const { return 0; }
  // Of an entry of one of its lists, from 0: its first number, or with `part` 1 that behind '_'. 0 if there is none.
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
  float m_InitCD = 20, m_CDDecrement = 3, m_Duration = 5;  // seconds
  std::string skillSpriteName = "cw_fangda", skillColor = "#FFFFFFFF";
  int priceInDiamond = 20;
  std::string m_PartisCount;  // shots, by stage
  float m_PartisInterval = 0;

  void Init();  // the stored flag
  void Save() const;
  bool IsUsable() const { return isUsable; }
  void SetIsUsable(bool);
  void InitData();  // reads the shots; throws if they are damaged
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
  std::shared_ptr<PetFood> mFood;  // none: there is no such food
  int mCount = 0;
  FoodPack() = default;
  FoodPack(int foodItemId, int count);
};

struct PetBuff {  // what a pet on board adds to a run, as shares
  RECORD(PetBuff, m_Id, m_Description, m_InitBonus, m_BonusIncrement)
  int m_Id = 0;
  std::string m_Description = "金币获取增加";
  float m_InitBonus = 0.05f, m_BonusIncrement = 0.005f;  // at the first stage, and for each further one
};

struct PetEvolutionData {  // what an evolution asks for
  RECORD(PetEvolutionData, m_EvolutionLevel, m_RequiredLevel, m_RequiredCount)
  int m_EvolutionLevel = 0, m_RequiredLevel = 0, m_RequiredCount = 0;  // the stage reached; level and fragments
};

struct PetConfigs {
  RECORD(PetConfigs, ServerURL, (m_PetFoodArr, "unstored"), (m_PetConfigArr, "unstored"), (m_PetBuffArr, "unstored"),
         (m_PetSkillArr, "unstored"), (m_PetLevelArr, "unstored"))
  std::string ServerURL;  // where their models are
  Rows<PetFood> m_PetFoodArr;
  Rows<PetConfig> m_PetConfigArr;
  Rows<PetBuff> m_PetBuffArr;
  Rows<PetSkill> m_PetSkillArr;
  Rows<PetLevel> m_PetLevelArr;
  int m_TotalPetCount() const { return int(m_PetConfigArr.size()); }
};

}  // namespace game
