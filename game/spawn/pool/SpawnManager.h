// The spawn registry. It contains tables of templates that can appear in a run, and pools of idle copies. A
// template is identified by its number in a table, counted from 1, or by its name. Its copies have the same name, so
// that they are returned to the right pool.
//
//   auto coin = pools->GetSpawnObject(SpawnType::收集物, 1);     // null if there is no such template
//   coin->setParent(road);
//   coin->setActive(true);                                       // idle copies are inactive
//   pools->PutbackSpawnObject(coin);
#pragma once
#include <map>
#include <optional>

#include "game/spawn/pool/PrefabLightData.h"
#include "game/spawn/pool/SpawnBase.h"

namespace game {

struct PreloadingData;
using LoadSceneAssetCallback = CallBack_Void;

class SpawnManager final : public Component {
 public:
  COMPONENT(SpawnManager, Component, prefabs, prefabNames, pickups, props, bossPrefabs, monsterPrefabs, monsterNames,
            bulletPrefabs, CoinNum, builds, buildsName, effects, preloadPlayerModelsLevels, GetSpawnObject,
            GetSpawnObjectByPrefab, GetObjectFromPool, GetBossObject, GetPlayerModelFromPool, GetBuildPrefab,
            GetEffectPrefab, GetEffectPrefabByID, PutbackSpawnObject, AddObjectToPool, Clean, idleCount,
            GetBuildObjectInEdit, GetEffectPrefabInEdit, UpdateObstacleID, ImportLightData, AddLightData)
  static Ref<SpawnManager> Instance();  // returns null if the scene has none
  void onCreate() override;
  void onContentCheck() override;

  // ---- Loading before the run: fills the pools over many frames, then calls the callback ----
  void Initialize(LoadSceneAssetCallback callback);
  Routine LoadAsset();
  static Ref<SceneObject> LoadAllPath(const std::vector<std::string>& paths, const std::string& name);

  // ---- Taking: returns an idle or new copy, or null if there is no such template ----
  Ref<SceneObject> GetSpawnObject(SpawnType type, int spawnID);
  Ref<SceneObject> GetSpawnObjectByPrefab(Ref<SceneObject> prefab, bool isBuild);
  // Returns an obstacle. Unlike other copies, it may still be a child of the SpawnManager.
  Ref<SceneObject> GetObjectFromPool(int ID);
  Ref<SceneObject> GetBossObject(int bossID);
  Ref<SceneObject> GetPlayerModelFromPool(const std::string& name);  // returns null if none is idle
  Ref<SceneObject> GetBuildPrefab(const std::string& name) const;    // returns the template itself
  Ref<SceneObject> GetEffectPrefab(const std::string& name) const;   // returns the template itself
  Ref<SceneObject> GetEffectPrefabByID(int id);                      // returns a copy that doesn't belong to a pool

  // ---- Returning ----
  void PutbackSpawnObject(Ref<SceneObject> obj);  // also removes "(Clone)" from the object's name
  void AddObjectToPool(Ref<SceneObject> obj);
  static void returnToPool(Ref<SceneObject> obj);  // without a SpawnManager, this only hides the object
  void Clean();                                    // destroys all idle copies; takes one frame per template
  int idleCount(const std::string& name) const;

  // ---- For the level editor: copies that don't belong to a pool ----
  Ref<SceneObject> GetSpawnObjectInEdit(SpawnType type);
  Ref<SceneObject> GetSpawnObjectInEdit(int ID);  // for obstacles
  Ref<SceneObject> GetSpawnObjectInEdit(SpawnType type, int spawnID);
  Ref<SceneObject> GetBuildObjectInEdit(const std::string& name);
  Ref<SceneObject> GetEffectPrefabInEdit(const std::string& name);
  void UpdateObstacleID();  // sets `PickupSpawn::spawnID` in each pickup's template

  // ---- Light maps of templates ----
  void ImportLightData();  // loads the data if it hasn't been loaded yet
  void AddLightData(Ref<SceneObject> obj);

  static constexpr Vec3 outOfSight{0, 1000, 0};  // position of new copies until they are placed
  // Folders that contain templates, in search order.
  static inline std::vector<std::string> obstaclePath{"障碍物/场景装饰障碍", "障碍物/跑酷"};
  static inline std::vector<std::string> buildPath{"装饰物/Test"};
  static inline std::vector<std::string> enemyPath{"怪物/射击/俯视角", "怪物/射击/正视角"};
  static inline Ref<SpawnManager> instance;

  using Templates = std::vector<Ref<SceneObject>>;
  // The templates of the obstacles. If there is preloading data for the level (see PreloadingData.h), only the
  // templates listed there are kept. The same applies to `monsterPrefabs` and `builds`.
  Templates prefabs;
  // If content files don't set these names, they are taken from the templates. The same applies to `monsterNames` and
  // `buildsName`.
  std::vector<std::string> prefabNames;
  Templates pickups;  // the first one is the coin
  Templates props, bossPrefabs, monsterPrefabs;
  std::vector<std::string> monsterNames;
  Templates bulletPrefabs;
  // Idle copies by template name. Those that have been idle longest come first.
  std::map<std::string, std::vector<Ref<SceneObject>>> objectDicPool;
  int CoinNum = 200;      // number of coins created before each run
  Ref<SceneObject> self;  // parent of idle copies
  LoadSceneAssetCallback callback;
  Templates builds;
  std::vector<std::string> buildsName;
  Templates effects;
  // IDs of levels for which the other heroes' models are preloaded, unless the player owns all heroes.
  std::vector<int> preloadPlayerModelsLevels;
  static inline std::optional<LightList> lightList;  // empty until imported

 private:
  const Templates* templatesFor(SpawnType) const;
  Ref<SceneObject> takeIdleCopy(const std::string& name);
  void putBack(Ref<SceneObject>, bool logsDuplicates);
  void fill(Ref<SceneObject> prefab, const std::string& name, int count);
  bool shouldWaitForNextFrame();  // returns true if no more copies should be made in this frame
  Routine DestoryObjectInPool();
  Routine loadCoins();
  Routine loadLevelTemplates(PreloadingData level);
  void loadEntry(const PreloadingData& level, size_t i);  // `i` is an index into the three lists of `level` combined
  bool preloadTemplate(Templates& table, const std::vector<std::string>& names, const std::vector<std::string>& paths,
                       int id, int count);
  void loadPlayerModels();
  int copiesMade_ = 0;  // number of copies made in the current frame
};

}  // namespace game
