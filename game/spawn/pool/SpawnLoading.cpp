// Fills the pools before a run.
#include "engine/core/Log.h"
#include "engine/data/Templates.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/leveldata/util/XMLReader.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/QualityManager.h"
#include "game/spawn/pieces/AssetManager.h"
#include "game/spawn/pool/PreloadingData.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/KVUIInterface.h"

namespace game {

// Loading progress when the coins have been created. The road pieces account for the first 0.6.
static constexpr float coinsLoadedProgress = 0.7f;

static constexpr int copiesPerFrame = 200;  // approximate

// Without an AssetManager nothing records the progress, and loading goes on just the same.
static void addLoadProgress(float by) {
  if (auto roads = AssetManager::Instance()) roads->loadPercent += by;
}
static void setLoadProgress(float percent) {
  if (auto roads = AssetManager::Instance()) roads->loadPercent = percent;
}

// An empty result makes LoadAsset skip loadLevelTemplates, so the template tables stay as they
// are.
static std::optional<PreloadingData> readPreloadingData(int levelID) {
  try {
    return XMLReader<PreloadingData>::ImportXMLDataInPlayingMode("PreloadingData/Level" + std::to_string(levelID));
  } catch (const std::exception& e) {
    VelkarLog::Error(e.what());  // copies will be created on demand
    return std::nullopt;
  }
}

// Tries the folders in order, and the first one that has the template wins. If none has it, the
// error is logged here and the caller gets null.
Ref<SceneObject> SpawnManager::LoadAllPath(const std::vector<std::string>& paths, const std::string& name) {
  for (auto& path : paths)
    if (hasTemplate(path + "/" + name)) return loadTemplate(path + "/" + name);
  Log::error(name + " error");
  return nullptr;
}

// Logs an error for each template whose object and file have different names, or whose stored number differs from its
// number in the spawn registry.
template <class T>
static void checkTemplates(const SpawnManager::Templates& table, const std::vector<std::string>& folders,
                           int T::* number) {
  for (size_t i = 0; i < table.size(); ++i) {
    if (!table[i]) continue;
    auto& name = table[i]->name;
    // Looks the template up again by its object's name. A different result means that name and
    // file disagree, and then copies pooled under the registry's name would not be found under the
    // object's name.
    if (SpawnManager::LoadAllPath(folders, name) != table[i])
      Log::error("template " + std::to_string(i + 1) + " in Spawns/SpawnManager.xml has an object named '" + name +
                 "', but its file has another name");
    auto one = table[i]->get<T>();
    int ownNumber = one ? (*one).*number : 0;  // 0 if the template doesn't store a number
    if (ownNumber && ownNumber != int(i + 1))
      Log::error("'" + name + "' has the number " + std::to_string(ownNumber) + ", but is number " +
                 std::to_string(i + 1) + " in Spawns/SpawnManager.xml");
  }
}
void SpawnManager::onContentCheck() {
  checkTemplates(prefabs, obstaclePath, &ObstacleComponent::obstacleID);
  checkTemplates(monsterPrefabs, enemyPath, &MonsterControl::monsterID);
}

// Starts the loading and returns at once. The callback runs at the end of LoadAsset, when the
// pools are filled.
void SpawnManager::Initialize(LoadSceneAssetCallback callback) {
  objectDicPool.clear();
  ImportLightData();
  this->callback = std::move(callback);
  startRoutine(LoadAsset());
}

Routine SpawnManager::LoadAsset() {
  VelkarLog::Log("SpawnManager LoadAsset");
  // Must come before loadCoins, which uses CoinNum both as the number of copies and as the divisor
  // for its progress steps.
  if (QualityManager::isLow) CoinNum = 100;
  copiesMade_ = 0;
  co_await loadCoins();
  // Sets the exact value, because loadCoins adds small rounded steps, or none at all if there is
  // no coin template.
  setLoadProgress(coinsLoadedProgress);
  auto goal = LevelModelManager::Instance();
  int levelID = goal ? goal->levelID : 0;
  if (auto level = readPreloadingData(levelID)) co_await loadLevelTemplates(*level);
  if (std::find(preloadPlayerModelsLevels.begin(), preloadPlayerModelsLevels.end(), levelID) !=
      preloadPlayerModelsLevels.end())
    loadPlayerModels();
  co_await nextFrame();
  VelkarLog::Log("SpawnManager LoadAsset Finish");
  // Calls a copy of the callback, so the running function stays alive even if it leads to another
  // Initialize, which replaces the member.
  if (auto loaded = this->callback) loaded();
}

// The name is set before the copy goes to the pool, because putBack picks the pool by the object's
// name.
void SpawnManager::fill(Ref<SceneObject> prefab, const std::string& name, int count) {
  for (int i = 0; i < count; ++i) {
    auto made = world.copy(prefab, outOfSight, {});
    made->name = name;
    AddObjectToPool(made);
  }
  copiesMade_ += count;
}
// Returning true also restarts the count, so the caller has to wait then. Entries of 90 copies
// give 90, 180 and 270: the wait comes after the third, since an entry is not split.
bool SpawnManager::shouldWaitForNextFrame() {
  if (copiesMade_ < copiesPerFrame) return false;
  copiesMade_ = 0;
  return true;
}

// The coin is pickup number 1. Its copies together add 0.1 to the progress: with CoinNum at 100,
// each adds 0.001.
Routine SpawnManager::loadCoins() {
  auto coin = pickups.empty() ? nullptr : pickups[0];
  for (int i = 0; coin && i < CoinNum; ++i) {
    fill(coin, coin->name, 1);
    addLoadProgress(0.1f / float(CoinNum));
    if (shouldWaitForNextFrame()) co_await nextFrame();
  }
}

// Loads only the templates that are listed in `level`. The others stay null.
Routine SpawnManager::loadLevelTemplates(PreloadingData level) {
  // Decorations are found by name, so their table simply follows the level's list. Obstacles and
  // monsters are found by number, so their tables keep one slot for each registered name.
  builds.assign(level.buildDataList.size(), nullptr);
  buildsName.assign(level.buildDataList.size(), "");
  prefabs.assign(prefabNames.size(), nullptr);
  monsterPrefabs.assign(monsterNames.size(), nullptr);
  size_t total = level.buildDataList.size() + level.obstacleDataList.size() + level.monsterDataList.size();
  // An empty level skips the loop, which also avoids dividing by a total of 0. With 30 entries,
  // the progress after 15 is 0.7 + 15 * 0.3 / 30 = 0.85.
  for (size_t done = 0; done < total;) {
    loadEntry(level, done);
    if (++done % 3 == 0) setLoadProgress(coinsLoadedProgress + float(done) * (1 - coinsLoadedProgress) / float(total));
    if (shouldWaitForNextFrame()) co_await nextFrame();
  }
}

// The index runs through decorations, then obstacles, then monsters. With 4 decorations and 3
// obstacles, 5 becomes 5 - 4 = 1, the second obstacle, and 8 becomes 4, then 4 - 3 = 1, the second
// monster.
void SpawnManager::loadEntry(const PreloadingData& level, size_t i) {
  auto copies = [](int count) { return QualityManager::isLow ? std::min(count, 5) : count; };
  if (i < level.buildDataList.size()) {
    auto& [name, count] = level.buildDataList[i];
    buildsName[i] = name;
    builds[i] = LoadAllPath(buildPath, name);
    if (builds[i])
      fill(builds[i], name, copies(count));
    else
      VelkarLog::Error("Build: " + name);
    return;
  }
  i -= level.buildDataList.size();
  if (i < level.obstacleDataList.size()) {
    auto& [id, count] = level.obstacleDataList[i];
    if (!preloadTemplate(prefabs, prefabNames, obstaclePath, id, copies(count)))
      VelkarLog::Error("Obstacle: " + std::to_string(id));
    return;
  }
  int id = level.monsterDataList[i - level.obstacleDataList.size()];
  // One copy of each monster is made in advance; GetSpawnObject creates more when the pool is
  // empty.
  if (!preloadTemplate(monsterPrefabs, monsterNames, enemyPath, id, 1))
    VelkarLog::Error("Monster: " + std::to_string(id));
}

// Numbers count from 1, so id 1 uses slot 0, and an id outside the names is refused. The table
// must be as long as the names, which loadLevelTemplates sees to.
bool SpawnManager::preloadTemplate(Templates& table, const std::vector<std::string>& names,
                                   const std::vector<std::string>& paths, int id, int count) {
  if (id < 1 || id > int(names.size())) return false;
  auto& name = names[size_t(id) - 1];
  auto& slot = table[size_t(id) - 1] = LoadAllPath(paths, name);
  if (slot) fill(slot, name, count);
  return bool(slot);
}

// Puts one model of each other role into the pool for GetPlayerModelFromPool, unless the game
// gifts have been received.
void SpawnManager::loadPlayerModels() {
  if (!KVUIInterface::instance || KVUIInterface::instance->HasGotGameGifts()) return;
  int own = GameDataManager::getCurrentRoleIndex();
  for (int role = 0; role < 7; ++role) {
    // Roles count from 0 but model names from 1: role 2 is Player_3.
    std::string name = "Player_" + std::to_string(role + 1);
    if (role == own || !hasTemplate("Players/" + name)) continue;
    auto model = spawn("Players/" + name);
    // GetPlayerModelFromPool searches by this short name, without the folder.
    model->name = name;
    PutbackSpawnObject(model);
  }
}

}  // namespace game
