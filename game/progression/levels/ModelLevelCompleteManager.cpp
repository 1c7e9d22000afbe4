/*
 * Keeps one progress record per level in memory and mirrors the whole list to a single string in
 * the player settings. `Init` has to run first: it rebuilds the list from that string, repairs
 * unlocks, and then adds those that come from owned "GameLevel" items. After that, results change
 * the record of the level selected in `ModelLevelManager` and are saved at once, while changes in
 * the item count can unlock further levels. The record for level N is at index N - 1 throughout,
 * which the lookups rely on.
 */
#include "game/progression/levels/ModelLevelCompleteManager.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/services/centre/PravikSDK.h"

namespace game {

// ---- One level -----------------------------------------------------------------------------------
std::string ModelLevelCompleteMessage::showMessage() const {
  return "关卡ID：" + std::to_string(_levelID) + "\t是否开启：" + (_canChallenge ? "True" : "False") +
         "\t已获得星星数：" + std::to_string(_starNum) + "\t最好成绩：" + std::to_string(_bestScore);
}
std::string ModelLevelCompleteMessage::write() const {
  return std::to_string(_levelID) + "," + (_canChallenge ? "1," : "0,") + std::to_string(_starNum) + "," +
         std::to_string(_bestScore);
}
std::optional<ModelLevelCompleteMessage> ModelLevelCompleteMessage::read(const std::string& text) {
  auto fields = splitText(text, ',');
  // Fields after the fourth are ignored, so a longer record can still be read.
  if (fields.size() < 4) return std::nullopt;
  ModelLevelCompleteMessage level;
  level._canChallenge = fields[1] == "1";
  if (!readText(level._levelID, fields[0]) || !readText(level._starNum, fields[2]) ||
      !readText(level._bestScore, fields[3]))
    return std::nullopt;
  constexpr int maxStars = 3;
  // An impossible star count is reset instead of rejecting the record, which keeps the level's
  // unlocked flag and best score.
  if (level._starNum < 0 || level._starNum > maxStars) level._starNum = 0;
  level._bestScore = std::max(level._bestScore, 0);
  return level;
}

// ---- Storing -------------------------------------------------------------------------------------
ModelLevelCompleteManager& ModelLevelCompleteManager::instance() {
  static ModelLevelCompleteManager manager;
  return manager;
}

void ModelLevelCompleteManager::Init(int levelNumber) {
  Read(levelNumber);
  // The stored records are read before this, because `Read` replaces the whole list and would
  // discard unlocks that `openLevel` had made earlier.
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &ModelLevelCompleteManager::OnItemCountChangeEvent});
  openLevel();
}

// Winning a level unlocks the next one, even if an update has added it since then. If the stored record of a level is
// damaged, only that level's stars and best score are lost.
void ModelLevelCompleteManager::Read(int levelNumber) {
  std::vector<std::string> stored;
  if (PlayerUtils::HasKey(COMPLETE_MESSAGE)) stored = splitText(PlayerUtils::GetString(COMPLETE_MESSAGE, ""), '#');
  completeMessages.clear();
  // The list covers the table or the stored records, whichever is longer. With 20 levels in the
  // table and 25 stored, it gets 25 entries, so the next `Save` doesn't drop the progress of the
  // last 5. Level 1 starts unlocked.
  for (int i = 0; i < std::max(levelNumber, int(stored.size())); ++i) completeMessages.emplace_back(i + 1, i == 0);

  std::vector<bool> isRead(completeMessages.size());
  for (auto& text : stored) {
    auto level = ModelLevelCompleteMessage::read(text);
    // A record that can't be parsed gets an index just past the end. An ID of 0 or less wraps
    // around to a huge unsigned number, so the one check below rejects these cases as well as IDs
    // that are too high.
    size_t index = level ? size_t(level->_levelID) - 1 : completeMessages.size();
    if (index >= completeMessages.size()) {
      VelkarLog::Error("invalid progress of a level: " + text);
      continue;
    }
    completeMessages[index] = *level;
    isRead[index] = true;
  }
  bool isLaterLevelUnlocked = false;
  // Runs from the last level to the first, so that a level without a readable record can be
  // unlocked if a later one is. If the record of level 3 is damaged and level 4 is unlocked, level
  // 3 is unlocked too. A level whose record was read keeps its flag, unless the level before it
  // has been won.
  for (size_t i = completeMessages.size(); i-- > 0;) {
    auto& level = completeMessages[i];
    bool isPreviousLevelWon = i > 0 && completeMessages[i - 1]._starNum > 0;
    if (isPreviousLevelWon || (!isRead[i] && isLaterLevelUnlocked)) level._canChallenge = true;
    isLaterLevelUnlocked |= level._canChallenge;
  }
}

void ModelLevelCompleteManager::Save() const {
  std::string text;
  for (auto& level : completeMessages) text += (text.empty() ? "" : "#") + level.write();
  PlayerUtils::Save(COMPLETE_MESSAGE, text);
}

// ---- Reading -------------------------------------------------------------------------------------
int ModelLevelCompleteManager::NextChallengeLevel() const {
  // The index of the first locked record equals the ID of the level before it. If levels 1 to 4
  // are unlocked, the first locked one is at index 4, and 4 is returned. If none is locked, the
  // result is the size of the list.
  auto closed = std::ranges::find(completeMessages, false, &ModelLevelCompleteMessage::_canChallenge);
  return int(closed - completeMessages.begin());
}
// The assignment runs during static initialization. The lambda delays access to the progress until
// the SDK asks for the number.
[[maybe_unused]] static const auto isRegistered =
    PravikSDK::countOpenLevels = [] { return ModelLevelCompleteManager::instance().NextChallengeLevel(); };
int ModelLevelCompleteManager::GetStarNum(int level) const { return completeMessages.at(size_t(level) - 1)._starNum; }
int ModelLevelCompleteManager::GetAllStarNumber() const {
  int sum = 0;
  for (auto& level : completeMessages) sum += level._starNum;
  return sum;
}

// ---- Results -------------------------------------------------------------------------------------
ModelLevelCompleteMessage& ModelLevelCompleteManager::current() {
  // Throws if no level is selected: ID 0 wraps around to an index that `at` rejects. The level
  // manager must exist.
  return completeMessages.at(size_t(ModelLevelManager::instance()->curLevelID) - 1);
}

void ModelLevelCompleteManager::UpdateMessage(int score, int starNum, bool isTimeLimit, bool isOpenNext) {
  auto& level = current();
  level._starNum = std::max(level._starNum, starNum);
  int best = level._bestScore;
  // A stored best of 0 means that there is no result yet, so the first score in a timed level is
  // accepted although it isn't lower. With a best of 40, a score of 35 replaces it in a timed
  // level but not in others.
  if (score >= 0 && (isTimeLimit ? best <= 0 || score < best : score > best)) level._bestScore = score;

  // The ID is also the index of the next level, because IDs start at 1: level 3 is at index 2 and
  // level 4 at index 3.
  size_t next = size_t(level._levelID);
  bool isNewlyUnlocked = isOpenNext && next < completeMessages.size() && !completeMessages[next]._canChallenge;
  if (isNewlyUnlocked) completeMessages[next]._canChallenge = true;
  Save();  // save before AddItem notifies its listeners
  auto items = ItemManager::instance;
  // A newly won unlock also adds one item, until the player owns `m_SetLevelCount` of them.
  // Replaying a won level adds none, because the next level is already unlocked.
  if (isNewlyUnlocked && items && items->GetItem(ItemID::GameLevel)->Count() < ModelLevelManager::m_SetLevelCount)
    items->AddItem(ItemID::GameLevel, 1);
}
void ModelLevelCompleteManager::UpdateMessageStar(int starNum) {
  current()._starNum = std::max(current()._starNum, starNum);
  Save();
}

// Only unlocks and never locks, so losing items doesn't take levels away. It doesn't save either:
// the unlocks are derived again from the item count in `Init`, and are written with the next
// `Save`.
void ModelLevelCompleteManager::openLevel() {
  if (!ItemManager::instance) return;
  int opened = std::min(ItemManager::instance->GetItem(ItemID::GameLevel)->Count(), ModelLevelManager::m_SetLevelCount);
  for (int i = 0; i < std::min(opened, int(completeMessages.size())); ++i)
    completeMessages[size_t(i)]._canChallenge = true;
}
void ModelLevelCompleteManager::OnItemCountChangeEvent(Ref<Object>, const GameEvent& event) {
  // The cast relies on this listener being registered only for the tag of `ItemCountChangeEvent`.
  if (static_cast<const ItemCountChangeEvent&>(event).itemId == ItemID::GameLevel) openLevel();
}

}  // namespace game
