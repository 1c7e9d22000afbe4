/*
 * Handles a request for an advert from the decision to the result. `showAd` asks `decide` for a
 * unit, stores the caller's callback in `callMap`, shows the unit with `play` and reports the
 * outcome. The result arrives later as a PlayResultEvent, and onPlayResult uses the unit's key to
 * find the callback that is waiting for it. A refused or failed request is answered with false at
 * once.
 */
#include "game/services/adverts/InternalHelper.h"

#include "engine/core/Log.h"
#include "engine/core/Program.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/data/Settings.h"
#include "game/services/adverts/AdHelper.h"
#include "game/services/adverts/BannerController.h"
#include "game/services/adverts/DataHelper.h"
#include "game/services/adverts/Handler.h"
#include "game/services/adverts/LoadEvents.h"
#include "game/services/adverts/LoaderManager.h"
#include "game/services/adverts/Plat.h"

namespace game {

REGISTER(__InternalHelper)

// ---- Start ---------------------------------------------------------------------------------------
static constexpr const char* vipKey = "__ad_vip__";
bool __InternalHelper::VIP() { return Settings::getInt(vipKey) == 1; }
void __InternalHelper::setVIP(bool isVip) { Settings::setInt(vipKey, isVip); }
void __InternalHelper::init() {
  // Subscribe before LoaderManager does, so that the caller of `showAd` gets the result before the advert is counted.
  LoadEvents::PlayResultEvent.subscribe([](bool wasSeen, int, const EventData& e) { onPlayResult(wasSeen, e); });
  // While the program isn't playing, there is no receiver for events and no configuration is
  // requested.
  if (!Program::isPlaying) return;
  auto receiver = SceneObject::create(LoadEvents::objectName);
  receiver->keepOnLoad();
  receiver->add<LoadEvents>();
  auto& plat = PlatManager::CurrentPlat();
  // The receiver exists and the platform knows its name before the configuration is requested,
  // since that can start the loading of adverts and thus their events.
  plat.setEventObjName(LoadEvents::objectName);
  AdHelper::LoadADConfig();

  constexpr const char* vipCheckedKey = "__vip__fix__";  // the VIP status is queried once per installation
  if (DataHelper::GetInt(vipCheckedKey) != 0) return;
  setVIP(plat.CheckIsVIP());
  DataHelper::SetInt(vipCheckedKey, 1);
}

// ---- The decision --------------------------------------------------------------------------------
AdStatus __InternalHelper::showAd(int position, AdType pool, bool bottom, const std::string& colour,
                                  CallBack_Void_B callback) {
  Outcome outcome{AdStatus::ERROR, "error", nullptr};
  std::string waiting;
  try {
    outcome = decide(position, pool);
    if (auto unit = outcome.unit) {
      waiting = getAdDetailKey(*unit);
      // Stored before `play`, so that the callback is found even if the result arrives while the
      // advert is being started. It is a copy, because a failure below still needs the original.
      callMap[waiting] = callback;
      // The unit is shared with its pool, so these values stay until the next request overwrites
      // them.
      unit->bottom = bottom, unit->bgColor = colour;
      play(position, pool, unit);
    }
  } catch (...) {
    Log::exception("showing an advert");
    // The caller is told about the failure below, so a late event must not find the callback and
    // call it again.
    callMap.erase(waiting);
    outcome = {AdStatus::ERROR, "error", nullptr};
  }
  if (!outcome.unit) notifyCaller(callback, false);
  reportRequest(position, pool, outcome);
  return outcome.status;
}
__InternalHelper::Outcome __InternalHelper::decide(int position, AdType pool) {
  // The first check that fails determines the status. Positions without rules are refused for
  // interstitials, while other types have no limit for the position then.
  if (!PushDataManager::HasData()) return {AdStatus::NO_CONFIG, "no_data", nullptr};
  if (isPlaying(pool)) return {AdStatus::PLAYING, "playing", nullptr};
  auto* rules = PushDataManager::findConvertParam(position);
  if (rules && AdHelper::GetAdPlayedTimesToDayAtPosition(position) > rules->maxPlayTimeOneDay)
    return {AdStatus::PALY_TIMES_LIMIT, "limit", nullptr};
  if (pool == AdType::AD) {
    if (VIP()) return {AdStatus::VIP, "vip", nullptr};
    if (!rules) return {AdStatus::NO_ADVANCE, "no_advance", nullptr};
    // With a rate of 30, a draw of 30 passes and 31 is refused.
    if (Random::range(1, 101) > rules->mPushRate) return {AdStatus::RATE_SKIP, "no_rate", nullptr};
  }
  // Comes last, so that a unit is requested only if the rules allow it to be shown.
  auto unit = LoaderManager::getReadyAd(pool);
  if (!unit) return {AdStatus::NO_READY, "no_ready", nullptr};
  return {AdStatus::PLAYING, "play", unit};
}
void __InternalHelper::play(int position, AdType pool, const AdRef& unit) {
  // The key must have the same form as in `getPos`.
  PosMap[unit->mAdPlat + "_" + unit->mAdUnitID] = position;
  if (pool == AdType::Banner) BannerController::doCheckReplace(unit);
  PlatManager::CurrentPlat().ShowAd(position, pool, *unit);
  if (PlatManager::isCN && pool != AdType::Banner) LoaderManager::removeReady(pool, unit);
  // The pool counts as playing for three seconds, whether or not a result arrives. This refuses
  // repeated requests, such as a second tap, while the advert is opening.
  playStatusMap[pool] = true;
  GHandler::WaitForMillSeconds(3000, [pool] { playStatusMap[pool] = false; });
}
void __InternalHelper::reportRequest(int position, AdType pool, const Outcome& outcome) {
  auto& plat = PlatManager::CurrentPlat();
  std::string event = getAdName(pool) + "Request", tag = outcome.tag;
  plat.SendFacebookLog(event, tag);
  plat.SendFirebaseLog(event, tag);
  auto now = int64_t(Time::realNow);
  // For example, if the last reported tag was "no_ready" and this pool was last requested at
  // second 99, a request at 100 is a repetition, but one at 101 isn't. The time is updated for
  // unreported requests too, so a steady stream of them stays unreported. Facebook and Firebase
  // receive the event in any case.
  bool isRepeated = (lastSendAction == "playing" || lastSendAction == "no_ready") && now - playResultLogMap[pool] <= 1;
  playResultLogMap[pool] = now;
  if (tag == "no_data" || tag == "no_advance" || isRepeated) return;
  lastSendAction = tag;
  plat.SendKVLog(outcome.unit ? outcome.unit->mAdPlat : "", pool, position, event, tag);
}

// ---- Result --------------------------------------------------------------------------------------
void __InternalHelper::onPlayResult(bool wasSeen, const EventData& e) {
  auto unit = PushDataManager::findAdDetail(e.poolType, e.channel, e.unit);
  if (!unit) return;
  // `extract` removes the callback before it is called. A second event for the same advert
  // therefore finds nothing, and the callback can itself request this unit again.
  if (auto waiting = callMap.extract(getAdDetailKey(*unit))) notifyCaller(waiting.mapped(), wasSeen);
}
void __InternalHelper::notifyCaller(const CallBack_Void_B& callback, bool wasSeen) {
  // An exception in the caller's code must not keep `showAd` from reporting the request.
  try {
    if (callback) callback(wasSeen);
  } catch (...) { Log::exception("handling the result of an advert"); }
}

// ---- Queries -------------------------------------------------------------------------------------
bool __InternalHelper::checkCanShowAdEnter(AdType pool, int position) {
  std::string positions = PushDataManager::getPosStr(pool);
  if (positions.empty() || positions == "all") return true;
  if (positions == "none") return false;
  // With "-2,-5", position -5 is accepted and -3 is refused.
  for (auto& piece : splitText(positions, ',')) {
    int listed = 0;
    if (!readText(listed, piece)) listed = 0;
    if (listed == position) return true;
  }
  return false;
}
int __InternalHelper::getPos(const std::string& network, const std::string& unitId) {
  auto found = PosMap.find(network + "_" + unitId);
  return found == PosMap.end() ? 0 : found->second;
}
std::string __InternalHelper::getAdDetailKey(const AdDetail& unit) {
  // Unlike the keys of `PosMap`, this one includes the type, so units of different types with the
  // same ID don't share a callback.
  return unit.mAdPlat + "_" + toString(unit.mAdUnitType) + "_" + unit.mAdUnitID;
}

}  // namespace game
