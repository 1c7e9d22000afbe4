#include "game/run/movement/Master.h"
#include "game/screens/draws/LotteryPanel.h"
#include "tests/game/common/TapScreen.h"
#include "tests/game/screens/draws/Screens.h"

namespace game {

struct Expeditions : Draws {
  void SetUp() override {
    Draws::SetUp();
    OpenEggManager::Instance().Initialize(nullptr);
    give(ItemID::Diamond, 200);
    UIManager::instance->ShowPanel("LotteryPanel");
  }
  static LotteryPanel& entry() { return *UIManager::instance->GetPanel("LotteryPanel")->get<LotteryPanel>(); }
  static LotteryResultPanel& result() { return *LotteryResultPanel::instance; }
  static int things() {  // number of different items that the player owns
    int all = 0;
    for (auto& item : ItemManager::instance->getItems()) all += item->Count() > 0;
    return all;
  }
};

TEST_F(Expeditions, ShowTenRewardsOneByOne) {
  entry().OnSuperLottery();
  EXPECT_EQ(count(ItemID::Diamond), 40);
  EXPECT_EQ(count(ItemID::Egg), 2);
  EXPECT_EQ(count(ItemID::Coin), 3000) << "must be credited immediately";
  play(1);
  result().OnClose();
  result().OnNormal();
  EXPECT_TRUE(result().object().isActive());
  EXPECT_EQ(count(ItemID::Diamond), 40) << "the next draw must not start before all ten rewards are shown";
  play(1.5);
  auto& icons = *result().rewardContainer;
  ASSERT_EQ(icons.childCount(), 10);
  Vec3 first = result().tenPos;
  EXPECT_EQ(icons.child(0)->localPosition(), first);
  EXPECT_EQ(icons.child(9)->localPosition(), first + Vec3(4 * result().rewardXDis, -result().rewardYDis, 0));

  tapScreen();
  result().OnNormal();
  EXPECT_EQ(count(ItemID::Diamond), 20);
  play(0.1);
  tapScreen();
  result().OnNormal();
  EXPECT_EQ(count(ItemID::Diamond), 20) << "a double tap must pay only once";
  play(0.4);
  tapScreen();
  result().OnNormal();  // late enough not to count as a double tap
  EXPECT_EQ(count(ItemID::Diamond), 0);
  play(1);
  EXPECT_EQ(result().rewardContainer->childCount(), 1);
  result().OnClose();
  play(0.1);
  EXPECT_FALSE(LotteryResultPanel::instance);
}

TEST_F(Expeditions, ShowRewardsWhenRunIsPaused) {
  auto isShown = [] { return LotteryResultPanel::instance && result().object().isActive(); };
  Master::GameState = GameState::Running;
  int before = things();
  entry().OnSuperLottery();
  EXPECT_GT(things(), before);
  play(1);
  EXPECT_FALSE(isShown());
  auto pause = SceneObject::create("Pause");
  RunKeeper::hold(pause);
  play(0.1);
  ASSERT_TRUE(isShown());
  RunKeeper::release(pause);
  play(3);
  EXPECT_EQ(Master::GameState, GameState::Pause) << "the run must stay paused while the rewards are shown";
  result().OnClose();
  play(0.1);
  EXPECT_EQ(Master::GameState, GameState::Running);
  Master::GameState = GameState::None;
}

TEST_F(Expeditions, ShowRewardsOnTopAfterLoadingScreen) {
  auto& panels = *UIManager::instance;
  panels.ShowPanel("LotteryPanel", 900);
  panels.ShowPanel("ActivityPanel");  // opened later, but at a lower depth
  panels.ShowPanel("LoadGameScenePanel", 2000);
  entry().OnSuperLottery();
  play(0.1);
  EXPECT_FALSE(LotteryResultPanel::instance);
  panels.HidePanel("LoadGameScenePanel", true);
  play(0.1);
  ASSERT_TRUE(LotteryResultPanel::instance);
  EXPECT_EQ(panels.GetTopVisiblePanel(), panels.GetPanel("LotteryResultPanel"));
}

TEST_F(Expeditions, GiveRewardsEvenIfScreenIsGone) {
  int before = things();
  UIManager::instance->HidePanel("LotteryPanel", true);
  destroyNow(refTo(&UIManager::instance->object()));
  LotteryResultPanel::Show(LotteryType::十连抽, OpenEggFrom::NONE, {1, -1, 1, false, OpenEggReason::NONE});
  EXPECT_GT(things(), before);
}

}  // namespace game
