#include "game/ui/framework/IptvPanel.h"

#include "engine/interface/Button.h"
#include "game/ui/framework/IptvManager.h"

namespace game {

REGISTER(IptvPanel)

void IptvPanel::onEnable() {
  InventoryView::onEnable();
  shownAt_ = Time::realNow;
  if (IptvManager::Instance) IptvManager::Instance->InitButtons(this);
}
void IptvPanel::onDisable() {
  if (IptvManager::Instance) IptvManager::Instance->outPanel(this);
}

void IptvPanel::FindAllButtons() {
  buttonList.clear();
  FindOtherButtons();
}
void IptvPanel::FindOtherButtons() {
  for (auto& control : object().getAllInChildren<Control>(true)) {
    bool isForRemote = cast<Button>(control.get()) || cast<Toggle>(control.get());
    if (isForRemote && std::ranges::find(buttonList, control) == buttonList.end()) buttonList.push_back(control);
  }
}
bool IptvPanel::CheckButtonEnable(int index) const {
  if (index < 0 || index >= int(buttonList.size())) return false;
  auto& control = buttonList[size_t(index)];
  if (!control || !control->object().isActive() || !IptvManager::Instance) return false;
  if (!IptvManager::Instance->CheckUIComponentVisible(control->object().position())) return false;
  return std::ranges::find(buttonList, Pointers::under(*control)) != buttonList.end();  // neighbours may overlap
}

}  // namespace game
