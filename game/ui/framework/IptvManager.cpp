#include "game/ui/framework/IptvManager.h"

#include "engine/input/Input.h"
#include "engine/interface/Box.h"
#include "engine/interface/Control.h"
#include "engine/interface/ScrollView.h"
#include "engine/picture/Camera.h"
#include "game/ui/bridge/DataController.h"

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
  panel->FindOtherButtons();
  panelList.push_back({panel, showFinger});
  CurrentPanel = panel;
  if (!panel->fingerContainer) panel->fingerContainer = SceneObject::create("FingerContainer", &panel->object());
  RefreshButtonID();
  if (showFinger)
    setFingerTip();
  else
    HideFingerTip();
}
void IptvManager::outPanel(Ref<IptvPanel> pe) {
  std::erase_if(panelList, [&](auto& p) { return !p.CurrentPanel || p.CurrentPanel == pe; });
  if (finger) destroy(std::exchange(finger, nullptr));  // it may go with the screen
  if (panelList.empty()) return;
  CurrentPanel = panelList.back().CurrentPanel;
  RefreshButtonID();  // the finger comes with the next frame: this screen may be about to go, too
}
void IptvManager::RefreshButtonID() {
  if (!CurrentPanel) return;
  curButtonID = CurrentPanel->defaultButtonIndex;
  awaitsFirst_ = !CurrentPanel->CheckButtonEnable(curButtonID);
  if (!awaitsFirst_) return;
  int count = int(CurrentPanel->buttonList.size());
  for (curButtonID = 0; curButtonID < count; ++curButtonID)
    if (CurrentPanel->CheckButtonEnable(curButtonID)) return;
  curButtonID = -1;
}
bool IptvManager::CheckUIComponentVisible(Vec3 worldPos) const {
  if (!UICamera) return false;
  Vec3 p = UICamera->worldToViewport(worldPos);
  const Rect& seen = UICamera->viewport;
  return p.x >= seen.x && p.y >= seen.y && p.x < seen.x + seen.width && p.y < seen.y + seen.height;
}

// ---- The finger ----------------------------------------------------------------------------------
Vec3 IptvManager::placeOf(int index) const {
  return CurrentPanel->object().toLocal(CurrentPanel->buttonList[size_t(index)]->object().position());
}
void IptvManager::point() {
  finger->setLocalPosition(placeOf(curButtonID));
  auto& screen = CurrentPanel->object();
  auto& control = CurrentPanel->buttonList[size_t(curButtonID)]->object();
  auto whole = screen.get<Box>(), box = control.get<Box>();
  auto hand = finger->child(0);
  if (!whole || !box || !hand) return;
  constexpr float farthest = 240, fingertip = 18, handWidth = 64, handHeight = 110;
  Rect r = box->rect();  // its lower edge, near the right end: the hand leaves its caption free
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
  point();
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
void IptvManager::chooseAnew() {
  int before = curButtonID;
  bool awaited = awaitsFirst_;
  RefreshButtonID();
  if (curButtonID < 0 && isShown(before)) curButtonID = before, awaitsFirst_ = awaited;  // all are covered for a while
  if (curButtonID >= 0 && showsFinger()) setFingerTip();
}
bool IptvManager::isShown(int index) const {
  auto& buttons = CurrentPanel->buttonList;
  return index >= 0 && index < int(buttons.size()) && buttons[size_t(index)] &&
         buttons[size_t(index)]->object().isActive();
}
void IptvManager::followFinger() {
  if (!CurrentPanel || CurrentPanel->buttonList.empty()) return;
  bool hasFirstCome = awaitsFirst_ && CurrentPanel->CheckButtonEnable(CurrentPanel->defaultButtonIndex);
  if (hasFirstCome || !CurrentPanel->CheckButtonEnable(curButtonID))  // it may have slid away
    chooseAnew();
  else if (finger)
    point();
  else if (showsFinger())
    setFingerTip();
}

// ---- Keys ----------------------------------------------------------------------------------------
void IptvManager::onFrame() {
  followFinger();
  struct Action {
    std::vector<Key> keys;
    void (IptvManager::*start)();
    void (IptvManager::*end)();
  };
  static const Action actions[] = {
      {{Key::Joystick1Button0, Key::Space, Key::JoystickButton0, Key::Confirm},
       &IptvManager::onConfirmStart,
       &IptvManager::onConfirmEnded},
      {{Key::Up}, &IptvManager::onUpStart, &IptvManager::onUpEnded},
      {{Key::Down}, &IptvManager::onDownStart, &IptvManager::onDownEnded},
      {{Key::Left}, &IptvManager::onLeftStart, &IptvManager::onLeftEnded},
      {{Key::Right}, &IptvManager::onRightStart, &IptvManager::onRightEnded},
  };
  for (auto& action : actions) {
    if (std::ranges::any_of(action.keys, &Input::isDown)) (this->*action.start)();
    if (std::ranges::any_of(action.keys, &Input::wasReleased)) (this->*action.end)();
  }
}
// True if the key was just pressed, the screen leaves it to us, and there is a control to start from.
bool IptvManager::start(bool& isTouched, bool (IptvPanel::*press)(), void (IptvPanel::*hold)()) {
  Ref<IptvPanel> panel = CurrentPanel;
  if (!panel) return false;
  if (std::exchange(isTouched, true)) {
    (panel.get()->*hold)();
    return false;
  }
  return !(panel.get()->*press)() && CurrentPanel && CurrentPanel->CheckButtonEnable(curButtonID);
}
void IptvManager::startMove(bool& isTouched, bool (IptvPanel::*press)(), void (IptvPanel::*hold)(),
                            void (IptvManager::*move)()) {
  if (!start(isTouched, press, hold)) return;
  awaitsFirst_ = false;
  (this->*move)();
  if (showsFinger()) setFingerTip();
}
void IptvManager::onLeftStart() {
  startMove(isLeftTouched, &IptvPanel::OnPressedLeft, &IptvPanel::OnHoldLeft, &IptvManager::Left);
}
void IptvManager::onRightStart() {
  startMove(isRightTouched, &IptvPanel::OnPressedRight, &IptvPanel::OnHoldRight, &IptvManager::Right);
}
void IptvManager::onUpStart() {
  startMove(isUpTouched, &IptvPanel::OnPressedUp, &IptvPanel::OnHoldUp, &IptvManager::Up);
}
void IptvManager::onDownStart() {
  startMove(isDownTouched, &IptvPanel::OnPressedDown, &IptvPanel::OnHoldDown, &IptvManager::Down);
}
// Who presses on and on hasn't seen the screen that came meanwhile: nothing on it is pressed until he pauses, or has had
// the time to see it.
bool IptvManager::isHasty() {
  constexpr double pause = 0.4, surprise = 1.5;
  double now = Time::realNow;
  bool isQuick = now - std::exchange(pressedAt_, now) < pause;
  if (isQuick && confirmedOn_ != CurrentPanel && now - confirmedAt_ < surprise) return true;
  confirmedOn_ = CurrentPanel;
  confirmedAt_ = now;
  return false;
}
void IptvManager::onConfirmStart() {
  bool isIgnored = !isConfirmTouched && isHasty();
  if (!start(isConfirmTouched, &IptvPanel::OnPressedConfirm, &IptvPanel::OnHoldConfirm) || isIgnored) return;
  awaitsFirst_ = false;
  auto control = CurrentPanel->buttonList[size_t(curButtonID)];
  control->confirm();
  if (CurrentPanel && !CurrentPanel->CheckButtonEnable(curButtonID)) chooseAnew();
}
void IptvManager::onCancelStart() {
  if (CurrentPanel) CurrentPanel->Cancel();
}

// ---- The nearest one -----------------------------------------------------------------------------
std::vector<IptvManager::Place> IptvManager::others() const {
  std::vector<Place> found;
  if (!isShown(curButtonID)) return found;  // a screen that came in this frame has none yet
  Vec3 from = placeOf(curButtonID);
  for (int i = 0; i < int(CurrentPanel->buttonList.size()); ++i) {
    if (i == curButtonID || !CurrentPanel->CheckButtonEnable(i)) continue;
    if (!CurrentPanel->buttonList[size_t(i)]->isInteractable) continue;
    Vec3 to = placeOf(i);
    found.push_back({i, {to.x - from.x, to.y - from.y}});
  }
  return found;
}
void IptvManager::moveInRow(float side) {
  const Place* best = nullptr;
  auto all = others();
  for (auto& p : all) {
    float away = p.way.x * side;
    bool isThatWay = side > 0 ? away > 0 : away >= 0;  // one right above or below counts as left
    if (!isThatWay || std::fabs(p.way.y) > yOffsetMax) continue;
    if (!best || away < best->way.x * side) best = &p;
  }
  if (best) curButtonID = best->index;
}
void IptvManager::moveToRow(float side) {
  const Place* nearest = nullptr;
  auto all = others();
  for (auto& p : all) {
    float away = p.way.y * side;
    if (away > yOffsetMax && (!nearest || away < nearest->way.y * side)) nearest = &p;
  }
  if (!nearest) return readOn(-side);
  const Place* best = nearest;  // of the nearest row the one that is least to the side
  for (auto& p : all) {
    float away = p.way.y * side;
    bool isInRow = away > yOffsetMax && away - nearest->way.y * side <= yOffsetMax;
    if (isInRow && std::fabs(p.way.x) < std::fabs(best->way.x)) best = &p;
  }
  curButtonID = best->index;
}
void IptvManager::readOn(float side) {
  auto view = CurrentPanel->object().getInChildren<ScrollView>();
  if (!view || !view->isVertical) return;
  float page = view->get<Box>()->rect().height * 0.8f;
  view->scrollTo(view->offset() + Vec2{0, side * page});
}

}  // namespace game
