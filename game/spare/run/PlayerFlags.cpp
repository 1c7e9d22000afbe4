/*
 * Resets the state of a single run and tallies the items spent in it. The number of games played
 * is kept in the settings instead, so `Init` leaves it alone.
 */
#include "game/spare/run/PlayerFlags.h"

#include <ctime>

#include "engine/data/Settings.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"

namespace game {

REGISTER(PlayerFlags)

static constexpr const char* setting = "playGameNum";

static std::string localTime() {
  std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  char text[32];
  // The text takes 19 characters and a terminator, which fits the buffer.
  std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &local);
  return text;
}

void PlayerFlags::Init() {
  resurectCount = beatBossCount = acquiredToyCardDistance = 0;
  SetSingleRoundCoin(0);
  disCheck = 1;
  isPre1000 = true;
  startTime = localTime();
  isRideShark = isShield = isMagnet = false;
  isDoubleCoin = ItemManager::instance && ItemManager::instance->GetItem(ItemID::DoubleCoin)->Count() > 0;
  acquiredToyCard = nullptr;
  GameDataManager::setVal(G_DataType::Box, 1);
  costItems.clear();
}
void PlayerFlags::AddCostItem(int itemID, int num) {
  // A new ID gets a null entry here, which the `else` branch fills through the reference. Adding 2
  // and then 3 of an item leaves one entry with a count of 5.
  auto& cost = costItems[itemID];
  if (cost)
    cost->SetCount(cost->Count() + num);
  else
    cost = ItemManager::instance->CloneItem(itemID, num);
}

int PlayerFlags::PlayGameNum() { return Settings::getInt(setting); }
void PlayerFlags::SetPlayGameNum(int num) { Settings::setInt(setting, num); }

}  // namespace game
