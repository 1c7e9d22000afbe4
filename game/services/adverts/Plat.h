// The advert service of the device: what it can show, loads and shows. It answers by the messages of LoadEvents.
#pragma once
#include "game/services/adverts/AdDetail.h"

namespace game {

class IPlat {
 public:
  virtual ~IPlat() = default;
  virtual bool HasAdType(const std::string& network, AdType) = 0;
  virtual void ShowAd(int position, AdType pool, const AdDetail&) = 0;  // throws if the service fails
  virtual void GetAdConfig(CallBack_Void_S callback) = 0;               // may never answer
  virtual std::string GetDefaultAdConfig() = 0;
  virtual void LoadAd(AdType pool, const AdList&) = 0;
  virtual void setEventObjName(const std::string& name) = 0;  // who receives its messages
  virtual void SendKVLog(const std::string& network, AdType, int position, const std::string& message,
                         const std::string& unit) = 0;
  virtual void SendFirebaseLog(const std::string& category, const std::string& action) = 0;
  virtual void SendFacebookLog(const std::string& event, const std::string& data) = 0;
  virtual bool CheckIsVIP() = 0;
  virtual void log(const std::string& message) = 0;

  static Json ToJson(AdType pool, const AdDetail&);  // a unit, as the service reads it
};

class PlatManager {
 public:
  // In this region a unit that is shown counts as used from then on; elsewhere once it was seen.
  static constexpr bool isCN = true;
  static IPlat& CurrentPlat();  // in edit mode one that has nothing
};

}  // namespace game
