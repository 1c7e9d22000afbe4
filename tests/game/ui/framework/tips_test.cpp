/*
 * Follows the two kinds of short messages, the tips from showAlertTip and the toasts from
 * showMyTips, through their whole life. Both become children of one layer, and the tests step
 * through time in small frames and compare the heights of these children. The label in the
 * template is 60 high, which is the least distance between neighbours that the tests expect.
 */
#include "engine/data/Templates.h"
#include "engine/interface/Box.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/tips/AlertItem.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Tips : Game {
  Ref<UIManager> ui;
  Ref<SceneObject> layer;
  void SetUp() override {
    Game::SetUp();
    writeContent("Tip.xml", "<object name='Tip'><Label size='200 60'/><AlertItem/><UIAlertItem/></object>");
    writeContent("Root.xml",
                 "<object name='Root'><UIManager AlertTipPanel='Tips' AlertTip='@Tip'/><object name='Tips'/></object>");
    auto root = spawn("Root");
    ui = root->get<UIManager>();
    layer = root->find("Tips");
  }
  // Adding 0.5 rounds to the nearest frame count, because a product such as 0.29 * 100 is slightly
  // below 29 and would be cut to 28.
  static void play(double seconds) {
    for (int i = 0; i < int(seconds * 100 + 0.5); ++i) world.frame(0.01);
  }
  std::vector<float> heights() const {
    std::vector<float> all;
    for (auto& tip : layer->children()) all.push_back(tip->localPosition().y);
    return all;
  }
};

TEST_F(Tips, AppearOneAfterAnotherWithoutOverlap) {
  for (int i = 0; i < 3; ++i) ui->showAlertTip("text");
  auto first = heights();
  EXPECT_EQ(first[0], 100);
  // Holds the last time at which a tip was still at its first height. The tips set off 0.2 s
  // apart, so about 0.2, 0.4 and 0.6 are expected.
  std::vector<double> starts(3);
  for (double t = 0; t < 0.8; t += 0.01) {
    auto now = heights();
    for (size_t i = 0; i < 3; ++i)
      if (now[i] == first[i]) starts[i] = t;
    // The earlier tip is the higher one, and the distance must hold at all times, not just at the
    // start.
    for (size_t i = 0; i < 2; ++i) EXPECT_GE(now[i] - now[i + 1], 60);
    play(0.01);
  }
  for (size_t i = 0; i < 3; ++i) EXPECT_NEAR(starts[i], 0.2 * double(i + 1), 0.03);
  play(1.2);  // until the first two tips are more than halfway up
  ui->showAlertTip("text");
  float start = heights().back();
  play(0.5);
  EXPECT_GT(heights().back(), start);
  play(2.5);
  EXPECT_EQ(layer->childCount(), 0);
}

// Repeated taps arrive faster than the tips disappear, so the limit has to be kept by the manager.
// A different text shown three times within one frame must not lose any.
TEST_F(Tips, ShowSameTextThreeTimesAtMost) {
  for (int tap = 0; tap < 20; ++tap) {
    ui->showAlertTip("locked");
    EXPECT_LE(layer->childCount(), 3);
    play(0.2);
  }
  play(4);
  for (int i = 0; i < 3; ++i) ui->showAlertTip("a gift");
  EXPECT_EQ(layer->childCount(), 3) << "three tips at once must all be shown";
}
TEST_F(Tips, GrowWithNumberOfLines) {
  ui->showAlertTip("one");
  ui->showAlertTip("one\ntwo\nthree\n");
  auto height = [&](int i) { return layer->child(i)->get<Box>()->size.y; };
  EXPECT_EQ(height(0), 60);
  // Two more lines of at least 28 each must fit, so the box has to be higher than 116.
  EXPECT_GT(height(1), 60 + 2 * 28);
}

TEST_F(Tips, ToastClearsTipsAndMovesWhileTimeIsStopped) {
  for (int i = 0; i < 3; ++i) ui->showAlertTip("text");
  // With `true` the toast removes the three waiting tips. The layer then holds the toast at index
  // 0 and the next tip at index 1.
  UIManagerExtension::showMyTips(ui, "alone", true);
  ui->showAlertTip("next");
  EXPECT_EQ(heights().back(), 100) << "must not make room for tips that are gone";
  // Stops the game's time, but the messages must go on moving. The toast rests at 250 after 1 s,
  // is rising and fading at 1.8 s and is gone by 2.1 s.
  Time::scale = 0;
  play(0.3);
  EXPECT_EQ(layer->childCount(), 2);
  EXPECT_GT(heights()[1], 100) << "must not wait for tips that are gone";
  play(0.7);
  auto toast = layer->child(0);
  EXPECT_EQ(toast->localPosition(), (Vec3{0, 250, -1000}));
  EXPECT_EQ(toast->get<Box>()->alpha, 1);
  play(0.8);
  EXPECT_GT(toast->localPosition().y, 250);
  EXPECT_LT(toast->get<Box>()->alpha, 1);
  play(0.3);
  EXPECT_FALSE(toast);
  Time::scale = 1;
}

TEST_F(Tips, AllKindsAreEnlargedOnTv) {
  DataController::IsIPTV = true;
  UIManagerExtension::showMyTips(ui, "text", false);
  ui->showAlertTip("text");
  for (auto& tip : layer->children()) EXPECT_GT(tip->localScale().x, 1);
  play(0.7);  // until the toast has stopped moving
  UIManagerExtension::showMyTips(ui, "text", false);
  // The distance must grow with the scale, because an enlarged toast is higher than 60.
  EXPECT_GE(heights()[0], 250 + 60 * layer->child(0)->localScale().y) << "toasts must not overlap";
}
TEST_F(Tips, OlderToastsMakeRoomForNewOnes) {
  auto show = [&] { UIManagerExtension::showMyTips(ui, "text", false); };
  show();
  play(0.7);  // until the toast has stopped moving
  show();
  // The older toast moves up by 60 as soon as the new one is shown, without waiting for a frame.
  EXPECT_EQ(heights()[0], 250 + 60);
  show();
  EXPECT_EQ(heights()[0], 250 + 120);
  play(0.6);
  EXPECT_EQ(heights(), (std::vector<float>{370, 310, 250}));
  show();
  // Gives the removal of the oldest toast a frame to take effect before the children are counted.
  play(0.02);
  EXPECT_EQ(layer->childCount(), 3) << "the oldest toast must be removed";
}

}  // namespace game
