// Loads the advert configuration from the server. If the response is empty, the last known or the default configuration
// is used. Also counts how many adverts the player has watched today, for each advert unit and each place in the game.
#pragma once
#include "game/services/adverts/AdDetail.h"

namespace game {

class AdHelper {
 public:
  RECORD(AdHelper, mAdReloadTimes, LoadADConfig, isPushItemHasPlayTimeToday, GetAdPlayedTimesToDayAtPosition)
  static inline int mAdReloadTimes = 0;  // number of requests for the configuration so far; at most three
  static void LoadADConfig();
  static void ParseADConfig(const Json&);

  static std::string GetUniqueKey(const AdDetail&);  // key of the advert unit's counter for today
  static int GetPushItemAlreadyPlayTimesToday(const AdDetail&);
  static void AddPushItemAlreadyPlayTimesToday(const AdDetail&);
  static bool isPushItemHasPlayTimeToday(const AdDetail&);  // whether the unit is still below its daily limit
  static int GetAdPlayedTimesToDayAtPosition(int position);
  static void AddAdPlayedTimesToDayAtPosition(int position);

 private:
  static void applyConfig(std::string text);
  static void report(const std::string& message);
};

// Holds the advert units of each pool (see AdType) and the rules for each position (see AdCoverParam).
class PushDataManager {
 public:
  RECORD(PushDataManager, checkCanPlayToday, getPosStr, HasData)
  static inline std::map<int, AdCoverParam> mConvertParams;  // rules by position
  static inline AdPools mAdMap;                              // after `sort`, the most valuable units come first
  // For each type of advert, the positions whose buttons may offer it: "all", "none" or a list such as "-2,-5". An
  // empty string means all.
  static inline std::map<AdType, std::string> mPosControl;

  static void addConvertItem(const AdCoverParam& p) { mConvertParams[p.position] = p; }
  static void addAdPoolDatas(AdType pool, const AdList& units, const std::string& positions);
  static void sort();
  static const AdCoverParam* findConvertParam(int position);
  static std::string getPosStr(AdType pool);
  static AdRef findAdDetail(AdType pool, const std::string& network, const std::string& unitId);
  static int findAdDetailIndex(AdType pool, const AdRef&);
  static bool checkCanPlayToday(int position, AdType pool);
  static bool HasData() { return !mAdMap.empty(); }
  static AdPools copyAds() { return mAdMap; }  // copies the lists, but not the advert units
};

}  // namespace game
