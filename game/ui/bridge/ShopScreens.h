// The shop, as far as other screens reach it.
#pragma once
#include "engine/core/Names.h"
#include "engine/core/Type.h"
#include "game/common/Common.h"

namespace game {

struct SpecialLevelConfig;

// The screens of what a hero has, and of gifts, opened over a run. Until they stand, each says what is missing and closes
// at once.
struct DemoWeaponUI {
  static void Show(int weaponId, int depth, const CallBack_Void& onClose);
};
struct DemoDevicePanel {
  static void Show(int deviceId, int depth, const CallBack_Void& onClose);
};
struct PetChooseUI {
  static void Show(int petId, int depth, const CallBack_Void& onClose);
};
struct RolesPanel {
  static void Show(int roleId, bool showAni);  // until it stands, the first screen
};
struct RoleUpgradePanel {
  static void Show(int roleId);
};

// What a challenge brings. Until its screen stands, a tip names the reward, and it is given at once.
ENUM(ChallengeRewardType, 预览, 获得主奖励, 获得额外奖励)
struct ChallengeRewardPanel {
  static void Show(const SpecialLevelConfig&, ChallengeRewardType);
};

}  // namespace game
