// Tests the hero screens the way a player uses them.
#include "tests/game/play/Game.h"

namespace game {

struct Heroes : Game, testing::Test {
  static constexpr const char *hub = "DemoRolesPanel1", *fight = "UIFightValuePanel";
  explicit Heroes(const char* platform = "desktop") : Game("none", platform) { enterMenu(); }
  void enterMenu() {
    (*this)("scene Menu");
    step(1);
  }
  void step(double seconds) { (*this)("step " + std::to_string(seconds)); }
  void own(int item, int count = 1) {
    (*this)("call ItemManager.AddItem [" + std::to_string(item) + "," + std::to_string(count) + "]");
  }
  void upgrade(int item, int level) {
    (*this)("call ItemManager.UpgradeItemTo [" + std::to_string(item) + "," + std::to_string(level) + "]");
  }
  int64_t item(int id, const char* field) {
    return (*this)("call ItemManager.GetItem [" + std::to_string(id) + "]")[field].toInt();
  }
  int64_t slot(const char* name) {
    return (*this)(std::string("call GameDataManager.getVali [\"") + name + "\", false]").toInt();
  }
  void show(int role) {
    (*this)("call RolesPanel.Show [" + std::to_string(role) + ", true]");
    step(1);
  }
  void tap(const char* panel, const char* button, double wait = 0.1) {
    EXPECT_TRUE(press(panel, button)) << button;
    step(wait);
  }
};

TEST_F(Heroes, AreShownOneAtATime) {
  for (int visit = 0; visit < 10; ++visit) {
    show(100);
    tap(hub, "Pages/Next", 0.5);
    tap(hub, "Pages/Next", 0.4);
    EXPECT_EQ(number("RolesPanel.roleId"), 101);
    tap(hub, "Pages/Next");
    EXPECT_EQ(number("RolesPanel.roleId"), 102);
    tap(hub, "Close", 1);
    // back to the hero screen through the main menu
    for (int i = 0; i < 50 && !(*this)("find RolesPanel").size(); ++i) pressOn(), step(0.1);
  }
  show(106);
  tap(hub, "Pages/Next");
  EXPECT_EQ(number("RolesPanel.roleId"), 100) << "the first hero must follow the last one";
}

TEST_F(Heroes, EnterBeforeTheirButtonsWork) {
  for (const char* button : {"Weapon", "Pet", "Device", "Wings"}) {
    show(100);
    tap(hub, "Pages/Next", 0.4);
    for (double wait : {0.45, 0.1}) {
      EXPECT_TRUE((*this)("find RolesPanel").size()) << button;
      tap(hub, (std::string("Gear/") + button).c_str(), wait);
    }
    EXPECT_FALSE((*this)("find RolesPanel").size()) << button;
  }
  own(2, 8000);
  (*this)("call RolesPanel.Show [101, true]");
  for (int isOwned : {0, 1}) {
    step(0.5);
    tap(hub, "Info/Buy");
    EXPECT_EQ(item(101, "Count"), isOwned);
  }
}

TEST_F(Heroes, SellNothingElseToPlayerWhoKeepsTapping) {
  own(1, 1000), own(2, 8000);
  show(101);
  Json place = (*this)("get Screens/UIPanel/DemoRolesPanel1(Clone)/Info/Buy:SceneObject.position");
  Json point = (*this)("call Screens:Camera.worldToScreen [" + place.write() + "]");
  auto tapAgain = [&] {
    for (const char* phase : {"begin", "end"}) {
      (*this)(std::string("touch 1 ") + phase + " " + point[0].write() + " " + point[1].write());
      step(0.05);
    }
  };
  int64_t diamonds = item(1, "Count");
  for (int i = 0; i < 5; ++i) tapAgain(), step(0.5);
  EXPECT_EQ(item(101, "Count"), 1);
  EXPECT_EQ(item(1, "Count"), diamonds) << "the offer that appears has its button in the same place";
  step(1);
  tapAgain();
  EXPECT_EQ(item(101, "Level"), 5) << "a player who has paused for a moment wants it";
}

TEST_F(Heroes, CostTheirPriceToBuyAndUpgrade) {
  own(2, 100'000);
  show(101);
  EXPECT_FALSE(press(hub, "Info/OneKey/Normal")) << "heroes must not be upgraded before they are owned";
  int64_t coins = item(2, "Count");
  auto pays = [&](int price) {
    int64_t before = std::exchange(coins, item(2, "Count"));
    return before - coins == price;
  };
  tap(hub, "Info/Buy");
  EXPECT_TRUE(pays(8000));
  EXPECT_EQ(item(101, "Count"), 1);
  step(1);
  tap("PushOneKeyPanel", "Close", 1);  // this panel offers to upgrade the new hero straight to the highest level
  tap(hub, "Info/Upgrade", 0.5);
  EXPECT_TRUE(pays(0)) << "the first press must only show what the upgrade changes";
  for (int price : {300, 900, 4000, 10000}) {
    tap(hub, "Info/Upgrade", 0.5);
    EXPECT_TRUE(pays(price)) << coins;
  }
  tap(hub, "Info/Upgrade", 0.5);
  EXPECT_TRUE(pays(0)) << "must cost nothing at the highest level";
  EXPECT_TRUE(press(hub, "Bottom/Start/Play")) << "the details of upgrades must not hide this button any longer";
  show(100);
  tap(hub, "Info/Upgrade", 0.5);
  tap(hub, "Pages/Next", 1);
  EXPECT_TRUE(press(hub, "Bottom/Start/Play")) << "must be back when the next hero is at the highest level";
  restart();
  enterMenu();
  EXPECT_EQ(item(101, "Level"), 5);
  EXPECT_EQ(item(2, "Count"), coins);
}

TEST_F(Heroes, ShowPriceBeforeItCostsRealMoney) {
  own(101);
  own(2, -item(2, "Count"));
  show(101);
  for (int press = 0; press < 3; ++press) tap(hub, "Info/Upgrade", 0.6);  // the first press shows the price
  step(5);
  EXPECT_EQ(item(101, "Level"), 1);
  tap(hub, "Info/Upgrade", 5);
  EXPECT_EQ(item(101, "Level"), 2);
}

TEST_F(Heroes, TakeTheirEquipmentToTheMap) {
  own(103);
  own(303);
  own(31);
  upgrade(103, 3);
  upgrade(303, 5);
  show(103);
  tap(hub, "Bottom/Start/Play", 1);
  EXPECT_EQ(slot("Role_Id"), 103);
  EXPECT_EQ(slot("Weapon_Id"), 303);
  EXPECT_EQ(slot("Pet_ID"), 31);
  EXPECT_EQ(number("UIFightValuePanel.targetFightValue"), 252 + 220 + 40);
  own(1, 1000);
  tap(fight, "Gear/Pet/OneKey", 1);
  EXPECT_EQ(number("UIFightValuePanel.targetFightValue"), 252 + 220 + 90) << "must include the second stage of the pet";
  (*this)("call PetManager.SetSelectedPetId [-1]");
  own(1);
  EXPECT_EQ(text("UIFightValuePanel.PetRemark.text"), "未出战")
      << "must say that no pet is selected, although the player owns one";
}

TEST_F(Heroes, LockedHeroCantStartRun) {
  show(104);
  tap(hub, "Bottom/Start/Play", 1);
  tap("UnlockItemPanel", "Frame/Close", 1);
  EXPECT_EQ(number("RolesPanel.roleId"), 100) << "must return to the only hero that the player owns";
  EXPECT_NE(slot("Role_Id"), 104);
}

struct HeroVideos : Heroes {
  HeroVideos() : Heroes("android") { (*this)("call LAdsAPI.InitSDK []"); }
};
TEST_F(HeroVideos, NineUnlockHero) {
  step(3);
  own(101, -item(101, "Count"));
  for (int video = 0; video < 9; ++video) {
    EXPECT_EQ(item(101, "Count"), 0) << video;
    if (video == 4) restart(), enterMenu(), (*this)("call LAdsAPI.InitSDK []"), step(3);
    (*this)("call LightVRNPanel.Show");
    step(1);
    tap("LightVRNPanel", "Video");
    if (video == 6) tap("LightVRNPanel", "Close");  // the video still counts
    step(30);
  }
  EXPECT_EQ(item(101, "Count"), 1);
  tap("LightVRNPanel", "Confirm");
  (*this)("call LightVRNPanel.Show");
  EXPECT_EQ(text("LightVRNPanel.countText.text"), "9") << "the count must start over for the next hero";
  own(106);
  step(0.1);
  EXPECT_EQ((*this)("find LightVRNPanel").size(), 0u) << "videos must not be offered to a player who owns all heroes";
}
TEST_F(HeroVideos, CountForOneHeroOnly) {
  step(3);
  own(101, -item(101, "Count"));
  (*this)("call LightVRNPanel.Show");
  step(1);
  tap("LightVRNPanel", "Video");
  step(30);
  EXPECT_EQ(text("LightVRNPanel.countText.text"), "8");
  own(101);
  step(0.1);
  EXPECT_EQ(text("LightVRNPanel.countText.text"), "9") << "all nine videos must be needed again for the next hero";
}

}  // namespace game
