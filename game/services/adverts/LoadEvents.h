// Receives messages from the device's advert service and payment service.
#pragma once
#include "game/common/utility/Listeners.h"
#include "game/services/adverts/AdDetail.h"

namespace game {

// An event that the advert service reports for an advert unit.
struct EventData {
  static EventData parse(const std::string& text);
  std::string outcome() const { return std::to_string(code) + "_" + message; }
  std::string channel, unit;  // name of the network, and ID of the unit
  AdType type = AdType::AD, poolType = AdType::AD;
  int code = 0;
  std::string message;
};

class LoadEvents final : public Component {
 public:
  COMPONENT(LoadEvents, Component, onLoadSuccess, onLoadFail, onStartShow, onClose, onPlaySuccess, onPlayFail)
  static constexpr const char* objectName = "__dynamic_event__";
  // `position` is where the advert unit was last shown, or 0 if it hasn't been shown since the program started.
  static inline Listeners<void(bool isLoaded, const EventData&)> LoadResultEvent;
  static inline Listeners<void(int position, const EventData&)> ShowEvent, CloseEvent;
  static inline Listeners<void(bool wasSeen, int position, const EventData&)> PlayResultEvent;

  void onLoadSuccess(std::string text) { LoadResultEvent.notify(true, EventData::parse(text)); }
  void onLoadFail(std::string text) { LoadResultEvent.notify(false, EventData::parse(text)); }
  void onStartShow(std::string text) { notify(ShowEvent, text); }
  void onClose(std::string text) { notify(CloseEvent, text); }
  void onPlaySuccess(std::string text) { notifyResult(true, text); }
  void onPlayFail(std::string text) { notifyResult(false, text); }

 private:
  static void notify(Listeners<void(int, const EventData&)>&, const std::string& text);
  static void notifyResult(bool wasSeen, const std::string& text);
};

// Handles the payment service's requests to show a video advert.
class ADChargeCallback final : public Component {
 public:
  COMPONENT(ADChargeCallback, Component, showAd)
  static Ref<ADChargeCallback> newInstance();  // returns the existing instance if there is one
  void showAd(std::string text);

 private:
  static inline Ref<ADChargeCallback> ins;
};

}  // namespace game
