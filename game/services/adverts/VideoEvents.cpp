/*
 * Handles the show and result events to which LoaderManager::startInit subscribes it. Results go
 * to the statistics services, and adverts that were seen also raise the daily play counts and the
 * viewer's milestone counters, which are kept in DataHelper.
 */
#include "game/services/adverts/VideoEvents.h"

#include "game/services/adverts/AdHelper.h"
#include "game/services/adverts/DataHelper.h"
#include "game/services/adverts/LAdsAPI.h"
#include "game/services/adverts/LoadEvents.h"
#include "game/services/adverts/LoaderManager.h"
#include "game/services/adverts/Plat.h"

namespace game {

void VideoEvents::onShow(int position, const EventData& e) {
  PlatManager::CurrentPlat().SendKVLog(e.channel, e.poolType, position, getAdName(e.poolType), e.unit);
}
void VideoEvents::onPlayResult(bool wasSeen, int position, const EventData& e) {
  auto& plat = PlatManager::CurrentPlat();
  auto unit = PushDataManager::findAdDetail(e.poolType, e.channel, e.unit);
  // An advert that was watched but whose unit isn't found is reported as a failure and not
  // counted, as there is no unit to count it for.
  bool counts = wasSeen && unit;
  std::string event = getAdName(e.poolType) + (counts ? "PlaySuccess" : "PlayFail");
  plat.SendFirebaseLog(event, e.channel);
  plat.SendFirebaseLog(event + "_" + e.channel, "");
  plat.SendFacebookLog(event, e.channel);
  plat.SendKVLog(e.channel, e.poolType, position, counts ? "1" : e.outcome(), e.unit);
  if (counts) {
    checkIsVideoLiker(e.channel, e.poolType);
    AdHelper::AddAdPlayedTimesToDayAtPosition(position);
    AdHelper::AddPushItemAlreadyPlayTimesToday(*unit);
  }
  if (unit && !PlatManager::isCN && e.poolType != AdType::Banner) LoaderManager::removeReady(e.poolType, unit);
  LoaderManager::printStatus(e.poolType);
}

// ---- Frequent viewers ----------------------------------------------------------------------------
static int countUp(const std::string& key) {
  int count = DataHelper::GetInt(key) + 1;
  DataHelper::SetInt(key, count);
  return count;
}
static void reportOnce(const std::string& event, const std::string& mark) {
  if (DataHelper::GetInt(mark) == 1) return;
  DataHelper::SetInt(mark, 1);
  PlatManager::CurrentPlat().SendFirebaseLog(event, "");
  PlatManager::CurrentPlat().SendFacebookLog(event, "");
}
static void reportMilestones(const std::string& event, std::initializer_list<int> marks, int count) {
  // Tests for "at least" rather than "equal", so a mark that was passed unnoticed is still
  // reported later. With marks 3, 5, 7 and a count of 5, both 3 and 5 are tried, and reportOnce
  // drops those already sent.
  for (int mark : marks)
    if (auto name = event + std::to_string(mark); count >= mark) reportOnce(name, name);
}
static bool isFirstDay() { return DateUtil::Now() - LAdsAPI::FirstInitTime() <= std::chrono::hours(24); }

void VideoEvents::checkIsVideoLiker(const std::string& network, AdType pool) {
  if (pool != AdType::Video || !isFirstDay()) return;
  std::string lower = network;
  // The cast is needed because std::tolower has undefined behaviour for negative values, which a
  // plain char can hold.
  for (char& c : lower) c = char(std::tolower(uint8_t(c)));
  if (lower == "facebook") reportMilestones("VideoFirstDayFBCount_", {3, 5, 7}, countUp("fb_video_success_times__"));
  // Counts views from all networks, including those already counted for Facebook. The third view
  // sends VideoLike, and the seventh sends VideoFirstDayCount_7.
  int seen = countUp("video_success_times__");
  if (seen > 2) reportOnce("VideoLike", "__VideoLike__Send__");
  reportMilestones("VideoFirstDayCount_", {7, 10, 13}, seen);
}

}  // namespace game
