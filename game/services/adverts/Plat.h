// The device's advert service, which loads and shows adverts. It sends its events as messages to LoadEvents.
#pragma once
#include "game/services/adverts/AdDetail.h"

namespace game {

class IPlat {
 public:
  virtual ~IPlat() = default;
  virtual bool HasAdType(const std::string& network, AdType) = 0;
  virtual void ShowAd(int position, AdType pool, const AdDetail&) = 0;  // throws if the service fails
  virtual void GetAdConfig(CallBack_Void_S callback) = 0;               // may never call the callback
  virtual std::string GetDefaultAdConfig() = 0;
  virtual void LoadAd(AdType pool, const AdList&) = 0;
  virtual void setEventObjName(const std::string& name) = 0;  // sets the name of the object that receives the messages
  virtual void SendKVLog(const std::string& network, AdType, int position, const std::string& message,
                         const std::string& unit) = 0;
  virtual void SendFirebaseLog(const std::string& category, const std::string& action) = 0;
  virtual void SendFacebookLog(const std::string& event, const std::string& data) = 0;
  virtual bool CheckIsVIP() = 0;
  virtual void log(const std::string& message) = 0;

  static Json ToJson(AdType pool, const AdDetail&);  // describes an advert unit in the service's format
};

class PlatManager {
 public:
  // In China, a loaded advert is used up as soon as it is shown. Elsewhere, it is used up when its result arrives.
  // Banners can be shown again.
  static constexpr bool isCN = true;
  static IPlat& CurrentPlat();  // in authoring tools, returns a substitute without adverts
};

}  // namespace game
