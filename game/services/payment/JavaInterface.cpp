#include "game/services/payment/JavaInterface.h"

#include "engine/core/Text.h"
#include "game/common/log/Log.h"

namespace game {

REGISTER(JavaInterface)

void JavaInterface::onCreate() {
  object().keepOnLoad();
  self = this;
}

void JavaInterface::handleResult(std::string result) {
  constexpr int noResult = -1;
  int code = noResult;
  if (!readText(code, result)) code = noResult;
  Log::d("handleResult|||||||||||||||| : " + result + "__" + std::to_string(code));
  OnPayResultHandle.notify(code, -1, -1);
}
void JavaInterface::testSuccess(int) { object().send("handleResult", "1"); }

}  // namespace game
