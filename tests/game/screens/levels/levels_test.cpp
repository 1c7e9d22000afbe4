/*
 * Checks the level map, its bosses, the challenge screens and the story dialogues against the real
 * managers and panels. LevelScreens builds the canvas, the managers and the link between the map
 * and the level data; Challenges and Dialogues derive from it. A test unlocks levels by giving
 * items, opens a panel, calls its handlers directly and lets simulated frames pass before it looks
 * at sprites, positions or open panels. Because animations and page turns need time, the amount of
 * time played between two checks is part of what is tested.
 */
#include "engine/interface/Button.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "engine/picture/Picture.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/levels/ModelLevelInterface.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/progression/story/StoryManager.h"
#include "game/screens/levels/ChallengePanel.h"
#include "game/screens/levels/ChallengeRewardPanel.h"
#include "game/screens/levels/DragPagePanel.h"
#include "game/screens/levels/GameLevelsPanel.h"
#include "game/screens/levels/LevelItem.h"
#include "game/screens/levels/LevelModelInterface.h"
#include "game/screens/levels/StoryPanel.h"
#include "game/screens/levels/UIBossActionManager.h"
#include "game/screens/run/GameRunUI.h"
#include "game/services/centre/PravikSDK.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/TestUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/progression/Progression.h"

namespace game {

struct LevelScreens : Progression {
  Ref<ModelLevelManager> levels;
  Ref<StoryManager> stories;
  void SetUp() override {
    Progression::SetUp();
    auto root = make<Canvas>("Screens");
    root->object().add<UIManager>();
    root->object().add<KVUIInterface>();
    make<EquipManagerV2>();
    make<DeviceManager>();
    make<PetModelManager>()->isLoadLocal = true;
    make<PetManager>()->Initialize(std::make_shared<DefaultPetInfImpl>());
    levels = make<ModelLevelManager>();
    levels->Initialize();
    stories = make<StoryManager>();
    // This pointer is static and outlives the fixture, so TearDown clears it before the base class
    // tears down the world. Otherwise the next test would start with the implementation of this
    // one.
    ModelLevelUIController::ModelLevelImpl = std::make_shared<LevelModelInterface>();
    play(0.1);  // until a new player's first items have arrived
  }
  void TearDown() override {
    ModelLevelUIController::ModelLevelImpl = nullptr;
    Progression::TearDown();
  }
  // Advances the world by whole frames. Adding 0.5 rounds the product, so 0.1 s at 60 Hz gives 6
  // frames even if the multiplication lands just below 6, and 0.02 s gives int(1.2 + 0.5) = 1
  // frame.
  static void play(double seconds, double rate = 60) {
    for (int i = 0; i < int(seconds * rate + 0.5); ++i) world.frame(1 / rate);
  }
  // The number of GameLevel items a player owns is the highest unlocked level, so only the
  // difference to the wanted level is given. With one item owned, openLevels(10) adds nine.
  void openLevels(int highest) { give(ItemID::GameLevel, highest - count(ItemID::GameLevel)); }
  static GameLevelsPanel& map() { return *GameLevelsPanel::instance; }
  // GetPanel may return null for a panel that was not opened yet, which counts as closed here.
  static bool isOpen(const std::string& panel) {
    auto found = UIManager::instance->GetPanel(panel);
    return found && found->isActive();
  }
};

// ---- The map -------------------------------------------------------------------------------------
TEST_F(LevelScreens, PathGrowsToNewlyUnlockedLevel) {
  openLevels(10);
  // Leaves the map's record one level behind the level unlocked next. This gap between 10 and 11
  // is what makes Show play the growing path.
  levels->uiShowLevelId = 10;
  openLevels(11);
  GameLevelsPanel::Show();
  auto ten = map().GetLvelItem(10), eleven = map().GetLvelItem(11);
  EXPECT_EQ(map().pagePanel->pageId, 1);
  EXPECT_EQ(map().nameText->text, "地图1");
  EXPECT_EQ(ten->levelStatus->sprite, "xuanguan_dizuo2");
  ASSERT_TRUE(ten->openLine2);
  // The finished line serves as the measure: halfway through, the growing line must be longer than
  // nothing but shorter than this.
  float whole = ten->line2->extent().y;
  play(0.5);
  EXPECT_GT(ten->openLine2->extent().y, 0);
  EXPECT_LT(ten->openLine2->extent().y, whole);
  EXPECT_EQ(eleven->levelStatus->sprite, "xuanguan_dizuo");
  play(2);
  // At the end the temporary line is gone and the marker sprite has passed from level 10 to level
  // 11. Until then level 11 still had to look like an ordinary one.
  EXPECT_FALSE(ten->openLine2);
  EXPECT_EQ(ten->levelStatus->sprite, "xuanguan_dizuo");
  EXPECT_EQ(ten->line2->sprite, "xuanguan_huajiantou");
  EXPECT_EQ(eleven->levelStatus->sprite, "xuanguan_dizuo2");
  EXPECT_TRUE(eleven->levelNumSelect->object().isSelfActive());
  EXPECT_EQ(map().pagePanel->pageId, 2) << "the map must turn to the page of the new level";

  GameLevelsPanel::Show();
  EXPECT_FALSE(ten->openLine2) << "the animation must be shown only once";
  EXPECT_EQ(map().pagePanel->pageId, 2);
}
TEST_F(LevelScreens, WideScreenShowsOnePageOfMap) {
  Picture::resize(1280, 720);
  play(0.1);
  openLevels(12);
  // The second round opens a map that was already shown and hidden, so the layout has to be right
  // for a reused panel too.
  for (int opened = 0; opened < 2; ++opened) {
    GameLevelsPanel::Show();
    play(3);
    float edge = map().object().get<Box>()->extent().x / 2;
    EXPECT_GT(edge, 1000);
    for (auto& level : map().newLevels) {
      float x = std::abs(level->object().position().x);
      bool isOnPage = level->levelId > 10 && level->levelId <= 20;
      // With level 12 as the highest, page 2 with levels 11 to 20 is in view. Its levels must lie
      // within 360 of the centre, half of a page 720 wide. The others must be more than 90 beyond
      // the edge, so that no part of a neighbouring page peeks in on a wide screen.
      EXPECT_TRUE(isOnPage ? x < 360 : x > edge + 90) << level->levelId << " lies at " << x;
    }
    GameLevelsPanel::Hide();
  }
  // The window size isn't part of the fixture, so it must be put back for the tests that follow.
  Picture::resize(720, 1280);
}
TEST_F(LevelScreens, MapFollowsSizeOfWindow) {
  make<UIBossActionManager>()->Initialize();
  openLevels(12);
  GameLevelsPanel::Show();
  play(3);
  auto pages = map().pagePanel;
  // The same boss object is kept through all resizes, so the map has to move it rather than
  // replace it.
  auto boss = map().bossTrans->child(0);
  auto check = [&](const char* moment) {
    SCOPED_TRACE(moment);
    float edge = map().object().get<Box>()->extent().x / 2;
    for (auto& level : map().newLevels) {
      float x = std::abs(level->object().position().x);
      bool isOnPage = level->levelId > 10 && level->levelId <= 20;
      EXPECT_EQ(isOnPage, x < edge) << level->levelId << " lies at " << x;
    }
    // Local positions are compared exactly. A boss left behind at its old coordinates while the
    // levels are laid out anew would match none of them.
    auto near = [&](auto& level) { return level->object().localPosition() == boss->localPosition(); };
    EXPECT_TRUE(std::ranges::any_of(map().newLevels, near)) << "the boss isn't at its level";
  };
  auto resize = [](int width, int height) {
    Picture::resize(width, height);
    // The layout has to be right after one frame, without gliding into place.
    play(0.02);  // a single frame
  };
  check("before");
  resize(1280, 720);
  check("widened");
  pages->startDrag({});
  // A drag of 30 is too short to turn the page, so page 2 must still be the visible one after the
  // drag ends.
  pages->drag({.delta = {-30, 0}});
  resize(900, 720);
  check("resized while the player drags the map");
  pages->endDrag({});
  resize(720, 1280);
  play(2);
  check("narrowed");
  // Page 1 rests at 360 and each further page lies 720 to the left, so page 2 rests at 360 - 720 =
  // -360.
  EXPECT_NEAR(pages->moveTrans->localPosition().x, -360, 1);
}
TEST_F(LevelScreens, RemoteControlFirstSelectsLevelOnVisiblePage) {
  openLevels(12);
  // The map opens on page 2, because level 12 is the highest. Level 11 lies there and is kept.
  // Level 3 lies on page 1 and 0 is no level, so both fall back to 12; a selection on a hidden
  // page would leave the player without visible focus.
  for (auto [chosen, first] : {std::pair{11, 11}, {3, 12}, {0, 12}}) {  // the level is 0 after a race
    levels->curLevelID = chosen;
    GameLevelsPanel::Show();
    EXPECT_EQ(map().defaultButtonIndex, first) << chosen;
    GameLevelsPanel::Hide();
  }
}
TEST_F(LevelScreens, LockedLevelsCantBeStarted) {
  GameLevelsPanel::Show();
  // The locked level is tried first, since the panel stays open once level 1 has been started and
  // would hide a wrong result.
  map().GetLvelItem(13)->StartGame();
  EXPECT_FALSE(isOpen(PanelNames::DemoStartPanel()));
  map().GetLvelItem(1)->StartGame();
  EXPECT_TRUE(isOpen(PanelNames::DemoStartPanel()));
  EXPECT_EQ(KVUIInterface::instance->CurLevelType, LevelType(levels->getModelLevelMessage(1)->levelType));
}
TEST_F(LevelScreens, MapShowsOnlyExistingChallenges) {
  update("SpecialLevelConfig", "<SpecialLevelConfig><ChId>2</ChId><LevelId>3</LevelId></SpecialLevelConfig>");
  // The manager has to read its tables again, because SetUp already initialized it with the full
  // list of challenges.
  levels->Initialize();
  GameLevelsPanel::Show();
  for (auto& challenge : map().specialLevels)
    EXPECT_EQ(challenge->object().isSelfActive(), challenge->ChId == 2) << challenge->ChId;
}
TEST_F(LevelScreens, OpenMapShowsLevelsUnlockedByRewards) {
  GameLevelsPanel::Show();
  // The steps build on each other: 3_0_2 raises the highest level from 2 to 4, 3_1_6 leaves it at
  // 6 when repeated, and 3_0_40 stops at 30 instead of going past the last level.
  for (auto [reward, highest] : {std::pair{"3_0_1", 2}, {"3_0_2", 4}, {"3_1_6", 6}, {"3_1_6", 6}, {"3_0_40", 30}}) {
    PravikSDK::ParseReward(reward);
    EXPECT_EQ(levels->lastLevelIndex(), highest) << reward;
    // The map is neither reopened nor given a frame after the reward, so the locks must change
    // within ParseReward itself.
    for (auto& level : map().newLevels)
      EXPECT_EQ(level->closeObj->isSelfActive(), level->levelId > highest) << reward << " " << level->levelId;
  }
}
TEST_F(LevelScreens, OpenMapShowsStoryAndBossOfUnlockedLevel) {
  make<UIBossActionManager>()->Initialize();
  stories->Initialize();
  stories->SetLastStoryFrontLevel(1);
  GameLevelsPanel::Show();
  play(1);
  EXPECT_EQ(map().bossTrans->childCount(), 0);
  auto& ui = *UIManager::instance;
  // While another panel covers the map, the map has to hold back the story, even for a whole
  // second after the unlock.
  ui.ShowPanel("AboutPanel", 500);  // stands for the screen on which the player gets the reward
  openLevels(15);
  play(1);
  EXPECT_FALSE(isOpen(PanelNames::StoryPanel()));
  ui.HidePanel("AboutPanel");
  play(0.5);
  ASSERT_TRUE(isOpen(PanelNames::StoryPanel()));
  // The page turn and the boss are checked only after the story is closed, as the story comes
  // first in this sequence.
  StoryPanel::instance->OnClose();
  play(0.5);
  EXPECT_EQ(map().pagePanel->pageId, 2);
  ASSERT_EQ(map().bossTrans->childCount(), 1);
  EXPECT_EQ(map().bossTrans->child(0)->name, "boss3");
}
TEST_F(LevelScreens, PagesTurnOnlyAfterLongSwipe) {
  GameLevelsPanel::Show();
  play(2);
  auto pages = map().pagePanel;
  float first = pages->moveTrans->localPosition().x;
  EXPECT_NEAR(first, 360, 1);
  auto swipe = [&](float way) {
    pages->startDrag({});
    // The vertical part of 50 must have no effect, which the last line of the test confirms by a y
    // of 0.
    pages->drag({.delta = {way, 50}});
    pages->endDrag({});
    play(2);
    return pages->pageId;
  };
  // A swipe of 99 springs back and one of 200 turns a page, so the limit lies between them. The
  // test ends on page 2 after the steps 1, 2, 3, 3, 2.
  EXPECT_EQ(swipe(-99), 1);
  EXPECT_NEAR(pages->moveTrans->localPosition().x, first, 1);
  EXPECT_EQ(swipe(-200), 2);
  EXPECT_EQ(swipe(-200), 3);
  EXPECT_EQ(swipe(-40), 3);
  EXPECT_EQ(swipe(200), 2);
  EXPECT_NEAR(pages->moveTrans->localPosition().x, -360, 1);
  EXPECT_EQ(pages->moveTrans->localPosition().y, 0);
}

// ---- Bosses --------------------------------------------------------------------------------------
TEST_F(LevelScreens, BossesMoveToTheirLevelOnce) {
  UIBossAction boss{
      .boosId = 7,
      .spriteName = "boss_1",
      .actions = {{.levelId = 3, .positionId = 4, .boosId = 7}, {.levelId = 6, .positionId = 8, .boosId = 7}}};
  using enum UIBossActionType;
  // Asking for the stop also moves the boss on, so equal calls can give different answers and the
  // order of the checks below matters. A null stop is turned into position 0 and outEye to make it
  // comparable.
  auto at = [&](int highest) {
    auto* stop = boss.GetLvelConfig(highest);
    return stop ? std::pair(stop->positionId, stop->acType) : std::pair(0, outEye);
  };
  EXPECT_EQ(at(2), std::pair(0, outEye));
  EXPECT_EQ(at(3), std::pair(4, stayIn));
  EXPECT_EQ(at(5), std::pair(4, stayIn));
  // The first request at level 6 still returns the old stop at position 4, now with the target 8,
  // so that the map can animate the way. The second finds the boss settled at 8. Level 7 lies past
  // the last stop: the boss is destroyed once and then stays away.
  EXPECT_EQ(at(6), std::pair(4, move));
  EXPECT_EQ(boss.actions[0].targetId, 8);
  EXPECT_EQ(at(6), std::pair(8, stayIn));
  EXPECT_EQ(at(7), std::pair(8, UIBossActionType::destroy));
  EXPECT_EQ(at(7), std::pair(0, outEye));
  EXPECT_EQ(at(8), std::pair(0, outEye));
}
TEST_F(LevelScreens, BossesAreShownOnMap) {
  make<UIBossActionManager>()->Initialize();
  openLevels(6);
  GameLevelsPanel::Show();
  play(1);  // until the title animation has ended
  auto bosses = map().bossTrans;
  ASSERT_EQ(bosses->childCount(), 1);
  EXPECT_EQ(bosses->child(0)->name, "boss2");
  // The boss waits ahead of the player: with level 6 unlocked it stands at level 8, and after
  // level 8 is unlocked it walks to level 10.
  EXPECT_EQ(bosses->child(0)->localPosition(), map().GetLvelItem(8)->object().localPosition());
  openLevels(8);
  EXPECT_TRUE(map().ShowBossAni());
  play(3);
  EXPECT_EQ(bosses->child(0)->localPosition(), map().GetLvelItem(10)->object().localPosition());
}

// ---- Challenges ----------------------------------------------------------------------------------
struct Challenges : LevelScreens {
  SpecialLevelConfig challenge;
  void SetUp() override {
    LevelScreens::SetUp();
    // Copies the row with id 2, which the real table must contain, as the result is dereferenced
    // without a check.
    challenge = *levels->GetSpecialMessage(2);
  }
  static ChallengePanel& screen() { return *ChallengePanel::instance; }
  static ChallengeRewardPanel& rewards() { return *ChallengeRewardPanel::instance; }
  int goods() const { return count(ItemID::Diamond); }
};
TEST_F(Challenges, ShowProgressOfWins) {
  struct Case {
    int wins;
    float share;
    bool isComplete;
  };
  // This challenge needs two wins, so one win is a share of 0.5 and the label reads 50%. A third
  // win must not push the share above 1.
  for (auto [wins, share, isComplete] : {Case{0, 0, false}, Case{1, 0.5f, false}, Case{2, 1, true}, Case{3, 1, true}}) {
    levels->SetSpeLvCompCount(challenge.ChId, wins);
    ChallengePanel::Show(challenge, 0, 300);
    play(8);
    EXPECT_EQ(screen().PercentSlider->value, share);
    EXPECT_EQ(screen().PercentLbl->text, std::to_string(int(share * 100)) + "%");
    EXPECT_EQ(screen().BtnChal->isSelfActive(), !isComplete);
    EXPECT_EQ(screen().BtnGet->isSelfActive(), isComplete);
  }
}
TEST_F(Challenges, PayOnceEvenIfLeftBetweenRewardPages) {
  levels->SetSpeLvCompCount(challenge.ChId, challenge.ChCount);
  ChallengePanel::Show(challenge, 0, 300);
  int before = goods();
  screen().GetRewards();
  rewards().OnClose();
  EXPECT_EQ(count(ItemID(challenge.MainRewardId)), 1);
  EXPECT_EQ(rewards().chType, ChallengeRewardType::获得额外奖励);
  EXPECT_EQ(goods(), before);
  // Closing the first page granted the main reward and led on to the extra one. Hiding the panel
  // here must leave the extra reward claimable without granting the main reward again.
  ChallengeRewardPanel::Hide();  // the player leaves before the extra reward is granted
  play(0.1);

  screen().GetRewards();
  rewards().OnClose();
  EXPECT_EQ(count(ItemID(challenge.MainRewardId)), 1) << "the player already owns the main reward";
  // Keeps hold of the panel, so that the repeated OnClose reaches the same object even if the
  // first call ends it. Together the two calls may add only 10 diamonds.
  auto page = ChallengeRewardPanel::instance;
  page->OnClose();
  page->OnClose();
  EXPECT_EQ(goods(), before + 10);
  play(0.1);
  EXPECT_TRUE(screen().BtnGet->get<Button>()->isGrey);
  screen().GetRewards();
  EXPECT_FALSE(isOpen(PanelNames::ChallengeRewardPanel()));
}
TEST_F(Challenges, NeedAttemptAndUnlockedLevel) {
  auto isOffered = [&](int tries) {
    levels->SetSpecialLvChCount(tries);
    ChallengePanel::Show(challenge, 0, 300);
    return !screen().BtnChal->get<Button>()->isGrey;
  };
  // There is an attempt, but the level is still locked; the next check has it the other way round.
  // Each condition alone must keep the button grey.
  EXPECT_FALSE(isOffered(1));
  openLevels(challenge.LevelId);
  EXPECT_FALSE(isOffered(0));
  // Calls the handler past the grey button, so the handler itself has to refuse. A CurChallengeId
  // of -1 shows that no challenge was chosen.
  screen().StartChallenge();
  EXPECT_EQ(KVUIInterface::instance->CurChallengeId, -1);
  EXPECT_TRUE(isOffered(1));
  screen().StartChallenge();
  EXPECT_EQ(KVUIInterface::instance->CurChallengeId, challenge.ChId);
  EXPECT_EQ(KVUIInterface::instance->CurLevelType, LevelType::ChallengLv);
  // Starting doesn't use up the attempt yet.
  EXPECT_EQ(levels->SpecialLvChCount(), 1);
}

// ---- Stories -------------------------------------------------------------------------------------
struct StandingRun : TestUIInterface {
  bool isRunning = true;
  // Returns true only to the call that really stopped the run, so a caller can tell whether the
  // run was already paused.
  bool PauseGame() override { return std::exchange(isRunning, false); }
  void ResumeGame() override { isRunning = true; }
};
struct Dialogues : LevelScreens {
  std::shared_ptr<StandingRun> run = std::make_shared<StandingRun>();
  // Returns a row of the story table. The first speaker is the player's hero.
  static std::string row(int level, const std::string& lines, const std::string& other = "-2") {
    // In the lines, "_" separates the turns of the speakers and "#" the texts within one turn.
    // "A#B_C" lets the hero say A and B and then the other speaker C. The row always names two
    // speakers, so a valid story needs exactly one "_".
    return "<StoryConfig><levelID>" + std::to_string(level) +
           "</levelID><storyPosition>2</storyPosition><storyContent>" + lines + "</storyContent><modelIds>0," + other +
           "</modelIds><RoleName>0,怪物</RoleName><offset>0_0</offset><sounds>0#0_0</sounds></StoryConfig>";
  }
  static StoryPanel& panel() { return *StoryPanel::instance; }
  static void tap() {
    panel().OnPressedConfirm();
    play(0.3);
  }
  int ends = 0;
  void tell(int level) {
    // The story manager takes the level from here, so it must be set before the story is
    // requested.
    levels->curLevelID = level;
    EXPECT_TRUE(stories->IsShowStoryPanelBegin([this] { ++ends; }));
  }
};
TEST_F(Dialogues, TapCompletesTextAndNextTapContinues) {
  KVUIInterface::instance->SetUIInterface(run);
  GameRunUI::Show();
  update("StoryConfig", row(1, "一二三四五六七八九十#下一句_再见") + row(2, "一二三四五六七八九十#下一句_再见"));
  stories->Initialize();
  // Both levels tell the same story, once at 15 and once at 144 frames per second, since text
  // speed and closing delay must depend on time and not on frames. Half a second is 8 frames at 15
  // Hz and 72 at 144 Hz.
  for (auto [level, rate] : {std::pair(1, 15.), std::pair(2, 144.)}) {
    tell(level);
    EXPECT_FALSE(run->isRunning);
    EXPECT_EQ(panel().leftItem->NameLbl->text, ItemManager::instance->GetItem(100)->name);
    play(0.5, rate);
    EXPECT_LT(panel().talkLabel->text.size(), panel().talkString.size());
    tap();
    EXPECT_EQ(panel().talkLabel->text, "一二三四五六七八九十");
    // This tap starts the second text and the next one completes it. Only the fourth tap hands
    // over to the other speaker.
    tap();
    tap();
    EXPECT_EQ(panel().talkLabel->text, "下一句");
    tap();
    EXPECT_EQ(panel().talkIndex, 1);
    EXPECT_FALSE(panel().leftItem->Bg->isActive());
    EXPECT_TRUE(panel().rightItem->Bg->isActive());
    play(1, rate);
    EXPECT_EQ(panel().talkLabel2->text, "再见");
    EXPECT_FALSE(run->isRunning);
    tap();
    // The panel survives the 0.3 s played by tap and is gone 0.2 s later. The run resumes only
    // then, so a hasty tap doesn't reach the game.
    EXPECT_TRUE(isOpen(PanelNames::StoryPanel())) << "must catch further quick taps";
    play(0.2, rate);
    EXPECT_FALSE(isOpen(PanelNames::StoryPanel()));
    EXPECT_TRUE(run->isRunning);
    EXPECT_EQ(ends, level);
  }
}
TEST_F(Dialogues, HeroNeverTalksToHimself) {
  update("StoryConfig", row(1, "问_答", "101") + row(2, "问_答", "100"));
  stories->Initialize();
  // If the other speaker is the hero being played, 100 and 101 replace each other: playing 101 in
  // story 1 turns the speaker 101 into 100. With 102 there is no clash and 101 stays.
  for (auto [level, played, other] : {std::tuple(1, 101, 100), {2, 100, 101}, {1, 102, 101}}) {
    GameDataManager::setVal(G_DataType::Role_Id, played);
    // Forgets the last story told, as the third case tells the story of level 1 again after that
    // of level 2.
    stories->SetLastStoryBeginLevel(0);
    tell(level);
    EXPECT_EQ(panel().thisStory.contentArry.at(0).modelId, 0) << "0 stands for the hero whom the player has chosen";
    EXPECT_EQ(panel().thisStory.contentArry.at(1).modelId, other);
    panel().OnClose();
    play(0.1);
  }
}
TEST_F(Dialogues, EndImmediatelyWithoutLinesAndOnBackKey) {
  update("StoryConfig", row(1, "一行") + row(2, "一_二"));
  stories->Initialize();
  tell(1);  // an invalid story with one text for two speakers
  // The request still reports success, but the callback runs at once and no panel opens. A caller
  // waiting for the end of the story is therefore never stuck.
  EXPECT_FALSE(isOpen(PanelNames::StoryPanel()));
  EXPECT_EQ(ends, 1);
  play(0.1);
  tell(2);
  panel().OnClose();
  EXPECT_FALSE(isOpen(PanelNames::StoryPanel()));
  EXPECT_EQ(ends, 2);
}

}  // namespace game
