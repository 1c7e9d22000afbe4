#include "game/ui/framework/UIManager.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Templates.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/picture/Picture.h"
#include "game/common/config/TablesEvent.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/AccidentalTaps.h"
#include "game/ui/framework/ImageUtil.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/TvLayout.h"
#include "game/ui/framework/tips/AlertItem.h"
#include "game/ui/framework/tips/UIAlertItem.h"

namespace game {

REGISTER(UIManager)

static void onTablesChanged(Ref<Object>, const GameEvent&) { AccidentalTaps::noteChange(); }
void UIManager::onCreate() {
  instance = this;
  if (!object().parent()) object().keepOnLoad();
  if (AlertTipPanel && !AlertTipPanel->isSelfOrDescendantOf(object())) AlertTipPanel->keepOnLoad();
  if (isAutoScale) calculateScale();
  if (defaultFromPos.y <= 0) defaultFromPos = {0, 100, 0};
  if (defaultTopPos.y <= 0) defaultTopPos = {0, 250, 0};
  if (defaultEndPos.y <= 0) defaultEndPos = {0, 400, 0};
  if (defaultTime <= 0) defaultTime = 3;
  if (loadImagesOnLoad) startRoutine(ImageUtil::LoadAllAync());
  GameEventDispatcher::addListener(TablesEvent::Tag, &onTablesChanged);
}
void UIManager::calculateScale() {
  auto canvas = get<Canvas>();
  Vec2 screen = Picture::size();
  if (!canvas || screen.x <= 0 || screen.y <= 0) return;
  float b = canvas->design.x / screen.x, c = canvas->design.y / screen.y;
  scale = b > c ? Vec3{1, b / c, 1} : Vec3{c / b, 1, 1};
  engine::Log::info("UI缩放比例为：" + toString(scale) + "(" + std::to_string(b) + "/" + std::to_string(c) + ")");
}
void UIManager::onFrame() {
  if (!Input::wasPressed(Key::Escape)) return;
  if (auto panel = dialog ? dialog : GetTopVisiblePanel(); panel && !panel->send("StepBack", Need::None))
    panel->send("OnClose", Need::None);
}

// ---- Showing and hiding --------------------------------------------------------------------------
static void place(SceneObject& panel, int priority) {
  panel.setLocalPosition({0, 0, float(-priority)});
  if (auto box = panel.get<Box>()) box->setPosition({});
}
void UIManager::ShowPanel(const std::string& panelName, bool isEnable, int priority) {
  if (auto top = GetTopPanel(); top && top->isSelfActive()) top->send("LooseFocus", Need::None);
  auto panel = GetPanel(panelName);
  if (panel && !panel->isSelfActive()) std::erase(showUIList, panel);  // the panel may have hidden itself
  if (panel) panel->setActive(isEnable);
  if (!panel) panel = makePanel(panelName, isEnable);
  if (!panel) return;
  place(*panel, priority);
  if (!panel->isSelfActive()) return;  // the panel was only created, or has hidden itself immediately
  panel->setSiblingIndex(panel->parent()->childCount() - 1);
  if (std::ranges::find(showUIList, panel) == showUIList.end()) showUIList.push_back(panel);
  AccidentalTaps::noteChange();
  Replies::give(Reply::Opened);
  Replies::markAnnounced();
  PanelEvent.notify(panelName, true, showUIList);
  if (panel) panel->send("GainFocus", Need::None);
}
Ref<SceneObject> UIManager::makePanel(const std::string& panelName, bool isEnable) {
  constexpr std::string_view prefix = "IPTV/";  // panels without a layout in this folder use the common one
  bool hasPrefix = panelName.starts_with(prefix);
  std::string common = hasPrefix ? panelName.substr(prefix.size()) : panelName;
  std::string path = UIPrefabPath + (hasPrefix ? panelName : PanelNames::edition(panelName));
  if (!hasTemplate(path)) path = UIPrefabPath + common;
  auto source = hasTemplate(path) ? loadTemplate(path) : findUnderRoot(panelName);
  if (!source) return engine::Log::warning("panel '" + path + "' not found"), nullptr;
  // If the panel shouldn't be shown yet, it has to be created inactive, so that its components don't start.
  bool wasActive = source->isSelfActive();
  if (source->isTemplate()) source->setActive(isEnable);
  auto panel = copy(source, root());
  if (source->isTemplate()) source->setActive(wasActive);
  panel->setActive(isEnable);
  panel->setLocalScale(scale);
  if (DataController::IsIPTV) arrangeForTv(*panel, source->localScale().x);
  return PanelsPool[panelName] = panel;
}
Ref<SceneObject> UIManager::findUnderRoot(const std::string& panelName) {
  auto found = root()->find(panelName);
  return found ? found : root()->find(panelName + "(Clone)");
}

void UIManager::HidePanel(std::string panelName, bool isDestroy) {
  auto before = GetTopPanel(), panel = GetPanel(panelName);
  if (!panel) panel = root()->find(panelName);
  if (panel) {
    if (panel->isActive()) AccidentalTaps::noteExpectedChange();
    std::erase(showUIList, panel);
    panel->send("LooseFocus", Need::None);
    panel->setActive(false);
    PanelsPool[panelName] = panel;
    if (isDestroy) {
      PanelsPool.erase(panelName);
      destroy(panel);
    }
  } else {
    engine::Log::warning("Can't HidePanel : " + panelName + " Because it not exist!");
  }
  Replies::give(Reply::Closed);
  PanelEvent.notify(panelName, false, showUIList);
  if (auto top = GetTopPanel(); top && top != before && top->isSelfActive()) top->send("GainFocus", Need::None);
}

void UIManager::HidePanelsAbove(std::string panelName) {
  removeDestroyed();
  auto panel = std::ranges::find(showUIList, GetPanel(panelName));
  if (panel == showUIList.end()) return;
  for (auto& above : Panels(panel + 1, showUIList.end()))
    for (auto& name : GetPanelNames())
      if (GetPanel(name) == above) HidePanel(name);
}

void UIManager::MovePanel(std::string panelName, float x) {
  auto panel = GetPanel(panelName);
  if (panel) std::erase(showUIList, panel);
  if (!panel) panel = root()->find(panelName);
  if (!panel) return engine::Log::warning("Can't MovePanel : " + panelName + " Because it not exist!");
  Vec3 p = panel->localPosition();
  panel->setLocalPosition({x, p.y, p.z});
}

// ---- Finding -------------------------------------------------------------------------------------
void UIManager::removeDestroyed() {  // panels may be destroyed without calling HidePanel
  std::erase_if(showUIList, [](auto& panel) { return !panel; });
}
Ref<SceneObject> UIManager::GetPanel(std::string panelName) {
  auto found = PanelsPool.find(panelName);
  return found == PanelsPool.end() ? nullptr : found->second;
}
std::vector<std::string> UIManager::GetPanelNames() const {
  std::vector<std::string> names;
  for (auto& [name, panel] : PanelsPool)
    if (panel) names.push_back(name);
  return names;
}
Ref<SceneObject> UIManager::GetTopPanel(int topIndex) {
  removeDestroyed();
  int count = int(showUIList.size());
  return topIndex < 0 || topIndex >= count ? nullptr : showUIList[size_t(count - 1 - topIndex)];
}
Ref<SceneObject> UIManager::GetTopVisiblePanel() {
  removeDestroyed();
  Ref<SceneObject> nearest;
  for (auto& panel : showUIList)
    if (panel->isActive() && (!nearest || panel->localPosition().z <= nearest->localPosition().z)) nearest = panel;
  return nearest;
}
int UIManager::GetTopPanelZ() {
  auto top = GetTopPanel();
  return top ? std::abs(int(top->localPosition().z)) : 0;
}
int UIManager::priorityAbove(int step) {
  auto nearest = GetTopVisiblePanel();
  return (nearest ? std::abs(int(nearest->localPosition().z)) : 0) + step;
}
Ref<SceneObject> UIManager::GetContainerPanel(Ref<SceneObject> o) {
  while (o && !(o->parent() == root())) o = o->parent();
  return o;
}
std::string UIManager::GetPanelPrefabName(Ref<SceneObject> panel) {
  return panel ? panel->name.substr(0, panel->name.find('(')) : "";
}

// ---- Tips ----------------------------------------------------------------------------------------
void UIManager::showAlertTip(std::string tip) {
  ShowAlertTip(tip, -1, defaultTime, defaultFromPos, defaultTopPos, defaultEndPos);
}
// Prevents repeated taps from filling the screen with tips: returns true if two tips with this text are already shown.
// Tips from the current frame don't count, because each of them may be about a different item.
bool UIManager::isShownTwice(const std::string& tip) const {
  return std::ranges::count_if(showing, [&](auto& other) {
           return other && other->tipStr == tip && other->shownAt < Time::realNow;
         }) >= 2;
}
void UIManager::ShowAlertTip(const std::string& tip, float delayTime, float time, Vec3 fromPos, Vec3 toPos,
                             Vec3 endPos) {
  Replies::markAnnounced();
  if (!AlertTip || !AlertTipPanel || isShownTwice(tip)) return;
  auto made = copy(AlertTip, AlertTipPanel);
  made->setLocalScale(Vec3::one * UIManagerExtension::tipScale());
  auto item = made->getOrAdd<UIAlertItem>();
  std::erase_if(showing, [](auto& other) { return !other; });
  showing.push_back(item);
  if (delayTime <= 0) delayTime = 0.2f * float(showing.size());
  item->showTip(tip, delayTime, time, fromPos, toPos, endPos,
                whileAlive(this, [this](Ref<UIAlertItem> done, bool isHalf) {
                  std::erase(showing, done);
                  if (!isHalf) destroy(refTo(&done->object()));
                }));
  item->moveBelow(showing);
}
void UIManager::destroyTip(Ref<SceneObject> tip) {
  std::erase_if(showing, [&](auto& item) { return !item || tip == &item->object(); });
  destroy(tip);
}

UIManager::Interface* UIManager::interfaceInstance() {
  if (!implType) engine::Log::warning("You Must call <RegisterInterface> Before Get!");
  if (!uiInterface && implType) uiInterface = implType();
  return uiInterface.get();
}

}  // namespace game
