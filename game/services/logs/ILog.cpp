#include "game/services/logs/ILog.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/platform/JavaBridge.h"
#include "game/common/log/Log.h"
#include "game/services/centre/PravikManager.h"
#include "game/services/centre/PravikSDK.h"
#include "game/services/centre/ServerLibControl.h"

namespace game {
namespace ServerLib_LOG {
namespace {

class Log_CN final : public ILog {
 public:
  void doInitLog() override {
    auto sdk = PravikManager::sdk();
    mJavaClass = sdk ? sdk->GetSDKJavaClass() : "";
    mLogJavaCls = mJavaClass.empty() ? "" : javaClass;
    if (!mLogJavaCls.empty()) Log::d("mLogJavaCls:" + mLogJavaCls);
  }
  void InitLog(LogType type) override { call("initLogT", {int(type)}); }
  void SendLog(LogType type) override { call("sendLogT", {int(type), "OnSendLogResult"}); }
  void CallMethod(const std::string& method, float param) override { call(method, {param}); }
  void CallMethod(const std::string& method, int param) override { call(method, {param}); }
  void CallMethod(const std::string& method, const std::string& param) override { call(method, {param}); }

 private:
  // Exceptions are only logged, because a failing log service must not interrupt purchases or runs.
  void call(const std::string& method, JavaBridge::Arguments arguments) {
    if (mLogJavaCls.empty()) return;
    try {
      JavaBridge::callStatic(mLogJavaCls, method, std::move(arguments));
    } catch (const std::exception&) { engine::Log::exception("calling the log service"); }
  }
  // Java classes of the game centre and its log service; both are empty if there is no game centre
  std::string mJavaClass, mLogJavaCls;
};

class Log_Editor final : public ILog {  // writes each analytics record to the log
 public:
  void InitLog(LogType) override { logData = Json::object(); }
  void SendLog(LogType) override { Log::w(logData.isNull() ? "日志信息为空?" : "sendLog : " + logData.write()); }
  void CallMethod(const std::string& method, float param) override { CallMethod(method, toString(param)); }
  void CallMethod(const std::string& method, int param) override { CallMethod(method, std::to_string(param)); }
  void CallMethod(const std::string& method, const std::string& param) override { logData.set(method, param); }

 private:
  Json logData;
};

}  // namespace
}  // namespace ServerLib_LOG

ServerLib_LOG::ILog& ServerLibControl::getLog() {
  return choose<ServerLib_LOG::Log_Editor, ServerLib_LOG::Log_CN>(mLogImpl);
}

}  // namespace game
