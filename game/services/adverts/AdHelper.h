// The server's advert configuration: asked for at the start, kept for starts without a network, and the pools and rules
// that it gives. And how often each unit and place has shown something today.
#pragma once
#include "game/services/adverts/AdDetail.h"

namespace game {

class AdHelper {
 public:
  RECORD(AdHelper, mAdReloadTimes, LoadADConfig, isPushItemHasPlayTimeToday, GetAdPlayedTimesToDayAtPosition)
  static inline int mAdReloadTimes = 0;  // requests so far
  static void LoadADConfig();
  static void ParseADConfig(const Json&);

  static std::string GetUniqueKey(const AdDetail&);  // under which today's shows of a unit are stored
  static int GetPushItemAlreadyPlayTimesToday(const AdDetail&);
  static void AddPushItemAlreadyPlayTimesToday(const AdDetail&);
  static bool isPushItemHasPlayTimeToday(const AdDetail&);  // some are left
  static int GetAdPlayedTimesToDayAtPosition(int position);
  static void AddAdPlayedTimesToDayAtPosition(int position);

 private:
  static void useConfig(std::string text);
  static void report(const std::string& message);
};

class PushDataManager {
 public:
  RECORD(PushDataManager, checkCanPlayToday, getPosStr, HasData)
  static inline std::map<int, AdCoverParam> mConvertParams;  // by position
  static inline AdPools mAdMap;                              // the best first, once sorted
  static inline std::map<AdType, std::string> mPosControl;   // where buttons may offer one: "all", "none", "3,5"

  static void addConvertItem(const AdCoverParam& p) { mConvertParams[p.position] = p; }
  static void addAdPoolDatas(AdType pool, const AdList& units, const std::string& positions);
  static void sort();
  static const AdCoverParam* findConvertParam(int position);
  static std::string getPosStr(AdType pool);
  static AdRef findAdDetail(AdType pool, const std::string& network, const std::string& unitId);
  static int findAdDetailIndex(AdType pool, const AdRef&);
  static bool checkCanPlayToday(int position, AdType pool);
  static bool HasData() { return !mAdMap.empty(); }
  static AdPools copyAds() { return mAdMap; }  // new lists of the same units
};

}  // namespace game
