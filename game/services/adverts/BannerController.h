// Remembers the last request for a banner and repeats it each time a banner is loaded. At present, the game doesn't
// request any banners.
#pragma once
#include "game/services/adverts/AdDetail.h"

namespace game {

class BannerController {
 public:
  RECORD(BannerController, isBannerShowRequest, autoShowWhenLoaded, mCurrentPosition, bgColor, bottom)
  static inline bool isBannerShowRequest = false, autoShowWhenLoaded = true;
  static inline AdRef mCurrentBannerItem;
  static inline int mCurrentPosition = 0;
  static inline std::string bgColor;
  static inline bool bottom = false;
  static inline CallBack_Void_B mCallback;

  static void request(int position, const std::string& colour, bool atBottom, CallBack_Void_B callback);
  static void doCheckReplace(const AdRef& unit) { mCurrentBannerItem = unit; }
  static void onBannerLoaded();
};

}  // namespace game
