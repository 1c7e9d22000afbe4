#include "game/screens/offers/PlayFreeVideoButton.h"

#include "engine/core/Time.h"
#include "engine/interface/Label.h"
#include "engine/interface/Slider.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/screens/common/Screens.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/ui/bridge/DataController.h"

namespace game {

REGISTER(PlayFreeVideoButton)

void playRewardedAdvert(int position, const CallBack_Void_B& onSeen) {
  if (DataController::IsIos) return IosFreeVideoManager::PlayVideo(position, 0, 0, onSeen);
  QBZSDKAssist::AndroidPlayVideo(position, 0, 0, onSeen);
}
void giveAdvertReward(int diamonds, int coins) {
  auto give = [](ItemID id, int count, const char* unit) {
    if (count == 0) return;
    ItemManager::instance->AddItem(id, count);
    congratulate("恭喜获得" + std::to_string(count) + unit, showTipVerbatim);
  };
  give(ItemID::Diamond, diamonds, "个钻石");
  give(ItemID::Coin, coins, "个金币");
}

void updateCountdown(float& seconds, Label& text, Slider& bar) {
  seconds = std::max(seconds - Time::realDelta, 1.f);  // real time, because the run may be paused
  text.text = "00:0" + std::to_string(int(seconds));
  bar.value = seconds - 1;
}

void PlayFreeVideoButton::OnClickPlayVideo(int position) {
  position = std::clamp(position, -4, -1);
  VelkarLog::Log("m_pos", position);
  playRewardedAdvert(position, [self = Ref(this), diamonds = giveDiamondNum, coins = giveCoinNum](bool wasSeen) {
    if (!wasSeen) return;
    giveAdvertReward(diamonds, coins);
    if (self)
      for (auto& call : self->onEvent) call.call();
  });
}

}  // namespace game
