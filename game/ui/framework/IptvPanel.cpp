#include "game/ui/framework/IptvPanel.h"

#include "engine/interface/Button.h"
#include "game/ui/framework/IptvManager.h"

namespace game {

REGISTER(IptvPanel)

void IptvPanel::onEnable() {
  InventoryView::onEnable();
  if (IptvManager::Instance) IptvManager::Instance->InitButtons(this);
}
void IptvPanel::onDisable() {
  if (IptvManager::Instance) IptvManager::Instance->outPanel(this);
}

void IptvPanel::FindAllButtons() {
  buttonList.clear();
  AddMissingButtons();
}
void IptvPanel::AddMissingButtons() {
  for (auto& control : object().getAllInChildren<Control>(true)) {
    bool isForRemote = cast<Button>(control.get()) || cast<Toggle>(control.get());
    if (isForRemote && std::ranges::find(buttonList, control) == buttonList.end()) buttonList.push_back(control);
  }
}
void IptvPanel::selectDefaultButton() {
  auto remote = IptvManager::Instance;
  if (remote && remote->CurrentPanel == this) remote->RefreshButtonID();
}
bool IptvPanel::CheckButtonEnable(int index) const {
  if (index < 0 || index >= int(buttonList.size())) return false;
  auto& control = buttonList[size_t(index)];
  if (!control || !control->object().isActive() || !IptvManager::Instance) return false;
  if (!IptvManager::Instance->CheckUIComponentVisible(control->object().position())) return false;
  // The control is also available if another control in the list partly covers it, but not if it is behind a drawer.
  auto target = Pointers::findTapTarget(*control);
  if (std::ranges::find(buttonList, target) == buttonList.end()) return false;
  for (auto above = target->object().parent(); above; above = above->parent())
    if (above->get<Shield>() && !control->object().isSelfOrDescendantOf(*above)) return false;
  return true;
}

}  // namespace game
