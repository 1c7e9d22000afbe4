#include "game/ui/bridge/ShopScreens.h"

#include "engine/core/Program.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"

namespace game {

REGISTER(PlayFreeVideoButton)

void StoreUI::Show(int depth) {
  if (UIManager::instance) UIManager::instance->ShowPanel(PanelNames::StorePanel(), depth < 1200 ? 1800 : depth);
}

// No device's films are asked for yet: only who makes scenes sees what one brings.
void PlayFreeVideoButton::OnClickPlayVideo(int position) {
  VelkarLog::Log("m_pos", std::clamp(position, -4, -1));
  if (!Program::isPlaying) Grant(true);
}
void PlayFreeVideoButton::Grant(bool wasSeen) {
  if (!wasSeen) return;
  auto give = [](ItemID id, int count, const char* unit) {
    if (count == 0) return;
    ItemManager::instance->AddItem(id, count);
    if (UIManager::instance) UIManager::instance->showAlertTip("恭喜获得" + std::to_string(count) + unit);
  };
  give(ItemID::Diamond, giveDiamondNum, "个钻石");
  give(ItemID::Coin, giveCoinNum, "个金币");
  for (auto& call : onEvent) call.call();
}

}  // namespace game
