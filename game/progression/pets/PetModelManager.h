// The models of pets, for the menu and for the run. The first pet's comes with the game; those of the others too, or
// from a server once they are needed.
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
  void Initialize();  // when the pets' tables are there, and when they got more rows

  // ---- New models; none as long as the pet's isn't there. Ids from 31 on are items, others indices ----
  Ref<SceneObject> GetPetModel(int petId, ModelType);  // UI: with its PetAnimsCtrl
  Ref<SceneObject> GetUIPetModel(int petId) { return GetPetModel(petId, ModelType::UI); }
  Ref<SceneObject> GetCurUIPetModel();  // the selected one's
  Ref<SceneObject> GetCurPetModel() { return GetCurUIPetModel(); }
  Ref<SceneObject> GetPetModelInLevel(int petId, ModelType);  // its shadow as long as there is nothing better
  Ref<SceneObject> GetPetEggModel(int = 0);
  Ref<SceneObject> GetSuperPetEggModel(int = 0);
  Ref<SceneObject> GetPetEggShadowModel(int = 0);
  Ref<SceneObject> GetPetShadowModel(int petId);
  Ref<SceneObject> GetUIPetShadow(int petId);
  Ref<SceneObject> getPetTavin(int petId);  // moves on the screen of its download
  static Ref<SceneObject> InitChildModelTransform(Ref<SceneObject>);
  static Ref<SceneObject> InitUIModel(Ref<SceneObject>);

  // ---- Downloads ----
  // startRoutine("LoadPetAsset", petId) on this component, and wait for it: it ends when the model is there, and when
  // it can't be had or was cancelled. `m_PetAssetFromWWW` tells how far it is.
  Routine LoadPetAsset(int petId);
  void InitAllPetPrefabs(LoadModelCallBack);  // all that are missing; called at the end, whatever came
  int GetLoadIndex() const { return loadIndex; }
  void CancelDownLoadPetAsset();
  bool IsLoadPetModel(int petItemId) const;  // is it there?
  bool IsAllPetLoaded() const { return GetNullModelCount() == 0; }
  int GetNullModelCount() const;  // how many are missing
  static std::string GetPetAssetBundleFileName(int petId);

  bool isLoadLocal = false;                        // no downloads: all models come with the game. May change any time
  std::vector<Ref<SceneObject>> m_PetTavins;       // templates, from the second pet on
  int curLoadId = 0;                               // the item of the pet that is being loaded
  std::string m_ServerURL;                         // of the folder with the bundles, with its '/'
  std::shared_ptr<PetDownload> m_PetAssetFromWWW;  // the present download, or the last one
  int loadIndex = 0;                               // fetched by InitAllPetPrefabs so far
  // Templates by pet index. One that is set in the first list means that the pet's models are there.
  std::vector<Ref<SceneObject>> m_PetModels, m_PetGameModels;

 private:
  enum class Running { None, One, All };
  bool isPet(int index) const { return index >= 0 && index < int(m_PetModels.size()); }
  void forget();
  void loadHolders(int index);
  void loadBuiltIn(int index);
  Routine StartUp();
  Routine LoadAllPets();
  Routine fetch(int index);
  void LoadModelFormWWW(int index, PetDownload&);
  Ref<SceneObject> spawnEgg(Ref<SceneObject>& kept, const char* path);
  static inline Ref<PetModelManager> m_Instance;
  std::vector<Ref<SceneObject>> m_PetPrefabs, gamePetPrefabs;  // holders for the menu and the run
  std::vector<Ref<SceneObject>> bundles_;                      // what was downloaded
  Ref<SceneObject> m_EggPrefab, m_SuperEggPrefab, m_EggShadowPrefab;
  LoadModelCallBack m_LoadModelcb;
  Running running_ = Running::None;  // which download began last
  bool wasLocal_ = false;
};

}  // namespace game
