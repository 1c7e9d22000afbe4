/*
 * Turns each callback into a log line with the event's name and its value, and answers queries
 * with fixed results. It keeps no state, so the calls may come in any order.
 */
#pragma once
#include "game/common/log/VelkarLog.h"
#include "game/services/channel/SDKCallback.h"

namespace game {

// Logs the events that the distribution channel's SDK reports, for testing.
class Impy_QBZSSDK : public SDKCallback {
 public:
  void OnMailCountChanged(int count) override { VelkarLog::Error("onMailCountChanged:" + std::to_string(count)); }
  void UseUIMode(int modeId) override { VelkarLog::Error("UseUIMode:" + std::to_string(modeId)); }
  // The reward items aren't logged, only the text.
  void OnGotServerData(const std::string& data, const std::vector<GRewardItem>&) override {
    VelkarLog::Log("OnGotServerData:" + data);
  }
  void JumpPage(const std::string& data) override { VelkarLog::Log("JumpPage(有需求的时候才需要实现该接口):" + data); }
  void ShowTips(const std::string& tip) override { VelkarLog::Log("ShowTips:" + tip); }
  // The result is 1 whether or not the maximum is asked for.
  virtual int GetGameLevel(bool /*isMax*/) { return 1; }
  virtual int GetMaxScore() { return 0; }
  virtual std::string GetUserData() { return "038_4_7,478_8_0,225_3_0,337_6_7,589_7_6"; }
};

}  // namespace game
