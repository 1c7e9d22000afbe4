/*
 * Plays adverts for screens through QBZSDK and hands out the reward. PlayVideo ends in
 * AndroidPlayVideo, which grants the items or reports the failure before it calls the screen's
 * callback.
 */
#include "game/services/adverts/QBZSDKAssist.h"

#include "engine/core/Program.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/Log.h"
#include "game/common/text/LanguageManager.h"
#include "game/services/channel/QBZSDK.h"
#include "game/ui/framework/Replies.h"

namespace game {

REGISTER(QBZSDKAssist)
REGISTER(IosFreeVideoManager)

static void grantItems(int itemId, int count) {
  if (itemId <= 0 || count == 0) return;
  ItemManager::instance->AddItem(itemId, count);
  std::string name = ItemManager::instance->GetItem(itemId)->name;
  Replies::give(Reply::Gained, "恭喜获得" + std::to_string(count) + name);
}
static void showFailure(AdPlayResultCode code) {
  const char* reason = code == AdPlayResultCode::CD     ? "广告CD正在运输途中，请稍候再试！"
                       : code == AdPlayResultCode::上限 ? "今天视频已看完，明天再来!"
                                                        : "视频未加载完毕或播放失败!";
  Replies::give(Reply::Refused, LanguageManager::GetString(reason));
}

bool QBZSDKAssist::isAdsOpen(int position) {
  if (position == -1) Log::e("1111");  // -1 is the position of the revive screen
  return position >= 0 ? QBZSDK::hasAdType(PushType::Video) : QBZSDK::checkCanDisplayVideoEnter(position);
}
void QBZSDKAssist::AndroidPlayVideo(int position, int itemId, int itemCount, CallBack_Void_B callBack) {
  if (!Program::isPlaying) {
    grantItems(itemId, itemCount);
    if (callBack) callBack(true);
    return;
  }
  // The arguments are captured by copy, because the answer may arrive after this function has
  // returned.
  QBZSDK::ShowAdAndVideo(position, [=](bool wasSeen, PushType kind, AdPlayResultCode code, int) {
    Log::e("ADPOs==" + std::to_string(position));
    // The items are added before the callback runs, so a screen that refreshes itself there sees
    // the new amount. Failed interstitials show no message here.
    if (wasSeen)
      grantItems(itemId, itemCount);
    else if (kind == PushType::Video)
      showFailure(code);
    if (callBack) callBack(wasSeen);
  });
}

void IosFreeVideoManager::PlayVideo(int position, int itemId, int itemCount, const CallBack_Void_B& callBack) {
  // AndroidPlayVideo already reports failed videos, so wrapping their callback would show the
  // message twice. The wrapper receives only a bool, hence the general failure text.
  bool isFailureShown = position < 0;
  if (isFailureShown || !callBack) return QBZSDKAssist::AndroidPlayVideo(position, itemId, itemCount, callBack);
  QBZSDKAssist::AndroidPlayVideo(position, itemId, itemCount, [callBack](bool wasSeen) {
    if (!wasSeen) showFailure(AdPlayResultCode::未知);
    callBack(wasSeen);
  });
}

}  // namespace game
