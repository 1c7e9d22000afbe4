#include "game/common/config/ConfigAnalyse.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

TEST_F(Game, ParsesItemAndNumberLists) {
  Files::contentFolder = content;  // reads the game's real items
  make<FileUtil>();
  make<ItemManager>();
  auto lists = ConfigAnalyse::ChangeStringToItemListArray("2_1000,1_20#3_1");
  ASSERT_EQ(lists.size(), 2u);
  EXPECT_EQ(lists[0][0]->itemId, 2);
  EXPECT_EQ(lists[0][0]->Count(), 1000);
  EXPECT_EQ(lists[0][0]->name, ItemManager::instance->GetItem(2)->name);
  EXPECT_EQ(ItemManager::instance->GetItem(ItemID::Coin)->Count(), 0) << "parsing a list must not add its items";
  EXPECT_TRUE(ConfigAnalyse::ChangeStringToItems("").empty());
  for (auto damaged : {"2_1000,", "2", "2_x", "_"})
    EXPECT_THROW(ConfigAnalyse::ChangeStringToItems(damaged), std::invalid_argument) << damaged;

  std::vector<int> numbers{9};
  ConfigAnalyse::StrToIntArry("", numbers);
  EXPECT_EQ(numbers, std::vector{9});
  ConfigAnalyse::StrToIntArry("3,5,8", numbers);
  EXPECT_EQ(numbers, (std::vector{3, 5, 8}));
  EXPECT_EQ(ConfigAnalyse::countStringLength("Ab1关", 20), 58);
}

}  // namespace game
