/*
 * Keeps the progress of the beast minigame in the player's settings and reads the beasts from a
 * table. The settings count beasts from 0 and the table's IDs count from 1, so lookups add one.
 * The setters are independent: moving to another beast doesn't reset its health, the claimed flag
 * or the wait, which callers must save themselves. Coin texts are passed on to the registered
 * screen and dropped if there is none.
 */
#include "game/progression/beast/KillBeastManager.h"

#include "game/common/config/ConfigAnalyse.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/Item.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/settings/StoredTime.h"

namespace game {

REGISTER(KillBeastConfig)
REGISTER(KillBeastManager)

// ---- The table -----------------------------------------------------------------------------------
void KillBeastConfig::ParseData() { rewardsList = ConfigAnalyse::ChangeStringToItems(KillReward); }
ItemList KillBeastConfig::GetBeastRewards() const { return ConfigAnalyse::ChangeStringToItems(KillReward); }

void KillBeastManager::onCreate() {
  instance = this;
  LoadConfig();
}
void KillBeastManager::LoadConfig() {
  loadRows(table, beastConfigs, &KillBeastConfig::ParseData, this, &KillBeastManager::OnCfgUpdate);
}
void KillBeastManager::OnCfgUpdate(const std::string& name) {
  if (name == table) LoadConfig();
}
void KillBeastManager::ShowCoinNumTips(int num, Vec3 fromPos) {
  if (beastInf) beastInf->ShowCoinNumTips(num, fromPos);
}

// ---- Beasts --------------------------------------------------------------------------------------
const KillBeastConfig* KillBeastManager::find(int beastId) const {
  // The result points into beastConfigs, so don't keep it across a reload of the table.
  auto found = std::ranges::find(beastConfigs, beastId, &KillBeastConfig::BeastId);
  return found == beastConfigs.end() ? nullptr : &*found;
}
const KillBeastConfig* KillBeastManager::GetNextBeastConfig() const {
  int next = CurBeastIndex() + 1;
  // Turns the index into an ID and wraps at the end: with 5 rows, index 3 leads to ID 5 and index
  // 4 back to ID 1.
  return find(next < int(beastConfigs.size()) ? next + 1 : 1);
}
int KillBeastManager::GetRefreshCycleTime() const {
  // With hours {0.5, 2}, index 0 gives 1,800,000 ms and index 7 is capped to give 7,200,000. Index
  // -1 or an empty list gives 0. An int holds at most about 596 hours in milliseconds.
  int i = std::min(CycleTimeIndex(), int(RefreshTimeHour.size()) - 1);
  return i < 0 ? 0 : int(RefreshTimeHour[size_t(i)] * 60 * 60 * 1000);
}
// Stays true until SetLastEnterBeastGame has stored today's date.
bool KillBeastManager::IsFirstEnterBeastToday() const { return !DateUtil::IsToday(LastEnterBeastGame()); }

// ---- Values in the settings ----------------------------------------------------------------------
static constexpr const char *indexKey = "CurBeastIndex", *healthKey = "CurBeastHealth", *claimedKey = "HasGotCurReward",
                            *cycleKey = "RefreshCycleTimeIndex", *waitingKey = "StartRefreshTimeCount",
                            *visitKey = "LastEnterBeastGame", *tutorialKey = "BeastTutorialEnd",
                            *tipsKey = "ShowEnterTips";
static constexpr StoredTime waitStart{"LastRecoverTime"};
static bool isSet(const char* key) { return PlayerUtils::GetInt(key, 0) > 0; }

// Used for both reading and saving, so a stored index that no longer fits a shorter table also
// selects the first beast. While no rows are loaded, each index becomes 0, even one being saved.
int KillBeastManager::validIndex(int index) const { return index >= 0 && index < int(beastConfigs.size()) ? index : 0; }
int KillBeastManager::CurBeastIndex() const { return validIndex(PlayerUtils::GetInt(indexKey, 0)); }
void KillBeastManager::SetCurBeastIndex(int index) { PlayerUtils::Save(indexKey, validIndex(index)); }
int KillBeastManager::CurBeastHealth() const {
  auto beast = GetBeastConfig();
  // The full health of the current beast is only the default before the first save; afterwards the
  // saved number counts, whichever beast is selected.
  return PlayerUtils::GetInt(healthKey, beast ? beast->BeastHealth : 0);
}
void KillBeastManager::SetCurBeastHealth(int health) { PlayerUtils::Save(healthKey, health); }
bool KillBeastManager::HasGotCurReward() const { return isSet(claimedKey); }
void KillBeastManager::SetHasGotCurReward(bool isClaimed) { PlayerUtils::Save(claimedKey, int(isClaimed)); }
int KillBeastManager::CycleTimeIndex() const { return PlayerUtils::GetInt(cycleKey, -1); }
void KillBeastManager::SetCycleTimeIndex(int index) {
  // Callers can raise the index after each chest: with 3 waiting times, 3 is saved as 2.
  PlayerUtils::Save(cycleKey, std::min(index, int(RefreshTimeHour.size()) - 1));
}
bool KillBeastManager::StartRefreshTimeCount() const { return isSet(waitingKey); }
void KillBeastManager::SetStartRefreshTimeCount(bool isWaiting) { PlayerUtils::Save(waitingKey, int(isWaiting)); }
bool KillBeastManager::BeastTutorialEnd() const { return isSet(tutorialKey); }
void KillBeastManager::EndBeastTutorial() { PlayerUtils::Save(tutorialKey, 1); }
bool KillBeastManager::ShowEnterTips() const { return PlayerUtils::GetInt(tipsKey, 0) == 0; }
void KillBeastManager::EndEnterTips() { PlayerUtils::Save(tipsKey, 1); }

DateTime KillBeastManager::LastRecoverTime() const {
  DateTime start = waitStart;
  // Without a stored time the wait counts as starting now, so no time has passed yet.
  return start == DateUtil::earliest ? DateUtil::Now() : start;
}
void KillBeastManager::SetLastRecoverTime(DateTime time) { waitStart = time; }
DateTime KillBeastManager::LastEnterBeastGame() const {
  return DateUtil::ConvertToDateTime(PlayerUtils::GetString(visitKey, ""));
}
void KillBeastManager::SetLastEnterBeastGame(DateTime day) {
  PlayerUtils::Save(visitKey, DateUtil::ConvertToString(day));
}

}  // namespace game
