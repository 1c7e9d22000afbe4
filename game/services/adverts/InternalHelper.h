// Decides whether an advert shows now, and which; and tells the caller how it went.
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
  static bool checkCanShowAdEnter(AdType pool, int position);                // as the server wants it
  static int getPos(const std::string& network, const std::string& unitId);  // where it was last shown; 0 if never
  static std::string getAdDetailKey(const AdDetail&);
  static bool isPlaying(AdType pool) { return playStatusMap[pool]; }

  static bool VIP();  // one who is spared interstitials
  static void setVIP(bool);

 private:
  struct Outcome {
    AdStatus status;
    const char* tag;  // as the analytics know it
    AdRef unit;       // what shows
  };
  static Outcome decide(int position, AdType pool);
  static void play(int position, AdType pool, const AdRef&);
  static void reportRequest(int position, AdType pool, const Outcome&);
  static void onPlayResult(bool wasSeen, const EventData&);
  static void answer(const CallBack_Void_B& callback, bool wasSeen);

  static inline std::map<std::string, CallBack_Void_B> callMap;  // who waits for each unit's end
  static inline std::map<AdType, bool> playStatusMap;
  static inline std::map<AdType, int64_t> playResultLogMap;  // the second of each pool's last request
  static inline std::map<std::string, int> PosMap;
  static inline std::string lastSendAction;
};

}  // namespace game
