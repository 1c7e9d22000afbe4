#include "game/ui/framework/widgets/PlayerAssetUI.h"

#include "engine/interface/Label.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/screens/shop/StoreUI.h"
#include "game/ui/framework/MusicManager.h"

namespace game {

REGISTER(PlayerAssetUI)

static constexpr auto tag = ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG;

void PlayerAssetUI::onCreate() { GameEventDispatcher::addListener(tag, {this, &PlayerAssetUI::OnItemCountChange}); }
void PlayerAssetUI::onDestroy() { GameEventDispatcher::removeListener(tag, {this, &PlayerAssetUI::OnItemCountChange}); }
void PlayerAssetUI::OnItemCountChange(Ref<Object>, const GameEvent& event) {
  ItemID id = static_cast<const ItemCountChangeEvent&>(event).itemId;
  if (id == ItemID::Coin || id == ItemID::Diamond) Refresh();
}
void PlayerAssetUI::Refresh() {
  if (!ItemManager::instance) return;
  textCoin->text = std::to_string(ItemManager::instance->GetItem(ItemID::Coin)->Count());
  textDiamond->text = std::to_string(ItemManager::instance->GetItem(ItemID::Diamond)->Count());
}
void PlayerAssetUI::OnClickAdd() {
  if (MusicManager::instance) MusicManager::instance->PlayBtnClick();
  StoreUI::Show(0);
}

}  // namespace game
