// Keeps a few adverts from each pool loaded, so that they can be shown without delay. The most valuable ones are
// loaded first.
#pragma once
#include <set>

#include "game/common/utility/Listeners.h"
#include "game/services/adverts/AdDetail.h"

namespace game {

class AdTimer;
struct EventData;

// Chooses the advert units to load, and keeps track of which ones are loading, are ready or have failed.
class ILoader {
 public:
  virtual ~ILoader() = default;
  virtual AdList getNextLoadItems(AdType pool) = 0;
  virtual AdRef getNextReadyAd(AdType pool) = 0;
  virtual bool NeedCacheNext(AdType pool) = 0;   // whether more units should be loaded
  virtual bool CheckCanLoadAd(AdType pool) = 0;  // whether any unit of the pool can be loaded now
  virtual void printStatus(AdType pool) = 0;

  void addReady(AdType pool, const AdRef&);
  bool RemoveReady(AdType pool, const AdRef&);  // removes a unit; returns true if other units are still ready
  void AddLoading(AdType pool, const AdRef&);
  void loadResult(bool isLoaded, AdType pool, const AdRef&);
  bool isInLoadings(AdType pool, const AdRef& unit) const { return isIn(Loadings, pool, unit); }
  bool isInFailList(AdType pool, const AdRef& unit) const { return isIn(Fails, pool, unit); }
  bool isInReadyList(AdType pool, const AdRef& unit) const { return isIn(Readys, pool, unit); }
  int getLoadFailTimes(const AdDetail&) const;  // number of consecutive failures

 protected:
  const AdList& unitsInPool(AdType pool);
  AdPools Readys, Loadings;
  AdPools Fails;  // advert units that failed to load in the last 30 seconds

 private:
  static bool isIn(const AdPools&, AdType pool, const AdRef&);
  AdPools _items;
  std::map<std::string, int> LoadFailTimesMap;
};

class Loader_ECPM final : public ILoader {
 public:
  AdList getNextLoadItems(AdType pool) override;
  AdRef getNextReadyAd(AdType pool) override;
  bool NeedCacheNext(AdType pool) override;
  bool CheckCanLoadAd(AdType pool) override;
  void printStatus(AdType pool) override;

 private:
  static int getBatchSize(AdType pool);
  bool checkIsFailTimeLimit(AdType pool, const AdDetail&) const;  // whether the advert unit may be tried again
  bool checkCanLoad(AdType pool, const AdRef&) const;
};

class LoaderManager {
 public:
  RECORD(LoaderManager, startLoad, printStatus)
  static inline std::function<void(AdType, const AdRef&)> LoadAdEvent;  // called before an advert unit starts loading
  static inline CallBack_Void_S LogEvent;

  static void startInit();  // called when the configuration has been loaded
  static void startLoad(AdType pool, const std::string& tag);
  static AdRef getReadyAd(AdType pool);  // null if no unit is ready
  static void removeReady(AdType pool, const AdRef& unit) { loader().RemoveReady(pool, unit); }
  static void printStatus(AdType pool) { loader().printStatus(pool); }
  static void notifyLog(const std::string& text);

 private:
  static ILoader& loader();
  static void startTimeout(AdType pool, const AdRef&);
  static void scheduleRetry(AdType pool, const std::string& tag);
  static void onLoadResult(bool isLoaded, const EventData&);
  static void onClose(const EventData&);
  static inline std::unique_ptr<ILoader> _loader;
  static inline std::map<AdRef, std::shared_ptr<AdTimer>> loadTimeoutTimers;
  static inline std::multiset<AdType> scheduledRetries;  // pools whose loading will be retried within a minute
};

}  // namespace game
