#include "game/ui/framework/UIManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

static std::string told;

class Panel final : public Component {
 public:
  COMPONENT(Panel, Component, GainFocus, LooseFocus)
  void GainFocus() { told += "+" + object().name.substr(0, 1); }
  void LooseFocus() { told += "-" + object().name.substr(0, 1); }
};
REGISTER(Panel)

struct Panels : Game {
  void SetUp() override {
    Game::SetUp();
    for (std::string name : {"A", "B"})
      writeContent("UI/" + name + ".xml", "<object name='" + name + "'><Panel/></object>");
    told.clear();
  }
};

TEST_F(Panels, PassTheFocusOn) {
  auto ui = make<UIManager>();
  ui->ShowPanel("A", 10);
  auto a = ui->GetPanel("A");
  ui->ShowPanel("B", 20);
  EXPECT_EQ(told, "+A-A+B");
  ui->HidePanel("B", true);
  EXPECT_EQ(told, "+A-A+B-B+A");
  EXPECT_FALSE(ui->GetPanel("B"));
  ui->HidePanel("A");
  ui->ShowPanel("A");
  EXPECT_EQ(ui->GetPanel("A"), a);
  ui->ShowPanel("no such panel");
  ui->HidePanel("no such panel");
  EXPECT_TRUE(hasLogged("Can't HidePanel : no such panel Because it not exist!"));
  destroyNow(a);  // as the end of a scene does
  EXPECT_FALSE(ui->GetTopPanel());
  ui->ShowPanel("A");
  EXPECT_TRUE(ui->GetPanel("A"));
}

}  // namespace game
