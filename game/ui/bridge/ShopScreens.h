// The shop, as far as other screens reach it.
#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"
#include "game/common/Common.h"

namespace game {

struct SpecialLevelConfig;

// What a challenge brings. Until its screen stands, a tip names the reward, and it is given at once.
ENUM(ChallengeRewardType, 预览, 获得主奖励, 获得额外奖励)
struct ChallengeRewardPanel {
  static void Show(const SpecialLevelConfig&, ChallengeRewardType);
};

}  // namespace game
