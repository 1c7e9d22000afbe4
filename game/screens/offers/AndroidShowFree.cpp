#include "game/screens/offers/AndroidShowFree.h"

#include "game/ui/bridge/DataController.h"

namespace game {

REGISTER(AndroidShowFree)

Routine AndroidShowFree::WaitShowFree() {
  co_await seconds(0.5f);
  if (ShowObj) ShowObj->setActive(!DataController::IsIos && QBZSDKAssist::isAdsOpen(int(videoPos)));
}

}  // namespace game
