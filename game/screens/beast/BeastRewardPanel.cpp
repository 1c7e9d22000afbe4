/*
 * Fills the panel with one cell for each reward and keeps the list until a button is pressed. Both
 * buttons then take the same path: `grant` adds the rewards and builds the tip text, and `finish`
 * calls the callback and hides the panel. The rewards are therefore already in the player's
 * possession when the callback runs.
 */
#include "game/screens/beast/BeastRewardPanel.h"

#include "engine/interface/Grid.h"
#include "engine/interface/Label.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/text/LanguageManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/screens/common/Screens.h"
#include "game/ui/framework/PanelNames.h"

namespace game {

REGISTER(BeastRewardPanel)

void BeastRewardPanel::Show(const ItemList& items, bool addReward, const std::string& title, const std::string& btnName,
                            BeastRewardItemBg rewardBg, const CallBack_Void_B& callback, int depth) {
  auto screen = showScreen<BeastRewardPanel>(PanelNames::BeastRewardPanel(), depth);
  if (!screen) return;
  screen->TitleLab->text = title;
  screen->BtnNameLbl->text = btnName;
  screen->rewards = items;
  screen->callbackV_B = callback;
  screen->addRewardFlag = addReward;
  auto& cells = *screen->Container;
  cells.source = screen->RewardPrefab;
  // The cells must exist before the loop below asks for them by index.
  cells.fill(int(items.size()));
  for (int i = 0; i < int(items.size()); ++i)
    cells.object().child(i)->get<BeastRewardItem>()->Show(*items[size_t(i)], rewardBg);
}
void BeastRewardPanel::Hide() { hidePanel(PanelNames::BeastRewardPanel()); }

void BeastRewardPanel::OnConfirm() {
  grant();
  if (!tipsStrs.empty()) congratulate(tipsStrs, showTipVerbatim);
  finish(true);
}
void BeastRewardPanel::OnClose() {
  grant();
  finish(false);
}
void BeastRewardPanel::finish(bool isConfirmed) {
  // The callback is taken out before it is called, so a second press can't call it again.
  if (auto onClosed = std::exchange(callbackV_B, nullptr)) onClosed(isConfirmed);
  Hide();
}

// ---- Granting the rewards ----------------------------------------------------------------------------
// Grants the rewards only once, even if a button is pressed several times.
void BeastRewardPanel::grant() {
  tipsStrs.clear();
  surplusFragments.clear();
  if (addRewardFlag) addRewards();
  // Runs after all rewards have been added, so the coin lines come last in the tip.
  for (auto& fragments : surplusFragments) exchangeCoin(fragments);
  rewards.clear();
}
static std::string rewardTip(const Item& item) {
  return "获得" + item.name + "×" + std::to_string(item.Count()) + "\n";
}

void BeastRewardPanel::addRewards() {
  constexpr int firstFragment = int(ItemID::FragmentStart), lastFragment = firstFragment + 4;
  for (auto& reward : rewards) {
    // The five fragment IDs follow each other, from `FragmentStart` to `FragmentStart` + 4.
    if (reward->itemId >= firstFragment && reward->itemId <= lastFragment) {
      addFragments(*reward);
      continue;
    }
    ItemManager::instance->AddItem(reward->itemId, reward->Count());
    tipsStrs += rewardTip(*reward);
  }
}
void BeastRewardPanel::addFragments(const Item& fragments) {
  // Fragments and pets are in the same order: `FragmentStart` + 2 belongs to `Pet1` + 2.
  int petId = fragments.itemId - int(ItemID::FragmentStart) + int(ItemID::Pet1);
  if (isOwned(petId)) return surplusFragments.push_back(fragments);
  auto& items = *ItemManager::instance;
  items.AddItem(fragments.itemId, fragments.Count());
  tipsStrs += rewardTip(fragments);
  auto pets = PetManager::SharedPetManager();
  auto pet = pets ? pets->GetPetAttribute(petId) : nullptr;
  auto price = pet ? pet->GetChargeCostItem() : nullptr;
  // Without a positive price or enough fragments, the fragments just stay in the player's
  // collection.
  if (!price || price->Count() <= 0 || !items.UseItem(fragments.itemId, price->Count())) return;
  items.AddItem(petId, 1);
  tipsStrs += "已兑换宠物" + items.GetItem(petId)->name + "\n";
}
void BeastRewardPanel::exchangeCoin(const Item& fragments) {
  // With the default of 2000, three fragments give 6000 coins.
  int coins = ExchangeCoinNum * fragments.Count();
  ItemManager::instance->AddItem(ItemID::Coin, coins);
  tipsStrs += fragments.name + LanguageManager::GetString("已兑换为") + std::to_string(coins) + "金币\n";
}

}  // namespace game
