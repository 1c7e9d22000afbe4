#include "game/ui/framework/InventoryView.h"

#include "game/common/gamedata/GameEventDispatcher.h"

namespace game {

REGISTER(InventoryView)

void InventoryView::onEnable() {
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &InventoryView::onCountChange});
  GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, {this, &InventoryView::onLevelChange});
}
void InventoryView::notify(ItemID item) {
  if (object().isActive()) onInventoryChange(int(item));
}
void InventoryView::onCountChange(Ref<Object>, const GameEvent& event) {
  notify(static_cast<const ItemCountChangeEvent&>(event).itemId);
}
void InventoryView::onLevelChange(Ref<Object>, const GameEvent& event) {
  notify(static_cast<const ItemUpgradeEvent&>(event).itemId);
}

}  // namespace game
