#include "game/screens/common/Screens.h"

#include <algorithm>

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/text/LanguageManager.h"
#include "game/run/movement/Master.h"
#include "game/screens/showroom/DemoSceneManager.h"
#include "game/screens/showroom/PreviewBox.h"
#include "game/services/adverts/QBZSDKAssist.h"
#include "game/ui/bridge/DataController.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "game/ui/bridge/loading/LoadGameSceneUI.h"
#include "game/ui/framework/MusicManager.h"
#include "game/ui/framework/Replies.h"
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
void hideScreen(const Ref<Component>& screen, bool isDestroy) {
  if (!screen || !UIManager::instance) return;
  auto panel = UIManager::instance->GetContainerPanel(&screen->object());
  for (auto& name : UIManager::instance->GetPanelNames())
    if (UIManager::instance->GetPanel(name) == panel) return hidePanel(name, isDestroy);
}
bool isRunActive() {
  using enum GameState;
  GameState state = Master::GameState;
  if (LoadGameSceneUI::isShown()) return true;
  return KVUIInterface::IsDravo() && (state == Start || state == Running || state == Resume);
}
static Routine showAfterRun(CallBack_Void show) {
  auto isInactive = [] { return !isRunActive(); };
  co_await until(isInactive);
  show();
}
void whenNoRunIsActive(const CallBack_Void& show) {
  if (!isRunActive()) return show();
  if (UIManager::instance) UIManager::instance->startRoutine(showAfterRun(show));
}
int priorityAbove(int step) { return UIManager::instance ? UIManager::instance->priorityAbove(step) : step; }
bool isOnTop(const Component& screen) {
  auto& panels = UIManager::instance;
  return panels && !UIManager::dialog && panels->GetTopVisiblePanel() == panels->GetContainerPanel(&screen.object());
}
Ref<PreviewBox> previewBox() {
  return DemoSceneManager::instance ? DemoSceneManager::instance->PrevBox : Ref<PreviewBox>{};
}

void setVisible(const Ref<SceneObject>& part, bool isShown) {
  if (part) part->setActive(isShown);
}
void replay(const Ref<SceneObject>& effect) {
  setVisible(effect, false);
  setVisible(effect, true);
}
void setGrey(const Ref<SceneObject>& part, bool isGrey) {
  if (auto button = part ? part->getInParents<Button>() : Ref<Button>()) button->isGrey = isGrey;
}
void greyWhile(const Ref<SceneObject>& part, std::function<bool()> isIdle) {
  setGrey(part, false);  // so that the button isn't grey if `isIdle` is empty
  if (auto button = part ? part->getInParents<Button>() : Ref<Button>()) button->shouldBeGrey = std::move(isIdle);
}

void playClickSound() {
  if (MusicManager::instance) MusicManager::instance->PlayBtnClick();
}
std::string translate(const std::string& text) {
  auto& texts = LanguageManager::GetAll();
  auto found = texts.find(text);
  return found == texts.end() ? text : found->second;
}
std::string describeItems(const std::vector<std::shared_ptr<Item>>& items) {
  std::string text;
  for (auto& item : items) text += (text.empty() ? "" : "  ") + std::to_string(item->Count()) + item->name;
  return text;
}
void showTip(const std::string& text) { showTipVerbatim(translate(text)); }
void showTipVerbatim(const std::string& text) {
  if (UIManager::instance) UIManager::instance->showAlertTip(text);
}
void showSingleTip(const std::string& text) {
  if (UIManager::instance) UIManagerExtension::showMyTips(UIManager::instance, translate(text), true);
}
void refuse(const std::string& why, void (*show)(const std::string&)) {
  Replies::give(Reply::Refused);
  show(why);
}
void congratulate(const std::string& text, void (*show)(const std::string&)) {
  Replies::give(Reply::Gained);
  show(text);
}

bool isOwned(int itemId) { return ItemManager::instance->GetItem(itemId)->Count() > 0; }
bool ownsAll(int firstItem, int count) {
  for (int id = firstItem; id < firstItem + count; ++id)
    if (!isOwned(id)) return false;
  return true;
}
bool ownsAllPermanently(const ItemList& things) {
  return std::ranges::all_of(things, [](auto& thing) {
    return isOwned(thing->itemId) && ItemManager::HighestLevel(*ItemManager::instance->GetItem(thing->itemId)) > 0;
  });
}
void addMissingItems(int firstItem, int count) {
  for (int id = firstItem; id < firstItem + count; ++id)
    if (!isOwned(id)) ItemManager::instance->AddItem(id, 1);
}
void addItems(const ItemList& things) {
  for (auto& thing : things) ItemManager::instance->AddItem(thing->itemId, thing->Count());
}
void showBalance(Ref<Label> coins, Ref<Label> diamonds) {
  auto owned = [](ItemID id) { return std::to_string(ItemManager::instance->GetItem(id)->Count()); };
  if (coins) coins->text = owned(ItemID::Coin);
  if (diamonds) diamonds->text = owned(ItemID::Diamond);
}

void requestInterstitial(int position) {
  if (!DataController::IsIos) QBZSDKAssist::AndroidPlayVideo(position, 0, 0, nullptr);
}

}  // namespace game
