#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "engine/picture/Camera.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/progression/levels/ModelLevelCompleteManager.h"
#include "game/progression/levels/ModelLevelInterface.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/purchase/PayTools.h"
#include "game/progression/vip/VipManager.h"
#include "game/run/level/LevelModelManager.h"
#include "game/screens/levels/ChallengeRewardPanel.h"
#include "game/screens/levels/LevelModelInterface.h"
#include "game/screens/run/ChallengeResultPanel.h"
#include "game/screens/run/GameRessurectPanel.h"
#include "game/screens/run/GameResultUI.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/TestUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/common/TapScreen.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct DeadRun : TestUIInterface {
  int revived = 0;
  bool IsGameRunState() override { return false; }
  void Resurrection() override { ++revived; }
};

struct EndOfRun : Progression {
  std::shared_ptr<DeadRun> run = std::make_shared<DeadRun>();
  Ref<ModelLevelManager> levels;
  Ref<KVUIInterface> facade;
  void SetUp() override {
    Progression::SetUp();
    auto root = make<Canvas>("Screens");
    root->object().add<UIManager>();
    facade = root->object().add<KVUIInterface>();
    facade->SetUIInterface(run);
    make<VipManager>()->Initialize();
    levels = make<ModelLevelManager>();
    levels->Initialize();
    GameDataManager::ResetInGame();
    GameDataManager::setVal(G_DataType::Role_Id, 100);
    enter(4);  // the three stars require 60, 120 and 180 coins
  }
  void enter(int level) {
    levels->curLevelID = level;
    GameDataManager::setVal(G_DataType::Game_Level, level);
  }
  static void play(double seconds) {
    for (int i = 0; i < int(seconds * 100 + 0.5); ++i) world.frame(0.01);
  }
  static void tapAfter(double seconds) {
    play(seconds);
    tapScreen();
  }
  static int starsShown() {
    return int(
        std::ranges::count_if(GameResultUI::instance->stars, [](auto& s) { return s->object().isSelfActive(); }));
  }
};

// ---- The result ----------------------------------------------------------------------------------
TEST_F(EndOfRun, PaysWinOnlyOnce) {
  GameDataManager::setVal(G_DataType::Coin_Collection, 130);
  int before = count(ItemID::Coin);
  GameResultUI::Show(130);
  auto& screen = *GameResultUI::instance;
  EXPECT_EQ(screen.overMessage.starNumber, 2);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Game_Star), 2) << "must be set for the run log";
  EXPECT_EQ(levels->getLevelStarNumer(4), 2);
  int coins = count(ItemID::Coin), diamonds = count(ItemID::Diamond);
  EXPECT_GE(coins, before + 130);
  EXPECT_TRUE(screen.vipOffer->isActive() && !screen.vipGift->object().isActive()) << "there is no gift without VIP";
  give(ItemID::VIP, 1);  // bought while the screen is open
  EXPECT_TRUE(!screen.vipOffer->isActive() && screen.vipGift->isInteractable);
  screen.RefreshPage();
  GameResultUI::Show(130);
  EXPECT_EQ(count(ItemID::Coin), coins);
  EXPECT_EQ(count(ItemID::Diamond), diamonds);
  EXPECT_EQ(screen.restartText->text, "下一关");

  screen.ShowVip();
  EXPECT_TRUE(screen.isGetVipReward);
  EXPECT_FALSE(screen.vipGift->isInteractable);
  coins = count(ItemID::Coin), diamonds = count(ItemID::Diamond);
  screen.ShowVip();
  EXPECT_EQ(count(ItemID::Coin), coins);
  EXPECT_EQ(count(ItemID::Diamond), diamonds);
}
TEST_F(EndOfRun, PaysVipBonusWithResult) {
  levels->gameOverAndGetReward(130);  // grants the rewards for the stars now, so that the result screen doesn't
  give(ItemID::VIP, 1);
  auto rewards = levels->getModelLevelMessage()->getVIPRewardByVIPLevel(1);
  ASSERT_FALSE(rewards.empty());
  std::vector<int> before;
  for (auto& reward : rewards) before.push_back(count(ItemID(reward->itemId)));
  GameResultUI::Show(130);
  for (size_t i = 0; i < rewards.size(); ++i)
    EXPECT_GE(count(ItemID(rewards[i]->itemId)), before[i] + rewards[i]->Count());
  int coins = count(ItemID::Coin), diamonds = count(ItemID::Diamond);
  GameResultUI::instance->ShowVip();
  GameResultUI::instance->OnClose();
  EXPECT_EQ(count(ItemID::Coin), coins);
  EXPECT_EQ(count(ItemID::Diamond), diamonds);
}
TEST_F(EndOfRun, ShowsStarsOneByOne) {
  GameResultUI::Show(200);
  play(0.6);
  EXPECT_EQ(starsShown(), 0);
  for (int stars = 1; stars <= 3; ++stars) {
    play(0.7);
    EXPECT_EQ(starsShown(), stars);
  }
  play(2);
  EXPECT_NEAR(GameResultUI::instance->object().localPosition().x, 0, 0.01) << "the panel must have stopped shaking";
}
TEST_F(EndOfRun, ShowsAllRewardsInOneRow) {
  GameResultUI::Show(200);
  auto& screen = *GameResultUI::instance;
  auto& dropped = screen.overMessage.rewardItems = {};
  for (int id : {3, 20, 1041, 1042, 1400, 1401, 1402}) dropped.push_back(ItemManager::instance->CloneItem(id, 1));
  give(ItemID::VIP, 1);
  screen.ShowVip();  // before the stars appear
  int told = std::stoi(screen.coins->text);
  for (int star = 0; star < 3; ++star) {
    play(0.71);
    int now = std::stoi(screen.coins->text);
    EXPECT_GE(now, told) << star;
    told = now;
  }
  Vec2 row = screen.things->get<Box>()->extent() * screen.things->localScale().x;
  EXPECT_GE(screen.things->childCount(), 7);
  EXPECT_TRUE(row.x < 420 && row.y < 80) << row.x << " x " << row.y;
}
TEST_F(EndOfRun, TapsMeantForRunDontCloseResult) {
  for (bool isChallenge : {false, true}) {
    SCOPED_TRACE(isChallenge);
    TearDown(), SetUp();
    isChallenge ? ChallengeResultPanel::Show(true, 0) : GameResultUI::Show(130);
    auto panel = UIManager::instance->GetTopPanel();
    auto isOpenAfterTap = [&](double seconds) {
      tapAfter(seconds);
      panel->send("OnClose");
      return panel && panel->isActive();
    };
    EXPECT_TRUE(isOpenAfterTap(0.2));
    EXPECT_FALSE(isOpenAfterTap(0.6));
  }
}
TEST_F(EndOfRun, PaysOnlyCoinsForLoss) {
  GameDataManager::setVal(G_DataType::Coin_Collection, 7);
  give(ItemID::VIP, 1);  // adds 30% to the coins
  int coins = count(ItemID::Coin), diamonds = count(ItemID::Diamond);
  GameResultUI::Show(-1);
  auto& screen = *GameResultUI::instance;
  screen.ShowVip();
  EXPECT_EQ(count(ItemID::Coin), coins + 9);
  EXPECT_EQ(count(ItemID::Diamond), diamonds);
  EXPECT_TRUE(screen.failObj->isActive());
  EXPECT_FALSE(screen.sucessObj->isActive());
  EXPECT_EQ(screen.RenWuDaChen->sprite, "js_weidachen");
  EXPECT_EQ(screen.restartText->text, "再玩一局");
  play(3);
  EXPECT_EQ(starsShown(), 0);
  screen.OnMenu();
  EXPECT_EQ(levels->curLevelID, 4);
}
TEST_F(EndOfRun, PaysCoinsOnceHoweverItEnds) {
  give(ItemID::VIP, 1);  // adds 30% to the coins if the result is shown
  auto& ui = *UIManager::instance;
  auto collect = [](int coins) { GameDataManager::addVal(G_DataType::Coin_Collection, coins); };
  auto close = [] { world.notifyQuit(); };
  auto rest = [] { world.notifyPause(true); };
  struct Case {
    const char* end;
    std::function<void()> happen;
    int expected;
  };
  const Case cases[] = {
      {"closed", close, 10},
      {"never resumed after a phone call", rest, 10},
      {"calls, a death, closed", [&] { rest(), collect(10), rest(), GameResultUI::Show(-1), close(); }, 26},
      {"a lost challenge, closed", [&] { ChallengeResultPanel::Show(false, 0), close(); }, 0},
      {"left through the pause screen, closed while loading",
       [&] {
         ui.ShowPanel(PanelNames::BackMainPanel);
         ui.GetPanel(PanelNames::BackMainPanel)->get<BackMenuUI>()->OnConfirm();
         close();
       },
       10},
  };
  for (auto& c : cases) {
    GameDataManager::ResetInGame();
    collect(10);
    int before = count(ItemID::Coin);
    c.happen();
    EXPECT_EQ(count(ItemID::Coin), before + c.expected) << c.end;
  }
}
TEST_F(EndOfRun, WinCountsIfProgramIsClosedBeforeResult) {
  ModelLevelUIController::ModelLevelImpl = std::make_shared<LevelModelInterface>();
  for (bool isLeft : {true, false}) {  // leaving the scene during the celebration must not count as a win
    auto feast = make<Canvas>("Feast");
    levels->storePendingResult(feast, 130);
    if (isLeft) destroyNow(refTo(&feast->object()));
    world.notifyPause(true);
    EXPECT_EQ(levels->getLevelStarNumer(4), isLeft ? 0 : 2);
  }
  int coins = count(ItemID::Coin);
  GameDataManager::addVal(G_DataType::Coin_Collection, 7);  // coins from a monster that dies behind the result screen
  play(0.8);
  coins += 7;
  EXPECT_EQ(count(ItemID::Coin), coins);
  GameResultUI::instance->object().setActive(false);
  levels->reportPendingResult();  // the celebration has continued behind the result screen
  EXPECT_EQ(count(ItemID::Coin), coins);
  ModelLevelUIController::ModelLevelImpl = nullptr;
}
TEST_F(EndOfRun, VictoryIsStoredWhileGiftWaits) {
  auto eyes = make<Camera>();
  eyes->object().tag = "MainCamera";
  auto level = make<LevelModelManager>();
  level->rewardBox = findTemplate("Level/RewardBox");
  for (bool isChallenge : {true, false}) {
    SCOPED_TRACE(isChallenge);
    facade->CurLevelType = isChallenge ? LevelType::ChallengLv : LevelType::GetPickup;
    level->Initialize();
    GameDataManager::setVal(G_DataType::Coin_Collection, 130);
    int before = count(ItemID::Coin);
    levels->storePendingResult(level, 130);
    level->offerReward();
    EXPECT_EQ(level->isWaitBigRewardState, !isChallenge);
    EXPECT_EQ(levels->getLevelStarNumer(4), isChallenge ? 0 : 2);
    EXPECT_EQ(count(ItemID::Coin) >= before + 130, !isChallenge);
  }
  int coins = count(ItemID::Coin), diamonds = count(ItemID::Diamond);
  GameResultUI::Show(130);
  EXPECT_EQ(count(ItemID::Coin), coins);
  EXPECT_EQ(count(ItemID::Diamond), diamonds);
  EXPECT_EQ(GameResultUI::instance->overMessage.starNumber, 2);
  EXPECT_EQ(GameResultUI::instance->overMessage.bestStarNum, 0) << "the rewards for the new stars must be shown";

  levels->reportPendingResult();
  level->isWaitBigRewardState = false;
  level->offerReward();
  EXPECT_FALSE(level->isWaitBigRewardState) << "no gift may open behind the result";
}
TEST_F(EndOfRun, DescribesReachedGoal) {
  make<LevelModelManager>()->showNum = 85;
  GameDataManager::setVal(G_DataType::Collect_Item, 185);  // includes coins collected after the end of the level
  const struct {
    int level, result;
    const char* text;
  } cases[] = {{4, 179, "收集179个金币，\n跑到终点"},
               {4, -1, "收集85个金币，\n跑到终点"},
               {28, -1, "守护伙伴到最后，\n击败12个怪物"}};
  for (auto [level, result, text] : cases) {
    enter(level);
    GameResultUI::Show(result);
    EXPECT_EQ(GameResultUI::instance->TaskDescription->text, text);
    GameResultUI::instance->object().setActive(false);
  }
}

// ---- Revives -------------------------------------------------------------------------------------
static int revivesBought;
static void noteRevive(Ref<Object>, const GameEvent& event) {
  auto& change = static_cast<const ItemCountChangeEvent&>(event);
  if (change.itemId == ItemID::Resurrect && change.nums > 0) revivesBought += change.nums;
}
TEST_F(EndOfRun, RevivalClosesPanelsOnTop) {
  facade->ShowResurrect();
  auto& ui = *UIManager::instance;
  ui.ShowPanel("AboutPanel", 500);
  ui.ShowPanel("HelpPanel", 600);
  play(0.1);
  int before = run->revived;
  facade->PlayerResurrection();  // simulates the end of a video
  EXPECT_EQ(run->revived, before + 1);
  for (auto* panel : {"AboutPanel", "HelpPanel"}) EXPECT_FALSE(ui.GetPanel(panel)->isActive()) << panel;
}
TEST_F(EndOfRun, RevivalPriceMatchesCaption) {
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG, noteRevive);
  auto revive = [&](const char* caption) {
    int before = run->revived, bought = revivesBought;
    facade->ShowResurrect();
    play(0.6);
    auto& screen = *GameRessurectPanel::instance;
    EXPECT_EQ(screen.btnText->text, caption);
    EXPECT_EQ(screen.rolePos->childCount(), 1);
    screen.OnResurrection();
    screen.OnResurrection();  // a second tap in the same frame
    EXPECT_EQ(run->revived, before + 1);
    EXPECT_FALSE(screen.object().isActive());
    EXPECT_EQ(count(ItemID::Resurrect), 0) << "the revival must be used up";
    return revivesBought - bought;
  };
  EXPECT_EQ(revive("免费复活"), 0) << "the first revival must be free";
  EXPECT_EQ(revive("复活"), 1);
  enter(1);
  EXPECT_EQ(revive("免费复活"), 0);
  EXPECT_EQ(revive("免费复活"), 0);
  enter(4);
  give(ItemID::VIP, 1);
  for (int day = 0; day < 2; ++day) {
    for (int i = 0; i < 3; ++i) EXPECT_EQ(revive("免费复活"), 0) << i;
    EXPECT_EQ(revive("复活"), 1);
    DateUtil::standsAt += 24 * 3600;
  }
  GameEventDispatcher::removeListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG, noteRevive);
}
TEST_F(EndOfRun, QuickTapsDontBuyRevival) {
  for (bool isFree : {true, false}) {
    KVUIInterface::IsFirstResurrect = isFree ? 0 : 1;
    run->revived = 0;
    tapAfter(0.2);
    facade->ShowResurrect();
    for (int i = 0; i < 4; ++i) {
      tapAfter(0.2);
      GameRessurectPanel::instance->OnResurrection();
    }
    EXPECT_EQ(run->revived, isFree);
    play(0.6);
  }
  tapScreen();
  GameRessurectPanel::instance->OnResurrection();
  EXPECT_EQ(run->revived, 1) << "a tap after a pause is deliberate";
}
TEST_F(EndOfRun, ArrowKeysWorkAtAnyPaceAfterRevivalHasBeenNoticed) {
  KVUIInterface::IsFirstResurrect = 1;
  facade->ShowResurrect();
  std::string reactions;
  for (int i = 0; i < 8; ++i) {
    play(0.35);
    Input::key(Key::Left, true);
    world.frame(0.001);
    reactions += GameRessurectPanel::instance->OnPressedLeft() ? "ignored " : "moved ";
    Input::key(Key::Left, false);
  }
  EXPECT_EQ(reactions, "ignored ignored ignored ignored moved moved moved moved ");
}
TEST_F(EndOfRun, KeepsLateRevivalForNextTime) {
  KVUIInterface::IsFirstResurrect = 1;
  PAY_Editor::answers.after = 1;
  facade->ShowResurrect();
  tapAfter(0.25);
  GameRessurectPanel::instance->OnResurrection();  // too early, so it was probably a swipe meant for the run
  EXPECT_FALSE(PaymentManager::instance->lastCharge());
  play(0.6);
  GameRessurectPanel::instance->OnResurrection();
  GameRessurectPanel::instance->OnClose();
  play(1.5);
  EXPECT_EQ(run->revived, 0) << "must not revive the hero, because the result is already shown";
  EXPECT_EQ(count(ItemID::Resurrect), 1);
  GameRessurectPanel::reviveAfterAdvert();
  EXPECT_EQ(count(ItemID::Resurrect), 2);
  facade->ShowResurrect();
  EXPECT_EQ(GameRessurectPanel::instance->btnText->text, "免费复活");
  GameRessurectPanel::instance->OnResurrection();
  EXPECT_EQ(run->revived, 1) << "the stored revival must be used immediately";
  EXPECT_EQ(count(ItemID::Resurrect), 1);
}
TEST_F(EndOfRun, RevivalCostsDiamondsOnIPhone) {
  KVUIInterface::IsFirstResurrect = 1;
  auto& id = ItemManager::instance->GetItem(ItemID::Resurrect)->price;
  id = 57;  // the ID of a price in diamonds
  int price = int(PayTools::GetPrice(id).payNum), smallestPack = 20;
  DataController::IsIos = true;
  for (int owned : {price + 5, price - 5}) {  // the second time, the missing diamonds are bought first
    give(ItemID::Diamond, owned - count(ItemID::Diamond));
    int before = run->revived;
    facade->PayResurrect();
    EXPECT_EQ(run->revived, before + 1);
    EXPECT_EQ(count(ItemID::Diamond), (owned < price ? owned + smallestPack : owned) - price);
  }
  DataController::IsIos = false;
}
TEST_F(EndOfRun, DecliningRevivalLosesRun) {
  facade->ShowResurrect();
  tapAfter(0.25);
  GameRessurectPanel::instance->OnClose();  // too early, so the player probably wanted to pause the run
  EXPECT_TRUE(GameRessurectPanel::instance->object().isActive());
  play(0.6);
  GameRessurectPanel::instance->OnClose();
  EXPECT_EQ(GameResultUI::instance->finalPoint, -1);
  EXPECT_EQ(run->revived, 0);
}

// ---- Challenges ----------------------------------------------------------------------------------
TEST_F(EndOfRun, CountsWonChallenges) {
  facade->CurLevelType = LevelType::ChallengLv;
  facade->CurChallengeId = 2;  // has to be won twice
  auto begin = [] {
    GameDataManager::ResetInGame();
    GameDataManager::setVal(G_DataType::Coin_Collection, 10);
  };
  begin();
  int coins = count(ItemID::Coin);
  facade->ShowResurrect();
  play(0.6);
  GameRessurectPanel::instance->OnClose();
  auto& screen = *ChallengeResultPanel::instance;
  EXPECT_TRUE(screen.FailTitle->isActive());
  EXPECT_EQ(count(ItemID::Coin), coins);
  EXPECT_EQ(levels->SpecialLvChCount(), 1);
  for (auto [share, next] : {std::pair{"50%", "继续挑战"}, {"100%", "完成"}}) {
    begin();
    ChallengeResultPanel::Show(true, 0);
    EXPECT_EQ(screen.continueBtn->caption, next);
    screen.OnClickChest();  // ignored while the progress bar is moving
    EXPECT_FALSE(levels->GetSpeLvState(2));
    play(6);
    EXPECT_EQ(screen.PercentLbl->text, share);
    screen.OnClickChest();
  }
  EXPECT_EQ(count(ItemID::Coin), coins + 20);
  EXPECT_EQ(levels->SpecialLvChCount(), 0);
  EXPECT_EQ(ChallengeRewardPanel::instance->chType, ChallengeRewardType::获得主奖励);
  GameDataManager::addVal(G_DataType::Coin_Collection, 5);  // late coins from the last monster
  screen.OnClose();
  EXPECT_EQ(count(ItemID::Coin), coins + 25);
}

}  // namespace game
