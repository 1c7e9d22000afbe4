#include "game/screens/gear/WeaponUpgradePanel.h"

#include "engine/interface/Image.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"

namespace game {

REGISTER(WeaponUpgradePanel)

void WeaponUpgradePanel::Show(int weaponId) {
  auto screen = showScreen<WeaponUpgradePanel>(PanelNames::WeaponUpgradePanel, 200);
  if (!screen) return;
  screen->weaponId = weaponId;
  screen->CreateWeaponModel();
  screen->RefreshPage();
}
void WeaponUpgradePanel::RefreshPage() {
  int level = isOwned(weaponId) ? ItemManager::instance->GetItem(weaponId)->Level() : 0;
  for (int i = 0; i < int(stars.size()); ++i) stars[i]->colour = i < level ? Colour::white : Colour::grey;
}
void WeaponUpgradePanel::CreateWeaponModel() {
  UI_TransformExtension::DeleteAllChild(weaponPos);
  auto model = EquipManagerV2::instance->GetEquipModel(weaponId, weaponPos);
  if (model) UI_TransformExtension::SetRecursivelyLayer(model, Layer::UI);
}
void WeaponUpgradePanel::OnUpgradeMax() { RefreshPage(); }
void WeaponUpgradePanel::OnClose() {
  playClickSound();
  hidePanel(PanelNames::WeaponUpgradePanel);
}

}  // namespace game
