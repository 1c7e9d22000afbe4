#include "engine/picture/Camera.h"
#include "game/combat/weapons/BulletEmitter.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/ShowroomModels.h"
#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/equipment/UISkillManager.h"
#include "game/progression/equipment/WingsManager.h"
#include "game/services/logs/LogSender.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Equipment : Progression {
  void SetUp() override {
    Progression::SetUp();
    restart();
  }
  static void restart() {
    clearWorld();
    make<FileUtil>();
    make<ItemManager>();
    make<EquipManagerV2>();
    make<UIArmorManager>();
    make<DeviceManager>();
    make<WingsManager>();
    make<UISkillManager>()->Iniatialize();
  }
  static EquipAttribute& weapon() { return *EquipManagerV2::instance->GetEquipAttribute(850); }
  static void choose(int role) { GameDataManager::setVal(G_DataType::Role_Id, role); }
};

TEST_F(Equipment, WeaponsAreUpgradedInStepsAndEvolve) {
  auto& weapons = *EquipManagerV2::instance;
  give(ItemID(850), 1);
  weapon().OnBuyUpgradeCount();
  EXPECT_EQ(weapon().ELevel(), 1) << "the player has no coins";
  give(ItemID::Coin, 10000);
  for (int level = 1; level < 5; ++level) {
    EXPECT_FALSE(weapons.IsEquipEvolvable(850));
    for (int step = weapon().GetNowEquipLevel()->upgradeCount; step > 0; --step) {
      EXPECT_EQ(weapon().ELevel(), level);
      weapon().OnBuyUpgradeCount();
    }
  }
  weapon().OnBuyUpgradeCount();
  EXPECT_EQ(weapon().ELevel(), 5) << "no more steps are possible before it evolves";
  EXPECT_EQ(count(ItemID::Coin), 10000 - 60 - 80 - 2 * 100 - 2 * 140);
  EXPECT_TRUE(weapons.IsEquipEvolvable(0));
  EXPECT_LT(weapon().GetSkillCD(-1), weapon().GetSkillCD(1));

  weapon().SetUpgradeCount(3);
  weapon().AddEvoLevel(PayPos::武器界面);
  restart();
  EXPECT_EQ(weapon().ELevel(), 6);
  EXPECT_EQ(weapon().m_EvoLevel, 2);
  EXPECT_EQ(weapon().UpgradeCount(), 0);

  give(ItemID::Diamond, 1000);
  weapon().OneKeyUpgradeEquip(PayPos::武器界面);
  EXPECT_EQ(weapon().ELevel(), 11);
  EXPECT_EQ(weapon().m_EvoLevel, 3);

  weapon().SetELevel(15);
  int coins = count(ItemID::Coin), diamonds = count(ItemID::Diamond);
  weapon().AddEvoLevel(PayPos::武器界面);
  weapon().OneKeyUpgradeEquip(PayPos::武器界面);
  EXPECT_TRUE(EquipManagerV2::instance->IsEquipMaxLevel(850));
  EXPECT_FALSE(EquipManagerV2::instance->IsEquipEvolvable(850));
  EXPECT_EQ(weapon().m_EvoLevel, 3) << "there is no further stage";
  EXPECT_EQ(count(ItemID::Coin), coins);
  EXPECT_EQ(count(ItemID::Diamond), diamonds);
}

TEST_F(Equipment, ImbuingIncreasesDamage) {
  auto buff = EquipManagerV2::instance->GetBuffConfigById(850);
  ASSERT_TRUE(buff);
  EXPECT_FALSE(EquipManagerV2::instance->GetBuffConfigById(0));
  for (auto [level, damage] : {std::pair(0, 200), {1, 200}, {3, 240}, {5, 280}, {7, 280}})
    EXPECT_EQ(buff->GetBuffDamage(level), damage) << level;

  choose(100);
  give(ItemID::Coin, 600);
  EquipManagerV2::instance->BuyImbueLevel(850);
  EquipManagerV2::instance->BuyImbueLevel(850);
  EquipManagerV2::instance->BuyImbueLevel(850);  // the player has no coins left
  EXPECT_EQ(count(ItemID::Coin), 0);
  restart();
  auto& weapons = *EquipManagerV2::instance;
  EXPECT_EQ(weapons.GetImbueLevel(850), 3);
  EXPECT_EQ(weapons.GetCurBuffDamage(850), 240);
  EXPECT_EQ(weapons.CurrentImbueFactor(), 1) << "the player doesn't own the weapon";
  give(ItemID(850), 1);
  EXPECT_FLOAT_EQ(weapons.CurrentImbueFactor(), 1.2f);

  give(ItemID::Diamond, 600);
  weapons.OneKeyImbue(850);
  EXPECT_TRUE(weapons.IsImbueMax(850));
  int coins = count(ItemID::Coin);
  weapons.BuyImbueLevel(850);
  EXPECT_EQ(count(ItemID::Coin), coins);
  weapons.AddImbueLevel(850, -10);
  EXPECT_EQ(weapons.GetImbueLevel(850), 1);
}

TEST_F(Equipment, ArmourIsUpgradedInStepsAndEvolves) {
  give(ItemID(1100), 1);
  give(ItemID::Coin, 10000);
  for (int i = 0; i < 6; ++i) UIArmorManager::instance->OnBuyUpgradeCount(1100, PayPos::武器界面);
  restart();
  auto armour = UIArmorManager::instance;
  EXPECT_EQ(armour->GetArmorLevel(1100), 5);
  EXPECT_EQ(armour->GetEvoLevel(1100), 1);
  EXPECT_TRUE(armour->IsEvolve(1100));
  armour->AddUpgradeCount(1100);
  armour->AddUpgradeCount(1100);
  EXPECT_EQ(armour->GetArmorLevel(1100), 5);
  EXPECT_EQ(armour->GetUpgradeCount(1100), 2);

  armour->OnBuyEvoLevel(1100, PayPos::武器界面);
  for (int i = 0; i < 10; ++i) world.frame(0.1);
  EXPECT_EQ(count(ItemID::Coin), 10000 - 620 - 1000);
  EXPECT_EQ(armour->GetArmorLevel(1100), 6);
  EXPECT_EQ(armour->GetEvoLevel(1100), 2);
  EXPECT_EQ(armour->GetUpgradeCount(1100), 0);

  armour->OnBuyOneKeyEvole(1100);
  EXPECT_EQ(armour->GetEvoLevel(1100), 2) << "the player has no diamonds";
  give(ItemID::Diamond, 600);
  armour->OnBuyOneKeyEvole(1100);
  restart();
  armour = UIArmorManager::instance;
  EXPECT_EQ(armour->GetArmorLevel(1100), 11);
  EXPECT_EQ(armour->GetEvoLevel(1100), 3);

  int diamonds = count(ItemID::Diamond), coins = count(ItemID::Coin);
  armour->OnBuyOneKeyEvole(1100);
  armour->OnBuyEvoLevel(1100, PayPos::武器界面);
  armour->AddEvoLevel(1100);
  EXPECT_EQ(armour->GetArmorLevel(1100), 11);
  EXPECT_EQ(count(ItemID::Diamond), diamonds);
  EXPECT_EQ(count(ItemID::Coin), coins);
  EXPECT_EQ(armour->GetLevelCD(1100, -1), 40);
  EXPECT_EQ(armour->GetLockedArmorId(), (std::vector{1101, 1102, 1103, 1104}));
  EXPECT_EQ(armour->GetUnLockedArmorId(), (std::vector{1100}));
  EXPECT_TRUE(UISkillManager::instance->GetSkillConfig(armour->GetArmorConfig(1100)->mainSkillId));
}

TEST_F(Equipment, ArmourStageThatWasAGiftStartsAtItsFirstLevel) {
  give(ItemID(1100), 1);
  auto& armour = *UIArmorManager::instance;
  armour.AddUpgradeCount(1100);
  EXPECT_EQ(armour.GetArmorLevel(1100), 2);
  ItemManager::instance->UpgradeItemTo(1100, 3);  // the gift skips a stage
  EXPECT_EQ(armour.GetArmorLevel(1100), 11);
  EXPECT_FALSE(armour.IsEvolve(1100));
  for (int step = 0; step < 3; ++step) armour.AddUpgradeCount(1100);
  EXPECT_EQ(armour.GetArmorLevel(1100), 12);
}

TEST_F(Equipment, DevicesHaveFiveLevelsAndWingsCanBeOwned) {
  DeviceConfig device;
  device.LevelUpPrices = "31,32,33,34";
  device.LevelCDs = "60,45,30,20,15";
  device.InitData();
  for (auto [level, seconds] : {std::pair(0, 60), {1, 60}, {3, 30}, {5, 15}, {7, 15}})
    EXPECT_EQ(device.GetLevelCd(level), seconds) << level;
  for (auto [level, price] : {std::pair(1, 31), {4, 34}, {5, 34}})
    EXPECT_EQ(device.GetLevelUpgradePrice(level), price) << level;

  choose(101);
  auto devices = DeviceManager::instance;
  EXPECT_EQ(devices->GetDeviceConfig(2), devices->GetDeviceConfig(302));
  ItemManager::instance->UpgradeItemTo(301, 5);
  EXPECT_TRUE(devices->IsCurDeviceMaxLevel(-1));
  EXPECT_FALSE(devices->IsCurDeviceMaxLevel(250));
  EXPECT_EQ(devices->GetCurDeviceCD(), 20);

  auto wings = WingsManager::instance;
  for (int id = 500; id < 500 + wings->WingsCount(); ++id) {
    EXPECT_FALSE(wings->IsAllWingsGot());
    give(ItemID(id), id == 503 ? -1 : 1);
  }
  EXPECT_TRUE(wings->IsGetCurrentWings());
  EXPECT_TRUE(wings->IsAllWingsGot()) << "a negative count must not count as missing here";
  EXPECT_EQ(wings->GetLockedWingsId(), (std::vector{503}));
}

TEST_F(Equipment, DamagedTablesKeepOldRows) {
  auto held = EquipManagerV2::instance->GetEquipConfig(850);
  int weapons = EquipManagerV2::instance->GetEquipCount();
  update("EquipConfigV2", "<EquipConfigV2><m_EquipId>850</m_EquipId><levelIds>1,x</levelIds></EquipConfigV2>");
  EXPECT_EQ(EquipManagerV2::instance->GetEquipCount(), weapons);
  update("EquipConfigV2", "<EquipConfigV2><m_EquipId>850</m_EquipId><levelIds>1,2</levelIds></EquipConfigV2>");
  EXPECT_EQ(EquipManagerV2::instance->GetEquipCount(), 1);
  EXPECT_EQ(weapon().GetMaxLevel(), 2);
  EXPECT_EQ(weapon().GetMaxEvoLevel(), 6) << "must be 6 if the table doesn't set it";
  EXPECT_EQ(held->stages.levels.size(), 15u) << "a screen may still be using the old row";
}

TEST_F(Equipment, ShotsAreFoundByOwnerAndLevel) {
  auto shots = make<MechPropertyManager>();
  auto first = shots->GetMechPropertyConfig(1, 1), last = shots->GetMechPropertyConfig(7, 15);
  ASSERT_TRUE(first && last);
  EXPECT_GT(last->bulletDamage, 2 * first->bulletDamage);
  EXPECT_EQ(first->bulletOffsets, "2,1,0,-1,-2,0");
  EXPECT_FALSE(shots->GetMechPropertyConfig(100, 1));
  first->bulletDamage = 0;
  EXPECT_GT(shots->GetMechPropertyConfig(1, 1)->bulletDamage, 0);
}

TEST_F(Equipment, UpgradesAffectShots) {
  make<RoleBulletPropertyManager>();
  make<MechPropertyManager>();
  auto eyes = SceneObject::create("Eyes");
  eyes->tag = "MainCamera";
  eyes->add<Camera>();
  choose(100);
  auto hero = make<BulletEmitter>(), mech = make<BulletEmitter>();
  hero->shooterType = ShooterType::主角;
  mech->shooterType = ShooterType::机甲;
  auto damages = [&] {
    hero->InitRoleFirePoint();
    mech->InitMechFirePoint();
    return std::pair(hero->roleBulletProCfg->bulletDamage, mech->mechProCfg->bulletDamage);
  };
  auto [first, mechFirst] = damages();
  give(ItemID(850), 1);
  EquipManagerV2::instance->AddImbueLevel(850, 2);
  UIArmorManager::instance->SetWeaponLevel(1100, 11);
  auto [imbued, armoured] = damages();
  EXPECT_FLOAT_EQ(imbued, first * 1.2f);
  EXPECT_FLOAT_EQ(armoured, mechFirst * 2);
  ItemManager::instance->UpgradeItemTo(100, 4);
  EXPECT_GT(damages().first, imbued * 2);
  hero->setEnabled(false);  // the weapon is disabled while the hero holds fire
  ItemManager::instance->UpgradeItemTo(100, 5);
  hero->setEnabled(true);
  EXPECT_EQ(hero->level, 5);
}

TEST_F(Equipment, ModelsExistForShowroom) {
  auto place = SceneObject::create("Place");
  for (int id = 850; id < 857; ++id) {
    auto model = EquipManagerV2::instance->GetEquipModel(id, place);
    ASSERT_TRUE(model) << id;
    auto control = model->get<UIWeaponModelController>();
    ASSERT_TRUE(control && control->weaponPars.size() == 1) << id;
    control->SetPars(false);
    EXPECT_FALSE(control->weaponPars[0]->isActive());
    ASSERT_TRUE(DeviceManager::instance->GetDeviceModel(id - 550, place)->get<UIDeviceModelCtrl>());
  }
  for (int id = 1100; id < 1107; ++id) {
    EXPECT_TRUE(UIArmorManager::instance->GetArmorModel(id)) << id;
    for (int stage = 1; stage <= 3; ++stage) EXPECT_TRUE(UIArmorManager::instance->GetLevelPrefab(id, stage)) << id;
  }

  auto effect = SceneObject::create("Effect");
  effect->add<ParticleToBone>();
  effect->setActive(false);
  world.frame(0.02);
  EXPECT_TRUE(effect);
  effect->setActive(true);
  world.frame(0.02);
  EXPECT_FALSE(effect);
}

}  // namespace game
