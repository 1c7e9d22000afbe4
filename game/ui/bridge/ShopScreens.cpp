/*
 * Announces or hands out a challenge's main reward, with a tip in both cases. Any type except the
 * preview records the challenge's state and adds one item.
 */
#include "game/ui/bridge/ShopScreens.h"

#include "game/common/gamedata/ItemManager.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

void ChallengeRewardPanel::Show(const SpecialLevelConfig& challenge, ChallengeRewardType type) {
  std::string name = ItemManager::instance->GetItem(challenge.MainRewardId)->name;
  // Returns before anything is stored, so a preview can be repeated.
  if (type == ChallengeRewardType::预览) return UIManager::instance->showAlertTip("完成挑战可获得" + name);
  ModelLevelManager::instance()->SetSpeLvState(challenge.ChId);
  ItemManager::instance->AddItem(challenge.MainRewardId, 1);
  UIManager::instance->showAlertTip("恭喜获得" + name);
}

}  // namespace game
