/*
 * Exercises UIManager's opening, stacking, reuse and closing of panels, and the names that
 * PanelNames builds for different platforms. The manager creates panels from two small templates
 * whose Panel component logs creation, focus and closing into one shared string. The tests read
 * that log through heard(), which also empties it, so an expectation covers just the events since
 * the previous call and the order of the calls matters.
 */
#include "engine/input/Input.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

static std::string told;

class Panel final : public Component {
 public:
  COMPONENT(Panel, Component, GainFocus, LooseFocus, OnClose)
  static inline bool isUnwanted = false;
  // An entry is a mark, the first letter of the object's name and a space, for example "new A " or
  // "+A ".
  void onCreate() override { tell("new "); }
  void onEnable() override {
    // Hides the panel while ShowPanel is still activating it, so the manager is entered a second
    // time before the first call has returned.
    if (isUnwanted) UIManager::instance->HidePanel(object().name.substr(0, 1));
  }
  void GainFocus() { tell("+"); }
  void LooseFocus() { tell("-"); }
  void OnClose() { tell("x"); }
  void tell(const char* what) { told += what + object().name.substr(0, 1) + " "; }
};
REGISTER(Panel)

struct Panels : Game {
  Ref<UIManager> ui;
  void SetUp() override {
    Game::SetUp();
    for (std::string name : {"A", "B"})
      writeContent("UI/" + name + ".xml", "<object name='" + name + "'><Panel/></object>");
    ui = make<UIManager>();
    told.clear();
  }
  static std::string heard() { return std::exchange(told, {}); }
  // Press and release get a frame of their own, so that a second call counts as a new press.
  static void pressBack() {
    Input::key(Key::Escape, true);
    world.frame(0.01);
    Input::key(Key::Escape, false);
    world.frame(0.01);
  }
};

TEST_F(Panels, ReopenedPanelGetsFocusButOtherStaysOnTop) {
  ui->ShowPanel("A", 10);
  auto a = ui->GetPanel("A");
  ui->ShowPanel("B", 20);
  EXPECT_EQ(heard(), "new A +A -A new B +B ");
  // Reopening with the same priority moves A behind B in the sibling order and gives it the focus,
  // but B's higher priority keeps it in front.
  ui->ShowPanel("A", 10);
  EXPECT_EQ(heard(), "-B +A ");
  EXPECT_EQ(a->siblingIndex(), 1);
  EXPECT_EQ(ui->GetTopPanelZ(), 20);
  // Back goes to B, the panel in front, although A has the focus. The OnClose handler here merely
  // logs, so B stays visible and A is second, at index 1.
  pressBack();
  EXPECT_EQ(heard(), "xB ");
  EXPECT_EQ(ui->GetTopPanel(1), a);
  EXPECT_FALSE(ui->GetTopPanel(2));
  ui->ShowPanel("A", 30);
  EXPECT_EQ(ui->GetTopPanelZ(), 20);
  // A was just raised to 30, so 5 above all visible panels is 35.
  EXPECT_EQ(ui->priorityAbove(5), 35) << "must be above all visible panels, no matter which was opened last";
  ui->ShowPanel("A", 10);
  heard();

  // With `true` the panel is destroyed, whereas the plain HidePanel("A") below keeps the object
  // for the next ShowPanel.
  ui->HidePanel("B", true);
  EXPECT_EQ(heard(), "-B +A ");
  EXPECT_FALSE(ui->GetPanel("B"));
  ui->HidePanel("A");
  ui->ShowPanel("A", 30);
  EXPECT_EQ(ui->GetPanel("A"), a);
  EXPECT_EQ(a->localPosition(), (Vec3{0, 0, -30}));
  ui->ShowPanel("B");
  EXPECT_EQ(heard(), "-A +A -A new B +B ");
}

TEST_F(Panels, HandleMissingAndDestroyedPanels) {
  ui->ShowPanel("no such panel");
  ui->HidePanel("no such panel");
  EXPECT_TRUE(hasLogged("Can't HidePanel : no such panel Because it not exist!"));
  pressBack();
  EXPECT_EQ(ui->GetTopPanelZ(), 0);
  ui->ShowPanel("A");
  // Destroys the panel without telling the manager, which must notice that and create a new one on
  // the next ShowPanel.
  destroyNow(ui->GetPanel("A"));
  EXPECT_FALSE(ui->GetTopPanel());
  ui->ShowPanel("A");
  EXPECT_TRUE(ui->GetPanel("A"));
  auto fixed = SceneObject::create("C", &ui->object());  // a panel that wasn't created from a template
  ui->HidePanel("C");
  EXPECT_EQ(ui->GetPanel("C"), fixed);
  EXPECT_FALSE(fixed->isActive());
}

TEST_F(Panels, MayHideThemselves) {
  ui->ShowPanel("A");
  ui->ShowPanel("B");
  ui->GetPanel("B")->setActive(false);
  heard();
  pressBack();
  EXPECT_EQ(heard(), "xA ");
  ui->GetPanel("A")->setActive(false);
  ui->ShowPanel("B");
  ui->ShowPanel("A");
  EXPECT_EQ(ui->GetTopPanel(), ui->GetPanel("A"));
  // B hides itself from onEnable during the next ShowPanel, so A must still be on top when that
  // call returns.
  ui->HidePanel("B");
  Panel::isUnwanted = true;
  ui->ShowPanel("B");
  Panel::isUnwanted = false;
  EXPECT_EQ(ui->GetTopPanel(), ui->GetPanel("A")) << "B had nothing to show";
}

TEST_F(Panels, CanBePreparedWithoutBeingShown) {
  int events = 0;
  int id = ui->PanelEvent.subscribe([&](auto&, bool, auto&) { ++events; });
  ui->PrefarePanel("A");
  auto a = ui->GetPanel("A");
  // A prepared panel waits at z 1, while a shown one has its negated priority as z. Its component
  // isn't created before the first ShowPanel, hence the empty log.
  EXPECT_EQ(a->localPosition().z, 1);
  EXPECT_EQ(heard(), "");
  EXPECT_EQ(events, 0);
  ui->ShowPanel("A");
  EXPECT_EQ(ui->GetPanel("A"), a);
  EXPECT_EQ(heard(), "new A +A ");
  ui->MovePanel("A", 50);
  EXPECT_FALSE(ui->GetTopPanel());
  EXPECT_EQ(a->localPosition().x, 50);
  EXPECT_EQ(events, 1);
  // The subscriber refers to the local `events`, so it must be gone before the test returns.
  ui->PanelEvent.unsubscribe(id);
  ui->HidePanel("A");
  EXPECT_EQ(events, 1);
}

TEST_F(Panels, NamesDependOnPlatform) {
  auto expect = [](std::string run, std::string store, std::string gift) {
    EXPECT_EQ(PanelNames::GameRun(), run);
    EXPECT_EQ(PanelNames::StorePanel(), store);
    EXPECT_EQ(PanelNames::chongwulibao(), gift);
  };
  expect("GameRunPanel", "StorePanel", "chongwulibao1");
  DataController::IsIPTV = true;
  expect("IPTV/GameRunPanel", "IPTV/StorePanel", "IPTV/chongwulibao1");
  auto data = make<DataController>();
  data->Is_TestGift = true, data->Is_Standard = false;
  // With both flags set, the store takes the iOS name without the IPTV folder, while the other two
  // names keep the folder.
  DataController::IsIPTV = DataController::IsIos = true;
  expect("IPTV/GameRunPanel", "StorePanel_ios", "IPTV/chongwulibao1_NotStandard");
  DataController::IsIPTV = DataController::IsIos = false;
}

}  // namespace game
