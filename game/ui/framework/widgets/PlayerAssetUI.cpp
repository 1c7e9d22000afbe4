#include "game/ui/framework/widgets/PlayerAssetUI.h"

#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(PlayerAssetUI)

void PlayerAssetUI::onEnable() {
  InventoryView::onEnable();
  Refresh();
}
void PlayerAssetUI::onInventoryChange(int itemId) {
  if (itemId == int(ItemID::Coin) || itemId == int(ItemID::Diamond)) Refresh();
}
void PlayerAssetUI::Refresh() {
  if (!ItemManager::instance) return;
  textCoin->text = std::to_string(ItemManager::instance->GetItem(ItemID::Coin)->Count());
  textDiamond->text = std::to_string(ItemManager::instance->GetItem(ItemID::Diamond)->Count());
}
void PlayerAssetUI::OnClickAdd() {
  if (MusicManager::instance) MusicManager::instance->PlayBtnClick();
  openStore(0);
}

}  // namespace game
