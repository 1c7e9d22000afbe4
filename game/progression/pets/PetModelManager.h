// Creates pet models for the menu and the run. The first pet's models are part of the game. Those of the other pets are
// either part of the game too or downloaded from a server when they are needed (see `isLoadLocal`).
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class PetDownload;
ENUM(ModelType, UI = 1, GAME)

class PetModelManager final : public Component {
 public:
  using LoadModelCallBack = CallBack_Void;
  COMPONENT(PetModelManager, Component, isLoadLocal, m_PetTavins, curLoadId, m_ServerURL, loadIndex, m_PetModels,
            m_PetGameModels, m_PetAssetFromWWW, GetPetModel, GetPetEggModel, GetUIPetShadow, getPetTavin,
            IsLoadPetModel, IsAllPetLoaded, GetNullModelCount, CancelDownLoadPetAsset, LoadPetAsset)
  static constexpr const char *PREFAB_PATH = "Pets/", *Pet_PREFAB_PATH = "Pets/Prefab/", *Model_PATH = "Pets/Model/",
                              *PetTavin_PATH = "Pets/PetTavin/", *VERSION = "V1";
  static Ref<PetModelManager> SharedPetModelManager() { return m_Instance; }
  void onCreate() override { m_Instance = this; }
  void onStart() override;
  void onDestroy() override;
  void onFieldsChanged() override;
  void Initialize();  // call this when the pet tables have been loaded or updated

  // ---- Creating models ----
  // `petId` is an item ID or an index, where 0 is item 31. GetPetModel returns null until the pet's models are loaded.
  Ref<SceneObject> GetPetModel(int petId, ModelType);  // `UI` models have a PetAnimsCtrl
  Ref<SceneObject> GetUIPetModel(int petId) { return GetPetModel(petId, ModelType::UI); }
  Ref<SceneObject> GetCurUIPetModel();  // creates the menu model of the selected pet
  Ref<SceneObject> GetCurPetModel() { return GetCurUIPetModel(); }
  // Like GetPetModel, but returns the shadow of an egg as a placeholder until the models are loaded.
  Ref<SceneObject> GetPetModelInLevel(int petId, ModelType);
  Ref<SceneObject> GetPetEggModel(int = 0);
  Ref<SceneObject> GetSuperPetEggModel(int = 0);
  Ref<SceneObject> GetPetEggShadowModel(int = 0);
  Ref<SceneObject> GetPetShadowModel(int petId);
  Ref<SceneObject> GetUIPetShadow(int petId);
  Ref<SceneObject> getPetTavin(int petId);  // creates the model that PetDowlandUI shows
  static Ref<SceneObject> InitChildModelTransform(Ref<SceneObject>);
  static Ref<SceneObject> InitUIModel(Ref<SceneObject>);

  // ---- Downloads ----
  // Downloads a pet's models. Start this with startRoutine("LoadPetAsset", petId), whose result can be awaited. The
  // routine ends when the models are loaded, when the download has failed, or when it has been cancelled.
  // `m_PetAssetFromWWW` shows the progress.
  Routine LoadPetAsset(int petId);
  // Downloads all missing models and then calls the callback, even if some downloads have failed.
  void InitAllPetPrefabs(LoadModelCallBack);
  int GetLoadIndex() const { return loadIndex; }
  void CancelDownLoadPetAsset();
  bool IsLoadPetModel(int petItemId) const;  // true if the pet's models are loaded
  bool IsAllPetLoaded() const { return GetNullModelCount() == 0; }
  int GetNullModelCount() const;  // number of pets whose models aren't loaded
  static std::string GetPetAssetBundleFileName(int petId);

  // If this is true, all models are loaded from the game's own files and nothing is downloaded. A console command can
  // change it at any time.
  bool isLoadLocal = false;
  std::vector<Ref<SceneObject>> m_PetTavins;       // templates for getPetTavin, starting with the second pet
  int curLoadId = 0;                               // item ID of the last pet whose templates were loaded by `StartUp`
  std::string m_ServerURL;                         // URL of the folder with the models to download; ends in '/'
  std::shared_ptr<PetDownload> m_PetAssetFromWWW;  // the current or most recent download; may be null
  int loadIndex = 0;                               // number of downloads that InitAllPetPrefabs has finished
  // Model templates by pet index. If the entry in `m_PetModels` is set, the pet's models are loaded.
  std::vector<Ref<SceneObject>> m_PetModels, m_PetGameModels;

 private:
  enum class Running { None, One, All };
  bool isValidIndex(int index) const { return index >= 0 && index < int(m_PetModels.size()); }
  void unloadAll();
  void loadHolders(int index);
  void loadBuiltIn(int index);
  Routine StartUp();
  Routine LoadAllPets();
  Routine fetch(int index);
  void LoadModelFormWWW(int index, PetDownload&);
  Ref<SceneObject> spawnEgg(Ref<SceneObject>& kept, const char* path);
  static inline Ref<PetModelManager> m_Instance;
  // Templates of the objects to which the models are attached, for the menu and the run.
  std::vector<Ref<SceneObject>> m_PetPrefabs, gamePetPrefabs;
  std::vector<Ref<SceneObject>> bundles_;  // downloaded bundles, which contain the templates
  Ref<SceneObject> m_EggPrefab, m_SuperEggPrefab, m_EggShadowPrefab;
  LoadModelCallBack m_LoadModelcb;
  Running activeDownloadKind_ = Running::None;  // the kind of download that `CancelDownLoadPetAsset` stops
  bool wasLoadedLocally_ = false;
};

}  // namespace game
