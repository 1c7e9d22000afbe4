// How screens ask for films.
//
//   QBZSDKAssist::AndroidPlayVideo(-2, int(ItemID::Diamond), 10, whileAlive(this, &Shop::onSeen));
//
// In edit mode every film counts as seen. Where no advert service is at hand, as on the desktop, none is offered and
// each request fails at once.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(IosVideoType, 选人界面 = -11, 双倍攻击礼包, 机甲礼包, Quillon之翼礼包, 选人界面点亮Vortan界面, 选人界面大转盘界面,
     每日钻石礼包, 计费不足, CD礼包, 商店, 死亡复活)

struct QBZSDKAssist {
  RECORD(QBZSDKAssist, isAdsOpen, (AndroidPlayVideo, overload<void(int, int, int)>))
  static bool isAdsOpen(int position);  // may a button offer one there?
  // Once it was seen, adds what it brings, if anything. The callback, if any, hears whether it was.
  static void AndroidPlayVideo(int position, int itemId, int itemCount, CallBack_Void_B callBack);
  static void AndroidPlayVideo(int position, int itemId, int itemCount) {
    AndroidPlayVideo(position, itemId, itemCount, nullptr);
  }
};

// The same for iPhones, which have films at the positions of adverts, too: there a callback says that the player waits
// for one, and so he is told if it doesn't come.
struct IosFreeVideoManager {
  RECORD(IosFreeVideoManager, PlayVideo)
  static void PlayVideo(int position, int itemId, int itemCount, const CallBack_Void_B& callBack);
};

}  // namespace game
