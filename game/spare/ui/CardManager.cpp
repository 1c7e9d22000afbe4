/*
 * Loads the card table into the static `items` and draws from it, either weighted by `rate` or
 * evenly. `Initilize` must run before drawing, and it loads only while `items` is empty.
 */
#include "game/spare/ui/CardManager.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "game/common/config/FileUtil.h"
#include "game/common/gamedata/ItemManager.h"

namespace game {

REGISTER(CardItem)
REGISTER(CardManager)

void CardItem::Parse() { item = ItemManager::instance->CloneItem(itemId, count); }

void CardManager::Initilize() {
  if (items.empty()) LoadCfg();
}
void CardManager::LoadCfg() {
  std::vector<CardItem> rows;
  FileUtil::loadConfig(CFG_NAME, rows, OnCfgUpgradeResult);
  // Keeps the previous cards if the table yields no rows.
  if (rows.empty()) return;
  for (auto& row : rows) row.Parse();
  items = std::move(rows);
}
void CardManager::OnCfgUpgradeResult(const std::string& name) {
  if (name == CFG_NAME) LoadCfg();
}

const CardItem* CardManager::GetRandomCard() {
  float roll = Random::range(0.f, 100.f), sum = 0;
  // Adds up the rates until they reach the roll. With rates 20 and 30, a roll of 45 picks the
  // second card, and 80 picks none.
  auto card = std::ranges::find_if(items, [&](auto& one) { return roll <= (sum += one.rate); });
  return card == items.end() ? nullptr : &*card;
}
std::vector<CardItem> CardManager::GetRandomCard(int nums, std::vector<int> excluded) {
  std::vector<CardItem> drawn;
  for (auto& card : items)
    if (std::ranges::find(excluded, card.id) == excluded.end()) drawn.push_back(card);
  Random::shuffle(drawn);
  // A negative `nums` counts as 0.
  if (int(drawn.size()) > nums) drawn.resize(size_t(std::max(nums, 0)));
  return drawn;
}
void CardManager::CreateDefaultCfg() { FileUtil::writeConfigToFile(CFG_NAME, std::vector<CardItem>(3), false); }

}  // namespace game
