/*
 * Keeps the arguments of the last banner request in static fields, so that each loaded banner can
 * repeat it through `LAdsAPI::ShowBanner`, which stores the same arguments here again before it
 * asks for an advert.
 */
#include "game/services/adverts/BannerController.h"

#include "game/services/adverts/LAdsAPI.h"

namespace game {

REGISTER(BannerController)

void BannerController::request(int position, const std::string& colour, bool atBottom, CallBack_Void_B callback) {
  mCurrentPosition = position;
  bgColor = colour;
  bottom = atBottom;
  mCallback = std::move(callback);
  isBannerShowRequest = true;
}
void BannerController::onBannerLoaded() {
  if (!isBannerShowRequest || !autoShowWhenLoaded) return;
  std::string colour = bgColor;  // copied, because `ShowBanner` assigns to `bgColor`
  LAdsAPI::ShowBanner(mCurrentPosition, colour, bottom, CallBack_Void_B(mCallback));
}

}  // namespace game
