// Sends the analytics records of LogSender to the platform's log service. For each record, call `InitLog`, then
// `CallMethod` for every field, and finally `SendLog`.
#pragma once
#include <string>

#include "engine/core/Names.h"
#include "engine/core/Type.h"

namespace game {

ENUM(LogType, 死亡日志 = 1, 消费日志 = 2, 计费日志 = 3, 产出日志 = 5, 临时日志 = 6, 点击日志 = 7, 页面跳转日志 = 8,
     界面展示日志 = 10)

namespace ServerLib_LOG {

constexpr const char* javaClass = "com.pravk.gamecenter.sdk.offline.api.LogAPI";  // the device's log service

class ILog {
 public:
  virtual ~ILog() = default;
  virtual void doInitLog() {}
  virtual void InitLog(LogType) {}
  virtual void SendLog(LogType) {}

  // ---- Each function passes a whole record, for services that don't use `CallMethod`. Called after `InitLog`. ----
  virtual void sendPlayLog(const std::string& /*baseData*/, int /*score*/, int /*game_star*/, int /*coin*/,
                           int /*distance*/, int /*game_level*/, int /*resurrect_count*/, const std::string& /*cost*/,
                           int /*diamond*/, int /*code*/, const std::string& /*items*/, int /*time*/, int /*path*/) {}
  virtual void sendConsumeLog(bool /*isBuy*/, const std::string& /*baseData*/, int /*costItemId*/, int /*itemId*/,
                              int /*curLv*/, int /*costNum*/, int /*path*/, int /*maxLv*/) {}
  virtual void sendPaymentLog(int /*chargeId*/, const std::string& /*baseData*/, float /*money*/, int /*curLv*/,
                              int /*path*/, int /*maxLv*/) {}
  virtual void SendCollectInfo(int /*type*/, const std::string& /*message*/, int /*model*/) {}
  virtual void SendTmpLog(const std::string& /*baseData*/, const std::string& /*message*/, int /*type*/, int /*level*/,
                          const std::string& /*petId*/) {}
  virtual void SendDebugLog(const std::string& /*baseData*/, int /*uniqueId*/, int /*page*/,
                            const std::string& /*param*/) {}
  virtual void SendPageLog(bool /*isPage*/, const std::string& /*from*/, const std::string& /*to*/,
                           const std::string& /*mark*/) {}

  // ---- Each function passes one field of the record ----
  virtual void CallMethod(const std::string& /*method*/, float /*param*/) {}
  virtual void CallMethod(const std::string& /*method*/, int /*param*/) {}
  virtual void CallMethod(const std::string& /*method*/, const std::string& /*param*/) {}
};

}  // namespace ServerLib_LOG
}  // namespace game
