// What a player reads of payments whose answer is late or never comes.
#include "tests/game/play/Game.h"

namespace game {

struct LatePayments : Game, testing::Test {
  LatePayments() : Game("none", "android") { open(); }
  void open() {
    (*this)("scene 0");
    (*this)("step 3");
    press("UIUserPrivacy", "Frame/Agree");
    (*this)("step 2");
  }
  void answer(const char* setting) { (*this)(std::string("set ScriptedPayment.answers.") + setting); }
  std::string tips() {
    std::string all;
    Json shown = (*this)("find UIAlertItem");
    for (size_t i = 0; i < shown.size(); ++i) all += text(shown[i].text() + ":UIAlertItem.tipStr") + "|";
    return all;
  }
  void buyVip() {
    press("MainPanel", "Bar/Vip");
    (*this)("step 1");
    EXPECT_TRUE(press("VipShowPanel", "Buy"));
    (*this)("step 1");
  }
  void fall() {
    for (auto* command : {"scene Game", "set TutorialManager.skipTotorial true", "set ModelLevelManager.curLevelID 2",
                          "step 6", "call Healthy.OnHurt [99, 1, \"Player\"]", "step 4"})
      (*this)(command);
  }
};

TEST_F(LatePayments, AreCalledFailedOnlyWhenTheyAre) {
  answer("text 4");
  answer("times 0");
  buyVip();
  (*this)("step 16");
  buyVip();
  EXPECT_TRUE(press("NoticeUI", "Frame/Close")) << "he may have paid";
  (*this)("step 0.5");
  EXPECT_EQ(tips(), "");

  restart();
  open();
  answer("text 4");
  buyVip();
  EXPECT_EQ(tips(), "购买VIP失败！|") << "though nobody knows what became of the first one";
}

TEST_F(LatePayments, AreToldOfThoughTheirScreenIsClosed) {
  answer("after 1");
  buyVip();
  EXPECT_TRUE(press("VipShowPanel", "Close"));
  (*this)("step 2");
  EXPECT_EQ(tips(), "恭喜你成为VIP|");
}

TEST_F(LatePayments, LeaveARevivalForTheNextFall) {
  (*this)("call PlayerUtils.Save [\"UIIsFirstResurrect\", \"1\"]");
  (*this)("call ItemManager.UpgradeItemTo [100, 2]");
  answer("after 2");
  fall();
  EXPECT_EQ(text("GameRessurectPanel.btnText.text"), "复活");
  EXPECT_TRUE(press("GameResurrectPanel", "Revive"));
  (*this)("step 1");
  EXPECT_TRUE(press("GameResurrectPanel", "Close"));
  (*this)("step 4");
  EXPECT_EQ(tips(), "恭喜您获得 复活|");

  fall();
  EXPECT_EQ(text("GameRessurectPanel.btnText.text"), "免费复活");
  EXPECT_TRUE(press("GameResurrectPanel", "Revive"));
  (*this)("step 0.5");
  EXPECT_EQ(text("Master.GameState"), "Running");
  EXPECT_EQ((*this)("call ItemManager.GetItem [800]")["Count"].whole(), 0);
}

}  // namespace game
