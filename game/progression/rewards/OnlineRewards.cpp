/*
 * Works out which gift comes next and how long the player must wait, using two settings: the
 * number of gifts taken today and the time of the last one. The count serves as an index into the
 * table, and the wait is measured from the stored time. SetRewardState moves both on, so get the
 * items with GetReward before calling it. Nothing has to be reset at midnight, because a stored
 * time from another day makes the count 0.
 */
#include "game/progression/rewards/OnlineRewards.h"

#include "engine/core/Text.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/settings/StoredTime.h"

namespace game {

REGISTER(OnlineRewardData)
REGISTER(Online_Reward_Mananger)

// ---- A row ---------------------------------------------------------------------------------------
void OnlineRewardData::anaylseData() {
  onlineRewards.clear();
  for (auto& group : splitText(rewards, '#')) onlineRewards.push_back(splitText(group, ','));
}
ItemList OnlineRewardData::getRewards(int group) const {
  ItemList items;
  if (group < 0 || group >= int(onlineRewards.size())) return items;
  for (auto& entry : onlineRewards[size_t(group)]) {
    auto parts = splitText(entry, '_');
    int id = 0, count = 0;
    if (parts.size() != 2 || !readText(id, parts[0]) || !readText(count, parts[1])) return {};
    items.push_back(ItemManager::instance->CloneItem(id, count));
  }
  return items;
}

// ---- The table -----------------------------------------------------------------------------------
void Online_Reward_Mananger::onCreate() {
  instance = this;
  LoadConfig();
}
void Online_Reward_Mananger::LoadConfig() {
  loadRows(File_Name, rewardDatas, &OnlineRewardData::anaylseData, this, &Online_Reward_Mananger::OnCfgUpdateResult);
  // The new rows may change the waiting time, so let the next frame update the effect even within
  // the same second.
  effectUpdateTime = {};
}
void Online_Reward_Mananger::OnCfgUpdateResult(const std::string& table) {
  if (table == File_Name) LoadConfig();
}

// ---- Gifts taken today ---------------------------------------------------------------------------
std::string Online_Reward_Mananger::getToday() {
  std::chrono::year_month_day today(std::chrono::floor<std::chrono::days>(DateUtil::Now()));
  return std::to_string(int(today.year())) + std::to_string(unsigned(today.month())) +
         std::to_string(unsigned(today.day()));
}
std::optional<DateTime> Online_Reward_Mananger::lastGiftTime() {
  const std::string key = LastGetTime();
  DateTime last = DateUtil::FromTicks(PlayerUtils::GetString(key, ""));
  // Check the date, because January 11 and November 1 have the same key.
  if (!DateUtil::IsToday(last)) return std::nullopt;
  return StoredTime(key.c_str());  // returns the current time if the stored time is in the future
}
int Online_Reward_Mananger::taken() { return lastGiftTime() ? PlayerUtils::GetInt(GetTime(), 0) : 0; }
void Online_Reward_Mananger::SetRewardState() {
  // Save the count before the time. taken() needs the old time to reject a count that another date
  // left under the same key; with the new time, it would add to that old count.
  PlayerUtils::Save(GetTime(), taken() + 1);
  PlayerUtils::Save(LastGetTime(), std::to_string(DateUtil::ToTicks(DateUtil::Now())));
  effectUpdateTime = {};
}

// ---- The next gift -------------------------------------------------------------------------------
const OnlineRewardData* Online_Reward_Mananger::next() const {
  int last = int(rewardDatas.size()) - 1;
  // With three gifts, counts of 0, 1 and 2 select the row with that index, and 5 selects row 2. An
  // empty table is handled first, because the upper bound of clamp must not be below the lower
  // one.
  return last < 0 ? nullptr : &rewardDatas[size_t(std::clamp(taken(), 0, last))];
}
int Online_Reward_Mananger::GetDistanceTime() const {
  auto gift = next();
  // Without any gifts the wait never ends, so GetCanGetReward returns false.
  if (!gift) return std::numeric_limits<int>::max();
  auto last = lastGiftTime();
  // The first gift of the day needs no waiting. If `time` is 5 and the last gift was taken 200
  // seconds ago, 300 - 200 = 100 seconds are left.
  return last ? gift->time * 60 - int((DateUtil::Now() - *last).count()) : 0;
}
std::string Online_Reward_Mananger::GetTimeShow() const {
  int left = GetDistanceTime();
  if (left <= 0) return "领取";
  auto twoDigits = [](int n) { return (n < 10 ? "0" : "") + std::to_string(n); };
  return twoDigits(left / 60) + ":" + twoDigits(left % 60);
}
ItemList Online_Reward_Mananger::GetReward(int group) const { return next() ? next()->getRewards(group) : ItemList(); }
int Online_Reward_Mananger::GertReardPrice() const { return next() ? next()->priceID : 0; }

void Online_Reward_Mananger::RefreshTime() {
  if (!effect) return;
  DateTime now = DateUtil::Now();
  if (now == effectUpdateTime) return;  // update the effect only once per second
  effectUpdateTime = now;
  effect->setActive(GetCanGetReward());
}

}  // namespace game
