/*
 * Draws rows at random by weight from two tables and keeps the stock and daily counts that go with
 * them. Both prize draws share one path: add up a weight column, roll a number and let
 * pickByWeight walk through the rows. GetDropId first decides whether a component appears at all,
 * then picks among those still below their daily maximum. It changes no count, so AddTodayGetCount
 * has to record what the player gets.
 */
#include "game/progression/rewards/ElectricManager.h"

#include "engine/core/Random.h"
#include "game/common/config/ConfigAnalyse.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/settings/StoredTime.h"
#include "game/common/utility/DateUtil.h"
#include "game/common/utility/StartUp.h"

namespace game {

REGISTER(ElectricLotteryConfig)
REGISTER(DropElectricItemConfig)
REGISTER(ElectricManager)

static StartUp start(StartStep::ElectricManager, [] {
  if (ElectricManager::instance) ElectricManager::instance->Initialize();
});

// ---- Tables --------------------------------------------------------------------------------------
void ElectricLotteryConfig::Parse() {
  auto items = ConfigAnalyse::ChangeStringToItems(reward);
  item = items.empty() ? nullptr : items[0];
}
void ElectricManager::Initialize() {
  loadRows(prizes, lotteryItems, &ElectricLotteryConfig::Parse, this, &ElectricManager::OnCfgUpdateResult);
  loadRows(drops, dropItems, nullptr, this, &ElectricManager::OnCfgUpdateResult);
}
void ElectricManager::OnCfgUpdateResult(const std::string& table) {
  if (table == prizes || table == drops) Initialize();
}

// ---- Draws ---------------------------------------------------------------------------------------
template <class Row> static int sum(const std::vector<Row>& rows, int Row::* weight) {
  int all = 0;
  for (auto& row : rows) all += row.*weight;
  return all;
}
int ElectricManager::GetAllPrablity() const { return sum(lotteryItems, &ElectricLotteryConfig::probality); }
int ElectricManager::GetAllShowPrablity() const { return sum(lotteryItems, &ElectricLotteryConfig::showProablity); }

// Selects a row by weight. `roll` is a random number. Returns null if it is greater than the sum of the weights.
template <class Row> static const Row* pickByWeight(const std::vector<Row>& rows, int Row::* weight, int roll) {
  // Each row covers as many rolls as its weight. With weights 30 and 70, a roll of 30 gives 0 and
  // picks the first row, while 31 leaves 1, then -69, and picks the second.
  for (auto& row : rows)
    if ((roll -= row.*weight) <= 0) return &row;
  return nullptr;
}
static const ElectricLotteryConfig* draw(const std::vector<ElectricLotteryConfig>& rows,
                                         int ElectricLotteryConfig::* weight, const char* failure) {
  // The roll starts at 1 because a roll of 0 would pick the first row even if its weight were 0.
  auto row = pickByWeight(rows, weight, Random::range(1, sum(rows, weight) + 1));
  if (!row) VelkarLog::Error(failure);
  return row;
}
std::shared_ptr<Item> ElectricManager::GetRewardItem() const {
  auto prize = draw(lotteryItems, &ElectricLotteryConfig::probality, "抽奖失败");
  return prize ? prize->item : nullptr;
}
const ElectricLotteryConfig* ElectricManager::GetRandomRewardItem() const {
  return draw(lotteryItems, &ElectricLotteryConfig::showProablity, "随机抽奖失败");
}
int ElectricManager::GetRandomRewardId() const {
  auto prize = GetRandomRewardItem();
  return prize && prize->item ? prize->item->itemId : 0;
}

// ---- Components and chips ------------------------------------------------------------------------
int ElectricManager::GetElctricCount(int itemId) { return ItemManager::instance->GetItem(itemId)->Count(); }
// With two components missing and 7 chips, 2 * 5 - 7 = 3 chips are lacking. With 12 chips the
// difference is -2, which is raised to 0.
int ElectricManager::ElectricRewardLackCount() {
  int missing = 0;
  for (int id = firstComponentId; id <= lastComponentId; ++id) missing += GetElctricCount(id) <= 0;
  return std::max(missing * chipsPerComponent - GetElctricCount(chipId), 0);
}
// Call this only when ElectricRewardLackCount returns 0, because the result of taking the chips
// isn't checked.
void ElectricManager::SpendComponents() {
  auto& items = *ItemManager::instance;
  for (int id = firstComponentId; id <= lastComponentId; ++id)
    if (!items.UseItem(id, 1)) items.UseItem(chipId, chipsPerComponent);
}

// ---- Components on the road ----------------------------------------------------------------------
static constexpr StoredTime lastDropTime{"UIElectricLastGetTime"};
static std::string todayCountKey(int itemId) { return "UIGetTodayElectricCount" + std::to_string(itemId); }
static bool isCountFromToday() { return DateUtil::IsToday(lastDropTime); }

int ElectricManager::GetTotalProperty(const std::vector<DropElectricItemConfig>& rows) {
  return sum(rows, &DropElectricItemConfig::prablity);
}
std::vector<DropElectricItemConfig> ElectricManager::GetReaminConfig() const {
  auto remaining = dropItems;
  std::erase_if(remaining, [](auto& row) { return GetTodayElectricCount(row.itemId) >= row.dailyCount; });
  return remaining;
}
int ElectricManager::GetDropId() const {
  // This roll uses the chances of all components, even those that have reached their maximum.
  // Chances of 20 and 30 give about 50 in 1000; once the first component is used up, the second
  // takes over its share. If none remain, the result is 0.
  if (Random::range(0, 1000) > GetTotalProperty(dropItems)) return 0;
  auto remaining = GetReaminConfig();
  auto row = pickByWeight(remaining, &DropElectricItemConfig::prablity, Random::range(0, GetTotalProperty(remaining)));
  return row ? row->itemId : 0;
}
int ElectricManager::GetTodayElectricCount(int itemId) {
  return isCountFromToday() ? PlayerUtils::GetInt(todayCountKey(itemId), 0) : 0;
}
void ElectricManager::AddTodayGetCount(int itemId, int count) {
  // On the first addition of a day, clear the counts of all components, or old ones would pass for
  // today's once the date is set. The date must be set before the addition below, which would
  // otherwise start from 0 each time.
  if (!isCountFromToday()) {
    ResetTodayCount();
    lastDropTime = DateUtil::Now();
  }
  PlayerUtils::Save(todayCountKey(itemId), GetTodayElectricCount(itemId) + count);
}
void ElectricManager::ResetTodayCount() {
  for (int id = firstComponentId; id <= chipId; ++id) PlayerUtils::Save(todayCountKey(id), 0);
}

}  // namespace game
