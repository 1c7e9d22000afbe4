/*
 * Rolls the contents of treasure boxes from percentage tables, which start with built-in values
 * and can be partly replaced by the server. The number of collected boxes selects a row, a roll
 * selects a place in that row, and the place is an index in the item list. An opened box goes to
 * its receiver at once, unless a card was drawn for a player who already has many; then it waits
 * for the server's answer or a timeout. Two flags keep a box from being handed over twice.
 */
#include "game/ui/bridge/ItemDropMgr.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/services/centre/PravikManager.h"
#include "game/ui/bridge/AdditionManager.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

REGISTER(ItemDropMgr)

static constexpr int firstCard = int(ItemID::ToyCard1), lastCard = int(ItemID::ToyCard4);

// A percentage's position in its row is the index of its item, so reordering the items changes the
// meaning of all drop tables. Example: 12 boxes select row 2, where the first table gives "2_50"
// in 40% of cases and "2_500" in 10%.
ItemDropMgr::ItemDropMgr()
    : TresureBoxItemTable{"0",    "2_50", "2_100", "2_200", "2_500", "2_1000", "201_1", "51_1", "52_1",
                          "53_1", "54_1", "55_1",  "56_1",  "57_1",  "58_1",   "59_1",  "60_1"},
      TresureBoxNumTable{5, 10, 15, 20, 25, 9999},
      TresureBoxDropTable1{{0, 60, 40},         {0, 50, 40, 10},         {0, 40, 30, 20, 10},
                           {0, 30, 20, 30, 20}, {0, 20, 20, 30, 20, 10}, {0, 0, 10, 30, 30, 30}},
      TresureBoxDropTable2{{100},
                           {75, 0, 0, 0, 0, 0, 0, 5, 5, 5, 5, 5},
                           {40, 0, 0, 0, 0, 0, 0, 10, 10, 10, 15, 15},
                           {0, 0, 0, 0, 0, 0, 0, 20, 20, 20, 20, 20},
                           {0, 0, 0, 0, 0, 0, 0, 25, 25, 25, 10, 15},
                           {0, 0, 0, 0, 0, 0, 0, 25, 25, 25, 15, 10}},
      TresureBoxDropTable3{{100},
                           {100},
                           {90, 0, 0, 0, 0, 0, 10},
                           {70, 0, 0, 0, 0, 0, 30},
                           {70, 0, 0, 0, 0, 0, 30},
                           {70, 0, 0, 0, 0, 0, 30}} {}
void ItemDropMgr::onCreate() {
  instance = this;
  // The callback captures `this`, so the number is kept for onDestroy to unsubscribe with.
  subscription = PravikSDK::OnGotPackageListData.subscribe([this] { OnGotPackageListData(); });
}
void ItemDropMgr::onDestroy() { PravikSDK::OnGotPackageListData.unsubscribe(subscription); }

// ---- The server's tables -------------------------------------------------------------------------------
static std::vector<int> numbers(const Json& list) {
  std::vector<int> all;
  for (size_t i = 0; i < list.size(); ++i) all.push_back(list[i].toInt());
  return all;
}
// Replaces a table. `rows` is a list, or an object with the members "0", "1" and so on.
static void replaceRows(ItemDropMgr::Table& table, const Json& rows) {
  ItemDropMgr::Table all;
  auto row = [&](size_t i) { return rows.isArray() ? rows[i] : rows[std::to_string(i)]; };
  // Reading stops at the first row that isn't a list: members "0", "1" and "3" give two rows.
  for (size_t i = 0; row(i).isArray(); ++i) all.push_back(numbers(row(i)));
  // Tables must not become empty, because GetDropItem subtracts 1 from their size.
  if (!all.empty()) table = std::move(all);
}
void ItemDropMgr::OnGotPackageListData() {
  VelkarLog::Log("OnGotPackageListData===============");
  auto take = [](int& value, G_DataType slot) {
    // Zero or a negative number keeps the current setting.
    if (int sent = GameDataManager::getVali(slot, true); sent > 0) value = sent;
  };
  take(cardMinDis, G_DataType::Card_Min_Distance);
  take(cardMaxDis, G_DataType::Card_Max_Distance);
  take(randomCardNum, G_DataType::Random_Card_Num);
  InitDropListTable(GameDataManager::getValstr(G_DataType::PackageList_Data));
}
void ItemDropMgr::InitDropListTable(const std::string& packet) {
  if (packet.empty()) return;
  Json sent = Json::parse(packet);
  if (sent.has("dropList")) sent = sent["dropList"];
  replaceRows(TresureBoxDropTable1, sent["rate1"]);
  replaceRows(TresureBoxDropTable2, sent["rate2"]);
  if (auto limits = numbers(sent["level"]); !limits.empty()) TresureBoxNumTable = std::move(limits);
  Json items = sent["items"];
  // Checked before clearing, so that a packet without items keeps the current list.
  if (!items.isArray() || !items.size()) return;
  TresureBoxItemTable.clear();
  for (size_t i = 0; i < items.size(); ++i) TresureBoxItemTable.push_back(items[i].toText());
}

// ---- A run ---------------------------------------------------------------------------------------------
void ItemDropMgr::LevelInit() {
  ownBox = 1;
  // Starts from the base rate, so bonuses don't pile up from run to run. A bonus of 0.5 turns 10
  // into 15 percent.
  boxDropRate = BoxDropRate;
  if (KVUIInterface::instance) boxDropRate *= 1 + AdditionManager::instance().ItemDropAddition();
}
bool ItemDropMgr::IsDropBox() { return boxDropRate > float(Random::range(0, 100)); }
int ItemDropMgr::GetNextCardDistance() const { return Random::range(cardMinDis, cardMaxDis); }

// ---- Boxes ---------------------------------------------------------------------------------------------
int ItemDropMgr::GetDropItemID(const std::vector<int>& percentages, int roll) {
  // With {0, 60, 40}, rolls from 1 to 60 return 1 and higher ones return 2. Places with 0 percent
  // can't be chosen. If the sum stays below the roll, the result is 0.
  int sum = 0;
  for (size_t i = 0; i < percentages.size(); ++i)
    if ((sum += percentages[i]) >= roll) return int(i);
  return 0;
}
size_t ItemDropMgr::currentRow() const {
  int boxes = GameDataManager::getVali(G_DataType::Box);
  // Limits are inclusive: with the built-in ones, 5 boxes use row 0 and 6 use row 1. A count above
  // the last limit falls back to row 0.
  auto row = std::ranges::find_if(TresureBoxNumTable, [&](int limit) { return limit >= boxes; });
  return row == TresureBoxNumTable.end() ? 0 : size_t(row - TresureBoxNumTable.begin());
}
std::shared_ptr<Item> ItemDropMgr::GetDropItem(const Table& table) {
  // The server may send fewer rows than limits; the last row then serves the higher counts.
  auto& row = table[std::min(currentRow(), table.size() - 1)];
  auto place = size_t(GetDropItemID(row, Random::range(1, 101)));
  VelkarLog::Log("targetID:" + std::to_string(place));
  std::string entry = place < TresureBoxItemTable.size() ? TresureBoxItemTable[place] : "0";
  VelkarLog::Log("dropItemStr:" + entry);
  auto parts = splitText(entry, '_');
  int id = 0, count = 0;
  // The entry "0" has a single part, so it ends here as an empty slot.
  if (parts.size() != 2 || !readText(id, parts[0]) || !readText(count, parts[1])) return nullptr;
  // The first card stands for a random one of the toy cards.
  if (id == firstCard) id = Random::range(firstCard, lastCard + 1);
  constexpr int maxCardsWithoutServer = 14;
  bool isCard = id >= firstCard && id <= lastCard;
  // Set but not cleared here, so one such card makes the whole box wait.
  if (isCard && KVUIInterface::GetItemTotalCount() > maxCardsWithoutServer) waitServerCallback = true;
  return ItemManager::instance->CloneItem(id, count);
}
bool ItemDropMgr::canContainCard() const {
  if (!KVUIInterface::IsDravo()) return false;
  return !GameDataManager::getVali(G_DataType::Resurrect_Count) || KVUIInterface::GetItemTotalCount() >= randomCardNum;
}
void ItemDropMgr::OpenTresureBox(std::shared_ptr<IOpenTresureBox> receiver) {
  // The timeout of an earlier box would otherwise answer for this one.
  cancelCalls("giveWithoutCard");
  openTresurBoxTarget = std::move(receiver);
  // Must come before the draws, which may set `waitServerCallback`.
  waitServerCallback = isClientCallback = false;
  DropItems = {GetDropItem(TresureBoxDropTable1), GetDropItem(TresureBoxDropTable2), nullptr};
  if (canContainCard()) DropItems[2] = GetDropItem(TresureBoxDropTable3);
  if (!waitServerCallback) return give();
  callLater("giveWithoutCard", delayTime);
}
void ItemDropMgr::ServerCallback(bool value) {
  // Ignores an answer that arrives after the timeout, or when no box is waiting.
  if (!waitServerCallback || isClientCallback) return;
  cancelCalls("giveWithoutCard");
  // A refusal empties the third slot only; the other two items are still given.
  if (!value) DropItems[2] = nullptr;
  give();
}
void ItemDropMgr::give() {
  isClientCallback = true;
  // The receiver is taken out before the call and gets a copy of the items, so it can open another
  // box from within GetItems.
  if (auto receiver = std::exchange(openTresurBoxTarget, nullptr))
    receiver->GetItems(IOpenTresureBox::Items(DropItems));
}

}  // namespace game
