/*
 * Shows short messages and makes room when several are visible. `show` removes the older messages
 * or moves them up, then copies AlertTip into the panel and starts its routine. The routine moves
 * the copy from FromPos to StayPos, waits, moves it on to ToPos and destroys it. TipState tells
 * moveTipUp which phase an older message is in, because a resting message and a rising one are
 * moved differently.
 */
#include "game/ui/framework/tips/AlertItem.h"

#include "engine/interface/Label.h"
#include "engine/motion/Tween.h"
#include "game/common/log/Log.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(AlertItem)
REGISTER(UIManagerExtension)

void AlertItem::onCreate() {
  if (!tipLabel) tipLabel = object().getInChildren<Label>(true);
}
void AlertItem::setCustomPos(const std::vector<Vec3>& positons) {
  useCustomPos = positons.size() == 3;
  if (!useCustomPos) return Log::e("位置配置错误");
  _from = positons[0], _stay = positons[1], _to = positons[2];
}

void AlertItem::showTip(std::string tips) {
  tipStr = std::move(tips);
  TipState = TipMoveState::None;
  stopRoutine("play");
  startRoutine(play());
}
void AlertItem::fade(float to, float seconds) {
  if (auto box = get<Box>()) tween::number(box, &Box::alpha, to, seconds)->setUnscaled();
}
void AlertItem::ChangeMoveTo(Vec3 newPos) {
  if (moving) moving->kill();
  moving = tween::localPosition(&object(), newPos, appearTime)->setUnscaled();
}

// Uses real time, so that slow motion doesn't affect the message.
Routine AlertItem::play() {
  TipState = TipMoveState::Appear;
  if (tipLabel) tipLabel->text = tipStr;
  if (auto box = get<Box>()) {
    // The opacity that the box already has is the target of the fade, so a translucent message
    // stays translucent.
    float full = box->alpha;
    box->alpha = 0;
    fade(full, appearTime);
  }
  object().setLocalPosition(FromPos());
  ChangeMoveTo(StayPos());
  moving->onEnd(whileAlive(this, [this] { TipState = TipMoveState::Show; }));
  // The wait starts together with the movement, so with the defaults the message rests for 1.5 -
  // 0.5 = 1 second.
  co_await realSeconds(double(stayTime));

  TipState = TipMoveState::Disappera;
  // A message that was pushed above ToPos would have to move down again, so it is destroyed
  // without fading out.
  if (object().localPosition().y <= ToPos().y) {
    if (moving) moving->kill();
    moving = tween::localPosition(&object(), ToPos(), disappearTime)->setUnscaled();
    fade(0, disappearTime);
    co_await realSeconds(double(disappearTime));
  }
  destroy(refTo(&object()));
}

// ---- Several messages at once --------------------------------------------------------------------
namespace {
constexpr float highest = 700;  // upper limit for the y coordinate at which older messages disappear

// Moves an older message up. `place` is 1 for the newest of the older messages, 2 for the one before it, and so on.
void moveTipUp(UIManager& manager, AlertItem& tip, float height, int place) {
  SceneObject& o = tip.object();
  // A rising message is sent to a place counted from StayPos, so it needs the whole distance. A
  // resting one has already made its earlier moves and goes up by one height.
  Vec3 up{0, height * float(place), 0};
  if (tip.TipState == TipMoveState::Show) o.setLocalPosition(o.localPosition() + Vec3{0, height, 0});
  if (tip.TipState == TipMoveState::Appear) {
    Vec3& to = tip.ToPos();
    to.y = std::min(to.y + up.y, highest);
    tip.ChangeMoveTo(tip.StayPos() + up);
  }
  // With the default positions and a height of 60, a message resting at 250 is pushed to 310 and
  // then 370. The third push takes it to 430, above 400, and removes it.
  if (o.localPosition().y > tip.ToPos().y) manager.destroyTip(&o);
}
void show(UIManager& manager, const std::string& text, bool isSingle, const std::vector<Vec3>& places) {
  Replies::markAnnounced();
  if (!manager.AlertTipPanel) return;
  auto old = manager.AlertTipPanel->children();
  auto box = manager.AlertTip ? manager.AlertTip->get<Box>() : nullptr;
  // Counts down from the first child: with three older messages, the places are 3, 2 and 1.
  int place = int(old.size());
  for (auto& child : old) {
    auto tip = child->get<AlertItem>();
    if (tip && !isSingle && !places.empty()) tip->setCustomPos(places);
    if (isSingle)
      manager.destroyTip(child);
    else if (tip)
      moveTipUp(manager, *tip, box ? box->sizeIn({}).y * UIManagerExtension::tipScale() : 0, place);
    --place;
  }
  if (!manager.AlertTip) return;
  auto made = copy(manager.AlertTip, manager.AlertTipPanel);
  // The same factor is part of the height by which older messages move up, so the distances fit
  // the enlarged messages.
  made->setLocalScale(Vec3::one * UIManagerExtension::tipScale());
  auto tip = made->getOrAdd<AlertItem>();
  if (!places.empty()) tip->setCustomPos(places);
  tip->showTip(text);
}
}  // namespace

float UIManagerExtension::tipScale() { return DataController::IsIPTV ? 1.5f : 1; }
void UIManagerExtension::showMyTips(Ref<UIManager> um, std::string tips, bool showSingle) {
  show(*um, tips, showSingle, {});
}
void UIManagerExtension::showMyTips(Ref<UIManager> um, const std::string& tips, bool showSingle, Vec3 from, Vec3 stay,
                                    Vec3 to) {
  show(*um, tips, showSingle, {from, stay, to});
}

}  // namespace game
