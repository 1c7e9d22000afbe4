#pragma once
#include "game/common/Common.h"
#include "game/services/channel/QBZSDK.h"

namespace game {

class R3DAdResultCallback final : public Component {  // each operation is a message with the advert's PushType
 public:
  COMPONENT(R3DAdResultCallback, Component, OnSuccess, OnVIPSkip, OnFail, OnSkip, OnNoData, OnPlaying, OnLimit, OnCD,
            OnQBZWallReward, toString)
  std::function<void(bool success, PushType, AdPlayResultCode, float value)> OnResultEvt;
  void onCreate() override { object().keepOnLoad(); }

  void OnSuccess(std::string data) { tell("OnSuccess:", data, true, AdPlayResultCode::成功); }
  void OnVIPSkip(std::string data) { tell("OnVIPSkip:", data, true, AdPlayResultCode::VIP跳过); }
  void OnFail(std::string data) { tell("OnFail:", data, false, AdPlayResultCode::未知); }
  void OnSkip(std::string data) { tell("OnSkip:", data, false, AdPlayResultCode::跳过); }
  void OnNoData(std::string data) { tell("OnNoData:", data, false, AdPlayResultCode::无数据); }
  void OnPlaying(std::string data) { tell("OnPlaying:", data, false, AdPlayResultCode::其他广告播放中); }
  void OnLimit(std::string data) { tell("OnLimit:", data, false, AdPlayResultCode::上限); }
  void OnCD(std::string data) { tell("OnCD:", data, false, AdPlayResultCode::CD); }  // "type_seconds"
  void OnQBZWallReward(std::string data) { tell("OnQBZWallReward:", data, true, AdPlayResultCode::成功); }
  std::string toString();

 private:
  void tell(const char* message, const std::string& data, bool success, AdPlayResultCode);
};

}  // namespace game
