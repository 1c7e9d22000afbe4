// Writes samples of the game's tables, for authors who are starting a new table. The functions are declared in the
// classes that use the tables. In the console, `call SampleTables.WingsConfig []` writes a sample into the data folder.
// The game loads it as an update the next time it starts.
#include "engine/core/Random.h"
#include "game/common/config/ConfigUpdateManager.h"
#include "game/common/config/FileUtil.h"
#include "game/progression/beast/KillBeastManager.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/equipment/UISkillManager.h"
#include "game/progression/equipment/WingsManager.h"
#include "game/progression/heroes/RolePropertyManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/levels/SpecialLevelConfig.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetRewardManager.h"
#include "game/progression/rewards/ElectricManager.h"
#include "game/progression/rewards/OpenEggManager.h"
#include "game/progression/vip/VipManager.h"
#include "game/screens/levels/UIBossActionManager.h"
#include "game/screens/offers/GiftManager.h"
#include "game/screens/shop/UIPushManager.h"
#include "game/services/payment/ChargeTables.h"
#include "game/services/payment/PayConfig.h"

namespace game {

void PayConfigManager::CreateDefaultPayConfig() {
  constexpr int fragment = 1040;
  const std::vector<PayConfigItem> samples{
      {1, "免费"},
      {2, "1000金币", 1000, 0, 0, 0, 0, 10000},
      {3, "20钻石", 0, 20, 0, 0, 0, 70},
      {4, "6元", 0, 0, 6},
      {5, "1040碎片", 0, 0, 0, fragment, 10},
      {6, "50钻石 或者 8元", 0, 50, 8, 0, 0, 70},
      {7, "50000 或者 8元", 50000, 0, 8, 0, 0, 60000},
      {8, "50钻石 或者 碎片", 0, 50, 0, fragment, 10, 70},
  };
  FileUtil::writeConfigToFile(Pay_Config_File_Name, samples, false);
}

void ChargeTables::CreateDefaultChargeItemsCfg() {
  FileUtil::writeConfigToFile("chargeItems", std::vector<chargeConfig>(), false);
}
void ChargeTables::CreateDefaultItemChargeCfg() {
  FileUtil::writeConfigToFile("item_charge", std::vector<ChargeItemTmp>(), false);
}

void ModelLevelConfig::CreateDefaultConfig() { FileUtil::writeConfigToFile(FILE_NAME, ModelLevelConfig(), false); }

void ModelLevelManager::CreateSpecialLevelConfig() {
  std::vector<SpecialLevelConfig> rows(5);
  for (int i = 0; i < 5; ++i) {
    auto& row = rows[size_t(i)];
    row.ChId = i + 1;
    row.LevelId = 1;
    row.ChCount = 2;
    row.MainRewardId = 853;
    row.ExtraRewards = "2_100,1_10,2_200";
  }
  FileUtil::writeConfigToFile(SPECIAL_FILE_NAME, rows, false);
}

void ElectricManager::WriteElectlotteryConfig() {
  auto rows = instance->lotteryItems;
  for (auto& row : rows) row.showProablity = row.probality;
  FileUtil::writeConfigToFile(prizes, rows, false);
}
void ElectricManager::WriteElectDropConfig() {
  auto rows = instance->dropItems;
  rows.push_back({1, 25, 1});
  FileUtil::writeConfigToFile(drops, rows, false);
}

void OpenEggManager::CreateDefaultCfg() {
  FileUtil::writeConfigToFile(prices, std::vector<OpenEggPriceCfg>(2), false);
  FileUtil::writeConfigToFile(contents, std::vector<OpenEggItem>(4), false);
}

void KillBeastManager::CreateCfg() {
  std::vector<KillBeastConfig> rows;
  for (int id = 1; id <= 5; ++id)
    rows.push_back({id, "怪物名称" + std::to_string(id), "怪物图片", "怪物受伤图片", 20, "S", "1_60,2_500,20_2", {}});
  FileUtil::writeConfigToFile(table, rows, false);
}

void RolePropertyManager::CreateRolePropertyConfig() {
  std::vector<LevelPropertyConfig> levels;
  for (int i = 0; i < 30; ++i) {
    float n = float(i);
    std::string price = "2_" + std::to_string(100 * (i + 1));
    levels.push_back({i + 1, 1000 + 100 * i, i / 10 + 1, 100 + n, price, 0.07f + 0.005f * n, price, 2 + 0.01f * n,
                      price, 0.08f + 0.002f * n, price, 0.1f + 0.005f * n, price});
  }
  std::vector<RolePropertyConfig> rows(6);
  for (int role = firstHeroId; auto& row : rows) {
    row.roleId = role++;
    row.pConfigs = levels;
    row.unLevel = {0, 5, 5, 20, 10};
  }
  FileUtil::writeConfigToFile(propertyTable, rows, false);
}

void WingsManager::CreateWingsConfigs() {
  std::vector<WingsConfig> rows(7);
  for (int id = WingsStartId; auto& row : rows) {
    row.m_WingsId = id;
    row.m_Name = "翅膀" + std::to_string(id - 499);
    row.payConfigId = id - 455;
    row.targetRoleId = id++ - 399;
    row.QualityImg = "jl_S";
  }
  FileUtil::writeConfigToFile(table, rows, false);
}

void DeviceManager::CreateDeviceConfigs() {
  std::vector<DeviceConfig> rows(7);
  for (int id = DeviceStartId; auto& row : rows) {
    row.m_DeviceId = id;
    row.m_Name = "名称" + std::to_string(id - 299);
    row.payConfigId = id++ - 255;
    row.QualityImg = "xuanren_s";
    row.m_DeviceDescription = "耀晶杖描述信息";
    row.OneKeyPriceID = 35;
    row.SkillName = "耀晶杖技能";
    row.SkillIcon = "技能图标";
    row.SkillDescription = "耀晶杖技能描述";
    row.LevelUpPrices = "31,32,33,34";
    row.LevelCDs = "60,45,30,20,15";
  }
  FileUtil::writeConfigToFile(table, rows, false);
}

void EquipManagerV2::CreateEquipConfigs() {
  std::vector<EquipConfigV2> rows(7);
  for (int i = 0; auto& row : rows) {
    row.m_EquipId = EquipStartId + i;
    row.m_Name = "武器名称";
    row.m_SkillId = i + 1;
    row.payConfigId = 45 + i;
    row.m_EvolutionByLevel = "5,10";
    row.m_StrEvolutionLevelPrice = "21,21";
    row.m_StrEvolutionPrice = "51,51";
    row.targetRoleId = 101 + i++;
  }
  FileUtil::writeConfigToFile(weaponTable, rows, false);
}
void EquipManagerV2::CreateEquipLevelCfg() {
  std::vector<EquipLevel> rows;
  for (int id = 1; id <= 16; ++id) rows.push_back({{id, 1, "2_" + std::to_string(100 * id), 2.f * float(id - 1)}});
  FileUtil::writeConfigToFile(levelTable, rows, false);
}
void EquipManagerV2::CreateEquipSkillCfg() {
  std::vector<EquipSkill> rows;
  for (int id = 1; id <= 20; ++id)
    rows.push_back({id, "技能名称" + std::to_string(id), "技能描述" + std::to_string(id), 20, 3, 5, "技能图片"});
  FileUtil::writeConfigToFile(skillTable, rows, false);
}
void EquipManagerV2::CreateEquipBuffCfg() {
  std::vector<EquipBuff> rows(7);
  for (int id = EquipStartId; auto& row : rows) {
    row.EquipId = id++;
    row.OneKeyPriceId = 35;
    row.ExpOfLevel = "1,1,1,1";
    row.Damage = "200,220,240,260,280";
    row.LevelPriceId = "31,31,31,31";
  }
  FileUtil::writeConfigToFile(buffTable, rows, false);
}

void UISkillManager::WriteConfig() {
  std::vector<UISkillConfig> rows;
  for (int id = 1; id <= 7; ++id)
    rows.push_back({id, "技能" + std::to_string(id), 20, 2, "这里是技能描述", "weapon_skill1"});
  FileUtil::writeConfigToFile(table, rows, false);
  skills.clear();
  for (auto& row : rows) skills.push_back(std::make_shared<UISkillConfig>(row));
}

static UIArmorConfig armourSample() {
  UIArmorConfig armour;
  armour.armorId = 850;
  armour.levelCount = 3;
  armour.weaponDes = "这是装备的描述";
  armour.levelInfo = "5,10,15";
  armour.evoPrice = "15,15,15";
  armour.weaponModel = "Players/Weapon/Gun_1,Players/Weapon/Gun_2,Players/Weapon/Gun_3";
  return armour;
}
void UIArmorManager::CreateWeaponConfig() { FileUtil::writeConfigToFile("UIWeaponConfig", armourSample(), false); }
void UIArmorManager::CreateLevelConfig() {
  std::vector<UIArmorLevelConfig> rows;
  for (auto& row : levelConfigs) {
    int i = int(rows.size());
    rows.push_back(*row);
    rows.back().crit = 5 * i;
    rows.back().penetration = 2 * i;
  }
  FileUtil::writeConfigToFile("UIWeaponLevelConfig", rows, false);
}
void UIArmorManager::ChangeWeaponConfig() {
  std::vector<UIArmorConfig> rows(7, armourSample());
  for (int i = 0; auto& row : rows) {
    row.mainSkillId = i;
    row.viceSkillId = i++ + 7;
    row.mainSkillUnlockLevel = 2;
  }
  FileUtil::writeConfigToFile(armourTable, rows, false);
}

// Writes a sample table with ten levels for each of six heroes or mechs. Their IDs, from 1 to 6, are stored in the
// field `owner`.
template <class Row> static void writeBulletSample(const char* table, int Row::* owner) {
  std::vector<Row> rows(60);
  for (int i = 0; auto& row : rows) {
    row.*owner = 1 + i / 10;
    row.level = i++ % 10 + 1;
    row.bulletDamage = 1;
    row.bulletNumber = 6;
    row.shootRate = 0.1f;
    row.bulletOffsets = "2,1,0,-1,-2,0";
  }
  FileUtil::writeConfigToFile(table, rows, false);
}
void RoleBulletPropertyManager::CreateBulletPropertyConfig() {
  writeBulletSample(table, &RoleBulletPropertyConfig::roleId);
}
void MechPropertyManager::CreateMechPropertyConfig() { writeBulletSample(table, &MechPropertyConfig::mechId); }

void PetRewardManager::CreateDefaultEggRewardPack() {
  EggRewardPack pack;
  pack.id = 1;
  pack.content = "1_20_1,2_1000_1,1040_1_1,4_1_1,20_1_1,3_1_1,21_1_1,800_1_1,1150_1_1,51_1_1";
  FileUtil::writeConfigToFile("petEggRewardPackConfig", std::vector{pack}, false);
  FileUtil::writeConfigToFile("openEggConfig", OpenEggConfig(), false);
}

void VipManager::CreateVipConfig() {
  for (int role = 101; auto& level : vipLevelMessages) level.rewardPackageModelId = role++;
  FileUtil::writeConfigToFile(VIP_MESSAGE_FILE_NAME, vipLevelMessages, false);
}

void GiftManager::CreateGiftXml() {
  GiftAttr gift;
  gift.itemID = 301;
  gift.unlockPayID = 56;
  gift.packageTag = "Gift_Apple";
  gift.GiftContent = "9_60";
  FileUtil::writeConfigToFile(table, std::vector{gift}, false);
}

void ConfigUpdateManager::CreateDefaultConfig() {
  UpdateInfo sample;
  sample.version = 1;
  sample.items.resize(2);
  sample.groups = {{1, {1}}, {2, {1, 2}}};
  FileUtil::writeConfigToFile("updateConfigV", sample, false);
}

void UIBossActionManager::CreateBossActionConfig() {
  for (auto& boss : bossConfigs) boss.actionsId = "1,2,3";
  FileUtil::writeConfigToFile(table, bossConfigs, false);
}
void UIBossActionManager::CreateLevelConfig() {
  std::vector<levelActionConfig> stops;
  for (int id = 1; id <= 4; ++id) stops.push_back({.actionId = id, .levelId = id, .positionId = id});
  FileUtil::writeConfigToFile("BossActionLevelConfig", stops, false);
}

void UIPushManager::CreatePushConfig() {
  std::vector<PushItem> rows(10);
  for (int level = 1; auto& row : rows) {
    row.levelId = level;
    row.beforePushType = Random::range(0, 6);
    row.successPushType = Random::range(101, 103);
    row.failPushType = Random::range(201, 206);
    row.roleId = Random::range(101, 106);
    row.levelDegree = 2;
    std::string name = "这是第" + std::to_string(level++) + "关的";
    row.befroeDes = name + "关前推送";
    row.successDes = name + "胜利推送";
    row.failDes = name + "失败推送";
  }
  FileUtil::writeConfigToFile(table, rows, false);
}
void UIPushManager::CreateConfigBy() {
  for (auto& row : pItems) {
    row.isRandom = false;
    row.cardDes = "关卡难度降低";
    row.priceId = 15;
  }
  FileUtil::writeConfigToFile(table, pItems, false);
}

// ---- For the console -----------------------------------------------------------------------------
struct SampleTables {
  REFLECTED(SampleTables)
  static void writeChallenges() { ModelLevelManager::instance()->CreateSpecialLevelConfig(); }
  static void writeSkills() { UISkillManager::instance->WriteConfig(); }
  static void writeArmourLevels() { UIArmorManager::instance->CreateLevelConfig(); }
  static void writeVipLevels() { VipManager::instance->CreateVipConfig(); }
  static void writeUpdateConfig() { ConfigUpdateManager::instance->CreateDefaultConfig(); }
  template <class D> static void reflect(D&& d) {
    d("pay_config", &PayConfigManager::CreateDefaultPayConfig);
    d("chargeItems", &ChargeTables::CreateDefaultChargeItemsCfg);
    d("item_charge", &ChargeTables::CreateDefaultItemChargeCfg);
    d(ModelLevelConfig::FILE_NAME, &ModelLevelConfig::CreateDefaultConfig);
    d(ModelLevelManager::SPECIAL_FILE_NAME, writeChallenges);
    d(ElectricManager::prizes, &ElectricManager::WriteElectlotteryConfig);
    d(ElectricManager::drops, &ElectricManager::WriteElectDropConfig);
    d(OpenEggManager::contents, &OpenEggManager::CreateDefaultCfg);
    d(KillBeastManager::table, &KillBeastManager::CreateCfg);
    d(RolePropertyManager::propertyTable, &RolePropertyManager::CreateRolePropertyConfig);
    d(WingsManager::table, &WingsManager::CreateWingsConfigs);
    d(DeviceManager::table, &DeviceManager::CreateDeviceConfigs);
    d(EquipManagerV2::weaponTable, &EquipManagerV2::CreateEquipConfigs);
    d(EquipManagerV2::levelTable, &EquipManagerV2::CreateEquipLevelCfg);
    d(EquipManagerV2::skillTable, &EquipManagerV2::CreateEquipSkillCfg);
    d(EquipManagerV2::buffTable, &EquipManagerV2::CreateEquipBuffCfg);
    d(UISkillManager::table, writeSkills);
    d(UIArmorManager::armourTable, &UIArmorManager::ChangeWeaponConfig);
    d("UIWeaponConfig", &UIArmorManager::CreateWeaponConfig);
    d("UIWeaponLevelConfig", writeArmourLevels);
    d(RoleBulletPropertyManager::table, &RoleBulletPropertyManager::CreateBulletPropertyConfig);
    d(MechPropertyManager::table, &MechPropertyManager::CreateMechPropertyConfig);
    d("petEggRewardPackConfig", &PetRewardManager::CreateDefaultEggRewardPack);
    d(VipManager::VIP_MESSAGE_FILE_NAME, writeVipLevels);
    d(GiftManager::table, &GiftManager::CreateGiftXml);
    d("updateConfigV", writeUpdateConfig);
  }
};
REGISTER(SampleTables)

}  // namespace game
