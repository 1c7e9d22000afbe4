// The heroes' screens, as a player goes through them.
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
  void raise(int item, int level) {
    (*this)("call ItemManager.UpgradeItemTo [" + std::to_string(item) + "," + std::to_string(level) + "]");
  }
  int64_t item(int id, const char* field) {
    return (*this)("call ItemManager.GetItem [" + std::to_string(id) + "]")[field].whole();
  }
  int64_t slot(const char* name) {
    return (*this)(std::string("call GameDataManager.getVali [\"") + name + "\", false]").whole();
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

TEST_F(Heroes, OnlyOneComesInAtATime) {
  for (int visit = 0; visit < 10; ++visit) {
    show(100);
    tap(hub, "Pages/Next", 0.5);
    tap(hub, "Pages/Next", 0.4);
    EXPECT_EQ(number("RolesPanel.roleId"), 101);
    tap(hub, "Pages/Next");
    EXPECT_EQ(number("RolesPanel.roleId"), 102);
    tap(hub, "Close", 1);
    for (int i = 0; i < 50 && !(*this)("find RolesPanel").size(); ++i) pressOn(), step(0.1);  // from the main menu
  }
  show(106);
  tap(hub, "Pages/Next");
  EXPECT_EQ(number("RolesPanel.roleId"), 100) << "the first one follows the last";
}

TEST_F(Heroes, AreBoughtAndRaisedForTheirPrices) {
  own(2, 100'000);
  show(101);
  EXPECT_FALSE(press(hub, "Info/OneKey/Normal")) << "whom he doesn't own he can't raise";
  int64_t coins = item(2, "Count");
  auto pays = [&](int price) {
    int64_t before = std::exchange(coins, item(2, "Count"));
    return before - coins == price;
  };
  tap(hub, "Info/Buy");
  EXPECT_TRUE(pays(8000));
  EXPECT_EQ(item(101, "Count"), 1);
  step(1);
  tap("PushOneKeyPanel", "Close", 1);  // which would raise him at once
  tap(hub, "Info/Upgrade", 0.5);
  EXPECT_TRUE(pays(0)) << "the first press only tells what a level changes";
  for (int price : {300, 900, 4000, 10000}) {
    tap(hub, "Info/Upgrade", 0.5);
    EXPECT_TRUE(pays(price)) << coins;
  }
  tap(hub, "Info/Upgrade", 0.5);
  EXPECT_TRUE(pays(0)) << "he is at his best";
  restart();
  enterMenu();
  EXPECT_EQ(item(101, "Level"), 5);
  EXPECT_EQ(item(2, "Count"), coins);
}

TEST_F(Heroes, GoToTheMapWithWhatTheyHave) {
  own(103);
  own(303);
  own(31);
  raise(103, 3);
  raise(303, 5);
  show(103);
  tap(hub, "Bottom/Start/Play", 1);
  EXPECT_EQ(slot("Role_Id"), 103);
  EXPECT_EQ(slot("Weapon_Id"), 303);
  EXPECT_EQ(slot("Pet_ID"), 31);
  EXPECT_EQ(number("UIFightValuePanel.targetFightValue"), 252 + 220 + 40);
  own(1, 1000);
  tap(fight, "Gear/Pet/OneKey", 1);
  EXPECT_EQ(number("UIFightValuePanel.targetFightValue"), 252 + 220 + 90) << "the pet is at its second stage";
  (*this)("call PetManager.SetSelectedPetId [-1]");
  own(1);
  EXPECT_EQ(text("UIFightValuePanel.PetRemark.text"), "未出战") << "he has one";
}

TEST_F(Heroes, WhoIsNotOwnedStartsNothing) {
  show(104);
  tap(hub, "Bottom/Start/Play", 1);
  tap("UnlockItemPanel", "Frame/Close", 1);
  EXPECT_EQ(number("RolesPanel.roleId"), 100) << "the only one there is";
  EXPECT_NE(slot("Role_Id"), 104);
}

struct Films : Heroes {
  Films() : Heroes("android") { (*this)("call LAdsAPI.InitSDK []"); }
};
TEST_F(Films, NineLightUpAHero) {
  step(3);
  own(101, -item(101, "Count"));
  for (int film = 0; film < 9; ++film) {
    EXPECT_EQ(item(101, "Count"), 0) << film;
    if (film == 4) restart(), enterMenu(), (*this)("call LAdsAPI.InitSDK []"), step(3);
    (*this)("call LightVRNPanel.Show");
    step(1);
    tap("LightVRNPanel", "Video");
    if (film == 6) tap("LightVRNPanel", "Close");  // it counts all the same
    step(30);
  }
  EXPECT_EQ(item(101, "Count"), 1);
  tap("LightVRNPanel", "Confirm");
  (*this)("call LightVRNPanel.Show");
  EXPECT_EQ(text("LightVRNPanel.countText.text"), "9") << "for the next one";
  own(106);
  step(0.1);
  EXPECT_EQ((*this)("find LightVRNPanel").size(), 0u) << "no film is seen for those he has";
}
TEST_F(Films, CountForOneHero) {
  step(3);
  own(101, -item(101, "Count"));
  (*this)("call LightVRNPanel.Show");
  step(1);
  tap("LightVRNPanel", "Video");
  step(30);
  EXPECT_EQ(text("LightVRNPanel.countText.text"), "8");
  own(101);
  step(0.1);
  EXPECT_EQ(text("LightVRNPanel.countText.text"), "9") << "for the other hero";
}

}  // namespace game
