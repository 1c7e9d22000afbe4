// Receivers of single results that a device's service sends to an object by its name.
#pragma once
#include "game/common/Common.h"

namespace game {

class OnShareResult final : public Component {  // goes with its object once it knows
 public:
  COMPONENT(OnShareResult, Component, OnResult)
  CallBack_Void_B callback;
  void onCreate() override { object().keepOnLoad(); }
  void OnResult(std::string data);  // "1": shared
};

class OnStringResult final : public Component {  // of any service that is given its object's name to answer to
 public:
  COMPONENT(OnStringResult, Component, autoDestroy, OnResult)
  static constexpr const char* METHOD = "OnResult";
  CallBack_Void_S callback;
  bool autoDestroy = true;  // after the first answer
  void onCreate() override { object().keepOnLoad(); }
  static Ref<OnStringResult> createCallback(const std::string& tag,
                                            CallBack_Void_S callback);  // on an object of its own
  void OnResult(std::string data);
};
using ServerLib_StringCallback = OnStringResult;  // as the game centre calls it
using ADStringCallback = OnStringResult;          // and the advert service

}  // namespace game
