// Components that receive results from the device's services. A service sends its result as a message to the
// component's object, which it finds by name.
#pragma once
#include "game/common/Common.h"

namespace game {

// Receives a result that says whether the player has shared the game, and then destroys its object. Not used yet.
class OnShareResult final : public Component {
 public:
  COMPONENT(OnShareResult, Component, OnResult)
  CallBack_Void_B callback;
  void onCreate() override { object().keepOnLoad(); }
  void OnResult(std::string data);  // `data` is "1" if the player has shared the game
};

// Receives a string from a service. Pass the service the name of the object (`objectName()`) and the name of the
// function to call (`METHOD`).
class OnStringResult final : public Component {
 public:
  COMPONENT(OnStringResult, Component, autoDestroy, OnResult)
  static constexpr const char* METHOD = "OnResult";
  CallBack_Void_S callback;
  // If true, the first result destroys the object, or only this component if the object is named "SDKLinkUI".
  bool autoDestroy = true;
  void onCreate() override { object().keepOnLoad(); }
  // Creates the component on a new object.
  static Ref<OnStringResult> createCallback(const std::string& tag, CallBack_Void_S callback);
  void OnResult(std::string data);
};
using ServerLib_StringCallback = OnStringResult;
using ADStringCallback = OnStringResult;

}  // namespace game
