// Receives responses from the payment service and passes them on to the listeners of `OnPayResultHandle`.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/common/utility/Listeners.h"

namespace game {

class JavaInterface final : public Component {
 public:
  COMPONENT(JavaInterface, Component, handleResult, testSuccess)
  static constexpr const char* objectName = "PaySDK";
  static inline Ref<JavaInterface> self;
  static inline Listeners<void(int resultCode, int charId, int price)> OnPayResultHandle;
  void onCreate() override;

  void handleResult(std::string result);  // called by the service; `result` is a PaymentResultCode, such as "1"
  void testSuccess(int chargeId);
};

}  // namespace game
