#include "game/ui/framework/IptvPanel.h"

#include "engine/interface/Button.h"
#include "game/ui/framework/IptvManager.h"

namespace game {

REGISTER(IptvPanel)

void IptvPanel::onEnable() {
  if (IptvManager::Instance) IptvManager::Instance->InitButtons(this);
}
void IptvPanel::onDisable() {
  if (IptvManager::Instance) IptvManager::Instance->outPanel(this);
}

void IptvPanel::FindAllButtons() {
  buttonList = object().getAllInChildren<Control>(true);
  std::erase_if(buttonList, [](auto& c) { return !cast<Button>(c.get()) && !cast<Toggle>(c.get()); });
}
bool IptvPanel::CheckButtonEnable(int index) const {
  if (index < 0 || index >= int(buttonList.size())) return false;
  auto& control = buttonList[size_t(index)];
  return control && control->object().isActive() && IptvManager::Instance &&
         IptvManager::Instance->CheckUIComponentVisible(control->object().position());
}

}  // namespace game
