#include "game/services/channel/ResultReceivers.h"

#include <utility>

#include "engine/data/Json.h"
#include "game/services/channel/SDKLinkUI.h"

namespace game {

REGISTER(OnShareResult)
REGISTER(OnStringResult)

void OnShareResult::OnResult(std::string data) {
  if (callback) callback(Json(data).toInt() == 1);
  destroy(refTo(&object()));
}

Ref<OnStringResult> OnStringResult::createCallback(const std::string& tag, CallBack_Void_S callback) {
  static int count = 0;  // makes the object's name unique, because the service uses it as an address
  auto result = SceneObject::create(tag + "_Result_Callback_" + std::to_string(++count))->add<OnStringResult>();
  result->callback = std::move(callback);
  return result;
}
void OnStringResult::OnResult(std::string data) {
  // If `autoDestroy` is true, only the first result is passed on.
  auto call = autoDestroy ? std::exchange(callback, nullptr) : callback;
  if (autoDestroy) {
    bool servesOthers = objectName().find(SDKLinkUI::objectName) != std::string_view::npos;
    servesOthers ? destroy(refTo(this)) : destroy(refTo(&object()));
  }
  if (call) call(data);
}

}  // namespace game
