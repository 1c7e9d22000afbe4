#include "game/ui/framework/IptvPanel.h"

#include "engine/input/Input.h"
#include "engine/interface/Button.h"
#include "game/common/config/TablesEvent.h"
#include "game/ui/framework/IptvManager.h"
#include "game/ui/framework/Replies.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(IptvPanel)

void IptvPanel::onEnable() {
  InventoryView::onEnable();
  markAsJustShown();
  if (IptvManager::Instance) IptvManager::Instance->InitButtons(this);
}
void IptvPanel::onDisable() {
  if (IptvManager::Instance) IptvManager::Instance->outPanel(this);
}
void IptvPanel::markAsJustShown() { shownAt_ = Input::now(); }
bool IptvPanel::rejectsAccidentalTap() {
  auto panel = UIManager::instance ? UIManager::instance->GetTopVisiblePanel() : nullptr;
  auto screen = panel ? panel->get<IptvPanel>() : nullptr;
  if (!screen) return false;
  constexpr double reactionTime = 0.4;
  double noticedAt = std::max(screen->shownAt_, TablesEvent::publishedAt) + reactionTime;  // prices may have changed
  // The top screen may have been behind another one until now. But if that one was closed in this frame, it was
  // probably a dialog in which the player has confirmed the purchase.
  double closedAt = UIManager::instance->lastClosedAt();
  if (closedAt != Input::now()) noticedAt = std::max(noticedAt, closedAt);
  if (!Input::isTapStreakOlderThan(noticedAt)) return false;
  Replies::reportAccidentalTap();
  return true;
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
