// What the device's services send to the game about adverts, by messages to named objects.
#pragma once
#include "game/common/utility/Listeners.h"
#include "game/services/adverts/AdDetail.h"

namespace game {

struct EventData {  // of one unit
  static EventData parse(const std::string& text);
  std::string outcome() const { return std::to_string(code) + "_" + message; }
  std::string channel, unit;  // network and unit id
  AdType type = AdType::AD, poolType = AdType::AD;
  int code = 0;
  std::string message;
};

class LoadEvents final : public Component {
 public:
  COMPONENT(LoadEvents, Component, onLoadSuccess, onLoadFail, onStartShow, onClose, onPlaySuccess, onPlayFail)
  static constexpr const char* objectName = "__dynamic_event__";
  // The whole number is the position where the unit was last shown.
  static inline Listeners<void(bool isLoaded, const EventData&)> LoadResultEvent;
  static inline Listeners<void(int position, const EventData&)> ShowEvent, CloseEvent;
  static inline Listeners<void(bool wasSeen, int position, const EventData&)> PlayResultEvent;

  void onLoadSuccess(std::string text) { LoadResultEvent.tell(true, EventData::parse(text)); }
  void onLoadFail(std::string text) { LoadResultEvent.tell(false, EventData::parse(text)); }
  void onStartShow(std::string text) { tell(ShowEvent, text); }
  void onClose(std::string text) { tell(CloseEvent, text); }
  void onPlaySuccess(std::string text) { tellResult(true, text); }
  void onPlayFail(std::string text) { tellResult(false, text); }

 private:
  static void tell(Listeners<void(int, const EventData&)>&, const std::string& text);
  static void tellResult(bool wasSeen, const std::string& text);
};

class ADChargeCallback final : public Component {  // the payment service asks for a film
 public:
  COMPONENT(ADChargeCallback, Component, showAd)
  static Ref<ADChargeCallback> newInstance();  // or the one that stands
  void showAd(std::string text);

 private:
  static inline Ref<ADChargeCallback> ins;
};

}  // namespace game
