// Lets screens offer and play adverts.
//
//   QBZSDKAssist::AndroidPlayVideo(-2, int(ItemID::Diamond), 10, whileAlive(this, &Shop::onSeen));
//
// `position` is the number of the place in the game that requests the advert. If it is negative, a video is shown,
// otherwise an interstitial, despite the names of these functions.
// In authoring tools, every advert counts as watched. If there is no advert service, as on the desktop, every request
// fails immediately.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(IosVideoType, 选人界面 = -11, 双倍攻击礼包, 机甲礼包, Quillon之翼礼包, 选人界面点亮Vortan界面, 选人界面大转盘界面,
     每日钻石礼包, 计费不足, CD礼包, 商店, 死亡复活)

struct QBZSDKAssist {
  RECORD(QBZSDKAssist, isAdsOpen, (AndroidPlayVideo, overload<void(int, int, int)>))
  static bool isAdsOpen(int position);  // whether a button may offer an advert; always true for interstitials
  // Plays an advert. If it is watched to the end, the player gets the items; use `itemId` 0 for none. The callback,
  // which may be null, receives true if the advert was watched.
  static void AndroidPlayVideo(int position, int itemId, int itemCount, CallBack_Void_B callBack);
  static void AndroidPlayVideo(int position, int itemId, int itemCount) {
    AndroidPlayVideo(position, itemId, itemCount, nullptr);
  }
};

// Despite its name, this isn't limited to iPhones. `PlayVideo` does the same as `AndroidPlayVideo`, but if `callBack`
// isn't null, the player is also told when an interstitial fails.
struct IosFreeVideoManager {
  RECORD(IosFreeVideoManager, PlayVideo)
  static void PlayVideo(int position, int itemId, int itemCount, const CallBack_Void_B& callBack);
};

}  // namespace game
