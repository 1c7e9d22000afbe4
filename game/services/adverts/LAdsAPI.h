// Adverts. Below 0 a position in the game asks for a rewarded video, from 0 on for an interstitial. Screens ask by
// QBZSDKAssist; this is what the channel's SDK calls.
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
  static inline bool closeAds = false;  // no adverts at all
  static void InitSDK();                // once, at the program's start

  // The callback hears whether it was seen to its end: at once if none is shown, else when it is over.
  static AdStatus ShowAd(int position, CallBack_Void_B callback);
  static AdStatus ShowAd(int position) { return ShowAd(position, nullptr); }
  static AdStatus ShowBanner(int position, const std::string& colour, bool bottom, CallBack_Void_B callback);
  static AdStatus ShowBanner(int position, const std::string& colour, bool bottom) {
    return ShowBanner(position, colour, bottom, nullptr);
  }
  static void ShowChargeVideo();  // asked for by the payment service, which is told how it went

  static bool canPlayToday(int position, AdType pool);
  static bool checkCanShowEnter(AdType pool, int position);  // may a button offer one there?

  static DateTime FirstInitTime();  // the day of the last start
  static void setFirstInitTime(DateTime);
};

}  // namespace game
