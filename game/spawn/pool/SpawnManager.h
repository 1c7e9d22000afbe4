// The spawn registry: tables of the templates that a run shows, and pools of idle copies. A template is known
// by its place in a table, from 1, and by its name, which its copies bear too: a returned one finds its pool
// by it.
//
//   auto coin = pools->GetSpawnObject(SpawnType::收集物, 1);     // none if there is no such template
//   coin->setParent(road);
//   coin->setActive(true);                                       // idle copies come inactive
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
  static Ref<SpawnManager> Instance();  // the scene's, or none
  void onCreate() override;
  void onContentCheck() override;

  // ---- Before the run: fills the pools with what the level needs, over many frames, then calls back ----
  void Initialize(LoadSceneAssetCallback callback);
  Routine LoadAsset();
  static Ref<SceneObject> LoadAllPath(const std::vector<std::string>& paths, const std::string& name);

  // ---- Taking: the longest idle copy, or else a new one. None if there is no such template ----
  Ref<SceneObject> GetSpawnObject(SpawnType type, int spawnID);
  Ref<SceneObject> GetSpawnObjectByPrefab(Ref<SceneObject> prefab, bool isBuild);
  Ref<SceneObject> GetObjectFromPool(int ID);  // an obstacle; an idle one stays below the registry
  Ref<SceneObject> GetBossObject(int bossID);
  Ref<SceneObject> GetPlayerModelFromPool(const std::string& name);  // none unless one is idle
  Ref<SceneObject> GetBuildPrefab(const std::string& name) const;    // the templates themselves
  Ref<SceneObject> GetEffectPrefab(const std::string& name) const;
  Ref<SceneObject> GetEffectPrefabByID(int id);  // a copy that belongs to no pool

  // ---- Returning ----
  void PutbackSpawnObject(Ref<SceneObject> obj);  // a name's "(Clone)" is dropped
  void AddObjectToPool(Ref<SceneObject> obj);
  static void GiveBack(Ref<SceneObject> obj);  // to the scene's pools; without any it is hidden
  void Clean();                                // destroys all idle ones, a template a frame
  int idleCount(const std::string& name) const;

  // ---- For the level editor: copies that belong to no pool ----
  Ref<SceneObject> GetSpawnObjectInEdit(SpawnType type);
  Ref<SceneObject> GetSpawnObjectInEdit(int ID);  // an obstacle
  Ref<SceneObject> GetSpawnObjectInEdit(SpawnType type, int spawnID);
  Ref<SceneObject> GetBuildObjectInEdit(const std::string& name);
  Ref<SceneObject> GetEffectPrefabInEdit(const std::string& name);
  void UpdateObstacleID();  // tells each pickup's template its place

  // ---- Light maps of templates ----
  void ImportLightData();  // once
  void AddLightData(Ref<SceneObject> obj);

  static constexpr Vec3 outOfSight{0, 1000, 0};  // new copies wait there until they are placed
  // Folders of templates, searched in this order.
  static inline std::vector<std::string> obstaclePath{"障碍物/场景装饰障碍", "障碍物/跑酷"};
  static inline std::vector<std::string> buildPath{"装饰物/Test"};
  static inline std::vector<std::string> enemyPath{"怪物/射击/俯视角", "怪物/射击/正视角"};
  static inline Ref<SpawnManager> instance;

  using Templates = std::vector<Ref<SceneObject>>;
  Templates prefabs;                     // obstacles; like `monsterPrefabs` and `builds` the level's own
  std::vector<std::string> prefabNames;  // these and the other names are the templates' own, unless content gives them
  Templates pickups;                     // the first is the coin
  Templates props, bossPrefabs, monsterPrefabs;
  std::vector<std::string> monsterNames;
  Templates bulletPrefabs;
  // Idle ones by template, the longest idle first.
  std::map<std::string, std::vector<Ref<SceneObject>>> objectDicPool;
  int CoinNum = 200;      // pooled for every level
  Ref<SceneObject> self;  // parent of all idle ones
  LoadSceneAssetCallback callback;
  Templates builds;
  std::vector<std::string> buildsName;
  Templates effects;
  std::vector<int> preloadPlayerModelsLevels;        // where the other heroes appear too
  static inline std::optional<LightList> lightList;  // none until imported

 private:
  const Templates* tableOf(SpawnType) const;
  Ref<SceneObject> takeIdle(const std::string& name);
  void putBack(Ref<SceneObject>, bool tellsTwice);
  void fill(Ref<SceneObject> prefab, const std::string& name, int count);
  bool isFrameFull();  // with copies: the next frame goes on
  Routine DestoryObjectInPool();
  Routine loadCoins();
  Routine loadLevel(PreloadingData level);
  void loadEntry(const PreloadingData& level, size_t i);  // of its three lists together
  bool loadSlot(Templates& table, const std::vector<std::string>& names, const std::vector<std::string>& paths, int id,
                int count);
  void loadPlayerModels();
  int copiesMade_ = 0;  // in this frame, before a run
};

}  // namespace game
