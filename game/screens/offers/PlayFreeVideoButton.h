#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/ui/framework/widgets/VideoReward.h"

namespace engine {
class Label;
class Slider;
}  // namespace engine

namespace game {

// Plays an advert: a video if `position` is negative, otherwise an interstitial (see QBZSDKAssist.h). `onSeen` is
// called with true if the player has watched the advert.
void playRewardedAdvert(int position, const CallBack_Void_B& onSeen);
void giveAdvertReward(int diamonds, int coins);  // grants the reward and shows a tip that says so
// Updates the countdown of an offer; call this every frame. The countdown stops when one second is left.
void updateCountdown(float& seconds, Label&, Slider&);

class PlayFreeVideoButton final : public VideoReward {  // plays a video advert and grants the reward
 public:
  COMPONENT(PlayFreeVideoButton, VideoReward, onEvent, OnClickPlayVideo, OnclickAndroidVideoPlay)
  std::vector<Binding> onEvent;         // called after the reward has been granted
  void OnClickPlayVideo(int position);  // `position` is -4 to -1 (see `playRewardedAdvert`)
  void OnclickAndroidVideoPlay(int /*position*/) {}
};

}  // namespace game
