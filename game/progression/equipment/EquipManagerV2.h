// Manages the heroes' weapons, which are items 850, 851 and so on. A weapon's level is the level of its item. The
// player buys upgrade steps and evolutions (see Growth.h). Imbuing (enchanting) a weapon makes the hero's shots
// stronger.
#pragma once
#include <memory>

#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/gamedata/GameEvent.h"
#include "game/progression/equipment/Growth.h"

namespace game {

enum class PayReason : int;

ENUM(WeaponEvoQuality, B, A, S)

// ---- Tables --------------------------------------------------------------------------------------
struct EquipConfigV2 {
  RECORD(EquipConfigV2, m_EquipId, m_Name, m_EquipDescriptipn, m_SkillId, m_InitLevel, payConfigId, m_EvolutionByLevel,
         m_StrEvolutionLevelPrice, m_StrEvolutionPrice, levelIds, targetRoleId, QualityImg)
  int m_EquipId = 0;
  std::string m_Name, m_EquipDescriptipn;
  int m_SkillId = 0;
  int m_InitLevel = 1;
  int payConfigId = 0;  // price ID of the weapon
  // Each of these three lists has an entry for every evolution stage except the last one. The first list contains the
  // last level of the stage ("5" in "5_1"), the second the price ID of the evolution to the next stage, and the third
  // the price ID for skipping straight to the next stage from any level.
  std::string m_EvolutionByLevel = "5_1, 10_1, 15_2, 20_2, 25_2", m_StrEvolutionLevelPrice = "5, 10, 15, 20, 25",
              m_StrEvolutionPrice = "5, 10, 15, 20, 25";
  std::string levelIds = "1,2,3,4,5,6,7,8,9,10,11,12,13,14,15";  // row ID in the table "EquipLevel" for each level
  int targetRoleId = 0;
  std::string QualityImg;

  void InitData();      // sets `stages`
  GrowthStages stages;  // parsed from `levelIds` and the three lists above it
};
struct EquipLevel : GrowthLevel {
  RECORD_OF(EquipLevel, GrowthLevel)
};
struct EquipSkill {
  RECORD(EquipSkill, m_Id, m_Name, m_Description, m_InitCD, m_CDDecrement, m_Duration, skillSpriteName)
  int m_Id = 0;
  std::string m_Name = "技能名称", m_Description = "收集场景中的金币";
  float m_InitCD = 20, m_CDDecrement = 3, m_Duration = 5;  // seconds; only `m_InitCD` is used
  std::string skillSpriteName = "cw_fangda";
};
struct EquipBuff {  // the damage and the prices of a weapon's imbuing levels
  RECORD(EquipBuff, EquipId, OneKeyPriceId, ExpOfLevel, Damage, LevelPriceId)
  int EquipId = 0, OneKeyPriceId = 0;
  std::string ExpOfLevel, Damage, LevelPriceId;

  void InitData();
  int GetBuffDamage(int level) const;
  int GetBuffExpOfLevel(int level) const;
  int GetBuffUpPriceId(int level) const;  // returns a price ID; 0 if there is none
  std::vector<int> expOfLevels, damages, levelPriceIds;
};

// ---- Events --------------------------------------------------------------------------------------
struct EquipUpgradeEvent : GameEvent {  // sent when a weapon has gained an upgrade step or an evolution stage
  static constexpr const char* Tag = "EquipUpgradeEvent";
  explicit EquipUpgradeEvent(int equipId) : GameEvent(Tag), equipId(equipId) {}
  int equipId;
};
struct EquipImbueUpEvent : GameEvent {
  static constexpr const char* Tag = "EquipImbueUpEvent";
  explicit EquipImbueUpEvent(int equipId) : GameEvent(Tag), equipId(equipId) {}
  int equipId;
};

// ---- The player's progress with a weapon ---------------------------------------------------------
class EquipAttribute final : public Growth {
 public:
  RECORD_OF(EquipAttribute, Growth, ELevel, GetSkillCD, OneKeyUpgradeEquip)
  EquipAttribute() = default;
  EquipAttribute(std::shared_ptr<EquipConfigV2>, std::shared_ptr<EquipSkill>);
  std::shared_ptr<EquipConfigV2> m_Config;
  std::shared_ptr<EquipSkill> m_Skill;  // may be null

  int ELevel() const { return Level(); }
  void SetELevel(int level) { SetLevel(level); }
  std::shared_ptr<EquipLevel> GetEquipLevel(int equipLevel) const;  // null beyond the highest level
  std::shared_ptr<EquipLevel> GetNowEquipLevel() const { return GetEquipLevel(Level()); }
  std::shared_ptr<EquipLevel> GetNextEquipLevel() const { return GetEquipLevel(Level() + 1); }
  float GetSkillCD(int equipLevel) const;  // cooldown in seconds; pass -1 for the current level
  std::shared_ptr<Item> GetEquipUpgradeItem() const { return stepPrice(); }
  void OneKeyUpgradeEquip(PayPos pos) { buyRestOfStage(pos); }
  void Save() const;

 private:
  int itemId() const override { return m_Config->m_EquipId; }
  const char* stepsKey() const override { return "UIEquipUpgradeCount"; }
  const GrowthStages& stages() const override { return m_Config->stages; }
  std::shared_ptr<GrowthLevel> rowForLevel(int level) const override { return GetEquipLevel(level); }
  std::shared_ptr<Growth> current() const override;
  void showInCurrencyDialog() const override;
  void saveAndNotify() override;
};

// Implemented in HostAdapters.cpp by calling PayTools.
class EquipInf {
 public:
  virtual ~EquipInf() = default;
  // Call this before selling coins or diamonds to the player. The extra confirmation dialog (see
  // PaymentSDK::IsSpecialUser) will then say which item the player needs them for.
  virtual void SetShowSpecialUserBuyItem(int _itemId, PayReason _reson) = 0;
};

// ---- All weapons ---------------------------------------------------------------------------------
class EquipManagerV2 final : public Component {
 public:
  COMPONENT(EquipManagerV2, Component, attributeList, GetEquipCount, IsEquipMaxLevel, IsEquipEvolvable, IsAllWeaponGot,
            GetLockedEquipId, GetImbueLevel, AddImbueLevel, IsImbueMax, GetCurBuffDamage, GetNextBuffDamage,
            GetOriginBuffDamage, BuyImbueLevel, OneKeyImbue)
  static inline Ref<EquipManagerV2> instance;
  static constexpr int EquipStartId = 850, MaxImbueLevel = 5;
  std::vector<std::shared_ptr<EquipSkill>> skillList;
  std::vector<std::shared_ptr<EquipLevel>> levelList;
  std::vector<std::shared_ptr<EquipConfigV2>> configList;
  std::vector<std::shared_ptr<EquipBuff>> buffList;
  std::vector<std::shared_ptr<EquipAttribute>> attributeList;  // in the same order as `configList`
  std::shared_ptr<EquipInf> mInf;

  void onCreate() override;
  void Initialize(std::shared_ptr<EquipInf> inf) { mInf = std::move(inf); }
  void LoadData();

  // ---- Functions that accept an item ID or an index (0 is item 850) ----
  static int GetEquipItemId(int equipId) { return equipId < EquipStartId ? equipId + EquipStartId : equipId; }
  static std::shared_ptr<Item> GetEquipItem(int equipId);
  std::shared_ptr<EquipConfigV2> GetEquipConfig(int equipId) const;  // null if there is no such weapon
  std::shared_ptr<EquipAttribute> GetEquipAttribute(int id) const;   // null if there is no such weapon
  std::shared_ptr<EquipSkill> GetEquipSkill(int equipId) const;      // may be null
  bool IsEquipEvolvable(int equipId) const;                          // true if the next upgrade has to be an evolution

  // ---- Other functions; `equipId` is an item ID ----
  std::shared_ptr<EquipLevel> GetEquipLevel(int levelId) const;
  int GetEquipCount() const { return int(configList.size()); }
  static int GetEquipidByRole(int roleId) { return roleId + 750; }
  Ref<SceneObject> GetEquipPrefab(int equipId) const;  // the model's template
  // Creates a model with a UIWeaponModelController.
  Ref<SceneObject> GetEquipModel(int equipId, Ref<SceneObject> parent) const;
  bool IsEquipMaxLevel(int equipId) const;
  bool IsCurEquipEvolvable() const;   // like `IsEquipEvolvable`, for the current hero's weapon
  bool IsGetCurrentEquip() const;     // true if the player owns the current hero's weapon
  bool IsAllEquipEvoleToMax() const;  // true if all of the player's weapons have reached their last evolution stage
  bool IsAllWeaponGot() const;
  bool IsAnyWeaponGot() const;
  std::vector<int> GetLockedEquipId() const;

  // ---- Imbuing ----
  std::shared_ptr<EquipBuff> GetBuffConfigById(int equipId) const;
  int GetImbueLevel(int equipId) const;  // from 1 to `MaxImbueLevel`
  void AddImbueLevel(int equipId, int num);
  bool IsImbueMax(int equipId) const { return GetImbueLevel(equipId) >= MaxImbueLevel; }
  int GetCurBuffDamage(int equipId) const { return buffDamageAtLevel(equipId, GetImbueLevel(equipId)); }
  int GetNextBuffDamage(int equipId) const { return buffDamageAtLevel(equipId, GetImbueLevel(equipId) + 1); }
  int GetOriginBuffDamage(int equipId) const { return buffDamageAtLevel(equipId, 1); }
  // Returns the factor by which imbuing increases the damage of the current hero's shots. Returns 1 if the player
  // doesn't own the hero's weapon.
  float CurrentImbueFactor() const;
  int GetBuffExp(int equipId) const;
  int GetImbueUpCount(int equipId) const;
  void SetImbueUpCount(int equipId, int count);
  int GetImbueUpPrice(int equipId) const;  // price ID; 0 if there is none
  int GetOneKeyImbuePrice(int equipId) const;
  void BuyImbueLevel(int equipId);
  void OneKeyImbue(int equipId);  // buys all remaining imbuing levels at once

  // ---- Developer tools that write sample tables ----
  static constexpr const char *weaponTable = "EquipConfigV2", *levelTable = "EquipLevel", *skillTable = "EquipSkill",
                              *buffTable = "EquipBuff";
  static void CreateEquipConfigs();
  static void CreateEquipLevelCfg();
  static void CreateEquipSkillCfg();
  static void CreateEquipBuffCfg();

 private:
  void OnLoadDataEnd(const std::string& cfgName);
  void OnItemUpgrade(Ref<Object>, const GameEvent&);
  int buffDamageAtLevel(int equipId, int level) const;
};

}  // namespace game
