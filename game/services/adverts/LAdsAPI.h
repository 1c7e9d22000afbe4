// Shows adverts. Each place in the game that requests them has a number, its `position`. If this is negative, `ShowAd`
// shows a rewarded video, otherwise an interstitial. Screens call QBZSDKAssist instead of using this class directly.
#pragma once
#include "game/common/utility/DateUtil.h"
#include "game/services/adverts/AdDetail.h"

namespace game {

ENUM(AdStatus, VIP, NO_ADVANCE, RATE_SKIP, NO_CONFIG, NO_READY, ERROR, PLAYING, PALY_TIMES_LIMIT, READY)

class LAdsAPI {
 public:
  RECORD(LAdsAPI, closeAds, InitSDK, (ShowAd, overload<AdStatus(int)>),
         (ShowBanner, overload<AdStatus(int, const std::string&, bool)>), ShowChargeVideo, canPlayToday,
         checkCanShowEnter)
  static inline bool closeAds = false;  // disables all adverts
  static void InitSDK();                // called once, when the channel SDK starts (see QBZSDK.h)

  // Calls the callback with true if the advert was watched to the end, otherwise with false. If no advert can be shown,
  // the callback receives false before this function returns. If `closeAds` is true, the callback isn't called at all.
  static AdStatus ShowAd(int position, CallBack_Void_B callback);
  static AdStatus ShowAd(int position) { return ShowAd(position, nullptr); }
  static AdStatus ShowBanner(int position, const std::string& colour, bool bottom, CallBack_Void_B callback);
  static AdStatus ShowBanner(int position, const std::string& colour, bool bottom) {
    return ShowBanner(position, colour, bottom, nullptr);
  }
  static void ShowChargeVideo();  // shows a video that the payment service has requested, and reports the result

  static bool canPlayToday(int position, AdType pool);
  static bool checkCanShowEnter(AdType pool, int position);  // whether a button may offer an advert at `position`

  static DateTime FirstInitTime();  // the day on which the game was last started, despite the name
  static void setLastStartDay(DateTime);
};

}  // namespace game
