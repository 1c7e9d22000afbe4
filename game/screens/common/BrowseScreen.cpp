#include "game/screens/common/BrowseScreen.h"

#include "engine/interface/Image.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemID.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/widgets/UIInputManager.h"

namespace game {

REGISTER(BrowseScreen)

void BrowseScreen::onCreate() {
  object().getOrAdd<PageSwipe>();
  GameEventDispatcher::addListener(UISliderEvent::EvtTag, {this, &BrowseScreen::OnSliderListener});
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &BrowseScreen::onItemCountEvent});
  GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, {this, &BrowseScreen::onItemUpgradeEvent});
}
void BrowseScreen::onEnable() {
  IptvPanel::onEnable();
  auto swipes = UIManager::instance ? UIManager::instance->get<UIInputManager>() : nullptr;
  if (swipes) swipes->setEnabled(true);
}
void BrowseScreen::onDisable() {
  IptvPanel::onDisable();
  isClick = false;  // `allowPageChanges` won't do this, because hiding the screen stops its routines
}

// ---- Pages ---------------------------------------------------------------------------------------
void BrowseScreen::turn(int step) {
  playClickSound();
  if (isClick || !object().isActive()) return;
  showPage(step > 0 ? pages().next(page()) : pages().previous(page()));
}
bool BrowseScreen::ownsItemOnPage(int page) const { return isOwned(page); }
void BrowseScreen::RefreshNodels() {
  auto [first, count] = pages();
  for (int i = 0; i < int(Nodes.size()); ++i) {
    int shown = first + i;
    Nodes[i]->object().setActive(i < count);
    Nodes[i]->sprite = shown == page()         ? "xuanren_yuanquan3"
                       : ownsItemOnPage(shown) ? "xuanren_yuanquan2"
                                               : "xuanren_yuanquan1";
  }
}
void BrowseScreen::blockPageChanges() {
  stopRoutine("allowPageChanges");
  isClick = true;
  startRoutine(allowPageChanges());
}
Routine BrowseScreen::allowPageChanges() {
  co_await realSeconds(entranceDuration);
  isClick = false;
}

// ---- Events --------------------------------------------------------------------------------------
void BrowseScreen::OnSliderListener(Ref<Object>, const GameEvent& event) {
  if (!object().isActive() || !isOnTop(*this)) return;
  static_cast<const UISliderEvent&>(event).isRight ? OnNextClick() : OnPreClick();
}
void BrowseScreen::onItemCountEvent(Ref<Object>, const GameEvent& event) {
  OnItemCountChange(int(static_cast<const ItemCountChangeEvent&>(event).itemId));
}
void BrowseScreen::onItemUpgradeEvent(Ref<Object>, const GameEvent& event) {
  OnItemUpgrade(int(static_cast<const ItemUpgradeEvent&>(event).itemId));
}
void BrowseScreen::OnItemCountChange(int itemId) {
  if (itemId == int(ItemID::Coin) || itemId == int(ItemID::Diamond)) RefreshCurrency();
}
void BrowseScreen::RefreshCurrency() { showBalance(coinText, diamondText); }

}  // namespace game
