/*
 * Gives each outcome of an advert its own method, which takes the result as text. These methods
 * differ only in the log prefix, success flag and result code they hand to `report`, which logs
 * the text and then calls `OnResultEvt`. Set `OnResultEvt` before results arrive, since without a
 * listener a result is only logged.
 */
#pragma once
#include "game/common/Common.h"
#include "game/services/channel/QBZSDK.h"

namespace game {

// Receives the results of adverts. Each result is a string that contains the PushType of the advert and a value, such
// as "1_30".
class R3DAdResultCallback final : public Component {
 public:
  COMPONENT(R3DAdResultCallback, Component, OnSuccess, OnVIPSkip, OnFail, OnSkip, OnNoData, OnPlaying, OnLimit, OnCD,
            OnQBZWallReward, toString)
  std::function<void(bool success, PushType, AdPlayResultCode, float value)> OnResultEvt;
  void onCreate() override { object().keepOnLoad(); }

  void OnSuccess(std::string data) { report("OnSuccess:", data, true, AdPlayResultCode::成功); }
  // A skip by a VIP counts as a success, unlike one that arrives through `OnSkip`.
  void OnVIPSkip(std::string data) { report("OnVIPSkip:", data, true, AdPlayResultCode::VIP跳过); }
  void OnFail(std::string data) { report("OnFail:", data, false, AdPlayResultCode::未知); }
  void OnSkip(std::string data) { report("OnSkip:", data, false, AdPlayResultCode::跳过); }
  void OnNoData(std::string data) { report("OnNoData:", data, false, AdPlayResultCode::无数据); }
  void OnPlaying(std::string data) { report("OnPlaying:", data, false, AdPlayResultCode::其他广告播放中); }
  void OnLimit(std::string data) { report("OnLimit:", data, false, AdPlayResultCode::上限); }
  void OnCD(std::string data) { report("OnCD:", data, false, AdPlayResultCode::CD); }
  // Passes the same flag and code as `OnSuccess`, so a listener can't tell the two apart by these.
  void OnQBZWallReward(std::string data) { report("OnQBZWallReward:", data, true, AdPlayResultCode::成功); }
  std::string toString();

 private:
  void report(const char* message, const std::string& data, bool success, AdPlayResultCode);
};

}  // namespace game
