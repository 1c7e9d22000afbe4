#include "game/screens/menu/FragGifPanel.h"

#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/progression/levels/ModelLevelMessage.h"
#include "game/screens/common/Screens.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/UIInterface.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIExtension.h"
#include "game/ui/framework/widgets/ItemPrefab.h"

namespace game {

REGISTER(FragGifPanel)
REGISTER(FragnentInNineGrid)

void FragGifPanel::onEnable() {
  auto levels = ModelLevelManager::instance();
  levelId = levels->curLevelID;
  auto level = levels->getModelLevelMessage(levelId);
  rewards = level ? level->GetFragArray() : ItemList{};
  UI_TransformExtension::DeleteAllChild(rewardPos);
  int count = int(rewards.size());
  for (int i = 0; i < count; ++i) {
    auto reward = UI_TransformExtension::AddChild(rewardPos, rewardPrefab);
    reward->get<ItemPrefab>()->Init(*rewards[size_t(i)]);
    reward->setLocalPosition({xDis * float(i - count / 2), 0, 0});
  }
}
void FragGifPanel::OnConfirm() {
  if (!KVUIInterface::HasGetLevelFrag()) {
    PlayerUtils::Save("UIHasGetLevelFrag" + std::to_string(levelId), 1);
    for (auto& reward : rewards) ItemManager::instance->AddItem(reward->itemId, reward->Count());
    congratulate("恭喜你获得碎片大礼包", showTipVerbatim);
  }
  OnClose();
}
void FragGifPanel::OnClose() {
  KVUIInterface::instance->mInf->DoLevelComplete();
  hidePanel(PanelNames::FragGifPanel);
}

}  // namespace game
