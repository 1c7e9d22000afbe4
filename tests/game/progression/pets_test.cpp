#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/progression/pets/PetEvents.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetRewardManager.h"
#include "game/services/logs/LogSender.h"
#include "game/ui/bridge/AdditionManager.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct Pets : Progression {
  Ref<PetManager> pets;
  void SetUp() override {
    Progression::SetUp();
    startPets();
    give(ItemID::Coin, 100'000);
    give(ItemID::Diamond, 1000);
  }
  void startPets() {
    start();
    pets = make<PetManager>();
    pets->Initialize(std::make_shared<DefaultPetInfImpl>());
    world.frame(0);
  }
  static void own(int id) { ItemManager::instance->AddItem(id, 1); }
  std::array<int, 3> growth(int id) const {  // returns the level, the evolution stage and the upgrade steps
    auto pet = pets->GetPetAttribute(id);
    return {pet->Level(), pet->m_EvoLevel, pet->UpgradeCount()};
  }
};
using Grown = std::array<int, 3>;

TEST_F(Pets, CanBeFoundByIndexAndItemId) {
  EXPECT_EQ(pets->GetPetCount(), 18);
  EXPECT_EQ(pets->GetPetAttribute(0), pets->GetPetAttribute(31));
  EXPECT_EQ(pets->GetPetAttribute(0)->m_Config->m_PetId, 31);
  EXPECT_TRUE(pets->GetPetAttribute(48));
  for (int none : {-1, 18, 49}) EXPECT_FALSE(pets->GetPetAttribute(none)) << none;
  for (auto [item, index] : {std::pair{30, -1}, {31, 0}, {48, 17}, {49, -1}})
    EXPECT_EQ(PetManager::TryConvertToPetId(item), index);

  EXPECT_FALSE(pets->IsAnyPetGot());
  EXPECT_EQ(pets->GetLockedIds().size(), 18u);
  own(31), own(33), own(34);
  EXPECT_EQ(pets->GetLockedIds()[0], 32);
  GameDataManager::setVal(G_DataType::Pet_ID, 33);
  EXPECT_EQ(pets->GetUnMaxPetIds(), std::vector{33});
  GameDataManager::setVal(G_DataType::Pet_ID, 31);
  EXPECT_EQ(pets->GetUnMaxPetIds(), (std::vector{31, 33, 34}))
      << "selecting the first pet must not limit the list to it";
}

TEST_F(Pets, GrowInStepsAndEvolve) {
  own(31);
  std::vector<int> told;
  static std::vector<int>* heard;
  heard = &told;
  auto listen = [](Ref<Object>, const GameEvent& e) {
    heard->push_back(static_cast<const PetUpgradeChangeEvent&>(e).petId);
  };
  GameEventDispatcher::addListener(PetUpgradeChangeEvent::Evt_Tag, +listen);
  auto pet = pets->GetPetAttribute(31);
  int coins = count(ItemID::Coin);
  pet->OnBuyUpgradeCount();
  EXPECT_EQ(growth(31), (Grown{2, 1, 0}));
  EXPECT_EQ(count(ItemID::Coin), coins - 60);
  pet->OnBuyUpgradeCount(), pet->OnBuyUpgradeCount();
  EXPECT_EQ(growth(31), (Grown{3, 1, 1})) << "level 3 takes two steps";
  for (int i = 0; i < 10; ++i) pet->OnBuyUpgradeCount();
  EXPECT_EQ(growth(31), (Grown{5, 1, 0})) << "no more steps are possible before it evolves";
  EXPECT_TRUE(pets->IsPetEvolvable(31));
  pet->AddEvoLevel(PayPos::宠物界面);
  EXPECT_EQ(growth(31), (Grown{6, 2, 0}));
  pet->OnBuyUpgradeCount();
  EXPECT_EQ(growth(31), (Grown{6, 2, 1}));

  startPets();
  EXPECT_EQ(growth(31), (Grown{6, 2, 1}));
  pet = pets->GetPetAttribute(31);
  pet->OneKeyUpgradePet(PayPos::宠物界面);
  EXPECT_EQ(growth(31), (Grown{11, 3, 0}));
  pet->OneKeyUpgradePet(PayPos::宠物界面), pet->AddEvoLevel(PayPos::宠物界面);
  EXPECT_EQ(growth(31), (Grown{11, 3, 0})) << "there is no further stage";
  for (int i = 0; i < 30; ++i) pet->OnBuyUpgradeCount();
  EXPECT_EQ(growth(31), (Grown{15, 3, 0}));
  EXPECT_TRUE(pets->IsPetMaxLevel(31));
  startPets();
  EXPECT_EQ(growth(31), (Grown{15, 3, 0}));
  EXPECT_GT(told.size(), 10u);
  GameEventDispatcher::removeListener(PetUpgradeChangeEvent::Evt_Tag, +listen);
}

TEST_F(Pets, LevelsFromItemsIncludeTheirStages) {
  own(31);
  auto upgrade = [&](int levels) {
    ItemManager::instance->UpgradeItem(31, levels);
    world.frame(0);
    return growth(31);
  };
  EXPECT_EQ(upgrade(4), (Grown{5, 1, 0}));
  pets->GetPetAttribute(31)->AddEvoLevel(PayPos::宠物界面);
  world.frame(0);
  EXPECT_EQ(growth(31), (Grown{6, 2, 0})) << "the purchased stage must count only once";
  EXPECT_EQ(upgrade(5), (Grown{11, 3, 0}));
  EXPECT_EQ(upgrade(99), (Grown{15, 3, 0}));
}

TEST_F(Pets, OfferCoinsForUpgradeIfPlayerHasTooFew) {
  struct Screens : DefaultPetInfImpl {
    int item = 0;
    void SetShowSpecialUserBuyItem(int id, PayReason reason) override {
      EXPECT_EQ(reason, PayReason::Upgrade_Role);
      item = id;
    }
  };
  own(33);
  auto screens = std::make_shared<Screens>();
  pets->mPetInf = screens;
  give(ItemID::Coin, 59 - count(ItemID::Coin));
  destroyNow(PaymentManager::instance);  // the player can't buy the missing coins
  pets->GetPetAttribute(33)->OnBuyUpgradeCount();
  EXPECT_EQ(screens->item, 33);
  EXPECT_EQ(growth(33), (Grown{1, 1, 0}));
  EXPECT_EQ(count(ItemID::Coin), 59);
}

TEST_F(Pets, LateStepDoesntExceedStage) {
  own(31);
  auto pet = pets->GetPetAttribute(31);
  pet->SetLevel(4), pet->SetUpgradeCount(1);
  ItemManager::instance->UseItem(ItemID::Coin, count(ItemID::Coin));
  PAY_Editor::answers.after = 5;
  pet->OnBuyUpgradeCount();
  give(ItemID::Coin, 1000);  // coins from another source
  pet->OnBuyUpgradeCount();
  int coins = count(ItemID::Coin);
  EXPECT_EQ(growth(31), (Grown{5, 1, 0}));
  for (int i = 0; i < 60; ++i) world.frame(0.1);
  EXPECT_GT(count(ItemID::Coin), coins) << "the player must keep the purchased coins";
  EXPECT_EQ(growth(31), (Grown{5, 1, 0}));
}

TEST_F(Pets, LatePurchaseAppliesAfterTableUpdate) {
  own(31);
  auto before = pets->GetPetAttribute(31);
  update("petConfigList",
         "<PetConfig><m_PetId>31</m_PetId><m_SkillIds>1</m_SkillIds>"
         "<m_StrEvolutionLevelPrice>3101</m_StrEvolutionLevelPrice></PetConfig>");
  EXPECT_EQ(pets->GetPetCount(), 1);
  before->SetLevel(5);
  before->AddEvoLevel(PayPos::宠物界面);
  EXPECT_EQ(pets->GetPetAttribute(31)->m_EvoLevel, 2);
  update("petConfigList", "<PetConfig><m_PetId>31</m_PetId><m_SkillIds>one</m_SkillIds></PetConfig>");
  EXPECT_EQ(pets->GetPetCount(), 1) << "a damaged table must change nothing";
}

TEST_F(Pets, SelectedPetGivesBonusInRun) {
  auto longer = [] { return AdditionManager::instance().GetPetBuffAdd(3); };  // bonus to shield duration
  EXPECT_EQ(longer(), 0);
  own(31);  // the first pet is selected automatically
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Pet_ID), 31);
  EXPECT_FLOAT_EQ(longer(), 0.1f);
  pets->GetPetAttribute(31)->OneKeyUpgradePet(PayPos::宠物界面);
  EXPECT_FLOAT_EQ(longer(), 0.15f);
  GameDataManager::setVal(G_DataType::Pet_ID, -1);
  startPets();
  EXPECT_EQ(pets->GetSelectedPetId(), 31);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Pet_ID), 31);
  EXPECT_FLOAT_EQ(longer(), 0.15f);
  pets->SetSelectedPetId(-1);
  own(32);
  EXPECT_EQ(pets->GetSelectedPetId(), -1);
  EXPECT_EQ(longer(), 0);
  pets->SetSelectedPetId(31);
  PetManager::UseItem(31, 1);
  EXPECT_EQ(pets->GetSelectedPetId(), -1) << "the server has removed the pet";
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Pet_ID), -1);
  own(31);
  pets->SetSelectedPetId(31);
  GameDataManager::SetCurrentGaming(true);
  PetManager::UseItem(31, 1);
  GameDataManager::SetCurrentGaming(false);
  EXPECT_EQ(pets->GetSelectedPetId(), -1);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Pet_ID), 31) << "the pet must stay until the end of the run";
}

TEST_F(Pets, HaveSkills) {
  auto pet = pets->GetPetAttribute(33);
  for (int own : {0, -1, 9}) EXPECT_EQ(pet->GetSkill(own)->m_Id, 3);
  EXPECT_EQ(pet->GetSkill(2)->m_Id, 103);
  EXPECT_FLOAT_EQ(pet->GetSkillCD(-1, 0), 19);
  EXPECT_FLOAT_EQ(pet->GetSkillCD(3, 0), 18);
  for (auto [stage, shots] : {std::pair{0, 1}, {2, 2}, {9, 3}})
    EXPECT_EQ(pet->GetSkill(0)->GetSkillPartisCount(stage), shots);
  pet->GetSkill(0)->SetIsUsable(true);
  startPets();
  EXPECT_TRUE(pets->GetPetAttribute(33)->GetSkill(0)->IsUsable());
  EXPECT_FALSE(pets->GetPetAttribute(34)->GetSkill(0)->IsUsable());
}

TEST_F(Pets, CanBeFedAndEvolveForFragments) {
  own(32);
  EXPECT_EQ(pets->FeedPet(32), FeedResult::InsufficientFood);
  ItemManager::instance->AddItem(71, 3);
  EXPECT_EQ(pets->FeedPet(1), FeedResult::Success);
  EXPECT_EQ(pets->GetPetAttribute(32)->m_Exp, 100);
  EXPECT_EQ(pets->PetEvolve(32, EvoMode::Normal), EvoResult::NonQualified);
  EXPECT_EQ(pets->PetLevelUpTo(32, 5), 5);
  EXPECT_EQ(pets->FeedPet(32), FeedResult::EvoLimited);
  EXPECT_EQ(ItemManager::instance->GetItem(71)->Count(), 2);
  EXPECT_EQ(pets->PetEvolve(32, EvoMode::Normal), EvoResult::InsufficientPet);
  ItemManager::instance->AddItem(1041, 10);
  EXPECT_EQ(pets->PetEvolve(32, EvoMode::Normal), EvoResult::Success);
  EXPECT_EQ(growth(32), (Grown{5, 2, 0}));
  EXPECT_EQ(ItemManager::instance->GetItem(1041)->Count(), 0);
  pets->GetPetConfig(32)->m_DescriptionOnEvo = "first$ second";
  for (auto [stage, text] : {std::pair{1, ""}, {2, "first"}, {3, "second"}, {4, ""}})
    EXPECT_EQ(pets->GetPetEvoDescription(32, stage), text);
  EXPECT_EQ(pets->PetEvolveToMax(32), EvoResult::Success);
  EXPECT_EQ(growth(32), (Grown{15, 3, 0}));
  EXPECT_EQ(pets->PetLevelUpTo(33, 99), 15);
}

TEST_F(Pets, EggRewardsAreUsedInOrder) {
  auto rewards = make<PetRewardManager>();
  rewards->Initialize();
  auto& data = rewards->GetOpenEggData();
  EXPECT_FALSE(data.m_eggRewardPacks.empty());
  ASSERT_EQ(data.mPet.EggItems.size(), data.mPet.EggRate.size());
  EXPECT_EQ(data.mPet.EggItems[0]->Count(), 800);
  EXPECT_EQ(data.mPet.EggRate[0], 30);
  auto next = [](const EggCursor& cursor) { return int(cursor); };
  for (int i = 0; i < 3; ++i) EXPECT_EQ(next(PetRewardManager::CurrentEggRewardPackIndex), i);
  EXPECT_EQ(PlayerUtils::GetString("c_egg_reward_pack_id", ""), "25");
  EXPECT_EQ(next(PetRewardManager::CurrentRoleEggRewardPackIndex), 0);
  PetRewardManager::CurrentEvolveEggRewardPackIndex = 4;
  EXPECT_EQ(next(PetRewardManager::CurrentEvolveEggRewardPackIndex), 5);
  bool isOpen = false;
  EXPECT_TRUE(rewards->OpenEgg(2, [&] { isOpen = true; }));
  EXPECT_TRUE(isOpen);
  startPets();
  EXPECT_EQ(pets->GetPetAttribute(33)->m_Age, 1);
}

}  // namespace game
