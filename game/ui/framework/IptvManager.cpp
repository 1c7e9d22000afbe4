#include "game/ui/framework/IptvManager.h"

#include "engine/input/Input.h"
#include "engine/interface/Box.h"
#include "engine/interface/Control.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/ScrollView.h"
#include "engine/picture/Camera.h"
#include "game/progression/purchase/PriceItem.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/AccidentalTaps.h"

namespace game {

REGISTER(PanelInfo)
REGISTER(IptvManager)

void IptvManager::onCreate() { Instance = this; }

// ---- Screens -------------------------------------------------------------------------------------
void IptvManager::InitButtons(Ref<IptvPanel> panel, bool showFinger) {
  if (!DataController::IsIPTV || !panel) return;
  std::erase_if(panelList, [](auto& p) { return !p.CurrentPanel; });
  for (auto& known : panelList)
    if (known.CurrentPanel->objectName() == panel->objectName()) return;
  panel->AddMissingButtons();
  rememberSelection();
  panelList.push_back({panel, showFinger});
  CurrentPanel = panel;
  openedAt_ = Input::now();
  if (!panel->fingerContainer) panel->fingerContainer = SceneObject::create("FingerContainer", &panel->object());
  RefreshButtonID();
  isSelectionKnown_ = false;
  surprise_.start();
  if (showFinger)
    setFingerTip();
  else
    HideFingerTip();
}
void IptvManager::outPanel(Ref<IptvPanel> pe) {
  std::erase_if(panelList, [&](auto& p) { return !p.CurrentPanel || p.CurrentPanel == pe; });
  if (finger) destroy(std::exchange(finger, nullptr));  // the pointing hand may be a child of the closed screen
  if (panelList.empty() || CurrentPanel == panelList.back().CurrentPanel) return;
  CurrentPanel = panelList.back().CurrentPanel;
  openedAt_ = Input::now();
  isSelectionKnown_ = panelList.back().isSelectionKnown;
  surprise_.start();
  returnToLastButton();  // doesn't show the pointing hand yet, because this screen may also be about to close
}
void IptvManager::rememberSelection() {
  auto below = std::ranges::find(panelList, CurrentPanel, &PanelInfo::CurrentPanel);
  if (below == panelList.end()) return;
  below->lastButtonID = preferred_.empty() ? curButtonID : preferred_.front();
  below->isSelectionKnown = isSelectionKnown_;
}
// Selects the control that the player used last on this screen. If it costs something and the default control doesn't,
// the default control is selected instead, so that nobody buys anything by pressing OK once too often.
void IptvManager::returnToLastButton() {
  auto costsSomething = [&](int index) {
    return isShown(index) && CurrentPanel->buttonList[size_t(index)]->object().getInChildren<PriceItem>();
  };
  int last = panelList.back().lastButtonID, first = CurrentPanel->defaultButtonIndex;
  preferred_ = {last, first};
  if (costsSomething(last) && !costsSomething(first)) std::swap(preferred_[0], preferred_[1]);
  selectPreferred();
}
void IptvManager::RefreshButtonID() {
  if (!CurrentPanel) return;
  isSelectionKnown_ = true;  // a screen that calls this selects the button that the player expects
  preferred_ = {CurrentPanel->defaultButtonIndex};
  selectPreferred();
}
void IptvManager::selectPreferred() {
  auto isAvailable = [&](int index) { return CurrentPanel->CheckButtonEnable(index); };
  auto best = std::ranges::find_if(preferred_, isAvailable);
  curButtonID = best == preferred_.end() ? -1 : *best;
  preferred_.erase(best, preferred_.end());
  int count = int(CurrentPanel->buttonList.size());
  for (int i = 0; i < count && curButtonID < 0; ++i)
    if (isAvailable(i)) curButtonID = i;
}
bool IptvManager::CheckUIComponentVisible(Vec3 worldPos) const {
  if (!UICamera) return false;
  Vec3 p = UICamera->worldToViewport(worldPos);
  const Rect& seen = UICamera->viewport;
  return p.x >= seen.x && p.y >= seen.y && p.x < seen.x + seen.width && p.y < seen.y + seen.height;
}

// ---- The finger ----------------------------------------------------------------------------------
Vec3 IptvManager::positionOf(int index) const {
  return CurrentPanel->object().toLocal(CurrentPanel->buttonList[size_t(index)]->object().position());
}
// Returns the part of the control that the hand points at. Some controls are invisible and larger than the pictures and
// texts in them, so that fingers can hit them more easily. The hand has to point at what the player sees.
static Rect visibleRect(const SceneObject& control, const Box& box) {
  Rect r = box.rect();
  if (control.get<Image>() || control.get<Label>()) return r;
  Vec2 least{r.x, r.y}, most{r.x + r.width, r.y + r.height}, low = most, high = least;
  for (auto& part : control.children()) {
    bool isVisible = part->isSelfActive() && (part->get<Image>() || part->get<Label>());
    if (!isVisible) continue;
    Rect seen = part->get<Box>()->rect();
    Vec3 place = part->localPosition(), scale = part->localScale();
    low.x = std::min(low.x, place.x + seen.x * scale.x);
    low.y = std::min(low.y, place.y + seen.y * scale.y);
    high.x = std::max(high.x, place.x + (seen.x + seen.width) * scale.x);
    high.y = std::max(high.y, place.y + (seen.y + seen.height) * scale.y);
  }
  if (low.x >= high.x || low.y >= high.y) return r;  // nothing in it is visible
  low = {std::max(low.x, least.x), std::max(low.y, least.y)};
  high = {std::min(high.x, most.x), std::min(high.y, most.y)};
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}
void IptvManager::moveFinger() {
  finger->setLocalPosition(positionOf(curButtonID));
  auto& screen = CurrentPanel->object();
  auto& control = CurrentPanel->buttonList[size_t(curButtonID)]->object();
  auto whole = screen.get<Box>(), box = control.get<Box>();
  auto hand = finger->child(0);
  if (!whole || !box || !hand) return;
  constexpr float farthest = 240, fingertip = 18, handWidth = 80, handHeight = 110;
  // The hand points at the lower edge of the control, near the right end, so that it doesn't cover the caption.
  Rect r = visibleRect(control, *box);
  Vec3 tip = screen.toLocal(control.toWorld({std::min(r.x + r.width * 0.85f, farthest), std::max(r.y, -farthest), 0}));
  Rect seen = whole->rect();
  tip.x = std::min(tip.x, seen.x + seen.width - handWidth);
  tip.y = std::max(tip.y + fingertip, seen.y + handHeight);
  hand->setPosition(screen.toWorld(tip));
}
void IptvManager::setFingerTip() {
  if (!fingerPrefab || !CurrentPanel || curButtonID < 0 || curButtonID >= int(CurrentPanel->buttonList.size())) return;
  auto& container = CurrentPanel->fingerContainer;
  if (!CurrentPanel->buttonList[size_t(curButtonID)] || !container) return;
  if (!finger) finger = copy(fingerPrefab, container);
  finger->setParent(container);
  moveFinger();
  finger->setLocalScale(Vec3::one);
  finger->setActive(true);
  container->setSiblingIndex(CurrentPanel->object().childCount() - 1);
}
void IptvManager::HideFingerTip() {
  if (finger) finger->setActive(false);
}
void IptvManager::ReSetFingerTip() {
  if (finger && CurrentPanel && !CurrentPanel->buttonList.empty()) setFingerTip();
}
void IptvManager::resetSelection() {
  int before = curButtonID;
  if (preferred_.empty()) preferred_ = {CurrentPanel->defaultButtonIndex};
  auto preferred = preferred_;
  selectPreferred();
  // If all controls are covered at the moment, the selection stays as it was.
  if (curButtonID < 0 && isShown(before)) curButtonID = before, preferred_ = preferred;
  if (curButtonID >= 0 && shouldShowFinger()) setFingerTip();
}
bool IptvManager::isShown(int index) const {
  auto& buttons = CurrentPanel->buttonList;
  return index >= 0 && index < int(buttons.size()) && buttons[size_t(index)] &&
         buttons[size_t(index)]->object().isActive();
}
void IptvManager::updateSelection() {
  if (!CurrentPanel || CurrentPanel->buttonList.empty()) return;
  auto isAvailable = [&](int index) { return CurrentPanel->CheckButtonEnable(index); };
  bool hasPreferredAppeared = std::ranges::any_of(preferred_, isAvailable);
  if (hasPreferredAppeared || !isAvailable(curButtonID))  // the selected control may have disappeared
    resetSelection();
  else if (finger)
    moveFinger();
  else if (shouldShowFinger())
    setFingerTip();
}

// ---- Keys ----------------------------------------------------------------------------------------
static const std::vector confirmKeys{Key::Joystick1Button0, Key::Space, Key::JoystickButton0, Key::Confirm};

bool IptvManager::isConfirmDown() { return Instance && std::ranges::any_of(confirmKeys, &Input::isDown); }
void IptvManager::onFrame() {
  updateSelection();
  struct Action {
    std::vector<Key> keys;
    void (IptvManager::*start)();
    void (IptvManager::*end)();
  };
  static const Action actions[] = {
      {confirmKeys, &IptvManager::onConfirmStart, &IptvManager::onConfirmEnded},
      {{Key::Up}, &IptvManager::onUpStart, &IptvManager::onUpEnded},
      {{Key::Down}, &IptvManager::onDownStart, &IptvManager::onDownEnded},
      {{Key::Left}, &IptvManager::onLeftStart, &IptvManager::onLeftEnded},
      {{Key::Right}, &IptvManager::onRightStart, &IptvManager::onRightEnded},
  };
  for (auto& action : actions) {
    if (std::ranges::any_of(action.keys, &Input::isDown))
      (this->*action.start)();
    else if (std::ranges::any_of(action.keys, &Input::wasReleased))
      (this->*action.end)();
  }
}
// Returns true if the key has just been pressed, the screen doesn't handle it itself, and a control is selected.
bool IptvManager::start(bool& isTouched, bool (IptvPanel::*press)(), void (IptvPanel::*hold)()) {
  Ref<IptvPanel> panel = CurrentPanel;
  if (!panel) return false;
  if (std::exchange(isTouched, true)) {
    (panel.get()->*hold)();
    return false;
  }
  return !(panel.get()->*press)() && CurrentPanel && CurrentPanel->CheckButtonEnable(curButtonID);
}
void IptvManager::handleArrowKey(bool& isTouched, bool (IptvPanel::*press)(), void (IptvPanel::*hold)(),
                                 void (IptvManager::*move)()) {
  if (!start(isTouched, press, hold)) return;
  preferred_.clear();
  isSelectionKnown_ = true;
  (this->*move)();
  if (shouldShowFinger()) setFingerTip();
}
void IptvManager::onLeftStart() {
  handleArrowKey(isLeftTouched, &IptvPanel::OnPressedLeft, &IptvPanel::OnHoldLeft, &IptvManager::Left);
}
void IptvManager::onRightStart() {
  handleArrowKey(isRightTouched, &IptvPanel::OnPressedRight, &IptvPanel::OnHoldRight, &IptvManager::Right);
}
void IptvManager::onUpStart() {
  handleArrowKey(isUpTouched, &IptvPanel::OnPressedUp, &IptvPanel::OnHoldUp, &IptvManager::Up);
}
void IptvManager::onDownStart() {
  handleArrowKey(isDownTouched, &IptvPanel::OnPressedDown, &IptvPanel::OnHoldDown, &IptvManager::Down);
}
// Detects a player who keeps pressing the confirm key while a new screen opens, and probably hasn't seen it yet. Their
// presses are ignored until they stop for a moment, or until enough time has passed since the last accepted press.
bool IptvManager::isAccidentalPress() {
  constexpr double surprise = 1.5;
  double now = Input::now();
  bool isQuick = now - std::exchange(pressedAt_, now) < AccidentalTaps::shortWait;
  if (isQuick && lastConfirmedPanel_ != CurrentPanel && now - confirmedAt_ < surprise) return true;
  lastConfirmedPanel_ = CurrentPanel;
  confirmedAt_ = now;
  return false;
}
// While a screen is opening, its default control may still be sliding in, and another one is selected for a moment. The
// player's press isn't meant for that one.
bool IptvManager::isPreferredArriving() const {
  constexpr double longest = 0.8;
  return !preferred_.empty() && isShown(preferred_.front()) && Input::now() - openedAt_ < longest;
}
bool IptvManager::canCostMoney() { return !Instance || Input::now() != Instance->unnoticedPressAt_; }
void IptvManager::onConfirmStart() {
  // A press that comes too early starts the wait again, even if it is ignored below.
  if (!isConfirmTouched && surprise_.isOver()) isSelectionKnown_ = true;
  bool isIgnored = !isConfirmTouched && isAccidentalPress();
  if (!start(isConfirmTouched, &IptvPanel::OnPressedConfirm, &IptvPanel::OnHoldConfirm) || isIgnored) return;
  if (isPreferredArriving()) return;
  if (!isSelectionKnown_) unnoticedPressAt_ = Input::now();
  preferred_.clear();
  auto control = CurrentPanel->buttonList[size_t(curButtonID)];
  control->confirm();
  if (CurrentPanel && !CurrentPanel->CheckButtonEnable(curButtonID)) resetSelection();
}
void IptvManager::onCancelStart() {
  if (CurrentPanel) CurrentPanel->Cancel();
}

// ---- Finding the next control --------------------------------------------------------------------
std::vector<IptvManager::Candidate> IptvManager::candidates() const {
  std::vector<Candidate> found;
  if (!isShown(curButtonID)) return found;  // no visible control is selected
  Vec3 from = positionOf(curButtonID);
  for (int i = 0; i < int(CurrentPanel->buttonList.size()); ++i) {
    if (i == curButtonID || !CurrentPanel->CheckButtonEnable(i)) continue;
    Vec3 to = positionOf(i);
    found.push_back({i, {to.x - from.x, to.y - from.y}});
  }
  return found;
}
void IptvManager::moveWithinRow(float side) {
  const Candidate* best = nullptr;
  auto all = candidates();
  for (auto& p : all) {
    float away = p.offset.x * side;
    bool isInDirection = side > 0 ? away > 0 : away >= 0;  // a control with the same x coordinate counts as left
    if (!isInDirection || std::fabs(p.offset.y) > yOffsetMax) continue;
    if (!best || away < best->offset.x * side) best = &p;
  }
  if (best) curButtonID = best->index;
}
void IptvManager::moveToAdjacentRow(float side) {
  const Candidate* nearest = nullptr;
  auto all = candidates();
  for (auto& p : all) {
    float away = p.offset.y * side;
    if (away > yOffsetMax && (!nearest || away < nearest->offset.y * side)) nearest = &p;
  }
  if (!nearest) return scrollText(-side);
  const Candidate* best = nearest;  // the control in the nearest row whose x coordinate is closest
  for (auto& p : all) {
    float away = p.offset.y * side;
    bool isInRow = away > yOffsetMax && away - nearest->offset.y * side <= yOffsetMax;
    if (isInRow && std::fabs(p.offset.x) < std::fabs(best->offset.x)) best = &p;
  }
  curButtonID = best->index;
}
void IptvManager::scrollText(float side) {
  auto view = CurrentPanel->object().getInChildren<ScrollView>();
  if (!view || !view->isVertical) return;
  float page = view->get<Box>()->rect().height * 0.8f;
  view->scrollTo(view->offset() + Vec2{0, side * page});
}

}  // namespace game
