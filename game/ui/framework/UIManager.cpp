#include "game/ui/framework/UIManager.h"

#include "engine/core/Log.h"
#include "engine/data/Templates.h"
#include "game/common/log/VelkarLog.h"

namespace game {

REGISTER(UIManager)

void UIManager::onCreate() { instance = this; }

void UIManager::ShowPanel(std::string panelName, int priority) {
  auto& panel = PanelsPool[panelName];
  if (!panel && hasTemplate("UI/" + panelName)) panel = spawn("UI/" + panelName, UIRoot ? UIRoot : &object());
  if (!panel) return;
  panel->setActive(true);
  panel->setLocalPosition({0, 0, float(-priority)});
  panel->send("GainFocus", Need::None);
}

void UIManager::HidePanel(std::string panelName, bool isDestroy) {
  auto panel = GetPanel(panelName);
  if (!panel) return engine::Log::warning("Can't HidePanel : " + panelName + " Because it not exist!");
  panel->send("LooseFocus", Need::None);
  panel->setActive(false);
  if (!isDestroy) return;
  PanelsPool.erase(panelName);
  destroy(panel);
}

Ref<SceneObject> UIManager::GetPanel(std::string panelName) {
  auto found = PanelsPool.find(panelName);
  return found == PanelsPool.end() ? nullptr : found->second;
}

void UIManager::showAlertTip(std::string text) { VelkarLog::Log(text); }

void UI_TransformExtension::DeleteAllChild(Ref<SceneObject> parent) {
  for (auto child : parent->children()) destroy(child);
}

}  // namespace game
