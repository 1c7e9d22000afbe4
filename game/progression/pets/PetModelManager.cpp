#include "game/progression/pets/PetModelManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/data/Templates.h"
#include "engine/picture/Renderer.h"
#include "game/common/utility/GameUtil.h"
#include "game/progression/pets/PetAnimsCtrl.h"
#include "game/progression/pets/PetDownload.h"
#include "game/progression/pets/PetManager.h"

namespace game {

REGISTER(PetModelManager)

static int indexOf(int petId) { return PetManager::GetPetIndex(petId); }
static std::string number(int index) { return std::to_string(index + 1); }

// ---- Loading -------------------------------------------------------------------------------------
void PetModelManager::onStart() { object().keepOnLoad(); }
void PetModelManager::onDestroy() { unloadAll(); }
void PetModelManager::unloadAll() {
  for (const char* routine : {"StartUp", "LoadPetAsset", "LoadAllPets"}) stopRoutine(routine);
  for (auto& bundle : bundles_) destroyNow(bundle);
  for (auto* list : {&m_PetModels, &m_PetGameModels, &m_PetPrefabs, &gamePetPrefabs, &bundles_}) list->clear();
}
void PetModelManager::onFieldsChanged() {
  if (m_PetModels.empty() || isLoadLocal == wasLoadedLocally_) return;
  unloadAll();
  Initialize();
}

void PetModelManager::Initialize() {
  auto pets = PetManager::SharedPetManager();
  size_t known = m_PetModels.size();
  if (!pets || size_t(pets->GetPetCount()) <= known) return;
  m_ServerURL = pets->m_PetConfigs.ServerURL + VERSION + "/";
  wasLoadedLocally_ = isLoadLocal;
  for (auto* list : {&m_PetModels, &m_PetGameModels, &m_PetPrefabs, &gamePetPrefabs})
    list->resize(size_t(pets->GetPetCount()));
  if (!isLoadLocal) {
    stopRoutine("StartUp");
    startRoutine(StartUp());
    return;
  }
  for (int i = int(known); isValidIndex(i); ++i) loadHolders(i), loadBuiltIn(i);
}
void PetModelManager::loadHolders(int i) {
  m_PetPrefabs[size_t(i)] = loadTemplate(Pet_PREFAB_PATH + ("Pet_UI_" + number(i)));
  gamePetPrefabs[size_t(i)] = loadTemplate(Pet_PREFAB_PATH + ("Pet_Game_" + number(i)));
}
void PetModelManager::loadBuiltIn(int i) {
  m_PetModels[size_t(i)] = m_PetGameModels[size_t(i)] = loadTemplate(Model_PATH + ("Pet_Game_" + number(i)));
}
Routine PetModelManager::StartUp() {
  for (int i = 0; isValidIndex(i); ++i) {
    curLoadId = i + PetManager::firstPetId;
    loadHolders(i);
    if (i == 0) loadBuiltIn(i);
    auto pets = PetManager::SharedPetManager();
    auto pet = pets->GetPetAttribute(curLoadId);
    if (m_PetModels[size_t(i)] || !pet || (pet->m_Age <= 0 && !pets->IsPetAtlasLoad())) continue;
    auto fetching = fetch(i);
    co_await std::move(fetching);
  }
}

// ---- Downloads -----------------------------------------------------------------------------------
static std::vector<std::string> modelNames(int index) {
  return {"Pet_UI_" + number(index), "Pet_Game_" + number(index)};
}
std::string PetModelManager::GetPetAssetBundleFileName(int petId) {
  return "pet" + number(indexOf(petId)) + ".korvat3d";
}
Routine PetModelManager::fetch(int index) {
  auto pet = PetManager::SharedPetManager()->GetPetConfig(index);
  auto download = std::make_shared<PetDownload>(m_ServerURL, GetPetAssetBundleFileName(index), pet ? pet->m_Version : 1,
                                                modelNames(index));
  m_PetAssetFromWWW = download;
  while (!download->isReady()) co_await nextFrame();
  LoadModelFormWWW(index, *download);
}
void PetModelManager::LoadModelFormWWW(int index, PetDownload& download) {
  auto bundle = download.open();
  if (!bundle)
    return engine::Log::error("LoadFromCache ----->" + m_ServerURL + GetPetAssetBundleFileName(index) + " Error. " +
                              download.error());
  bundles_.push_back(bundle);
  auto models = modelNames(index);
  m_PetModels[size_t(index)] = bundle->find(models[0]);
  m_PetGameModels[size_t(index)] = bundle->find(models[1]);
}
Routine PetModelManager::LoadPetAsset(int petId) {
  int index = indexOf(petId);
  if (!isValidIndex(index)) co_return;
  activeDownloadKind_ = Running::One;
  auto fetching = fetch(index);
  co_await std::move(fetching);
}
void PetModelManager::InitAllPetPrefabs(LoadModelCallBack callback) {
  m_LoadModelcb = std::move(callback);
  startRoutine(LoadAllPets());
}
Routine PetModelManager::LoadAllPets() {
  loadIndex = 0;
  for (int i = 0; isValidIndex(i); ++i) {
    if (m_PetModels[size_t(i)]) continue;
    activeDownloadKind_ = Running::All;
    auto fetching = fetch(i);
    co_await std::move(fetching);
    ++loadIndex;
  }
  if (auto call = std::exchange(m_LoadModelcb, {})) call();
}
void PetModelManager::CancelDownLoadPetAsset() {
  if (auto download = std::exchange(m_PetAssetFromWWW, nullptr)) download->cancel();
  if (activeDownloadKind_ != Running::None)
    stopRoutine(activeDownloadKind_ == Running::One ? "LoadPetAsset" : "LoadAllPets");
  activeDownloadKind_ = Running::None;
}
bool PetModelManager::IsLoadPetModel(int petItemId) const {
  int index = petItemId - PetManager::firstPetId;
  return isValidIndex(index) && m_PetGameModels[size_t(index)];
}
int PetModelManager::GetNullModelCount() const {
  return int(std::ranges::count_if(m_PetModels, [](auto& model) { return !model; }));
}

// ---- Creating models -----------------------------------------------------------------------------
Ref<SceneObject> PetModelManager::InitChildModelTransform(Ref<SceneObject> model) {
  model->setLocalPosition({});
  model->setLocalRotation(Quat::identity);
  model->setLocalScale({1, 1, 1});
  return model;
}
Ref<SceneObject> PetModelManager::InitUIModel(Ref<SceneObject> holder) {
  auto model = holder->child(0);
  auto cushion = model ? model->find("cushion") : nullptr;
  if (auto renderer = cushion ? cushion->get<MeshRenderer>() : nullptr) renderer->setEnabled(true);
  GameUtil::SetObjectLayer(holder, Layer::UI);
  return holder;
}
Ref<SceneObject> PetModelManager::GetPetModel(int petId, ModelType type) {
  int index = indexOf(petId);
  if (!isValidIndex(index) || !m_PetModels[size_t(index)] || !m_PetGameModels[size_t(index)]) return nullptr;
  bool isForMenu = type == ModelType::UI;
  auto holder = copy((isForMenu ? m_PetPrefabs : gamePetPrefabs)[size_t(index)]);
  auto model = copy(m_PetGameModels[size_t(index)], holder);
  model->setSiblingIndex(0);  // other code expects the model to be the first child
  InitChildModelTransform(model);
  if (!isForMenu) {
    holder->send("AutoFit", Need::None);
    return holder;
  }
  if (auto moves = holder->get<PetAnimsCtrl>()) moves->Init();
  return InitUIModel(holder);
}
Ref<SceneObject> PetModelManager::GetCurUIPetModel() {
  auto pets = PetManager::SharedPetManager();
  return pets ? GetUIPetModel(pets->GetSelectedPetId()) : nullptr;
}
Ref<SceneObject> PetModelManager::GetPetModelInLevel(int petId, ModelType type) {
  auto model = GetPetModel(petId, type);
  return model ? model : GetUIPetShadow(petId);
}

static Ref<SceneObject> named(const char* name, Ref<SceneObject> original) {
  if (!original) return nullptr;
  auto made = copy(original);
  made->name = name;
  return made;
}
Ref<SceneObject> PetModelManager::spawnEgg(Ref<SceneObject>& kept, const char* path) {
  if (!kept) kept = findTemplate(path);
  return named("PetEgg", kept);
}
Ref<SceneObject> PetModelManager::GetPetEggModel(int) { return spawnEgg(m_EggPrefab, "Pets/PetEgg"); }
Ref<SceneObject> PetModelManager::GetSuperPetEggModel(int) { return spawnEgg(m_SuperEggPrefab, "Pets/SuperEgg"); }
Ref<SceneObject> PetModelManager::GetPetEggShadowModel(int) { return spawnEgg(m_EggShadowPrefab, "Pets/PetEggShadow"); }
static Ref<SceneObject> spawnEggOrDefault(const std::string& path, const char* common) {
  return named("PetEgg", findTemplate(hasTemplate(path) ? path : common));
}
Ref<SceneObject> PetModelManager::GetPetShadowModel(int petId) {
  return spawnEggOrDefault("Pets/PetEgg" + number(indexOf(petId)), "Pets/PetEgg");
}
Ref<SceneObject> PetModelManager::GetUIPetShadow(int petId) {
  return spawnEggOrDefault("Pets/Pet_UI_Egg_" + number(indexOf(petId)), "Pets/PetEggShadow");
}
Ref<SceneObject> PetModelManager::getPetTavin(int petId) {
  int index = indexOf(petId);
  if (index >= 1 && index <= int(m_PetTavins.size()) && m_PetTavins[size_t(index) - 1])
    return named("PetTavin", m_PetTavins[size_t(index) - 1]);
  std::string path = PetTavin_PATH + ("pet" + number(index));
  if (!hasTemplate(path)) engine::Log::error(path + " does not exist.");
  return named("PetTavin", findTemplate(path));
}

}  // namespace game
