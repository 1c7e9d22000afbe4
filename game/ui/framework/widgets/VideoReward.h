#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// What the player gets for watching a video advert. The derived class plays the advert and grants the reward.
class VideoReward : public Component {
 public:
  COMPONENT(VideoReward, Component, giveDiamondNum, giveCoinNum)
  int giveDiamondNum = 0, giveCoinNum = 0;
};

}  // namespace game
