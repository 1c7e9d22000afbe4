/*
 * Turns the text columns of a level's row into lists, then answers from them how many stars a
 * score earns, which items a win drops and how the goal reads. `analyzeData` has to run before the
 * other methods, because the lists are empty until then. The star thresholds feed both the star
 * count and the goal texts, while the drops come from two columns that are paired by position.
 */
#include "game/progression/levels/ModelLevelMessage.h"

#include <algorithm>
#include <stdexcept>

#include "game/common/gamedata/Item.h"

namespace game {

REGISTER(ModelLevelMessage)

void ModelLevelMessage::analyzeData() {
  _Star_Reward = ConfigAnalyse::ChangeStringToItemListArray(Star_Reward_Str);
  _VIP_Reward = ConfigAnalyse::ChangeStringToItemListArray(VIP_Reward_Str);
  _Gift_Package_Reward = ConfigAnalyse::ChangeStringToItems(Gift_Package_Reward_Str);
  frag_Gif = ConfigAnalyse::ChangeStringToItems(frag_Reward_Str);
  _Star_Condition = ConfigAnalyse::ChangeStringToIntList(Star_Condition_Str, '#');
  targetIdArry = ConfigAnalyse::ChangeStringToIntList(levelTargetID);
  callIdArry = ConfigAnalyse::ChangeStringToIntList(callIds);

  auto drops = ConfigAnalyse::ChangeStringToItems(level_reward_items_Str);
  auto percents = ConfigAnalyse::ChangeStringToIntList(level_reward_probability_Str);
  // Extra percentages are ignored, but a missing one would make the loop below read past the end
  // of `percents`.
  if (percents.size() < drops.size()) throw std::invalid_argument("an item in the drops has no probability");
  // Without this, parsing the same row again would add every drop a second time.
  _Level_Reward.clear();
  for (size_t i = 0; i < drops.size(); ++i) _Level_Reward.push_back({drops[i], percents[i]});

  // The condition covers both tests before the `?`. "10#20#30" therefore gives 30, unless the
  // level is a `TimeLimit` one.
  numberOfCoundGameOver = isTimeLimit() || _Star_Condition.empty() ? minNumber : _Star_Condition.back();
}

// ---- Results -------------------------------------------------------------------------------------
int ModelLevelMessage::getResultStarNum(int score) const {
  if (score <= 0) return 0;
  // Tries the highest star first, so the thresholds must ascend. With 10, 20 and 30, a score of 25
  // fails at 30, passes at 20 and returns 2.
  for (size_t star = _Star_Condition.size(); star > 0; --star)
    if (score >= _Star_Condition[star - 1]) return int(star);
  return 0;
}
ItemList ModelLevelMessage::getLevelCompleteReward() const {
  ItemList dropped;
  // Each drop gets its own roll, so one win can yield several items or none. A second call rolls
  // again, so keep the result if it is both shown and granted.
  for (auto& drop : _Level_Reward)
    if (ConfigAnalyse::Probability(drop.percent)) dropped.push_back(drop.item);
  return dropped;
}
ItemList ModelLevelMessage::GetLevelRewardItems() const {
  ItemList items;
  for (auto& drop : _Level_Reward) items.push_back(drop.item);
  return items;
}
std::vector<std::string> ModelLevelMessage::getLevelRewardSpriteNames() const {
  std::vector<std::string> names;
  for (auto& drop : _Level_Reward) names.push_back(drop.item->spriteName);
  return names;
}
ItemList ModelLevelMessage::getVIPRewardByVIPLevel(int level) const {
  if (level <= 0 || _VIP_Reward.empty()) return {};
  // With three lists, levels 1 to 3 read indices 0 to 2, and level 5 is capped to index 2.
  return _VIP_Reward[std::min(size_t(level), _VIP_Reward.size()) - 1];
}

// ---- Descriptions of the goal --------------------------------------------------------------------
std::vector<std::string> ModelLevelMessage::getTargetsDescription() const {
  std::vector<std::string> texts;
  for (int target : _Star_Condition) texts.push_back(getTargetSimpleMode(target));
  return texts;
}
std::string ModelLevelMessage::getTargetDescription(int starNum) const {
  if (_Star_Condition.empty()) return targetDescription;
  // `starNum` doubles as the index of the next star's threshold. With three thresholds, 0 picks
  // the first, and 3 is clamped to index 2. The check above is needed because an empty list would
  // give the clamp an upper bound of -1.
  int target = _Star_Condition[size_t(std::clamp(starNum, 0, int(_Star_Condition.size()) - 1))];
  return insertCount(targetDescription, 'X', std::to_string(target));
}
std::string ModelLevelMessage::insertCount(const std::string& goal, char placeholder, const std::string& count) {
  std::string text;
  // Replaces each occurrence and is case-sensitive, so filling in "X" leaves an "x" for the
  // screens.
  for (char c : goal) c == placeholder ? text += count : text += c;
  return text;
}

}  // namespace game
