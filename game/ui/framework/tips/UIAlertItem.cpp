#include "game/ui/framework/tips/UIAlertItem.h"

#include "engine/interface/Label.h"
#include "engine/motion/Tween.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(UIAlertItem)

void UIAlertItem::onCreate() {
  if (!tipLabel) tipLabel = object().getInChildren<Label>(true);
  if (auto parent = object().parent()) object().setSiblingIndex(parent->childCount() - 1);
  if (!UIManager::instance) return;
  UIManager& m = *UIManager::instance;
  defaultFromPos = m.defaultFromPos, defaultTopPos = m.defaultTopPos, defaultEndPos = m.defaultEndPos;
  defaultTime = m.defaultTime;
}

void UIAlertItem::showTip(std::string tips, float delay, float duration, Vec3 from, Vec3 to, Vec3 end,
                          OnAlertTipFinish finish) {
  tipStr = std::move(tips), delayTime = delay, time = duration;
  fromPos = from, toPos = to, endPos = end, mEvt = std::move(finish);
  showText();
  object().setLocalPosition(fromPos);
  replay();
}
void UIAlertItem::showTip(std::string tips) {
  tipStr = std::move(tips), delayTime = 0, time = defaultTime;
  fromPos = defaultFromPos, toPos = defaultTopPos, endPos = defaultEndPos;
  replay();
}
void UIAlertItem::showText() {
  if (!tipLabel) return;
  tipLabel->text = tipStr.substr(0, tipStr.find_last_not_of('\n') + 1);
  auto extraLines = std::ranges::count(tipLabel->text, '\n');
  auto ground = get<Box>();
  constexpr float lineHeight = 1.25f;  // relative to the font size
  if (ground && ground->size.y > 0) ground->size.y += lineHeight * float(tipLabel->fontSize * extraLines);
}
void UIAlertItem::moveBelow(const std::vector<Ref<UIAlertItem>>& others) {
  constexpr float gap = 6;
  auto half = [](const UIAlertItem& tip) {
    auto ground = tip.get<Box>();
    return ground ? ground->size.y / 2 * tip.object().localScale().y : 0;
  };
  float covered = 0;
  for (auto& other : others)
    if (other && other != this)
      covered = std::max(covered, fromPos.y + half(*this) + gap - (other->object().localPosition().y - half(*other)));
  for (auto place : {&fromPos, &toPos, &endPos}) place->y -= covered;
  object().setLocalPosition(fromPos);
}
void UIAlertItem::replay() {
  object().setActive(true);
  stopRoutine("rise");
  startRoutine(rise());
}

// Uses real time, so that slow motion doesn't affect the message.
Routine UIAlertItem::rise() {
  constexpr float finalRiseDuration = 0.3f;
  co_await realSeconds(double(delayTime));
  tween::localPosition(&object(), toPos, time * 0.5f)->setUnscaled();
  co_await realSeconds(double(time) * 0.5);
  if (mEvt) mEvt(this, true);
  tween::kill(&object());
  tween::localPosition(&object(), endPos, finalRiseDuration)->setUnscaled();
  co_await realSeconds(double(finalRiseDuration));
  Ref<UIAlertItem> self = this;
  auto finish = mEvt;
  object().setActive(false);  // also stops the routines of this object, including this one
  if (finish) finish(self, false);
}

}  // namespace game
