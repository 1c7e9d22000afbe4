/*
 * Operates IptvManager with simulated remote control keys and checks which button is selected,
 * where the finger points and which clicks and holds arrive. The fixture spawns the manager with a
 * camera and a finger, and open() puts screens with buttons at given places below it. Input is
 * handled within world.frame(), so key changes and layout changes show their effect after one or
 * more frames. The selection is an index into the current screen's buttonList, and -1 means that
 * nothing is selected.
 */
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/interface/Button.h"
#include "engine/interface/ScrollView.h"
#include "engine/picture/Camera.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/IptvManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

// Counts what the manager passes on to a screen. Click is registered by name because the buttons
// in the templates refer to it with onClick='/:Click'. If OnPressedRight returns true, the screen
// has used the key itself and the selection must stay where it is.
class RemoteScreen final : public IptvPanel {
 public:
  COMPONENT(RemoteScreen, IptvPanel, clicks, Click)
  int clicks = 0, holds = 0;
  bool takesRight = false;
  void Click() { ++clicks; }
  bool OnPressedRight() override { return takesRight; }
  void OnHoldRight() override { ++holds; }
};
REGISTER(RemoteScreen)

struct Remote : Game {
  Ref<IptvManager> remote;
  void SetUp() override {
    Game::SetUp();
    // Set before the manager is spawned. The flag is static and outlives the fixture's objects, so
    // TearDown must reset it.
    DataController::IsIPTV = true;
    writeContent("Finger.xml", "<object name='Finger'><object name='Hand'/></object>");
    writeContent("Remote.xml",
                 "<object name='Remote'><Camera/><Canvas/><IptvManager UICamera='.' fingerPrefab='@Finger'/></object>");
    remote = spawn("Remote")->get<IptvManager>();
  }
  void TearDown() override {
    DataController::IsIPTV = false;
    Game::TearDown();
  }
  // Creates a screen whose buttons appear in the order of `places`, so that an index into `places`
  // is also an index into buttonList. The screen becomes a child of the manager's object and is
  // therefore destroyed with it.
  Ref<RemoteScreen> open(const char* name, const std::vector<Vec2>& places) {
    std::string text = std::string("<object name='") + name + "'><Box anchor='All'/><RemoteScreen/>";
    for (auto& p : places)
      text += "<object name='Button' position='" + std::to_string(p.x) + " " + std::to_string(p.y) +
              " 0'><Image size='80 80'/><Button onClick='/:Click'/></object>";
    auto screen = copy(readTree(text + "</object>", name), &remote->object())->get<RemoteScreen>();
    screen->FindAllButtons();
    for (int i = 0; i < 2; ++i) world.frame(0.01);  // buttons can't be pressed before they have been laid out
    return screen;
  }
  // Holds the key for the given number of frames and adds one for the release. The first frame is
  // the press and the others count as holding: 5 frames give one press and 4 holds.
  void press(Key key, int frames = 1) {
    Input::key(key, true);
    for (int i = 0; i < frames; ++i) world.frame(0.01);
    Input::key(key, false);
    world.frame(0.01);
  }
  Vec2 finger() const { return {remote->finger->position().x, remote->finger->position().y}; }
};

TEST_F(Remote, MovesToNearestButton) {
  struct Case {
    Key key;
    std::vector<Vec2> places;  // positions of the buttons; the first button is selected at the start
    int expected;
  };
  // Sideways, a button 10 higher is still in the same row and one 30 higher isn't. The nearest
  // candidate wins, so the first case picks index 3 at x 100 over index 2 at x 200. In the long
  // Down case, 15 lower is too little to count as below, and index 3 is about 122 away, against
  // 125 for index 4 and 135 for index 2. Without a candidate the selection stays.
  const Case cases[] = {
      {Key::Right, {{0, 0}, {-200, 0}, {200, 0}, {100, 10}}, 3},
      {Key::Left, {{0, 0}, {-200, 0}, {200, 0}}, 1},
      {Key::Right, {{200, 0}, {-200, 0}, {0, 0}}, 0},
      {Key::Left, {{0, 0}, {-100, 0}, {0, -10}}, 2},  // a button with the same x coordinate counts as being to the left
      {Key::Right, {{0, 0}, {0, -10}}, 0},
      {Key::Right, {{0, 0}, {100, 30}}, 0},  // the second button is in another row
      {Key::Up, {{0, 0}, {-150, 100}, {30, 110}, {0, 300}}, 2},
      {Key::Up, {{0, 0}, {30, 100}, {-30, 110}}, 1},
      {Key::Down, {{0, 0}, {0, -15}, {90, -100}, {-40, -115}, {0, -125}}, 3},
      {Key::Down, {{0, 0}, {0, -9000}}, 0},  // the second button is off the screen
  };
  for (auto& c : cases) {
    auto screen = open("Case", c.places);
    EXPECT_EQ(remote->curButtonID, 0);
    press(c.key);
    EXPECT_EQ(remote->curButtonID, c.expected) << "case " << &c - cases;
    EXPECT_EQ(finger(), c.places[size_t(c.expected)]);
    // The manager follows the screen opened last, so the screen of this case must go before the
    // next one opens.
    destroyNow(refTo(&screen->object()));
  }
}

TEST_F(Remote, ControlsLastOpenedScreen) {
  auto below = open("Below", {{0, 0}, {100, 0}});
  press(Key::Right);
  auto above = open("Above", {{0, 50}, {100, 50}});
  EXPECT_EQ(finger(), (Vec2{0, 50}));
  Vec3 hand = remote->finger->child(0)->position();
  // The button's centre is at (0, 50), so the hand has to be more than 20 to the right of it and
  // more than 20 below it.
  EXPECT_TRUE(hand.x > 20 && hand.y < 30) << "the hand must not cover the caption";
  // Holding the key for several frames must still click just once.
  press(Key::Space, 5);
  EXPECT_EQ(above->clicks, 1);
  above->buttonList[0]->isInteractable = false;
  press(Key::Space);
  EXPECT_EQ(above->clicks, 1);
  press(Key::Right, 5);
  EXPECT_EQ(remote->curButtonID, 1);
  // The first of the five frames moved the selection, the other four were reported as holding.
  EXPECT_EQ(above->holds, 4);
  // When the selected button disappears, the selection must fall back to one that is still there.
  above->buttonList[1]->object().setActive(false);
  world.frame(0.01);
  EXPECT_EQ(remote->curButtonID, 0);

  above->object().setActive(false);
  world.frame(0.01);
  EXPECT_EQ(finger(), (Vec2{100, 0})) << "must return to the button that was used last";
  // Left still moves from index 1 to 0, but then the screen uses up Right, so the selection stays
  // at 0.
  below->takesRight = true;
  press(Key::Left);
  press(Key::Right);
  EXPECT_EQ(remote->curButtonID, 0);
  // The current screen is destroyed here rather than hidden. The next key press finds no screen
  // and must do nothing, and a screen opened later must take over as usual.
  destroyNow(refTo(&below->object()));
  world.frame(0.01);
  press(Key::Right);
  open("Next", {{20, 30}});
  EXPECT_EQ(finger(), (Vec2{20, 30}));
  open("Last", {{50, 30}});
  destroyNow(refTo(&remote->object()));  // also destroys all screens
  // The screens are disabled while their manager is being destroyed, which must not log an error
  // from onDisable.
  EXPECT_FALSE(hasLogged("onDisable"));
}

TEST_F(Remote, HandPointsAtPictureInLargerButton) {
  // The button itself has no picture, just a box of 100 x 100 around a picture of 20 x 20. The
  // hand must be placed by the small picture, so it has to be closer to the centre than it would
  // be for a large button.
  copy(readTree("<object name='Terms'><Box anchor='All'/><RemoteScreen/><object name='Agree'>"
                "<Box size='100 100'/><Button/><object name='Check'><Image size='20 20'/></object>"
                "</object></object>",
                "Terms"),
       &remote->object());
  for (int i = 0; i < 3; ++i) world.frame(0.01);
  // The hand's position means nothing unless the button has been selected, so the test stops here
  // otherwise.
  ASSERT_EQ(remote->curButtonID, 0);
  Vec3 hand = remote->finger->child(0)->position();
  EXPECT_TRUE(hand.x < 15 && hand.y > -15) << hand.x << ", " << hand.y;
}

// Right selects the second button before the dialog opens. Closing the dialog returns there,
// except when that button has a price and the first one has none, or when it has disappeared; then
// the first button is selected. If both have a price, returning is fine.
TEST_F(Remote, ReturnsToLastButtonUnlessItCostsMore) {
  struct Case {
    bool hasPrice[2];  // whether the first and the second button have a price
    bool isHidden;     // whether the second button disappears while the dialog is open
    int expected;
  };
  for (auto& c : {Case{{false, false}, false, 1}, Case{{false, true}, false, 0}, Case{{true, true}, false, 1},
                  Case{{false, false}, true, 0}}) {
    auto screen = open("Shop", {{0, 0}, {100, 0}, {200, 0}});
    for (size_t i = 0; i < 2; ++i)
      if (c.hasPrice[i]) SceneObject::create("Price", &screen->buttonList[i]->object())->add<PriceItem>();
    press(Key::Right);
    auto dialog = open("Dialog", {{0, 50}});
    if (c.isHidden) screen->buttonList[1]->object().setActive(false);
    dialog->object().setActive(false);
    for (int i = 0; i < 2; ++i) world.frame(0.01);
    EXPECT_EQ(remote->curButtonID, c.expected) << "price: " << c.hasPrice[0] << c.hasPrice[1] << c.isHidden;
    destroyNow(refTo(&dialog->object()));
    destroyNow(refTo(&screen->object()));
  }
}

// The first button starts far below the screen, so the second one is selected for the time being.
// When the first arrives, it takes over the selection, unless the player has moved in the
// meantime: after Right, index 2 must stay.
TEST_F(Remote, SelectsFirstButtonAfterItHasSlidIn) {
  for (bool hasMoved : {false, true}) {
    auto screen = open("Sliding", {{0, -9000}, {0, 0}, {100, 0}});
    EXPECT_EQ(remote->curButtonID, 1);
    press(hasMoved ? Key::Right : Key::Space);
    EXPECT_EQ(screen->clicks, 0) << "the player didn't mean the button that is only selected for a moment";
    screen->buttonList[0]->object().setLocalPosition({0, -100, 0});
    for (int i = 0; i < 3; ++i) world.frame(0.01);
    EXPECT_EQ(remote->curButtonID, hasMoved ? 2 : 0);
    destroyNow(refTo(&screen->object()));
  }
}

TEST_F(Remote, SelectsOnlyButtonsThatCanBeTouched) {
  // The list names just the second button, the manager has to find the others. View reaches from x
  // 250 to 350 and clips its content, so the centre of Clipped at 390 is cut off and Right finds
  // nothing to select. Cover has a Shield and the same place as First, but is inactive at the
  // start.
  auto screen = copy(readTree(R"(<object name='Screen'><Box anchor='All'/><RemoteScreen buttonList='Second'/>
      <object name='First' position='-300 0 0'><Image size='80 80'/><Button/></object>
      <object name='Second'><Image size='80 80'/><Button/></object>
      <object name='View' position='300 0 0'><Box size='100 100' clips='true'/>
        <object name='Clipped' position='90 0 0'><Image size='80 80'/><Button/></object></object>
      <object name='Cover' position='-300 0 0' active='false'><Image size='100 100'/><Shield/></object></object>)",
                              "Screen"),
                     &remote->object());
  for (int i = 0; i < 3; ++i) world.frame(0.01);
  auto chosen = [&] { return remote->CurrentPanel->buttonList[size_t(remote->curButtonID)]->object().name; };
  EXPECT_EQ(chosen(), "Second") << "must select the first button of the list";
  press(Key::Right);
  EXPECT_EQ(chosen(), "Second");
  press(Key::Left);
  EXPECT_EQ(chosen(), "First") << "must also reach buttons that aren't in the list";
  // Now the Shield lies over First, so the selection must leave it and Left can't bring it back.
  screen->find("Cover")->setActive(true);
  for (int i = 0; i < 3; ++i) world.frame(0.01);
  EXPECT_EQ(chosen(), "Second");
  press(Key::Left);
  EXPECT_EQ(chosen(), "Second");
}

TEST_F(Remote, StopsAtDisabledButtons) {
  auto screen = open("Grey", {{0, 0}, {100, 0}, {200, 0}});
  screen->buttonList[1]->isInteractable = false;
  press(Key::Right);
  // A disabled button can be selected, although it can't be clicked. Moving on to index 2 would
  // take another press.
  EXPECT_EQ(remote->curButtonID, 1);
  for (auto& button : screen->buttonList) button->object().setActive(false);
  world.frame(0.01);
  remote->Up();  // there is no button to select
  EXPECT_EQ(remote->curButtonID, -1);
}

TEST_F(Remote, HeldConfirmKeyClicksOnce) {
  auto screen = open("Held", {{0, 0}});
  // Space stays down for the rest of the test, so pressing and releasing Confirm meanwhile must
  // not add a second click.
  Input::key(Key::Space, true);
  world.frame(0.01);
  press(Key::Confirm);  // for example on another remote control
  world.frame(0.01);
  EXPECT_EQ(screen->clicks, 1);
}

TEST_F(Remote, ScrollsLongText) {
  // The text is 400 higher than its view, and Close is the only button. Up and Down thus have no
  // other button to go to and scroll the text instead.
  auto screen = copy(readTree(R"(<object name='Screen'><Box anchor='All'/><RemoteScreen/>
      <object name='Close' position='300 0 0'><Image size='80 80'/><Button/></object>
      <object name='View'><Box size='100 100' clips='true'/><ScrollView content='Text'/>
        <object name='Text'><Box anchor='Top' pivot='0.5 1' size='100 500'/></object></object></object>)",
                              "Screen"),
                     &remote->object());
  auto& view = *screen->getInChildren<ScrollView>();
  for (int i = 0; i < 3; ++i) world.frame(0.01);
  for (Key key : {Key::Down, Key::Up}) {
    press(key);
    // Two seconds are enough for the scrolling to come to rest. One press moves the text by 80,
    // and Up then starts from there and returns to 0.
    for (int i = 0; i < 100; ++i) world.frame(0.02);
    EXPECT_NEAR(view.offset().y, key == Key::Down ? 80 : 0, 1);
  }
}

}  // namespace game
