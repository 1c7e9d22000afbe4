/*
 * Loads the level and challenge tables, tracks which level is selected, and answers the screens'
 * questions about levels, challenges and stamina. At startup the tables are loaded first, which
 * also loads the player's progress, and only then can a default level be selected. Stars and
 * unlocks are kept in `ModelLevelCompleteManager` and stamina in `PhysicalSystem`, so many
 * functions here only pass calls on. Purchases, challenge counters and map flags go straight to
 * the player settings. `curLevelID` is the shared state: `enterGame` checks it and publishes it
 * for the run, and many other functions use it as their implicit argument.
 */
#include "game/progression/levels/ModelLevelManager.h"

#include <algorithm>

#include "engine/data/Templates.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/common/utility/StartUp.h"
#include "game/common/utility/VelkarInstance.h"
#include "game/progression/levels/ModelLevelCompleteManager.h"
#include "game/progression/stamina/PhysicalSystem.h"
#include "game/progression/vip/VipManager.h"

namespace game {

REGISTER(ModelLevelManager)

static StartUp start(StartStep::ModelLevelManager, [] {
  auto levels = ModelLevelManager::instance();
  if (!levels) return;
  levels->Initialize();
  // A level that has already been selected is kept.
  if (levels->curLevelID > 0) return;
  // Select the highest unlocked level, in case a run is started without opening the level map.
  levels->curLevelID = levels->getNextChanllegeLevel();
  // Can't be refused, because the level selected above is within the limit that `isOpen` checks.
  levels->enterGame();
});

static ModelLevelCompleteManager& progress() { return ModelLevelCompleteManager::instance(); }

Ref<ModelLevelManager> ModelLevelManager::instance() { return sceneInstance<ModelLevelManager>(); }

// `isLevelListNew` is static, so the flag of this instance becomes visible to code that has no
// manager at hand. The map level may still be 0 here if the progress hasn't been loaded;
// `Initialize` sets it again.
void ModelLevelManager::onEnable() {
  isLevelListNew = isLevelNew;
  uiShowLevelId = lastLevelIndex();
}
void ModelLevelManager::onDisable() {
  if (ItemManager::instance) PhysicalSystem::instance().Save();
}

// ---- Tables --------------------------------------------------------------------------------------
void ModelLevelManager::Initialize() {
  LoadConfig();
  LoadSpecialLevelConfig();
  // Has to come after `LoadConfig`, which loads the progress that this number is derived from.
  uiShowLevelId = lastLevelIndex();
}
void ModelLevelManager::LoadConfig() {
  ModelLevelConfig::getInstance();
  std::vector<ModelLevelMessage> rows;
  // Copies the rows, so that loading can't alter level objects that others still hold, such as the
  // one in a `GameOverMessage`.
  for (auto& [id, level] : levelMessages) rows.push_back(*level);
  loadRows(FILE_NAME, rows, &ModelLevelMessage::analyzeData, this, &ModelLevelManager::OnCfgUpdateResult);
  decltype(levelMessages) levels;
  // Rows are keyed by ID, so if two rows share an ID, the later one wins.
  for (auto& row : rows) levels[row.levelID] = std::make_shared<ModelLevelMessage>(row);
  // If the new table doesn't contain the current level, keep the old table, so that the reward can be granted.
  if (getModelLevelMessage() && !levels.contains(curLevelID)) return;
  // The swap comes before `Init`, because `getLevelNumber` counts the entries of `levelMessages`.
  // The progress is then read again for the new number of levels.
  levelMessages = std::move(levels);
  progress().Init(getLevelNumber());
}
void ModelLevelManager::LoadSpecialLevelConfig() {
  loadRows(SPECIAL_FILE_NAME, specialLevelMessage, &SpecialLevelConfig::InitData, this,
           &ModelLevelManager::OnSpecialCfgUpdateResult);
}
// Passed to `loadRows` as the handler for this table. The name is compared so that an update of
// another table doesn't cause a reload.
void ModelLevelManager::OnCfgUpdateResult(const std::string& name) {
  if (name == FILE_NAME) LoadConfig();
}
void ModelLevelManager::OnSpecialCfgUpdateResult(const std::string& name) {
  if (name == SPECIAL_FILE_NAME) LoadSpecialLevelConfig();
}

// ---- Levels --------------------------------------------------------------------------------------
std::shared_ptr<ModelLevelMessage> ModelLevelManager::getModelLevelMessage(int level) const {
  auto found = levelMessages.find(level);
  return found == levelMessages.end() ? nullptr : found->second;
}
std::vector<int> ModelLevelManager::getLevelIds() const {
  std::vector<int> ids;
  for (auto& [id, level] : levelMessages) ids.push_back(id);
  return ids;
}
int ModelLevelManager::getLevelStarNumer(int level) const { return progress().GetStarNum(level); }
int ModelLevelManager::getAllStarNumbers() const { return progress().GetAllStarNumber(); }
int ModelLevelManager::lastLevelIndex() const { return progress().NextChallengeLevel(); }
int ModelLevelManager::getPlayerVipLevel() const {
  return VipManager::instance ? VipManager::instance->getVipLevel() : 0;
}

static constexpr int lastOrdinaryLevel = 200;  // levels above this one are always unlocked

// Ordinary levels are limited by both the progress and the table: with 12 levels unlocked but 10
// in the table, levels up to 10 pass the last check. `isDebug` and IDs above 200 bypass it.
bool ModelLevelManager::isOpen(int level) const {
  return isDebug || level > lastOrdinaryLevel || level <= getNextChanllegeLevel();
}
// If the level is locked, `Game_Level` keeps its previous value, so callers should check the
// result before starting a run.
EnterGameResult ModelLevelManager::enterGame() const {
  if (!isOpen(curLevelID)) return EnterGameResult::Last_Level_Not_Complete;
  GameDataManager::setVal(G_DataType::Game_Level, curLevelID);
  return EnterGameResult::Success;
}
// The lookup goes by ID, so it relies on the IDs being consecutive; after the last level nothing
// changes.
void ModelLevelManager::enterNextLevel() {
  if (!getModelLevelMessage(curLevelID + 1)) return;
  ++curLevelID;
  enterGame();
}
// Resets both the selection and the published value. They mark "no level" differently:
// `curLevelID` with 0 and `Game_Level` with -1.
void ModelLevelManager::leaveCampaign() {
  curLevelID = 0;
  constexpr int noLevel = -1;
  GameDataManager::setVal(G_DataType::Game_Level, noLevel);
}
int ModelLevelManager::defenceLevelNumber() const {
  // With `defenceLevels` of 4, 9 and 15, level 9 is at index 1 and gives 2. Adding 1 leaves 0 free
  // to mean "not in the list".
  auto found = std::ranges::find(defenceLevels, curLevelID);
  return found == defenceLevels.end() ? 0 : int(found - defenceLevels.begin()) + 1;
}

// ---- For the screens -----------------------------------------------------------------------------
std::vector<ModelLevelSimpleMessage> ModelLevelManager::getAllLevelMessage() const {
  std::vector<ModelLevelSimpleMessage> all;
  // With 7 levels unlocked, `OPEN_MORE_LEVEL` at 3 and 20 in the table, this returns levels 1 to
  // 10; with 8 in the table, it stops at 8. The IDs must run from 1 without gaps, because a
  // missing one makes the lookup throw.
  for (int level = 1; level <= std::min(getLevelNumber(), lastLevelIndex() + OPEN_MORE_LEVEL); ++level)
    all.push_back(getModelLevelSimpleMessage(level));
  return all;
}
ModelLevelSimpleMessage ModelLevelManager::getModelLevelSimpleMessage(int level) const {
  return {levelMessages.at(level), getLevelStarNumer(level), lastLevelIndex() >= level};
}
ModelLevelShowMessage ModelLevelManager::getLevelShowMessage() const {
  int vip = getPlayerVipLevel();
  auto vipManager = VipManager::instance;
  // The third value is the next VIP level, and the name belongs to it as well, except at the
  // highest VIP level, where the name of the current one is used. Without a `VipManager` the name
  // is empty.
  return {currentLevel(), getLevelStarNumer(curLevelID), vip + 1,
          vipManager ? vipManager->getVIPNameByLevel(vipManager->hasNextLevel() ? vip + 1 : vip) : ""};
}
std::shared_ptr<ModelLevelGameMessage> ModelLevelManager::getModelLevelGameMessage(bool other) const {
  if (!other && curLevelID <= 0) return nullptr;
  return std::make_shared<ModelLevelGameMessage>(*currentLevel());
}

// ---- Chapters ------------------------------------------------------------------------------------
int ModelLevelManager::GetChapterLevelNumber(int i) const {
  // The last chapter gets what the others leave over. With 23 levels and 5 per chapter there are
  // 23 / 5 + 1 = 5 chapters, and the fifth has 23 - 5 * 4 = 3 levels.
  return i == GetBigLevelCount() ? getLevelNumber() - chapterLevelNums * (i - 1) : chapterLevelNums;
}

// ---- Purchased difficulty ------------------------------------------------------------------------
static std::string difficultyKey(int level) { return "IsCurLevelDegreeBuyed" + std::to_string(level); }

// The stored number is the purchased degree itself, so 0, which is also the default, means that
// nothing has been bought.
bool ModelLevelManager::IsCurLevelDegreeBuyed(int level) const {
  return PlayerUtils::GetInt(difficultyKey(level == -1 ? curLevelID : level), 0) != 0;
}
int ModelLevelManager::GetCurLevelDegree() const { return PlayerUtils::GetInt(difficultyKey(curLevelID), 0); }
// Saves before sending the event, so that listeners which ask for the degree get the new one.
void ModelLevelManager::BuyCurLvelDegree(int degree) {
  PlayerUtils::Save(difficultyKey(curLevelID), degree);
  GameEventDispatcher::dispatcherEvent(this, UI_LevelDegreeBuyEvent(curLevelID));
}

// ---- Challenges ----------------------------------------------------------------------------------
static constexpr const char *winsLeftKey = "SpecialLvChCount", *winsLeftDayKey = "SpeLvChTime";
static std::string winCountKey(int chId) { return "SpeLvCompCount_" + std::to_string(chId); }
static std::string rewardClaimedKey(int chId) { return "SpeLvState_" + std::to_string(chId); }

// Returns a copy, so changing it doesn't affect the table. If an ID occurs twice, the first row is
// used.
std::shared_ptr<SpecialLevelConfig> ModelLevelManager::GetSpecialMessage(int id) const {
  for (auto& challenge : specialLevelMessage)
    if (challenge.ChId == id) return std::make_shared<SpecialLevelConfig>(challenge);
  return nullptr;
}
// The stored count is valid only on the day it was saved; on another day the player has 1 win
// again. A count of 0 saved yesterday therefore gives 1 today, while a 0 saved today stays 0.
// Nothing is written here, so reading the count doesn't start a new day.
int ModelLevelManager::SpecialLvChCount() const {
  auto day = [](DateTime time) { return std::chrono::floor<std::chrono::days>(time); };
  return day(SpeLvChTime()) == day(DateUtil::Now()) ? PlayerUtils::GetInt(winsLeftKey, 1) : 1;
}
// Stores the time together with the count, because `SpecialLvChCount` ignores a count that isn't
// from today.
void ModelLevelManager::SetSpecialLvChCount(int count) {
  PlayerUtils::Save(winsLeftKey, count);
  SetSpeLvChTime(DateUtil::Now());
}
DateTime ModelLevelManager::SpeLvChTime() const {
  return DateUtil::ConvertToDateTime(PlayerUtils::GetString(winsLeftDayKey, ""));
}
void ModelLevelManager::SetSpeLvChTime(DateTime time) {
  PlayerUtils::Save(winsLeftDayKey, DateUtil::ConvertToString(time));
}
int ModelLevelManager::GetSpeLvCompCount(int chId) const { return PlayerUtils::GetInt(winCountKey(chId), 0); }
void ModelLevelManager::SetSpeLvCompCount(int chId, int count) { PlayerUtils::Save(winCountKey(chId), count); }
bool ModelLevelManager::GetSpeLvState(int chId) const { return PlayerUtils::GetInt(rewardClaimedKey(chId), 0) == 1; }
void ModelLevelManager::SetSpeLvState(int chId) { PlayerUtils::Save(rewardClaimedKey(chId), 1); }

// ---- The level map -------------------------------------------------------------------------------
std::string ModelLevelManager::GetTypeNmae(int type) const {
  // The five names follow the order of `LevelType`, starting at 1, so `KillBoss`, which is 4, uses
  // index 3. Values outside 1 to 5, including `GetPickup` and `ChallengLv`, get the general name.
  static constexpr const char* names[] = {"防守关", "守护关", "特殊关", "领主关", "坚持关"};
  return type >= 1 && type <= 5 ? names[type - 1] : "普通关";
}
Ref<SceneObject> ModelLevelManager::GetCardPrefab() const { return findTemplate("UI/PushCardPrefab"); }
Ref<SceneObject> ModelLevelManager::GetRolePropertyEffect() const { return findTemplate("UI/RolePropertyEffect"); }

static constexpr const char *mapSeenKey = "IsFirstEnterGameLevelPanel", *specialKey = "UILastSpecialIndex",
                            *touchesKey = "UIRolePropertyTouchCount";
// The stored value has the opposite meaning of the result: 0 or no entry means that the map hasn't
// been seen, and 1 that it has.
bool ModelLevelManager::IsFirstEnterGameLevelPanel() const { return PlayerUtils::GetInt(mapSeenKey, 0) == 0; }
void ModelLevelManager::SetIsFirstEnterGameLevelPanel(bool) { PlayerUtils::Save(mapSeenKey, 1); }
int ModelLevelManager::LastSpecialIndex() const { return PlayerUtils::GetInt(specialKey, 0); }
void ModelLevelManager::SetLastSpecialIndex(int index) { PlayerUtils::Save(specialKey, index); }
int ModelLevelManager::RolePropertyTouchCount() const { return PlayerUtils::GetInt(touchesKey, 0); }
void ModelLevelManager::SetRolePropertyTouchCount(int count) { PlayerUtils::Save(touchesKey, count); }

// ---- Stamina -------------------------------------------------------------------------------------
int ModelLevelManager::getPhysicalNumber() const { return PhysicalSystem::instance().getPhysicalPoint(); }
int ModelLevelManager::getMaxPhysicalNumber() const { return PhysicalSystem::instance().getPhysicalLimit(); }
int ModelLevelManager::getRemainTimeForRecoverPhysicalInt() const {
  return PhysicalSystem::instance().getPhysicalRecoverRemainTime();
}
std::string ModelLevelManager::getRemainTimeForRecoverPhysicalString() const {
  int left = getRemainTimeForRecoverPhysicalInt();
  // Seconds are padded to two digits, but minutes aren't, and they don't turn into hours: 65 gives
  // "1:05" and 3605 gives "60:05".
  return std::to_string(left / 60) + (left % 60 < 10 ? ":0" : ":") + std::to_string(left % 60);
}
bool ModelLevelManager::buyPhysical(int point) { return PhysicalSystem::instance().buyPhysicalByPoint(point); }
bool ModelLevelManager::buyPermanent() { return PhysicalSystem::instance().buyPermanent(); }
bool ModelLevelManager::isPermanent() const { return PhysicalSystem::instance().isPermanent(); }

// ---- For testing ---------------------------------------------------------------------------------
void ModelLevelManager::UnlockTheLevel() { ItemManager::instance->AddItem(ItemID::GameLevel, m_SetUnlockLevel); }
// Works through the item count, so `openLevel` still limits the unlocked levels to
// `m_SetLevelCount`, however many items are added. Needs an `ItemManager`.
void ModelLevelManager::UnLockAllLevel() { ItemManager::instance->AddItem(ItemID::GameLevel, 1000); }

}  // namespace game
