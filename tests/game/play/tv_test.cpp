// Tests the TV box version with remote control keys.
#include <random>

#include "tests/game/play/Game.h"

namespace game {

struct Tv : Game, testing::Test {
  Tv() : Game("none", "tvbox") { (*this)("call Picture.resize [1280,720]"); }
  void key(const std::string& name, double seconds = 0.5) {
    (*this)("key " + name + " down");
    (*this)("step 0.05");
    (*this)("key " + name + " up");
    (*this)("step " + std::to_string(seconds) + " 30");
  }
  std::string chosen() {  // returns the path of the selected control
    int index = int(number("IptvManager.curButtonID"));
    return index < 0 ? "" : text("IptvManager.CurrentPanel.buttonList." + std::to_string(index));
  }
  bool goTo(const std::string& button) {  // presses random arrow keys until the button is selected
    std::minstd_rand chance;
    for (int i = 0; i < 400 && !chosen().ends_with(button); ++i)
      key(std::array{"Up", "Down", "Left", "Right"}[chance() / 7 % 4], 0.05);
    return chosen().ends_with(button);
  }
  void openMap() {
    for (int i = 0; i < 30 && top().find("GameLevelsPanel") == std::string::npos; ++i) key("Space", 1);
  }
  std::string top() {
    Json open = (*this)("get UIManager.showUIList");
    return open.size() ? open[open.size() - 1].toText() : "";
  }
  int lane() { return int(number("PlayerControl.character.trackId")); }
  void run(int level) {
    (*this)("scene Game");
    (*this)("set TutorialManager.skipTotorial true");
    (*this)("set ModelLevelManager.curLevelID " + std::to_string(level));
    while (text("Master.GameState") != "Running") (*this)("step 0.5 30");
  }
};

TEST_F(Tv, ConfirmKeyLeadsFromFirstStartToRun) {
  (*this)("scene 0");
  (*this)("step 3 30");
  auto isRunning = [&] { return (*this)("find PlayerControl").size() && text("Master.GameState") == "Running"; };
  for (double pause : {1.0, 0.15}) {  // quick presses must work as well
    for (int i = 0; i < 100 && !isRunning(); ++i) key("Space", pause);
    EXPECT_TRUE(isRunning()) << top() << ": " << chosen();
    restart();
    (*this)("call Picture.resize [1280,720]");
    (*this)("scene 0");
    (*this)("step 3 30");
  }
}

TEST(TvPicture, LettersCanBeReadFromSofa) {
  Game game("offscreen", "tvbox");
  game("call Picture.resize [1280,720]");
  game("scene 0");
  game("step 3 30");
  constexpr int smallest = 20;  // pixels
  for (std::string panel :
       {"StorePanel", "VipShowPanel", "ArmorUpgradePanel", "DemoStartPanel", "GameResultPanel", "jueselibao"}) {
    game("call UIManager.ShowPanel [\"" + panel + "\", 5000]");
    game("step 1 30");
    game("shot " + testing::TempDir() + "tv.png");  // draws the letters
    Json labels = game("find Label");
    int count = 0;
    for (size_t i = 0; i < labels.size(); ++i) {
      std::string label = labels[i].toText();
      if (label.find(panel) == label.npos) continue;
      int size = int(game("call " + label + ":Label.letterSize []").toInt());  // 0 if the text is empty
      EXPECT_TRUE(size == 0 || size >= smallest) << label << ": " << size;
      count += size > 0;
    }
    EXPECT_GT(count, 0) << panel;
    game("call UIManager.HidePanel [\"" + panel + "\", true]");
  }
}

TEST_F(Tv, StoreSellsItemsOnBothPages) {
  (*this)("scene 0");
  (*this)("step 3 30");
  key("Space");
  ASSERT_TRUE(goTo("Diamonds/Add")) << chosen();
  key("Space", 1);
  EXPECT_TRUE(chosen().ends_with("Diamonds1/Buy")) << chosen();
  EXPECT_FALSE(goTo("Page2/Pets/Buy")) << "must not be selectable, because it is on the other page";
  ASSERT_TRUE(goTo("StorePanel(Clone)/Right"));
  key("Space", 1);
  ASSERT_TRUE(goTo("Page2/Pets/Buy"));
  key("Space", 1);
  EXPECT_NE(top().find("chongwulibao1"), std::string::npos) << top();
  ASSERT_TRUE(goTo("Close"));
  key("Space", 1);
  EXPECT_TRUE(top().ends_with("StorePanel(Clone)")) << top();
}

TEST_F(Tv, RepeatedConfirmDoesntBuyPack) {
  (*this)("scene 0");
  (*this)("step 3 30");
  (*this)("set GiftsPushManager.Is_Test true");
  (*this)("set GiftsPushManager.m_test \"1_2_100_1\"");  // a pack with all heroes, offered when the hero screen opens
  for (int i = 0; i < 2; ++i) key("Space", 1);
  EXPECT_NE(top().find("jueselibao"), std::string::npos) << top();
  key("Space", 1);
  EXPECT_EQ(top().find("jueselibao"), std::string::npos) << top();
  EXPECT_EQ((*this)("call ItemManager.GetItem [101]")["Count"].toInt(), 0);
}

TEST_F(Tv, QuickPressesBuyNothingOnNewScreen) {
  (*this)("scene 0");
  (*this)("step 3 30");
  key("Space", 1);
  ASSERT_TRUE(goTo("Diamonds/Add")) << chosen();
  auto diamonds = [&] { return (*this)("call ItemManager.GetItem [1]")["Count"].toInt(); };
  int before = int(diamonds());
  for (int i = 0; i < 20; ++i) key("Space", 0.15);
  EXPECT_TRUE(chosen().ends_with("Diamonds1/Buy")) << chosen();
  EXPECT_EQ(diamonds(), before);
  key("Escape", 1);
  key("Escape");
  EXPECT_FALSE(is("Program.hasQuit")) << "the first press after returning to the menu must not quit";
  key("Escape");
}

TEST_F(Tv, SteadyPressesCountOneByOne) {
  constexpr double pause = 0.4;  // plus 0.05 seconds for each press
  constexpr int hero = 100, device = 300, weapon = 850, tickets = 1801;
  (*this)("scene 0");
  (*this)("step 3 30");
  for (const char* item : {"1, 10000", "2, 1000000", "300, 1", "850, 1"})
    (*this)(std::string("call ItemManager.AddItem [") + item + "]");
  for (int i = 0; i < 2; ++i) key("Space", 1);
  auto item = [&](int id, const char* field) {
    return (*this)("call ItemManager.GetItem [" + std::to_string(id) + "]")[field].toInt();
  };
  auto pressSteadily = [&](const char* screen, const char* button, int times) {
    if (*screen) {
      ASSERT_TRUE(goTo(screen)) << chosen();
      key("Space", 2);
    }
    ASSERT_TRUE(goTo(button)) << chosen();
    (*this)("step 1 30");
    for (int i = 0; i < times; ++i) key("Space", pause);
  };
  pressSteadily("", "Info/Upgrade", 5);  // the first press only shows the price
  EXPECT_EQ(item(hero, "Level"), 5);
  pressSteadily("Gear/Device", "Centre/Upgrade", 4);
  EXPECT_EQ(item(device, "Level"), 5);
  key("Escape", 2);
  pressSteadily("Gear/Weapon", "Buttons/Raise", 4);
  EXPECT_EQ(item(weapon, "Level"), 4);
  key("Escape", 2);
  int before = int(item(tickets, "Count"));
  pressSteadily("Side/Lottery", "Tickets/Add", 4);  // each purchase has to be confirmed
  EXPECT_EQ(item(tickets, "Count"), before + 2);
}

TEST_F(Tv, SteadyPressesBuyArmourWithCoinsButNotWithMoney) {
  auto steadyPressesPay = [&](int coins, double pause, bool readsQuestion) {
    restart();
    (*this)("call Consent.give []");
    (*this)("scene 0");
    (*this)("step 4 30");
    (*this)("call ItemManager.AddItem [2, " + std::to_string(coins) + "]");
    EXPECT_TRUE(press("MainPanel", "Bar/Armour"));
    for (int i = 0; i < 12; ++i) {
      key("Space", pause);
      if (readsQuestion && top().find("UnlockItemPanel") != std::string::npos) (*this)("step 2 30");
    }
    return ask("call JavaBridge.calls []").find("doCharge") != std::string::npos;
  };
  for (double pause : {0.4, 0.9})
    for (bool readsQuestion : {false, true})
      EXPECT_FALSE(steadyPressesPay(0, pause, readsQuestion)) << pause << ", " << readsQuestion;
  EXPECT_FALSE(steadyPressesPay(3000, 0.9, false));
  EXPECT_EQ((*this)("call ItemManager.GetItem [2]")["Count"].toInt(), 0)
      << "players with enough coins don't have to pause";
}

TEST_F(Tv, TicketQuestionCanBeAnsweredQuicklyWithoutDiamonds) {
  (*this)("scene 0");
  (*this)("step 3 30");
  for (int i = 0; i < 2; ++i) key("Space", 1);
  ASSERT_TRUE(goTo("Side/Lottery")) << chosen();
  key("Space", 2);
  ASSERT_TRUE(goTo("Tickets/Add")) << chosen();
  auto tickets = [&] { return (*this)("call ItemManager.GetItem [1801]")["Count"].toInt(); };
  int before = int(tickets());
  (*this)("step 1 30");
  key("Space", 0.6);
  key("Space", 2);
  EXPECT_EQ(tickets(), before + 1);
}

TEST_F(Tv, ConfirmingAfterDeathNeverPays) {
  run(6);
  (*this)("call Consent.give []");
  auto isDead = [&] { return top().find("GameResurrectPanel") != std::string::npos; };
  for (double look : {2.0, 2.0, 0.1}) {  // how many seconds the player waits after each death
    for (int i = 0; i < 2000 && !isDead(); ++i) (*this)("step 0.1 30");
    ASSERT_TRUE(isDead());
    (*this)("step " + std::to_string(look) + " 30");
    for (int i = 0; i < 10 && text("Master.GameState") != "Running"; ++i) key("Space", 1.5);
    EXPECT_EQ(text("Master.GameState"), "Running") << top() << ": " << chosen();
  }
  EXPECT_EQ(ask("call JavaBridge.calls []").find("doCharge"), std::string::npos);
}

TEST_F(Tv, HeroCanBeRevivedQuickly) {
  run(6);
  (*this)("call Consent.give []");
  (*this)("call ItemManager.UpgradeItemTo [100, 2]");  // otherwise, the screen only lets the player upgrade the hero
  for (bool isFree : {true, false}) {
    for (int i = 0; i < 2000 && top().find("GameResurrectPanel") == std::string::npos; ++i) (*this)("step 0.1 30");
    (*this)(isFree ? "step 0.45 30" : "step 0.8 30");  // the button for the video advert appears later
    if (!isFree) key("Up", 0.15);
    ASSERT_TRUE(chosen().ends_with("GameResurrectPanel(Clone)/Revive")) << chosen();
    key("Space", 2);
    EXPECT_EQ(top().find("GameResurrectPanel"), std::string::npos) << "free: " << isFree;
  }
}

TEST_F(Tv, PressesWhileDyingDontCloseReviveScreen) {
  run(6);
  auto isDead = [&] { return top().find("GameResurrectPanel") != std::string::npos; };
  for (bool isFirst : {true, false}) {  // the first revival is free
    for (int i = 0; i < 2000 && !isDead(); ++i) key("Space", 0.15);
    for (int i = 0; i < 30; ++i) key("Space", 0.15);
    ASSERT_TRUE(isDead()) << top();
    (*this)("step 1 30");
    for (int i = 0; i < 10 && isFirst && text("Master.GameState") != "Running"; ++i) key("Space", 1.5);
  }
}
TEST_F(Tv, JumpsAndShotsWhileDyingDontGiveUp) {
  run(6);
  auto isDead = [&] { return top().find("GameResurrectPanel") != std::string::npos; };
  int presses = 0;
  auto fight = [&] { key(presses++ % 2 ? "Space" : "Up", 0.2); };
  while (presses < 2000 && !isDead()) fight();
  for (int i = 0; i < 4; ++i) fight();
  EXPECT_TRUE(isDead()) << top();
}

TEST_F(Tv, UpAndDownNeverJumpAcrossScreen) {
  (*this)("scene 0");
  (*this)("step 3 30");
  key("Space", 1);
  auto place = [&] { return (*this)("get " + chosen() + ":SceneObject.position")[0].toDouble(); };
  auto tryAll = [&] {
    int count = int((*this)("get IptvManager.CurrentPanel.buttonList").size());
    for (int i = 0; i < count; ++i)
      for (const char* arrow : {"Up", "Down"}) {
        (*this)("set IptvManager.curButtonID " + std::to_string(i));
        (*this)("step 0.02");
        if (number("IptvManager.curButtonID") != i) continue;  // this control can't be selected at the moment
        std::string from = chosen();
        double before = place();
        key(arrow, 0.05);
        constexpr double half = 1138;  // half of the screen's width, in canvas units
        EXPECT_LT(std::abs(place() - before), half) << arrow << " from " << from << " to " << chosen();
      }
  };
  tryAll();
  press("MainPanel", "Bar/Hero");
  (*this)("step 1.5 30");
  tryAll();
  for (const char* way : {"Gear/Weapon", "Gear/Device", "Gear/Pet", "Gear/Wings", "Bottom/Start/Play"}) {
    ASSERT_TRUE(press("DemoRolesPanel1", way)) << way;
    (*this)("step 1.5 30");
    tryAll();
    if (way[0] == 'G') key("Escape", 1);
  }
  openMap();
  tryAll();
}

TEST_F(Tv, BackKeyClosesLastOpenedPanel) {
  (*this)("scene 0");
  (*this)("step 3 30");
  key("Space", 1);
  ASSERT_TRUE(goTo("Settings")) << chosen();
  key("Space", 1);
  key("Escape", 1);
  EXPECT_FALSE(is("MainUI.setupPanel.active"));
  EXPECT_FALSE(is("Program.hasQuit"));

  key("Escape");
  EXPECT_TRUE(is("Program.hasQuit"));
  (*this)("call UIManager.ShowPanel [\"LotteryUI_IOS\", 1000]");
  (*this)("step 1");
  ASSERT_TRUE(goTo("Odds")) << chosen();
  for (bool isOpen : {true, false}) {
    key(isOpen ? "Space" : "Escape", 1);
    EXPECT_EQ(is("LotteryUI.probabilityPanel.active"), isOpen);
    EXPECT_NE(top().find("LotteryUI_IOS"), std::string::npos);
  }
  key("Escape", 1);
  EXPECT_EQ(top().find("LotteryUI_IOS"), std::string::npos);

  (*this)("call UIManager.ShowPanel [\"StovePanel\", 1000]");
  (*this)("call StovePanel.rewardPanel.setActive [true]");
  (*this)("step 1");
  EXPECT_TRUE(chosen().ends_with("Won/Take")) << chosen();
  for (bool isOpen : {true, false}) {
    key("Escape", 1);
    EXPECT_EQ(top().find("StovePanel") != std::string::npos, isOpen) << top();
  }
}

TEST_F(Tv, ArrowKeysMoveBetweenLevels) {
  (*this)("scene 0");
  (*this)("step 3 30");
  openMap();
  constexpr const char* way[][2] = {{"Right", "Level2"}, {"Right", "Level3"}, {"Up", "Level5"},   {"Left", "Level6"},
                                    {"Up", "Level8"},    {"Left", "Level7"},  {"Down", "Elite2"}, {"Right", "Level6"}};
  ASSERT_TRUE(chosen().ends_with("Level1")) << chosen();
  for (auto [arrow, next] : way) {
    key(arrow);
    EXPECT_TRUE(chosen().ends_with(next)) << arrow << ": " << chosen();
  }
}

TEST_F(Tv, ChestOfDefeatedBeastCanBeOpened) {
  (*this)("scene 0");
  (*this)("step 3 30");
  (*this)("call KillBeastManager.SetCurBeastHealth [0]");
  openMap();
  ASSERT_TRUE(goTo("Bar/Beast")) << chosen();
  key("Space", 1);
  EXPECT_TRUE(chosen().ends_with("Chest")) << chosen();
  for (int i = 0; i < 2; ++i) key("Space", 2);
  EXPECT_TRUE((*this)("call KillBeastManager.HasGotCurReward []").toBool());
  EXPECT_TRUE(chosen().ends_with("Close")) << "must select the close button when nothing is left to open: " << chosen();
}

TEST_F(Tv, RepeatedConfirmPaysOnlyOnce) {
  (*this)("set ScriptedPayment.answers.times 0");
  (*this)("scene 0");
  (*this)("step 3 30");
  key("Space");
  ASSERT_TRUE(goTo("Diamonds/Add")) << chosen();
  key("Space", 1);
  key("Space", 16);
  (*this)("call JavaBridge.forgetCalls []");
  // the player is asked whether they paid, closes the dialog and is asked again
  for (int i = 0; i < 5; ++i) key("Space", 1);
  EXPECT_EQ((*this)("call JavaBridge.calls []").write().find("doCharge"), std::string::npos);
  EXPECT_TRUE(chosen().ends_with("Close")) << chosen();
  (*this)("call NoticeUI.ShowMessage [\"?\"]");  // replaces the question
  (*this)("step 1 30");
  EXPECT_TRUE(chosen().ends_with("Confirm")) << chosen();
}

TEST_F(Tv, ArrowKeysDamageBrute) {
  run(15);
  (*this)("call GroundManager.ChangeCurGroundByConfig [1, 5, false]");
  auto health = [&] { return (*this)("find BossBrumaxCtrl").size() ? number("BossBrumaxCtrl.health") : 0; };
  for (int i = 0; i < 200 && health() == 0; ++i) (*this)("step 0.1");
  double before = health();
  (*this)("key Up down");
  (*this)("step 20");
  EXPECT_LT(health(), before - 100);
}

TEST_F(Tv, HeroCanMoveWhileWarningIsShown) {
  run(1);
  (*this)("call UIManager.ShowPanel [\"" + std::string("IPTV/TutorialPanel") + "\", 500]");
  (*this)("step 0.1");
  int before = lane();
  key("Left");
  EXPECT_EQ(lane(), before - 1);
}

TEST_F(Tv, NumberKeysPressRunButtons) {
  run(2);
  auto shields = [&] { return (*this)("call ItemManager.GetItem [3]")["Count"].toInt(); };
  (*this)("call ItemManager.AddItem [3, 2]");
  (*this)("step 5 30");
  int before = int(shields());
  key("Digit4");
  EXPECT_FALSE(is("PlayerControl.character.isShield")) << "this key must call the shield only for developers";
  key("Digit5");
  EXPECT_EQ(shields(), before - 1);
  EXPECT_TRUE(is("PlayerControl.character.isShield"));
  key("Digit3");
  EXPECT_NE(top().find("PetChoosePanel"), std::string::npos) << "a pet must be offered: " << top();
  key("Escape", 1);
  EXPECT_EQ(text("Master.GameState"), "Running");
  key("Digit1", 1);
  EXPECT_NE(top().find("DemoWeaponPanel"), std::string::npos)
      << "must offer a weapon, because the player has none: " << top();
}

TEST_F(Tv, ConfirmedQuestionBuysProp) {
  run(2);
  (*this)("call ItemManager.AddItem [2, 5000]");
  (*this)("step 1 30");
  key("Digit5", 1);
  ASSERT_NE(top().find("NoticeUI"), std::string::npos) << top();
  key("Space", 1);
  EXPECT_TRUE(is("PlayerControl.character.isShield"));
}

TEST_F(Tv, ForkIsChosenByArrowKey) {
  run(21);
  (*this)("call GroundManager.ChangeCurGroundByConfig [1, 6, false]");
  for (int i = 0; i < 120 && text("Master.gameMode") != "PassCGing"; ++i) (*this)("step 0.1");
  ASSERT_EQ(text("Master.gameMode"), "PassCGing");
  key("Right");
  for (int i = 0; i < 120 && text("Master.gameMode") == "PassCGing"; ++i) (*this)("step 0.1");
  EXPECT_EQ(text("Master.gameMode"), "NormalRun");
  EXPECT_NE(text("GroundManager.curGround").find("Road_2_"), std::string::npos);
}

}  // namespace game
