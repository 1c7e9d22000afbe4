// Decides whether to show an advert, and which one, and passes the result on to the caller.
#pragma once
#include "game/services/adverts/AdDetail.h"
#include "game/services/adverts/LAdsAPI.h"

namespace game {

struct EventData;

class __InternalHelper {
 public:
  RECORD(__InternalHelper, getPos, checkCanShowAdEnter, isPlaying)
  static void init();
  static AdStatus showAd(int position, AdType pool, bool bottom, const std::string& colour, CallBack_Void_B callback);
  static bool checkCanShowAdEnter(AdType pool, int position);  // whether adverts may be offered at `position`
  // Returns the position where the advert unit was last shown; 0 if it hasn't been shown since the program started.
  static int getPos(const std::string& network, const std::string& unitId);
  static std::string getAdDetailKey(const AdDetail&);
  static bool isPlaying(AdType pool) { return playStatusMap[pool]; }

  static bool VIP();  // VIP players see no interstitials
  static void setVIP(bool);

 private:
  struct Outcome {
    AdStatus status;
    const char* tag;  // name of the status in analytics events
    AdRef unit;       // the advert unit to show, or null
  };
  static Outcome decide(int position, AdType pool);
  static void play(int position, AdType pool, const AdRef&);
  static void reportRequest(int position, AdType pool, const Outcome&);
  static void onPlayResult(bool wasSeen, const EventData&);
  static void notifyCaller(const CallBack_Void_B& callback, bool wasSeen);

  // The callbacks for the adverts that are being shown. The keys come from `getAdDetailKey`.
  static inline std::map<std::string, CallBack_Void_B> callMap;
  static inline std::map<AdType, bool> playStatusMap;
  static inline std::map<AdType, int64_t> playResultLogMap;  // time of the last request for each pool, in seconds
  static inline std::map<std::string, int> PosMap;           // position at which each advert unit was last shown
  static inline std::string lastSendAction;
};

}  // namespace game
