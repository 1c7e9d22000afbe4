// Keeps some units of each pool loaded, the most valuable first, so that a film can begin at once.
#pragma once
#include <set>

#include "game/common/utility/Listeners.h"
#include "game/services/adverts/AdDetail.h"

namespace game {

class AdTimer;
struct EventData;

class ILoader {  // which units to load next; and how it went with each
 public:
  virtual ~ILoader() = default;
  virtual AdList getNextLoadItems(AdType pool) = 0;
  virtual AdRef getNextReadyAd(AdType pool) = 0;
  virtual bool NeedCacheNext(AdType pool) = 0;   // does the pool want more?
  virtual bool CheckCanLoadAd(AdType pool) = 0;  // may any of its units be asked for now?
  virtual void printStatus(AdType pool) = 0;

  void addReady(AdType pool, const AdRef&);
  bool RemoveReady(AdType pool, const AdRef&);  // true if others are left
  void AddLoading(AdType pool, const AdRef&);
  void loadResult(bool isLoaded, AdType pool, const AdRef&);
  bool isInLoadings(AdType pool, const AdRef& unit) const { return isIn(Loadings, pool, unit); }
  bool isInFailList(AdType pool, const AdRef& unit) const { return isIn(Fails, pool, unit); }
  bool isInReadyList(AdType pool, const AdRef& unit) const { return isIn(Readys, pool, unit); }
  int getLoadFailTimes(const AdDetail&) const;  // in a row

 protected:
  const AdList& itemsOf(AdType pool);
  AdPools Readys, Loadings;
  AdPools Fails;  // of the last 30 seconds, one entry a failure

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
  bool checkIsFailTimeLimit(AdType pool, const AdDetail&) const;  // may it still be tried?
  bool checkCanLoad(AdType pool, const AdRef&) const;
};

class LoaderManager {
 public:
  RECORD(LoaderManager, startLoad, printStatus)
  static inline std::function<void(AdType, const AdRef&)> LoadAdEvent;  // before each unit that is asked for
  static inline CallBack_Void_S LogEvent;

  static void startInit();  // once the pools are known
  static void startLoad(AdType pool, const std::string& tag);
  static AdRef getReadyAd(AdType pool);  // or none
  static void removeReady(AdType pool, const AdRef& unit) { loader().RemoveReady(pool, unit); }
  static void printStatus(AdType pool) { loader().printStatus(pool); }
  static void notifyLog(const std::string& text);

 private:
  static ILoader& loader();
  static void awaitAnswer(AdType pool, const AdRef&);
  static void startLoadLater(AdType pool, const std::string& tag);
  static void onLoadResult(bool isLoaded, const EventData&);
  static void onClose(const EventData&);
  static inline std::unique_ptr<ILoader> _loader;
  static inline std::map<AdRef, std::shared_ptr<AdTimer>> loadTimeoutTimers;
  static inline std::multiset<AdType> waiting;  // pools that are tried again within a minute
};

}  // namespace game
