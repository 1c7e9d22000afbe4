/*
 * Keeps the advert pools stocked by moving units between the loading, ready and failed lists.
 * startInit subscribes to the service's events and starts the first loads. After that, load
 * results, closed adverts, timeouts, scheduled retries and requests that find nothing ready lead
 * back to startLoad. It takes a batch from the loader, passes it to the platform and gives each
 * unit a one-minute timer, which onLoadResult stops. The lists belong to the single loader, while
 * the timers and pending retries belong to LoaderManager.
 */
#include "game/services/adverts/LoaderManager.h"

#include "engine/core/Text.h"
#include "engine/platform/Device.h"
#include "game/services/adverts/AdHelper.h"
#include "game/services/adverts/BannerController.h"
#include "game/services/adverts/DataHelper.h"
#include "game/services/adverts/Handler.h"
#include "game/services/adverts/LoadEvents.h"
#include "game/services/adverts/LogHelper.h"
#include "game/services/adverts/Plat.h"
#include "game/services/adverts/VideoEvents.h"

namespace game {

REGISTER(LoaderManager)

static constexpr const char* restrictedNetwork = "huaweiad";  // each advert unit of this network gets only two attempts

// ---- The state of the units ----------------------------------------------------------------------
static std::string unitKey(const AdDetail& unit) { return unit.mAdPlat + "_" + unit.mAdUnitID; }
static void removeOne(AdList& list, const AdRef& unit) {
  auto at = std::find(list.begin(), list.end(), unit);
  if (at != list.end()) list.erase(at);
}

const AdList& ILoader::unitsInPool(AdType pool) {
  // The pools are fetched on first use and then kept. An empty result is fetched again on the next
  // call, so a loader that was asked too early still gets its units.
  if (_items.empty()) _items = PushDataManager::copyAds();
  static const AdList none;
  auto found = _items.find(pool);
  return found == _items.end() ? none : found->second;
}
bool ILoader::isIn(const AdPools& pools, AdType pool, const AdRef& unit) {
  auto found = pools.find(pool);
  return found != pools.end() && std::find(found->second.begin(), found->second.end(), unit) != found->second.end();
}
int ILoader::getLoadFailTimes(const AdDetail& unit) const {
  auto found = LoadFailTimesMap.find(unitKey(unit));
  return found == LoadFailTimesMap.end() ? 0 : found->second;
}
void ILoader::addReady(AdType pool, const AdRef& unit) {
  if (!AdHelper::isPushItemHasPlayTimeToday(*unit) || isInReadyList(pool, unit)) return;
  auto& ready = Readys[pool];
  auto isBetter = [](auto& a, auto& b) { return a->mAdUnitECPM > b->mAdUnitECPM; };
  // The list is sorted by falling ECPM, so its front is the most valuable unit. Among equals, the
  // older one stays ahead: a new 5 added to 9, 5, 2 gives 9, 5, 5, 2 with the new one third.
  ready.insert(std::upper_bound(ready.begin(), ready.end(), unit, isBetter), unit);
}
bool ILoader::RemoveReady(AdType pool, const AdRef& unit) {
  removeOne(Readys[pool], unit);
  return !Readys[pool].empty();
}
void ILoader::AddLoading(AdType pool, const AdRef& unit) {
  if (!isInLoadings(pool, unit)) Loadings[pool].push_back(unit);
}
void ILoader::loadResult(bool isLoaded, AdType pool, const AdRef& unit) {
  if (!unit) return;
  removeOne(Loadings[pool], unit);
  if (isLoaded) {
    LoadFailTimesMap.erase(unitKey(*unit));
    removeOne(Fails[pool], unit);
    return;
  }
  if (Device::isOnline) ++LoadFailTimesMap[unitKey(*unit)];  // while offline, a failure isn't the unit's fault
  Fails[pool].push_back(unit);
  // Each failure has its own entry and its own timer, which removes one entry. A unit that fails
  // at 0 and at 10 seconds is therefore blocked until 40 seconds. The timer uses `this`, so the
  // loader must outlive it; LoaderManager never replaces its loader.
  GHandler::WaitForMillSeconds(30'000, [this, pool, unit] { removeOne(Fails[pool], unit); });
}

// ---- Choosing units ------------------------------------------------------------------------------
int Loader_ECPM::getBatchSize(AdType pool) { return DataHelper::GetInt("batchSize_" + std::to_string(int(pool)), 3); }
// Returns true while attempts are left. With a limit of 3, a unit with 2 failures may be tried
// again, but one with 3 may not. Only a successful load resets the count, so waiting doesn't help
// such a unit.
bool Loader_ECPM::checkIsFailTimeLimit(AdType pool, const AdDetail& unit) const {
  int maxCount =
      unit.mAdPlat == restrictedNetwork ? 2 : DataHelper::GetInt("retryTimes_" + std::to_string(int(pool)), 3);
  return getLoadFailTimes(unit) < maxCount;
}
bool Loader_ECPM::checkCanLoad(AdType pool, const AdRef& unit) const {
  if (pool != AdType::Banner && !AdHelper::isPushItemHasPlayTimeToday(*unit)) return false;
  // Leaving out units that are loading or ready prevents a second request for the same unit, and
  // leaving out recent failures gives the others a turn.
  if (isInFailList(pool, unit) || isInLoadings(pool, unit) || isInReadyList(pool, unit)) return false;
  return checkIsFailTimeLimit(pool, *unit);
}
// Takes units in the order of the pool's list, without sorting them. With a batch size of 3 and
// units A to E, where A is ready and C has just failed, the result is B, D, E. The size is checked
// after adding, so even a size of 0 yields one unit.
AdList Loader_ECPM::getNextLoadItems(AdType pool) {
  AdList next;
  int maxCount = getBatchSize(pool);
  for (auto& unit : unitsInPool(pool)) {
    if (!checkCanLoad(pool, unit)) continue;
    next.push_back(unit);
    if (int(next.size()) >= maxCount) break;
  }
  return next;
}
bool Loader_ECPM::CheckCanLoadAd(AdType pool) {
  auto& units = unitsInPool(pool);
  return std::any_of(units.begin(), units.end(), [&](auto& unit) { return checkCanLoad(pool, unit); });
}
bool Loader_ECPM::NeedCacheNext(AdType pool) {
  // A pool without units must not count as short, otherwise it would be retried every minute for
  // nothing.
  if (unitsInPool(pool).empty()) return false;
  constexpr size_t kept = 3;
  size_t count = Readys[pool].size() + Loadings[pool].size();
  // Units still loading count as stock: 2 ready and 1 loading are enough. This only decides
  // whether to load, and doesn't limit the batch, so a pool with 2 units can grow beyond 3.
  return count < (pool == AdType::OpenScreen || pool == AdType::Banner ? 1 : kept);
}
AdRef Loader_ECPM::getNextReadyAd(AdType pool) { return Readys[pool].empty() ? nullptr : Readys[pool].front(); }

void Loader_ECPM::printStatus(AdType pool) {
  if (!LogHelper::openLog && !LoaderManager::LogEvent) return;
  auto name = toString(pool);
  LoaderManager::notifyLog(">>>>>>>>>> 广告池 " + name + " 的当前状态开始 <<<<<<<<<<");
  if (unitsInPool(pool).empty()) LoaderManager::notifyLog("广告池 " + name + "没有广告配置数据");
  for (auto& unit : unitsInPool(pool)) {
    std::string line = "[" + unit->mAdPlat + ", " + unit->mAdUnitID + ", " + toString(unit->mAdUnitECPM) + "] ";
    line += isInReadyList(pool, unit)  ? "缓存成功"
            : isInLoadings(pool, unit) ? "缓存中"
                                       : "失败: " + std::to_string(getLoadFailTimes(*unit)) + ", 失败列表? " +
                                             (isInFailList(pool, unit) ? "True" : "False");
    LoaderManager::notifyLog(line);
  }
  if (Readys[pool].empty()) LoaderManager::notifyLog("广告池" + name + "没有加载好的广告位");
  LoaderManager::notifyLog(">>>>>>>>>> 广告池 " + name + " 的当前状态结束 <<<<<<<<<<");
}

// ---- Loading -------------------------------------------------------------------------------------
ILoader& LoaderManager::loader() {
  if (!_loader) _loader = std::make_unique<Loader_ECPM>();
  return *_loader;
}
void LoaderManager::notifyLog(const std::string& text) {
  if (LogEvent) LogEvent(text);
  LogHelper::logI(text);
}
void LoaderManager::startInit() {
  // The listeners must be in place before the first load starts, or early results would be lost.
  LoadEvents::LoadResultEvent.subscribe(onLoadResult);
  LoadEvents::PlayResultEvent.subscribe(VideoEvents::onPlayResult);
  LoadEvents::ShowEvent.subscribe(VideoEvents::onShow);
  LoadEvents::CloseEvent.subscribe([](int, const EventData& e) { onClose(e); });
  for (int pool = int(AdType::AD); pool <= int(AdType::FloatIcon); ++pool) startLoad(AdType(pool), "startInit");
}
void LoaderManager::startLoad(AdType pool, const std::string& tag) {
  notifyLog("[" + tag + "]开始加载广告池: " + toString(pool));
  if (!loader().NeedCacheNext(pool)) return;
  auto units = loader().getNextLoadItems(pool);
  if (units.empty()) {
    // If a retry is already scheduled, don't add another one. Otherwise a pool that stays short of adverts would
    // accumulate more and more retries.
    if (!scheduledRetries.count(pool)) scheduleRetry(pool, "startLoad > wait60 > no items");
    return;
  }
  if (LoadAdEvent)
    for (auto& unit : units) LoadAdEvent(pool, unit);
  PlatManager::CurrentPlat().LoadAd(pool, units);
  // This also puts the units on the loading list, so that the next startLoad doesn't choose them
  // again.
  for (auto& unit : units) startTimeout(pool, unit);
}
// The unit stays on the ready list until removeReady is called, so repeated calls can return the
// same one.
AdRef LoaderManager::getReadyAd(AdType pool) {
  auto unit = loader().getNextReadyAd(pool);
  // The next units are normally loaded when an advert is closed, but that event may never arrive.
  if (!unit) startLoad(pool, "getReadyAd > none");
  return unit;
}
void LoaderManager::scheduleRetry(AdType pool, const std::string& tag) {
  scheduledRetries.insert(pool);
  GHandler::WaitForMillSeconds(60'000, [pool, tag] {
    // Several retries can be pending for one pool, because onLoadResult schedules them without
    // checking. So only one entry is erased here; erasing by key would remove them all and leave
    // the next timer without an entry to find. It happens before startLoad, which could otherwise
    // not schedule the next retry.
    scheduledRetries.erase(scheduledRetries.find(pool));
    startLoad(pool, tag);
  });
}
void LoaderManager::startTimeout(AdType pool, const AdRef& unit) {
  loader().AddLoading(pool, unit);
  loadTimeoutTimers[unit] = GHandler::WaitForMillSeconds(60'000, [pool, unit] {
    notifyLog("[" + unit->mAdPlat + ", " + toString(unit->mAdUnitType) + ", " + unit->mAdUnitID +
              "] 加载超时， 尝试下一家加载");
    // The unit must leave the loading list and join the failed list before startLoad runs, so that
    // there is room for another unit and this one isn't chosen again.
    loader().loadResult(false, pool, unit);
    loadTimeoutTimers.erase(unit);
    startLoad(pool, "startLoad > wait60 > timeout");
  });
}

// ---- Events from the service ---------------------------------------------------------------------
static void reportFirstLoad(AdType pool, const AdRef& unit) {  // reports the first advert that a pool has ever loaded
  std::string key = getAdName(pool) + "_FirstHit";
  if (DataHelper::GetInt(key) != 0) return;
  PlatManager::CurrentPlat().SendFirebaseLog(key, std::to_string(PushDataManager::findAdDetailIndex(pool, unit)));
  DataHelper::SetInt(key, 1);
}
void LoaderManager::onLoadResult(bool isLoaded, const EventData& e) {
  auto pool = e.poolType;
  auto& plat = PlatManager::CurrentPlat();
  auto unit = PushDataManager::findAdDetail(pool, e.channel, e.unit);
  if (isLoaded && unit) {
    loader().addReady(pool, unit);
    reportFirstLoad(pool, unit);
    if (pool == AdType::Banner)
      BannerController::onBannerLoaded();
    else
      plat.SendKVLog(e.channel, pool, 0, "loaded", e.unit);
  } else {
    plat.SendKVLog(e.channel, pool, 0, e.outcome(), e.unit);
  }
  // If the timer kept running, it would later record a failure for a unit that has already
  // answered. There is no timer if the answer comes after the timeout.
  if (auto timer = loadTimeoutTimers.find(unit); timer != loadTimeoutTimers.end()) {
    timer->second->stop();
    loadTimeoutTimers.erase(timer);
  }
  // This must precede NeedCacheNext, because a loaded unit is on both lists until now. With A
  // ready and B just loaded, the count would be 3 instead of 2, and the pool would seem full.
  loader().loadResult(isLoaded, pool, unit);
  if (pool != AdType::OpenScreen && loader().NeedCacheNext(pool)) {
    if (loader().CheckCanLoadAd(pool))
      startLoad(pool, "startInit > loadCB > NeedCacheNext > CheckCanLoadAd");
    else if (e.channel == restrictedNetwork)
      startLoad(pool, "startInit > loadCB > huaweiad");
    else
      scheduleRetry(pool, "startInit > loadCB > wait60");
  }
  printStatus(pool);
}
void LoaderManager::onClose(const EventData& e) {
  if (e.poolType != AdType::OpenScreen && loader().NeedCacheNext(e.poolType))
    startLoad(e.poolType, "startInit > CloseEvent NeedCacheNext");
}

}  // namespace game
