#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/data/Json.h"
#include "engine/data/Templates.h"
#include "game/common/config/PathConfig.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/MD5Code.h"
#include "game/common/settings/PlayerUtils.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Inventory : Game {
  static inline std::string told;
  static void note(Ref<Object>, const GameEvent& event) {
    auto& e = static_cast<const ItemCountChangeEvent&>(event);
    told += std::to_string(int(e.itemId)) + (e.isConsume ? "-" : "+") + std::to_string(e.nums) +
            (e.needSendLog ? " " : "! ");
  }
  static void noteUpgrade(Ref<Object>, const GameEvent&) { told += "up "; }
  void SetUp() override {
    Game::SetUp();
    Files::contentFolder = content;  // so that ItemManager reads the game's real items
    make<ItemManager>();
    told.clear();
    GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG, &note);
    GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, &noteUpgrade);
  }
  static ItemManager& items() { return *ItemManager::instance; }
  static int count(int id) { return items().GetItem(id)->Count(); }
  static ItemManager::ItemPtr want(int id, int n) { return items().CloneItem(id, n); }
};

TEST_F(Inventory, ContainsItemsUsedByTheGame) {
  for (int id :
       {1,   2,   3,   4,   20,  21,   30,   48,   51,   60,   70,   76,   100,  106,  201,  204,  240,  300,  306, 500,
        506, 800, 803, 850, 856, 1016, 1023, 1040, 1044, 1050, 1100, 1106, 1150, 1160, 1400, 1404, 1503, 1680, 1801}) {
    auto item = items().GetItem(id);
    EXPECT_NE(item->name, Item().name) << id;
    EXPECT_EQ(item->Count(), 0);
    EXPECT_EQ(item->Level(), 1);
  }
  for (auto* tag : {"role", "equip", "armor", "card"}) EXPECT_TRUE(items().getItemsByTag(tag)) << tag;
  EXPECT_EQ(items().getItemsByTag("role")->front()->itemId, 100);
  EXPECT_FALSE(items().getItemsByTag("no such tag"));
}

TEST_F(Inventory, CountsItemsAndRaisesEvents) {
  items().AddItem(2, 5);
  EXPECT_FALSE(items().UseItem(2, 6));
  EXPECT_TRUE(items().UseItemWithoutLog(2, 4));
  EXPECT_TRUE(items().UseItem(ItemID::Coin, -3));
  items().AddItem(2, -10);
  EXPECT_EQ(count(2), -6);
  items().UpgradeItemTo(100, 1);
  EXPECT_EQ(told, "2+5 2--4! 2+3 2--10 up ");
  items().AddItem(99999, 1);
  items().UpgradeItem(99999, 1);
  EXPECT_FALSE(items().UseItem(99999, 1));
  EXPECT_EQ(told, "2+5 2--4! 2+3 2--10 up ");
  items().AddItem(1, INT32_MAX);
  items().AddItem(1, INT32_MAX);
  EXPECT_EQ(count(1), INT32_MAX);
}

TEST_F(Inventory, UseItemsTakesAllOrNothing) {
  items().AddItem(1, 10);
  items().AddItem(2, 5);
  told.clear();
  EXPECT_FALSE(items().UseItems({want(1, 1), want(2, 6)}));
  EXPECT_FALSE(items().UseItems({want(1, 6), want(1, 6)}));
  EXPECT_EQ(told, "");
  EXPECT_TRUE(items().UseItems({want(1, 6), want(2, 5), want(1, 4)}));
  EXPECT_EQ(count(1) + count(2), 0);
}

TEST_F(Inventory, ItemDataStringListsOwnedItems) {
  items().AddItem(31, 3);
  items().AddItem(1, 250);
  items().UpgradeItem(31, 1);
  EXPECT_EQ(items().GetItemDataString(), "1_250_1,31_3_2,");
  auto copy = items().CloneItem(31, 4, 9);
  EXPECT_EQ(copy->name, items().GetItem(31)->name);
  EXPECT_EQ(copy->Level() * 100 + copy->Count(), 409);
  EXPECT_EQ(count(31), 3);
  EXPECT_EQ(toJson(*typeOf<Item>(), copy.get())["Count"].toInt(), 9);
}

TEST_F(Inventory, KeepsFirstOfDuplicateIds) {
  clearWorld();
  Files::contentFolder = folder + "/content";
  writeContent("data/items.xml",
               "<ArrayOfItem><Item><itemId>1</itemId><name>a</name></Item>"
               "<Item><itemId>1</itemId><name>b</name></Item>"
               "<Item><itemId>2</itemId><name>c</name></Item></ArrayOfItem>");
  make<ItemManager>();
  EXPECT_EQ(items().getItems().size(), 2u);
  EXPECT_EQ(items().GetItem(1)->name, "a");
  EXPECT_EQ(items().GetItem(2)->name, "c");
}

TEST_F(Inventory, KeepsCountsAfterTableUpdateOrDamagedValue) {
  auto restart = [&] {
    clearWorld();
    make<ItemManager>();
  };
  items().AddItem(2, 5);
  items().UpgradeItemTo(100, 3);
  ASSERT_TRUE(Files::write(PathConfig::getFilePath(ConfigType::XML, "items", true), "<ArrayOfItem></ArrayOfItem>"));
  restart();
  EXPECT_EQ(count(2), 5);
  ASSERT_TRUE(Files::write(PathConfig::getFilePath(ConfigType::XML, "items", true),
                           "<ArrayOfItem><Item><itemId>1</itemId><name>new</name></Item></ArrayOfItem>"));
  restart();
  EXPECT_EQ(items().GetItem(1)->name, "new");
  EXPECT_EQ(count(2) * 10 + items().GetItem(100)->Level(), 53)
      << "items that the updated table doesn't contain must be kept";
  for (auto* damaged : {"", "x", "-7", "99999999999"}) {
    PlayerUtils::Save("itemNum1", MD5Code::Encode(damaged));
    PlayerUtils::Save("itemLevel1", MD5Code::Encode(damaged));
    restart();
    EXPECT_EQ(count(1) * 10 + items().GetItem(1)->Level(), 1) << damaged;
    EXPECT_EQ(count(2) * 10 + items().GetItem(100)->Level(), 53) << damaged;
  }
}

TEST_F(Inventory, SavesSecretItemsButHidesThemUntilRevealed) {
  items().AddItem(2, 5);
  items().addSecretly(2, 100);
  EXPECT_FALSE(items().UseItem(2, 6));
  EXPECT_TRUE(items().UseItem(2, 3));  // saves the count again
  EXPECT_EQ(told, "2+5 2--3 ");
  Item saved(2);
  saved.Init();
  EXPECT_EQ(saved.Count(), 102);
  items().revealItems();
  items().revealItems();
  EXPECT_EQ(count(2), 102);
  EXPECT_EQ(told, "2+5 2--3 2+100 ");
}

TEST_F(Inventory, IsCreatedWithCommonServices) {
  clearWorld();
  auto common = spawn("Services/Common");
  ASSERT_TRUE(common);
  world.clear();  // also happens when another scene is loaded
  EXPECT_FALSE(common);
  ASSERT_TRUE(ItemManager::instance);
  EXPECT_TRUE(world.find("FileUtil") && world.find("ConfigUpdateManager") && world.find("Log"));
}

// ---- Restarts: `runAlone` runs the tests of `InventoryProcess` in new processes -------------------
static constexpr const char* folderVariable = "INVENTORY_FOLDER";

// Returns the exit code, or the negated signal number.
static int runAlone(const char* test, const std::string& folder) {
  pid_t child = ::fork();
  if (!child) {
    ::setenv(folderVariable, folder.c_str(), 1);
    std::string filter = std::string("--gtest_filter=InventoryProcess.DISABLED_") + test;
    ::execl("/proc/self/exe", "test", filter.c_str(), "--gtest_also_run_disabled_tests", nullptr);
    ::_exit(127);
  }
  int status = 0;
  ::waitpid(child, &status, 0);
  return WIFSIGNALED(status) ? -WTERMSIG(status) : WEXITSTATUS(status);
}

struct InventoryProcess : testing::Test {
  void SetUp() override {
    auto* folder = ::getenv(folderVariable);
    if (!folder) GTEST_SKIP();
    Files::dataFolder = folder;
    Settings::open(folder);
    SceneObject::create("ItemManager")->add<ItemManager>();
  }
};
TEST_F(InventoryProcess, DISABLED_EarnAndDie) {
  ItemManager::instance->AddItem(2, 54321);
  ItemManager::instance->UpgradeItem(100, 6);
  world.frame(0);  // everything saved during a frame is on disk when it ends
  ::raise(SIGKILL);
}
TEST_F(InventoryProcess, DISABLED_Recount) {
  EXPECT_EQ(ItemManager::instance->GetItem(2)->Count(), 54321);
  EXPECT_EQ(ItemManager::instance->GetItem(100)->Level(), 7);
}

TEST_F(Inventory, SurvivesKilledProcessAndIsStoredEncrypted) {
  std::string kept = folder + "/kept";
  ASSERT_EQ(runAlone("EarnAndDie", kept), -SIGKILL);
  std::string stored;
  for (auto& name : Files::list(kept)) stored += Files::read(kept + "/" + name).value_or("");
  EXPECT_GT(stored.size(), 1000u);
  EXPECT_EQ(stored.find("itemNum"), stored.npos);
  EXPECT_EQ(stored.find("54321"), stored.npos);
  EXPECT_EQ(runAlone("Recount", kept), 0);
}

}  // namespace game
