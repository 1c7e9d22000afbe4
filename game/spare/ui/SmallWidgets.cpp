/*
 * Adjusts an object to tablet-shaped screens and shows numbered test tips on key presses.
 */
#include "game/spare/ui/SmallWidgets.h"

#include "engine/input/Input.h"
#include "engine/interface/Box.h"
#include "engine/picture/Picture.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/tips/AlertItem.h"

namespace game {

REGISTER(UISortItem)
REGISTER(PictureRectTransformAdaptive)
REGISTER(UITempTestPanel)

void PictureRectTransformAdaptive::onCreate() {
  Vec2 screen = Picture::size();
  // Height divided by width: 1536 by 2048 gives about 1.33 and is adjusted, while 1080 by 1920
  // gives about 1.78 and isn't. A width of 0 gives 0, which also leaves the object unchanged.
  float shape = screen.x > 0 ? screen.y / screen.x : 0;
  if (shape < 1.3f || shape >= 1.7f) return;
  object().setLocalScale(m_IpadSize);
  object().setLocalPosition(m_IpadPos);
  if (auto box = get<Box>()) box->setPosition({m_IpadPos.x, m_IpadPos.y});
}

void UITempTestPanel::onFrame() {
  bool isSingle = Input::wasPressed(Key::X);
  if (!isSingle && !Input::wasPressed(Key::C)) return;
  // After 100 the number returns to 0.
  xx = (xx + 1) % 101;
  UIManagerExtension::showMyTips(UIManager::instance, std::to_string(xx) + "--提示信息提示信息！", isSingle);
}

}  // namespace game
