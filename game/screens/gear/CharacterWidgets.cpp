#include "game/screens/gear/CharacterWidgets.h"

#include "engine/core/Text.h"
#include "engine/interface/Image.h"
#include "game/screens/common/Screens.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/ui/framework/ImageUtil.h"

namespace game {

REGISTER(Hearts)
REGISTER(SkillDisplayItem)
REGISTER(CustomBtnItem)
REGISTER(DragModelRotateItem)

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

// ---- A skill -------------------------------------------------------------------------------------
void SkillDisplayItem::RefreshIcon(const std::string& skillIconName) { ImageUtil::SetSprite(SkillIcon, skillIconName); }
void SkillDisplayItem::RefreshIcon(const std::string& skillIconName, const std::string& skillColor) {
  RefreshIcon(skillIconName);
  Colour colour;
  if (readText(colour, skillColor)) SkillIcon->colour = colour;
}
void SkillDisplayItem::RefreshSelect(bool isSelected) {
  setShown(BgSelected, isSelected);
  setShown(BgUnselected, !isSelected);
}
void SkillDisplayItem::ShowUpEffect() {
  setShown(UpEffect, true);
  isShow = true;
  tempTime = EffectTime;
}
void SkillDisplayItem::onFrame() {
  if (!isShow || (tempTime -= Time::realDelta) > 0) return;
  isShow = false;
  setShown(UpEffect, false);
}

// ---- Held ----------------------------------------------------------------------------------------
static void callAll(std::vector<Binding> calls) {  // a copy: one of them may change the list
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
  if (std::exchange(isHeld_, false)) callAll(OnBtnUp);  // nothing turns on behind a closed screen
}

// ---- Turned by a drag ----------------------------------------------------------------------------
static DemoSceneManager* turnable() {  // none while the hero shows himself
  auto& stage = DemoSceneManager::instance;
  return stage && stage->canRotateModel() ? stage.get() : nullptr;
}
void DragModelRotateItem::startDrag(const Pointer& p) {
  auto* stage = turnable();
  if (!stage) return;
  rotateModel = stage->playerPos;
  stage->isRotate = false;
  isDragged_ = true;
  orginPos = p.screen;
  orginEuler = rotateModel->localEulerAngles();
}
void DragModelRotateItem::drag(const Pointer& p) {
  if (!isDragged_ || !turnable() || !rotateModel) return;
  deltaEuler = orginPos.x - p.screen.x;
  rotateModel->setLocalEulerAngles(orginEuler + Vec3{0, deltaEuler, 0});
}
void DragModelRotateItem::endDrag(const Pointer& p) {
  auto* stage = turnable();
  if (!std::exchange(isDragged_, false) || !stage) return;
  stage->rotateModelAuto(p.screen.x < orginPos.x, std::fabs(p.screen.x - orginPos.x) / 10);
  deltaEuler = 0;
}

}  // namespace game
