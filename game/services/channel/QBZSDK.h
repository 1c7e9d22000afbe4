// The channel's SDK, as far as adverts go.
#pragma once
#include "game/services/adverts/LAdsAPI.h"

namespace game {

ENUM(PushType, AD = 0, Video = 1, QBZWall = 3)
ENUM(AdPlayResultCode, 成功, VIP跳过, CD, 上限, 其他广告播放中, 无数据, 跳过, 未知)

struct QBZSDK {
  static void Init() { LAdsAPI::InitSDK(); }
  static void SetOnQBZMissOrder(Ref<Object> /*owner*/, CallBack_Void_S) {}  // who grants what was paid and not answered
  static std::string getCountryCode() { return "CN"; }
  static bool hasAdType(PushType) { return true; }
  static bool checkCanDisplayVideoEnter(int position) { return LAdsAPI::checkCanShowEnter(AdType::Video, position); }
  static void ShowAdAndVideo(int position, const std::function<void(bool, PushType, AdPlayResultCode, int)>& answer) {
    LAdsAPI::ShowAd(position, [=](bool wasSeen) {
      answer(wasSeen, position < 0 ? PushType::Video : PushType::AD,
             wasSeen ? AdPlayResultCode::成功 : AdPlayResultCode::未知, 0);
    });
  }
};

}  // namespace game
