#include "game/services/centre/Pravi_Editor.h"

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "game/common/config/PathConfig.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/UServerTest.h"
#include "game/services/payment/PaymentManager.h"
#include "game/ui/framework/Replies.h"

namespace game::ServerLib_PRAVI {

static std::string testGameId() { return Settings::getText("centre_test_game", "100"); }
static void post(const std::string& path, std::vector<FormField> form, CallBack_Void_S callback) {
  std::string server = Settings::getText("centre_server");
  PravikManager::sdk()->startRoutine(
      postForm(server.empty() ? "" : server + path, std::move(form), std::move(callback)));
}

void Pravi_Editor::doInitPravi(int) { engine::Log::info("运维初始化"); }
std::string Pravi_Editor::getUid() { return std::to_string(PravikManager::sdk()->appId); }
std::string Pravi_Editor::getChannelID() { return PravikManager::sdk()->chanelId; }

std::vector<FormField> Pravi_Editor::GetBasicForm() {
  auto payment = PaymentManager::instance;
  return {{"app_id", std::to_string(PravikManager::sdk()->appId)},
          {"channel_id", getChannelID()},
          {"data", ItemManager::instance ? ItemManager::instance->GetItemDataString() : ""},
          {"payLimit", std::to_string(payment ? int(payment->getChargePriceCountForToday()) : 0)},
          {"uid", getUid()}};
}
void Pravi_Editor::getPackageListData() {
  post("/bigombry/getPacksList/", GetBasicForm(),
       [](const std::string& text) { PravikManager::sdk()->object().send("onGotPackageListData", text); });
}
void Pravi_Editor::getGameRank(CallBack_Void_S callback) {
  post("/bigombry/getAddRank/?app_id=" + Http::encode(testGameId()), GetBasicForm(), std::move(callback));
}
void Pravi_Editor::getCDKeyData(const std::string& cdKey, CallBack_Void_S callback) {
  auto form = GetBasicForm();
  form.push_back({"cdKey", cdKey});
  post("/bigombry/getCDKey", std::move(form), std::move(callback));
}

bool Pravi_Editor::UpdateNickName(const std::string& nickName, const std::string& phoneNum, CallBack_Void_S callback) {
  auto server = UServerTest::Instance();
  if (!server) return callback(R"({"status":1})"), false;
  server->getFromServer("user/updateUser", {{"nickname", nickName}, {"phone", phoneNum}}, std::move(callback));
  return true;
}
static void showNotSupported() { Replies::give(Reply::Refused, "电脑版暂不支持此功能"); }
void Pravi_Editor::showMailDialogT() {
  engine::Log::info("显示邮箱");
  showNotSupported();
}
void Pravi_Editor::openOldRank(const std::string&, const std::string&, const std::string&) { showNotSupported(); }

static Routine download(std::string address, CallBack_Void_S gotPath) {
  auto answer = Http::get(address);
  co_await answer;
  std::string path = PathConfig::getFilePath(ConfigType::IMAGE, "img_activity", true);
  if (answer->hasSucceeded() && Files::write(path, answer->bytes())) gotPath(path);
}
void Pravi_Editor::TestActivityIconPath(CallBack_Void_S gotPath) {
  std::string server = Settings::getText("resource_server");
  if (!server.empty())
    PravikManager::sdk()->startRoutine(download(server + "/" + testGameId() + "/img_activity.png", std::move(gotPath)));
}

}  // namespace game::ServerLib_PRAVI
