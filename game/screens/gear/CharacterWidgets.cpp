#include "game/screens/gear/CharacterWidgets.h"

#include "engine/core/Text.h"
#include "engine/interface/Image.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/ImageUtil.h"

namespace game {

REGISTER(Hearts)
REGISTER(SkillDisplayItem)
REGISTER(CustomBtnItem)

// ---- Hearts --------------------------------------------------------------------------------------
void Hearts::UpdateHearts(int life) {
  object().setActive(true);
  for (int i = 0; i < object().childCount(); ++i) {
    auto pip = object().find(std::to_string(i + 1));
    if (!pip) continue;
    pip->setActive(true);
    ImageUtil::SetSprite(pip->get<Image>(), i < life ? ForeImgName : BackImgName);
  }
}
void Hearts::HideAll() {
  for (int i = 0; i < object().childCount(); ++i) object().child(i)->setActive(false);
}

// ---- Skill icon ----------------------------------------------------------------------------------
void SkillDisplayItem::RefreshIcon(const std::string& skillIconName) { ImageUtil::SetSprite(SkillIcon, skillIconName); }
void SkillDisplayItem::RefreshIcon(const std::string& skillIconName, const std::string& skillColor) {
  RefreshIcon(skillIconName);
  Colour colour;
  if (readText(colour, skillColor)) SkillIcon->colour = colour;
}
void SkillDisplayItem::RefreshSelect(bool isSelected) {
  setVisible(BgSelected, isSelected);
  setVisible(BgUnselected, !isSelected);
}
void SkillDisplayItem::ShowUpEffect() {
  setVisible(UpEffect, true);
  isShow = true;
  tempTime = EffectTime;
}
void SkillDisplayItem::onFrame() {
  if (!isShow || (tempTime -= Time::realDelta) > 0) return;
  isShow = false;
  setVisible(UpEffect, false);
}

// ---- Button that can be held ---------------------------------------------------------------------
static void callAll(std::vector<Binding> calls) {  // by value, because a call may change the list
  for (auto& call : calls) call.call();
}
void CustomBtnItem::press(const Pointer&) {
  isHeld_ = true;
  callAll(OnBtnDown);
}
void CustomBtnItem::release(const Pointer&) {
  if (std::exchange(isHeld_, false)) callAll(OnBtnUp);
}
void CustomBtnItem::onDisable() {
  Control::onDisable();
  // Without this, an action such as rotating a model would continue after the screen is closed.
  if (std::exchange(isHeld_, false)) callAll(OnBtnUp);
}

}  // namespace game
