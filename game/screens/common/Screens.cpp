#include "game/screens/common/Screens.h"

#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/text/LanguageManager.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/tips/AlertItem.h"

namespace game {

bool showPanel(const std::string& panelName, int depth) {
  if (!UIManager::instance) return false;
  UIManager::instance->ShowPanel(panelName, depth);
  return true;
}
void hidePanel(const std::string& panelName, bool isDestroy) {
  if (UIManager::instance) UIManager::instance->HidePanel(panelName, isDestroy);
}
int depthAbove(int step) { return (UIManager::instance ? UIManager::instance->GetTopPanelZ() : 0) + step; }
bool isOnTop(const Component& screen) {
  auto& panels = UIManager::instance;
  return panels && panels->GetTopPanel() == panels->GetContainerPanel(&screen.object());
}

void clickSound() {
  if (MusicManager::instance) MusicManager::instance->PlayBtnClick();
}
void showTip(const std::string& text) { showWrittenTip(LanguageManager::GetString(text)); }
void showWrittenTip(const std::string& text) {
  if (UIManager::instance) UIManager::instance->showAlertTip(text);
}
void showSingleTip(const std::string& text) {
  if (UIManager::instance) UIManagerExtension::showMyTips(UIManager::instance, LanguageManager::GetString(text), true);
}

bool isOwned(int itemId) { return ItemManager::instance->GetItem(itemId)->Count() > 0; }
bool ownsAll(int firstItem, int count) {
  for (int id = firstItem; id < firstItem + count; ++id)
    if (!isOwned(id)) return false;
  return true;
}
void giveMissing(int firstItem, int count) {
  for (int id = firstItem; id < firstItem + count; ++id)
    if (!isOwned(id)) ItemManager::instance->AddItem(id, 1);
}
void showPurse(Ref<Label> coins, Ref<Label> diamonds) {
  auto owned = [](ItemID id) { return std::to_string(ItemManager::instance->GetItem(id)->Count()); };
  if (coins) coins->text = owned(ItemID::Coin);
  if (diamonds) diamonds->text = owned(ItemID::Diamond);
}

void askForAdvert(int position) {
  if (!DataController::IsIos) QBZSDKAssist::AndroidPlayVideo(position, 0, 0, nullptr);
}

}  // namespace game
