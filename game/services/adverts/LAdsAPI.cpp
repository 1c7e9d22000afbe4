/*
 * The game's entry points to the advert module. InitSDK loads the stored data and then sets up the
 * timers, the event receiver and the configuration. The other functions check `closeAds` and
 * whether the program is playing, and pass the request on to __InternalHelper or PushDataManager.
 */
#include "game/services/adverts/LAdsAPI.h"

#include <cstdio>

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/data/Settings.h"
#include "engine/platform/JavaBridge.h"
#include "game/services/adverts/AdHelper.h"
#include "game/services/adverts/BannerController.h"
#include "game/services/adverts/DataHelper.h"
#include "game/services/adverts/Handler.h"
#include "game/services/adverts/InternalHelper.h"
#include "game/services/adverts/LoadEvents.h"
#include "game/services/adverts/LogHelper.h"

namespace game {

REGISTER(LAdsAPI)

void LAdsAPI::InitSDK() {
  LogHelper::logI("Init Ads Module");
  // The stored data is loaded even if adverts are closed; the steps after the check are skipped
  // then.
  DataHelper::load();
  if (closeAds) return;
  setLastStartDay(DateUtil::Now());
  Handler::Instance();
  __InternalHelper::init();
  ADChargeCallback::newInstance();
}

// ---- Showing -------------------------------------------------------------------------------------
AdStatus LAdsAPI::ShowAd(int position, CallBack_Void_B callback) {
  if (closeAds) return AdStatus::ERROR;
  // Without a running program no advert can be shown, so the caller is told that it was seen.
  if (!Program::isPlaying) {
    if (callback) callback(true);
    return AdStatus::READY;
  }
  // The sign of the position selects the type: -2 requests a video, 3 an interstitial.
  return __InternalHelper::showAd(position, position < 0 ? AdType::Video : AdType::AD, false, "", std::move(callback));
}
AdStatus LAdsAPI::ShowBanner(int position, const std::string& colour, bool bottom, CallBack_Void_B callback) {
  if (closeAds) return AdStatus::ERROR;
  // The callback is copied here, because the next call moves it. The controller needs its own copy
  // to repeat the request.
  BannerController::request(position, colour, bottom, callback);
  return __InternalHelper::showAd(position, AdType::Banner, bottom, colour, std::move(callback));
}
void LAdsAPI::ShowChargeVideo() {
  if (closeAds) return;
  __InternalHelper::showAd(-1, AdType::Video, false, "", [](bool wasSeen) {
    const std::string java = "com.pravk.adcharage.ui.ShowInfoDialog";
    // The dialog is optional: without its Java class, the result is ignored.
    if (JavaBridge::hasClass(java)) JavaBridge::callStatic(java, wasSeen ? "showSuccess" : "showError");
  });
}

// ---- Offering ------------------------------------------------------------------------------------
bool LAdsAPI::canPlayToday(int position, AdType pool) {
  if (closeAds) return false;
  return !Program::isPlaying || PushDataManager::checkCanPlayToday(position, pool);
}
bool LAdsAPI::checkCanShowEnter(AdType pool, int position) {
  // The daily limits are checked first, then the list of positions where this type may be offered.
  if (!canPlayToday(position, pool)) return false;
  return !Program::isPlaying || __InternalHelper::checkCanShowAdEnter(pool, position);
}

// ---- The day of the start ------------------------------------------------------------------------
static constexpr const char* lastStartDayKey = "firstEnterGameTime";
DateTime LAdsAPI::FirstInitTime() {
  int year = 0, month = 0, day = 0;
  // Reads the format written by setLastStartDay, so "2024-05-03" gives 2024, 5 and 3. Numbers that
  // can't be read stay 0.
  std::sscanf(Settings::getText(lastStartDayKey).c_str(), "%d-%d-%d", &year, &month, &day);
  auto date = DateUtil::At(year, month, day);
  // The earliest date stands for a missing or unusable day, and the current time replaces it.
  return date == DateUtil::earliest ? DateUtil::Now() : date;
}
void LAdsAPI::setLastStartDay(DateTime date) { Settings::setText(lastStartDayKey, DataHelper::GetDayKey(date)); }

}  // namespace game
