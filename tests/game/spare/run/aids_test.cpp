// Tests old table formats, values that are reset for each run, and debug keys that end the run.
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/run/level/LevelCGCtrl.h"
#include "game/run/movement/Master.h"
#include "game/spare/common/ParserUtil.h"
#include "game/spare/run/GameTest.h"
#include "game/spare/run/PlayerFlags.h"
#include "game/spare/run/RoleTransformer.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Aids : Game {};

// Fields are read from attributes, and the names of the list elements don't matter: both "role"
// and "b" become roles. An entry that has only an id is still kept.
TEST_F(Aids, OldTablesStoreFieldsAsAttributes) {
  // Without a table file the result is an empty list, not an error.
  EXPECT_TRUE(ParserUtil::parserRoles().empty());
  writeContent("data/roles.xml",
               "<itemslist><items><role id='3' name='铁甲' price='5' attr5='fast'/><b id='4'/></items></itemslist>");
  writeContent(
      "data/store.xml",
      "<itemslist><items><a id='7' bigspriteName='big' buttonspriteName='buy' title='钻石'/></items></itemslist>");
  auto roles = ParserUtil::parserRoles();
  ASSERT_EQ(roles.size(), 2u);
  EXPECT_EQ(roles[0].ID, 3);
  EXPECT_EQ(roles[0].name + roles[0].price + roles[0].attr5, "铁甲5fast");
  EXPECT_EQ(roles[1].ID, 4);
  auto goods = ParserUtil::parserStoreItems();
  ASSERT_EQ(goods.size(), 1u);
  // The attribute names differ from the fields they fill: bigspriteName goes to bigIconName and
  // buttonspriteName to buttonIconName.
  EXPECT_EQ(goods[0].bigIconName + goods[0].buttonIconName + goods[0].title, "bigbuy钻石");
}

TEST_F(Aids, PlayerFlagsAreResetForEachRun) {
  // Item 4 is put in the table before the manager is made, since the test adds this item later.
  writeContent("data/items.xml", "<ArrayOfItem><Item><itemId>4</itemId></Item></ArrayOfItem>");
  make<ItemManager>();
  auto flags = make<PlayerFlags>();
  ASSERT_EQ(PlayerFlags::instance, flags);
  flags->SetSingleRoundCoin(12);
  EXPECT_EQ(flags->singleRoundCoin(), 12);
  flags->AddCostItem(4, 2);
  // A second cost for the same item is added to the first, so the count becomes 2 + 3 = 5 under
  // one key.
  flags->AddCostItem(4, 3);
  EXPECT_EQ(flags->costItems.at(4)->Count(), 5);
  ItemManager::instance->AddItem(4, 1);
  // Starts a new run: coins and costs from before must be gone, and the flags for the run are set
  // afresh.
  flags->Init();
  EXPECT_EQ(flags->singleRoundCoin(), 0);
  EXPECT_TRUE(flags->costItems.empty() && flags->isDoubleCoin && flags->isPre1000);
  EXPECT_EQ(flags->startTime.size(), 19u);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Box), 1);
  EXPECT_TRUE(PlayerFlags::isNewbie());
  // Three played games are enough to no longer be a newbie.
  PlayerFlags::SetPlayGameNum(3);
  EXPECT_FALSE(PlayerFlags::isNewbie());
}

// The part is chosen when the object is activated, so the parts and the role id are set while it
// is inactive. Role 101 selects index 1, and the other two parts are hidden.
TEST_F(Aids, RoleTransformerShowsPartOfHero) {
  auto object = SceneObject::create("Parts");
  object->setActive(false);
  auto parts = object->add<RoleTransformer>();
  for (int i = 0; i < 3; ++i) parts->transformers.push_back(SceneObject::create("Part"));
  GameDataManager::setVal(G_DataType::Role_Id, 101);
  object->setActive(true);
  for (size_t i = 0; i < 3; ++i) EXPECT_EQ(parts->transformers[i]->isSelfActive(), i == 1);
}

// V ends the run through a cutscene and B ends it directly.
TEST_F(Aids, DebugKeysEndRun) {
  writeContent("CutScene.xml", "<object name='CutScene'><LevelCGCtrl/></object>");
  auto test = make<GameTest>();
  // Holds the key for one frame and releases it for another, so that the next press counts as a
  // new one.
  auto press = [](Key key) {
    Input::key(key, true);
    world.frame(0.1);
    Input::key(key, false);
    world.frame(0.1);
  };
  Master::GameState = GameState::Running;
  press(Key::V);  // there is no cutscene to show
  EXPECT_EQ(Master::GameState, GameState::Running);
  test->CGEndPrefab = loadTemplate("CutScene");
  press(Key::V);
  EXPECT_EQ(Master::GameState, GameState::Pause);
  Ref<LevelCGCtrl> cutScene = test->cgCtrl;
  // The test ends the cutscene itself. The level then counts as complete.
  cutScene->OnCGEnd();
  EXPECT_EQ(Master::GameState, GameState::LevelComplete);
  // The 32 frames make 3.2 seconds, after which the game must be paused and the cutscene object
  // gone.
  for (int i = 0; i < 32; ++i) world.frame(0.1);
  EXPECT_EQ(Master::GameState, GameState::Pause);
  EXPECT_FALSE(cutScene);
  Master::GameState = GameState::Start;
  Master::GameState = GameState::Running;
  // The cutscene prefab is still set, but this key goes straight to LevelComplete.
  press(Key::B);
  EXPECT_EQ(Master::GameState, GameState::LevelComplete);
  // The state is static, so it is put back for the tests that run later.
  Master::GameState = GameState::None;
}

}  // namespace game
