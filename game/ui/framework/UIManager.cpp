#include "game/ui/framework/UIManager.h"

#include "engine/core/Log.h"
#include "engine/data/Templates.h"
#include "game/common/log/VelkarLog.h"

namespace game {

REGISTER(UIManager)

void UIManager::onCreate() { instance = this; }

void UIManager::ShowPanel(std::string panelName, int priority) {
  if (auto top = GetTopPanel(); top && top->isActiveSelf()) top->send("LooseFocus", Need::None);
  auto& panel = PanelsPool[panelName];
  if (!panel && hasTemplate("UI/" + panelName)) panel = spawn("UI/" + panelName, UIRoot ? UIRoot : &object());
  if (!panel) return;
  panel->setActive(true);
  panel->setLocalPosition({0, 0, float(-priority)});
  panel->setSiblingIndex(panel->parent()->childCount() - 1);
  if (std::find(showUIList.begin(), showUIList.end(), panel) == showUIList.end()) showUIList.push_back(panel);
  panel->send("GainFocus", Need::None);
}

void UIManager::HidePanel(std::string panelName, bool isDestroy) {
  auto panel = GetPanel(panelName), top = GetTopPanel();
  if (!panel) return Log::warning("Can't HidePanel : " + panelName + " Because it not exist!");
  std::erase(showUIList, panel);
  panel->send("LooseFocus", Need::None);
  panel->setActive(false);
  if (isDestroy) {
    PanelsPool.erase(panelName);
    destroy(panel);
  }
  if (auto next = GetTopPanel(); next && next != top && next->isActiveSelf()) next->send("GainFocus", Need::None);
}

Ref<SceneObject> UIManager::GetPanel(std::string panelName) {
  auto found = PanelsPool.find(panelName);
  return found == PanelsPool.end() ? nullptr : found->second;
}

Ref<SceneObject> UIManager::GetTopPanel() {
  while (!showUIList.empty() && !showUIList.back()) showUIList.pop_back();  // destroyed by others
  return showUIList.empty() ? nullptr : showUIList.back();
}

void UIManager::showAlertTip(std::string text) { VelkarLog::Log(text); }

}  // namespace game
