/*
 * Hands out copies of template objects and takes them back for reuse. Idle copies wait in
 * objectDicPool under their template's name, so a copy's name must still lead to that pool when it
 * is returned. Most takers find a template by its number, counted from 1, then use an idle copy or
 * create a new one. Returned copies are switched off and placed under the manager's own object,
 * which onCreate has to set first. The editor functions create new copies and leave the pools
 * alone.
 */
#include "game/spawn/pool/SpawnManager.h"

#include "engine/core/Log.h"
#include "engine/motion/Tween.h"
#include "game/combat/pickups/PickupSpawn.h"
#include "game/common/log/VelkarLog.h"
#include "game/spawn/pieces/AssetManager.h"

namespace game {

REGISTER(SpawnManager)

static Ref<SceneObject> createCopy(Ref<SceneObject> prefab) {
  // Passes null through, so callers can hand in the result of findPrefab unchecked.
  if (!prefab) return nullptr;
  auto made = world.copy(prefab, SpawnManager::outOfSight, {});
  // With the template's name, the copy later returns to the pool that takeIdleCopy searches for
  // this template.
  made->name = prefab->name;
  return made;
}

// Gives null for a number out of range, and also for a slot that the current level left empty.
static Ref<SceneObject> findPrefab(const SpawnManager::Templates& table, int id) {
  return id >= 1 && id <= int(table.size()) ? table[size_t(id) - 1] : nullptr;
}

// Empty slots are normal here, since a decoration that failed to load leaves one.
static Ref<SceneObject> named(const SpawnManager::Templates& table, const std::string& name) {
  for (auto& prefab : table)
    if (prefab && prefab->name == name) return prefab;
  return nullptr;
}

// The search covers calls that come before onCreate has set the instance.
Ref<SpawnManager> SpawnManager::Instance() {
  if (!instance) instance = world.findFirst<SpawnManager>();
  return instance;
}

// A null template still gets an empty name, so that positions match the numbers: A, null, C gives
// three names, and C stays number 3.
static void fillNames(std::vector<std::string>& names, const SpawnManager::Templates& table) {
  if (!names.empty()) return;
  for (auto& prefab : table) names.push_back(prefab ? prefab->name : "");
}
// The names have to be noted while the tables are still full: loadLevelTemplates later clears the
// obstacle and monster tables and loads templates by these names.
void SpawnManager::onCreate() {
  instance = this;
  self = &object();
  fillNames(prefabNames, prefabs);
  fillNames(monsterNames, monsterPrefabs);
  fillNames(buildsName, builds);
}

// Bosses and effects have no SpawnType; their own functions search those tables.
const SpawnManager::Templates* SpawnManager::templatesFor(SpawnType type) const {
  switch (type) {
    case SpawnType::障碍物: return &prefabs;
    case SpawnType::收集物: return &pickups;
    case SpawnType::道具: return &props;
    case SpawnType::怪物: return &monsterPrefabs;
    case SpawnType::Num: break;
  }
  return nullptr;
}

// ---- Taking -----------------------------------------------------------------------------------------
Ref<SceneObject> SpawnManager::takeIdleCopy(const std::string& name) {
  auto pool = objectDicPool.find(name);
  if (pool == objectDicPool.end()) return nullptr;
  auto& idle = pool->second;
  auto first = std::find_if(idle.begin(), idle.end(), [](auto& o) { return bool(o); });  // some may have been destroyed
  auto taken = first == idle.end() ? nullptr : *first;
  // Also drops the destroyed entries passed on the way. From null, null, A, B it takes A and
  // leaves B; a pool with nothing but destroyed entries ends up empty.
  idle.erase(idle.begin(), taken ? first + 1 : first);
  return taken;
}

Ref<SceneObject> SpawnManager::GetSpawnObject(SpawnType type, int spawnID) {
  auto* table = templatesFor(type);
  return table ? GetSpawnObjectByPrefab(findPrefab(*table, spawnID), false) : nullptr;
}

// A pooled copy comes out as putBack left it, switched off, so activating it is up to the caller.
// Light data is applied to reused and new copies alike.
Ref<SceneObject> SpawnManager::GetSpawnObjectByPrefab(Ref<SceneObject> prefab, bool /*isBuild*/) {
  if (!prefab) return nullptr;
  auto taken = takeIdleCopy(prefab->name);
  if (taken)
    taken->setParent(nullptr);
  else
    taken = createCopy(prefab);
  AddLightData(taken);
  return taken;
}

// Unlike GetSpawnObject, this leaves a pooled copy under the manager's object and applies no light
// data.
Ref<SceneObject> SpawnManager::GetObjectFromPool(int ID) {
  auto prefab = findPrefab(prefabs, ID);
  if (!prefab) {
    VelkarLog::Log("ID: " + std::to_string(ID) + " 的障碍物不存在！");
    return nullptr;
  }
  if (auto taken = takeIdleCopy(prefab->name)) return taken;
  auto made = createCopy(prefab);
  VelkarLog::Log("Instantiate : " + made->name);
  return made;
}

Ref<SceneObject> SpawnManager::GetBossObject(int bossID) {
  auto prefab = findPrefab(bossPrefabs, bossID);
  if (!prefab) {
    Log::error("boss " + std::to_string(bossID) +
               " not found; number of bosses in the spawn registry: " + std::to_string(bossPrefabs.size()));
    return nullptr;
  }
  auto taken = takeIdleCopy(prefab->name);
  if (!taken) return createCopy(prefab);
  taken->setParent(nullptr);
  return taken;
}

// Creates nothing: the result is null if loadPlayerModels made no such model or if it is already
// taken.
Ref<SceneObject> SpawnManager::GetPlayerModelFromPool(const std::string& name) {
  auto taken = takeIdleCopy(name);
  if (taken) taken->setParent(nullptr);
  return taken;
}

// Returns the template itself, not a copy.
Ref<SceneObject> SpawnManager::GetBuildPrefab(const std::string& name) const { return named(builds, name); }
Ref<SceneObject> SpawnManager::GetEffectPrefab(const std::string& name) const { return named(effects, name); }

Ref<SceneObject> SpawnManager::GetEffectPrefabByID(int id) {
  if (id > int(effects.size())) {
    VelkarLog::Log("SpawnManager 特效组 缺少" + std::to_string(id) + "号特效！！！");
    return nullptr;
  }
  // Numbers below 1 get past the check above and end here as null, without a log entry.
  auto prefab = findPrefab(effects, id);
  return prefab ? copy(prefab) : nullptr;
}

// ---- Returning --------------------------------------------------------------------------------------
void SpawnManager::PutbackSpawnObject(Ref<SceneObject> obj) {
  // The name selects the pool, so it is reduced to the template's name before putBack reads it.
  if (obj) obj->name = templateName(obj->name);
  putBack(obj, false);
}

// Without a manager there is no pool, so the object is just switched off.
void SpawnManager::returnToPool(Ref<SceneObject> obj) {
  if (instance) return instance->AddObjectToPool(obj);
  obj->setActive(false);
}
void SpawnManager::AddObjectToPool(Ref<SceneObject> obj) { putBack(obj, true); }

void SpawnManager::putBack(Ref<SceneObject> obj, bool logsDuplicates) {
  if (!obj) return;
  if (!self) return destroy(obj);  // the scene is being closed
  obj->setActive(false);
  tween::killRecursively(obj);  // otherwise, a running tween would move the object when it is used again
  obj->setParent(self);
  // Creates the pool when the first object of this name comes back.
  auto& idle = objectDicPool[obj->name];
  // An object listed twice could be handed to two users at once.
  if (std::find(idle.begin(), idle.end(), obj) == idle.end())
    idle.push_back(obj);
  else if (logsDuplicates)
    VelkarLog::Log(obj->name + " already exist");
}

void SpawnManager::Clean() { startRoutine(DestoryObjectInPool()); }

Routine SpawnManager::DestoryObjectInPool() {
  // The names are collected first because pools may be added or changed while the routine waits
  // between frames, which could break a loop over the map itself.
  std::vector<std::string> names;
  for (auto& [name, idle] : objectDicPool) names.push_back(name);
  for (auto& name : names) {
    // The pool is emptied before its objects are destroyed, so none of them can be taken any more.
    // One pool per frame spreads the work.
    for (auto& o : std::exchange(objectDicPool[name], {})) destroy(o);
    co_await nextFrame();
  }
}

// Entries whose object was destroyed elsewhere count too, until takeIdleCopy drops them.
int SpawnManager::idleCount(const std::string& name) const {
  auto pool = objectDicPool.find(name);
  return pool == objectDicPool.end() ? 0 : int(pool->second.size());
}

// ---- For the level editor ---------------------------------------------------------------------------
Ref<SceneObject> SpawnManager::GetSpawnObjectInEdit(SpawnType type) {
  return createCopy(findPrefab(prefabs, int(type) + 1));
}

Ref<SceneObject> SpawnManager::GetSpawnObjectInEdit(int ID) {
  // This only reports the bad number; findPrefab then turns it into a null result.
  if (ID < 1 || ID > int(prefabs.size())) Log::error("GetSpawnObjectInEdit ID无效 ：" + std::to_string(ID));
  return createCopy(findPrefab(prefabs, ID));
}

Ref<SceneObject> SpawnManager::GetSpawnObjectInEdit(SpawnType type, int spawnID) {
  auto* table = templatesFor(type);
  return table ? createCopy(findPrefab(*table, spawnID)) : nullptr;
}

Ref<SceneObject> SpawnManager::GetBuildObjectInEdit(const std::string& name) {
  auto prefab = GetBuildPrefab(name);
  if (!prefab) {
    VelkarLog::Error("error: 未找到build(" + name + ")!");
    return nullptr;
  }
  auto made = copy(prefab);
  made->name = name;
  AddLightData(made);
  return made;
}

Ref<SceneObject> SpawnManager::GetEffectPrefabInEdit(const std::string& name) {
  auto prefab = GetEffectPrefab(name);
  if (!prefab) return nullptr;
  auto made = copy(prefab);
  made->name = name;
  return made;
}

// Writes each pickup template's position into it, so that its spawnID matches the number
// findPrefab expects: the first gets 1.
void SpawnManager::UpdateObstacleID() {
  for (size_t i = 0; i < pickups.size(); ++i)
    if (auto pickup = pickups[i] ? pickups[i]->get<PickupSpawn>() : nullptr) pickup->spawnID = int(i) + 1;
}

// ---- Light maps of templates ------------------------------------------------------------------------
void SpawnManager::ImportLightData() {
  // The list is read once and kept, so a repeated Initialize does not read it again.
  if (!lightList) lightList = readLightList();
}

// Having no light list is normal and passes silently. If applying the data fails, that is logged
// and the object is still used.
void SpawnManager::AddLightData(Ref<SceneObject> obj) {
  if (!lightList || lightList->empty() || !obj) return;
  if (!applyLightData(*lightList, *obj)) VelkarLog::Error(templateName(obj->name) + "灯光数据错误");
}

}  // namespace game
