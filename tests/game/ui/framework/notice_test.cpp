/*
 * Checks the dialog that asks a question and passes the answer to a callback. `Show` opens it, the
 * buttons and the back key answer it, and the panel may stay visible for a moment while it closes.
 * The tests collect the answers in a string, which reveals both missing and repeated calls, and
 * run frames to let the closing finish.
 */
#include "engine/data/Templates.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/screens/offers/PlayFreeVideoButton.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/NoticeUI.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Notice : Game {
  std::string answers;
  void SetUp() override {
    Game::SetUp();
    // The folder must be set before the managers and the dialog are created from its content. The
    // question at the end gives each test an open dialog to start with.
    Files::contentFolder = content;
    make<ItemManager>();
    make<UIManager>();
    ask();
  }
  void ask() {
    NoticeUI::Show("?", [this](bool isConfirmed) { answers += isConfirmed ? "yes " : "no "; }, nullptr, false, 500);
  }
  static bool isOpen() { return NoticeUI::instance->object().isActive(); }
  static void play(double seconds) {
    for (int i = 0; i < int(seconds * 100 + 0.5); ++i) world.frame(0.01);
  }
};

TEST_F(Notice, CallsBackOnce) {
  auto& notice = *NoticeUI::instance;
  notice.Close();
  EXPECT_EQ(answers, "no ");
  EXPECT_TRUE(isOpen());
  notice.OnConfirm();  // ignored, because the dialog is already closing
  notice.Close();
  notice.OnClose();
  play(0.3);
  EXPECT_FALSE(isOpen());

  ask();
  notice.OnConfirm();
  EXPECT_FALSE(isOpen());
  // The question has been answered and the panel is hidden, so this must not add a second "yes".
  notice.OnConfirm();
  ask();
  notice.OnClose();  // simulates the back key; the panel closes before the callback is called
  EXPECT_EQ(answers, "no yes ");
  // The pending "no" must not be replaced by a late confirmation.
  notice.OnConfirm();
  play(0.3);
  EXPECT_EQ(answers, "no yes no ");
}

TEST_F(Notice, IsntClosedByPreviousQuestion) {
  auto& notice = *NoticeUI::instance;
  notice.Close();
  // Asks while the panel is still closing; the unfinished closing must not hide the new question.
  ask();
  play(0.5);
  EXPECT_TRUE(isOpen());
  NoticeUI::Show("first", [this](bool) { ask(); }, nullptr, false);
  notice.Close();
  play(0.5);
  EXPECT_TRUE(isOpen()) << "the callback may open another question";
  notice.OnConfirm();
  EXPECT_EQ(answers, "no yes ");
}

TEST_F(Notice, ShowsPriceAndOffersVideoOnIos) {
  auto& notice = *NoticeUI::instance;
  auto find = [&](const char* path) { return notice.object().find(path); };
  EXPECT_FALSE(find("Frame/Confirm/Price")->isActive());
  EXPECT_EQ(notice.btnText->text, "确定");
  NoticeUI::Show("?", {}, [] { return 2100; }, false);
  EXPECT_EQ(notice.btnText->text, "购买");
  EXPECT_EQ(find("Frame/Confirm/Price/Amount")->get<Label>()->text, "20");
  for (bool isIos : {false, true}) {
    DataController::IsIos = isIos;
    NoticeUI::Show("?", "去", {}, nullptr, false, 0, 2);
    EXPECT_EQ(notice.btnText->text, "去");
    EXPECT_EQ(notice.getFreeItemBtn->object().isActive(), isIos);
    EXPECT_EQ(notice.getFreeItemBtn->giveCoinNum, isIos ? 5000 : 0);
  }
  // The flag is static and would otherwise affect later tests.
  DataController::IsIos = false;
}

}  // namespace game
