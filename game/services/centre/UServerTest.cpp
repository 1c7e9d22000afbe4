/*
 * Builds test requests on the desktop and posts them in a routine that runs beside the game.
 * `getFromServer` puts the common identification fields before the caller's own, `address` selects
 * the server, and `postForm` waits for the response and hands it to the callback.
 */
#include "game/services/centre/UServerTest.h"

#include "engine/core/Program.h"
#include "engine/data/Settings.h"
#include "game/common/log/Log.h"
#include "game/services/centre/PravikManager.h"

namespace game {

REGISTER(UServerTest)

Routine postForm(std::string address, std::vector<FormField> form, CallBack_Void_S callback) {
  if (address.empty()) {
    // Waiting for a frame keeps this case asynchronous too, so the callback doesn't run before the
    // caller has finished its own work.
    co_await nextFrame();
    callback("");
    co_return;
  }
  auto answer = Http::post(address, std::move(form));
  co_await answer;
  callback(answer->hasSucceeded() ? answer->bytes() : "");
}

void UServerTest::onCreate() {
  if (Program::platform != Platform::Desktop) return;
  object().keepOnLoad();
  instance = this;
}
Ref<UServerTest> UServerTest::Instance() {
  if (!instance && Program::platform == Platform::Desktop)
    Log::e("你可以在场景中挂载UServerTest脚本，用来在PC上测试服务器的一些访问请求,手机无效");
  return instance;
}
std::string UServerTest::address(const std::string& url) const {
  std::string server = Settings::getText(mSDKType == USDKType::海外IOS ? "account_server" : "api_server");
  // Without this check, a missing setting would leave just `url`, and `postForm` would try to send
  // to it instead of answering with an empty string.
  return server.empty() ? "" : server + url;
}
void UServerTest::getFromServer(const std::string& url, const Fields& datas, CallBack_Void_S callback) {
  // On devices the request is dropped without calling the callback, so callers must not wait for
  // an answer there.
  if (Program::platform != Platform::Desktop || !callback) return;
  auto sdk = PravikManager::sdk();
  std::vector<FormField> form{{"channel_id", sdk->getChannelID()},
                              {"app_id", std::to_string(sdk->appId)},
                              {"guid", sdk->getUid()},
                              {"uid", sdk->getUid()},
                              {"version", version},
                              {"unlock", "1"}};
  // These fields are appended and replace nothing: a second "uid" would be sent along with the
  // first.
  for (auto& [name, value] : datas) form.push_back({name, value});
  // The form and the callback are moved into the routine because it outlives this call.
  startRoutine(postForm(address(url), std::move(form), std::move(callback)));
}

}  // namespace game
