#include "game/services/payment/TestPayConfirm.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/interface/Image.h"
#include "engine/picture/Immediate.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(TestPayConfirm)

void TestPayConfirm::Show(const std::string& text, const CallBack_Void_B& onCallback) {
  auto box = SceneObject::create("计费确认框");
  if (auto screens = world.findAll<Canvas>(); !screens.empty()) box->setParent(&screens.front()->object());
  auto shade = box->add<Image>();
  shade->colour = Colour::white * 0.5019608f;
  shade->anchor = Anchor::All;
  box->add<Shield>();
  box->setLocalPosition({0, 0, -3000});  // in front of everything else
  box->add<TestPayConfirm>()->ShowPage(text, onCallback);
  UIManager::dialog = box;
}
void TestPayConfirm::ShowPage(const std::string& text, const CallBack_Void_B& onCallback) {
  title = text;
  OnChooseResult = onCallback;
  inited = true;
}

void TestPayConfirm::onImmediateDraw() {
  if (!inited) return;
  Vec2 screen = Immediate::screenSize();
  float x = screen.x / 3, y = screen.y / 5 * 2, width = 100, height = 50, gap = 20;
  float line = screen.y / 10, row = y + line;
  Immediate::text({x, y, screen.x / 2, line}, title, Colour::white, int(screen.x / 18));
  bool isCancelled = Immediate::button({x, row, width, height}, "取消");
  bool isConfirmed = Immediate::button({x + width + gap, row, width, height}, "确认");
  if (isCancelled || isConfirmed) choose(isConfirmed);
}
void TestPayConfirm::choose(bool isConfirmed) {
  if (!std::exchange(inited, false)) return;
  UIManager::dialog = nullptr;  // reset it now, so that the screens react to the result
  destroy(refTo(&object()));
  if (OnChooseResult) OnChooseResult(isConfirmed);
}

}  // namespace game
