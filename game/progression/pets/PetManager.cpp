#include "game/progression/pets/PetManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "engine/data/Xml.h"
#include "game/common/config/TableRows.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/Equipment.h"
#include "game/progression/pets/PetModelManager.h"
#include "game/progression/pets/PetRewardManager.h"
#include "game/ui/framework/UIManager.h"

namespace game {

template <class D> void PetManager::reflect(D&& d) {
  d("m_PetConfigs", &PetManager::m_PetConfigs);
  d("m_PetAttributeArr", &PetManager::m_PetAttributeArr);
  d("m_SelectedPetId", &PetManager::m_SelectedPetId);
  d.template property<&PetManager::IsPetAtlasLoad, &PetManager::SetIsPetAtlasLoad>("IsPetAtlasLoad");
  d("SetSelectedPetId", &PetManager::SetSelectedPetId);
  d("GetPetAttribute", &PetManager::GetPetAttribute);
  d("GetPetCount", &PetManager::GetPetCount);
  d("GetLockedIds", &PetManager::GetLockedIds);
  d("GetUnMaxPetIds", &PetManager::GetUnMaxPetIds);
  d("IsPetEvolvable", &PetManager::IsPetEvolvable);
  d("PetEvolve", &PetManager::PetEvolve);
  d("PetEvolveToMax", &PetManager::PetEvolveToMax);
  d("PetLevelUpTo", &PetManager::PetLevelUpTo);
  d("FeedPet", &PetManager::FeedPet);
  d("SerializerPetConfigs", &PetManager::SerializerPetConfigs);
}
REGISTER(PetManager)

// ---- Tables --------------------------------------------------------------------------------------
void PetManager::onStart() {
  object().keepOnLoad();
  m_SelectedPetId = SelesctedPetId;
  GameDataManager::setVal(G_DataType::Pet_ID, m_SelectedPetId);
  GameEventDispatcher::addListener(ItemCountChangeEvent::ITEM_COUNT_CHAGE_EVENT_TAG,
                                   {this, &PetManager::onItemCountChanged});
  GameEventDispatcher::addListener(ItemUpgradeEvent::ITEM_UPGRADE_EVENT_TAG, {this, &PetManager::OnItemUpgrade});
}

void PetManager::Initialize(std::shared_ptr<PetInf> inf) {
  if (!inf) {
    engine::Log::error("需要提供一个实现接口(PetInf)来完成必要的特殊操作");
    inf = std::make_shared<DefaultPetInfImpl>();
  }
  mPetInf = std::move(inf);
  startRoutine(Load());
}

static constexpr const char *petTable = "petConfigList", *skillTable = "petSkillList", *levelTable = "PetLevelConfig";

Routine PetManager::Load() {
  isPetAtlasLoaded = PlayerUtils::GetInt("kqdisloadpet", -1) == 1;
  auto text = Resources::text("data/petConfig");
  if (!text || !readXml(m_PetConfigs, *text, "data/petConfig"))
    engine::Log::error("failed to load data/petConfig, which contains the address of the pet server");
  FileUtil::loadConfig("petFoodList", m_PetConfigs.m_PetFoodArr);
  FileUtil::loadConfig("petBuffList", m_PetConfigs.m_PetBuffArr);
  loadSkills();
  loadLevels();
  loadPets();
  if (auto rewards = PetRewardManager::SharedPetRewardManager()) rewards->Initialize();
  co_await nextFrame();
}
void PetManager::loadPets() {
  loadRows(petTable, m_PetConfigs.m_PetConfigArr, &PetConfig::InitData, this, &PetManager::OnPetConfigUpdate,
           &PetConfig::m_PetId, MissingRows::Owned);
  m_PetAttributeArr.clear();
  for (auto& pet : m_PetConfigs.m_PetConfigArr) m_PetAttributeArr.push_back(std::make_shared<PetAttribute>(pet));
  for (auto& pet : m_PetAttributeArr) pet->updateStageLater();
  if (auto models = PetModelManager::SharedPetModelManager()) models->Initialize();
}
// Passed to `loadRows` instead of an owner that would be notified of updates. The skill and level tables are therefore
// updated only when the game is restarted.
static PetManager* const noOwner = nullptr;
void PetManager::loadSkills() {
  loadRows(skillTable, m_PetConfigs.m_PetSkillArr, &PetSkill::InitData, noOwner, &PetManager::OnSkillConfigUpdate,
           &PetSkill::m_Id);
  for (auto& skill : m_PetConfigs.m_PetSkillArr) skill->Init();
}
void PetManager::loadLevels() {
  loadRows(levelTable, m_PetConfigs.m_PetLevelArr, &PetLevel::InitData, noOwner, &PetManager::OnLevelConfigUpdate,
           &PetLevel::levelId);
}
void PetManager::OnPetConfigUpdate(const std::string& cfgName) {
  if (cfgName == petTable) loadPets();
}
void PetManager::OnSkillConfigUpdate(const std::string& cfgName) {
  if (cfgName == skillTable) loadSkills();
}
void PetManager::OnLevelConfigUpdate(const std::string& cfgName) {
  if (cfgName == levelTable) loadLevels();
}
void PetManager::SerializerPetConfigs() const {
  Files::write(Files::dataFolder + "/petConfig.xml", writeXml(m_PetConfigs));
}

void PetManager::SetIsPetAtlasLoad(bool is) {
  isPetAtlasLoaded = is;
  PlayerUtils::Save("kqdisloadpet", is ? "1" : "0");
}

// ---- The selected pet ----------------------------------------------------------------------------
void PetManager::onItemCountChanged(Ref<Object>, const GameEvent& event) {
  auto& change = static_cast<const ItemCountChangeEvent&>(event);
  int pet = int(change.itemId), count = GetPetCount();
  if (pet == m_SelectedPetId && GetPetItem(pet)->Count() < 1) {  // the player no longer owns the pet
    int running = GameDataManager::getVali(G_DataType::Pet_ID);
    SetSelectedPetId(-1);
    // The pet stays until the end of the current run, so its skill has to stay usable.
    if (GameDataManager::CurrentGaming()) GameDataManager::setVal(G_DataType::Pet_ID, running);
    return;
  }
  bool hasGainedPet = change.nums > 0 && pet >= firstPetId && pet < firstPetId + count;
  if (hasGainedPet && m_SelectedPetId == -1 && int(GetLockedIds().size()) == count - 1) SetSelectedPetId(pet);
}
void PetManager::SetSelectedPetId(int petId) {
  m_SelectedPetId = petId;
  GameDataManager::setVal(G_DataType::Pet_ID, petId);
  SelesctedPetId = petId;
  m_OnBoatPetId = petId;
}

// ---- A pet ---------------------------------------------------------------------------------------
PetManager::AttributePtr PetManager::GetPetAttribute(int petId) const {
  int id = GetPetItemId(petId);
  for (auto& pet : m_PetAttributeArr)
    if (pet->m_Config->m_PetId == id) return pet;
  return nullptr;
}
void PetManager::OnItemUpgrade(Ref<Object>, const GameEvent& event) {
  int item = int(static_cast<const ItemUpgradeEvent&>(event).itemId);
  if (auto pet = item >= firstPetId ? GetPetAttribute(item) : nullptr) pet->updateStageLater();
}
std::shared_ptr<PetConfig> PetManager::GetPetConfig(int petId) const {
  return findRow(m_PetConfigs.m_PetConfigArr, &PetConfig::m_PetId, GetPetItemId(petId));
}
int PetManager::TryConvertToPetId(int itemId) {
  int index = itemId - firstPetId;
  return index >= 0 && index < int(PetItemID::PetMax) - firstPetId ? index : -1;
}
PetManager::ItemPtr PetManager::GetPetItem(int petId) { return GetItemById(GetPetItemId(petId)); }
std::shared_ptr<PetBuff> PetManager::GetPetBuff(int petId) const {
  auto pet = GetPetConfig(petId);
  return pet ? findRow(m_PetConfigs.m_PetBuffArr, &PetBuff::m_Id, pet->m_BuffId) : nullptr;
}
Rows<PetSkill> PetManager::GetPetSkills(int petId) const {
  Rows<PetSkill> skills;
  if (auto pet = GetPetConfig(petId))
    for (auto& skill : m_PetConfigs.m_PetSkillArr)
      for (int id : pet->GetSkillIds())
        if (id == skill->m_Id) skills.push_back(skill);
  return skills;
}
std::shared_ptr<PetLevel> PetManager::GetPetLevls(int levelId) const {
  return findRow(m_PetConfigs.m_PetLevelArr, &PetLevel::levelId, levelId);
}
bool PetManager::IsPetMaxLevel(int petId) const {
  auto pet = GetPetAttribute(petId);
  return pet && pet->IsMaxLevel();
}

// ---- All pets ------------------------------------------------------------------------------------
bool PetManager::IsAllPetGot() const { return ItemRange{firstPetId, GetPetCount()}.ownsAll(); }
bool PetManager::IsAnyPetGot() const { return ItemRange{firstPetId, GetPetCount()}.ownsAny(); }
std::vector<int> PetManager::GetLockedIds() const { return ItemRange{firstPetId, GetPetCount()}.missing(); }
static bool hasStagesLeft(const PetAttribute& pet) {
  return hasItem(pet.m_Config->m_PetId) && pet.m_EvoLevel < pet.GetMaxEvoLevel();
}
bool PetManager::IsAllPetEvoleToMax() const {
  return std::ranges::none_of(m_PetAttributeArr, [](auto& pet) { return hasStagesLeft(*pet); });
}
std::vector<int> PetManager::GetUnMaxPetIds() const {
  int selected = GameDataManager::getCurrentPetId();
  if (auto pet = GetPetAttribute(selected); pet && selected > firstPetId && hasStagesLeft(*pet)) return {selected};
  std::vector<int> ids;
  for (auto& pet : m_PetAttributeArr)
    if (hasStagesLeft(*pet)) ids.push_back(pet->m_Config->m_PetId);
  return ids;
}

// ---- Evolution -----------------------------------------------------------------------------------
std::shared_ptr<PetEvolutionData> PetManager::GetNextPetEvoData(int petId, int stage) const {
  auto pet = GetPetConfig(petId);
  if (!pet || stage >= pet->m_MaxEvoLevel()) return nullptr;
  auto& stages = pet->m_EvolutionByLevel;
  return std::make_shared<PetEvolutionData>(
      PetEvolutionData{stage + 1, PetConfig::NumberIn(stages, stage - 1), PetConfig::NumberIn(stages, stage - 1, 1)});
}
bool PetManager::IsPetEvolvable(int petId) const {
  auto pet = GetPetAttribute(petId);
  return pet && pet->IsEvolvable();
}
std::string PetManager::GetPetEvoDescription(int petId, int stage) const {
  auto pet = GetPetConfig(petId);
  auto parts = pet ? splitText(pet->m_DescriptionOnEvo, '$') : std::vector<std::string>();
  if (stage < 2 || stage > int(parts.size()) + 1) return {};
  std::string part = parts[size_t(stage) - 2];
  constexpr const char* blanks = " \t\r\n";
  size_t from = part.find_first_not_of(blanks);
  return from == part.npos ? "" : part.substr(from, part.find_last_not_of(blanks) + 1 - from);
}

EvoResult PetManager::PetEvolve(int petId, EvoMode mode) {
  if (!IsPetEvolvable(petId)) return EvoResult::NonQualified;
  auto pet = GetPetAttribute(petId);
  int fragments = GetNextPetEvoData(petId, pet->m_EvoLevel)->m_RequiredCount;
  if (mode == EvoMode::Normal && !UseItem(pet->m_Config->upgradeFragmentId, fragments))
    return EvoResult::InsufficientPet;
  ++pet->m_EvoLevel;
  pet->Save();
  if (UIManager::instance) UIManager::instance->CallPanelFunction("LevelModelResultTipPanel", "RefreshAfterEvolve");
  return EvoResult::Success;
}
EvoResult PetManager::PetEvolveToMax(int petId) {
  auto pet = GetPetAttribute(petId);
  if (!pet) return EvoResult::NonQualified;
  pet->m_EvoLevel = pet->GetMaxEvoLevel();
  pet->SetLevel(pet->GetMaxLevel());
  pet->Save();
  return EvoResult::Success;
}
int PetManager::PetLevelUpTo(int petId, int level) {
  auto pet = GetPetAttribute(petId);
  if (!pet) return 0;
  if (pet->Level() < level) {
    pet->SetLevel(std::min(level, pet->GetMaxLevel()));
    pet->m_Exp = 0;
    pet->Save();
  }
  return pet->Level();
}
void PetManager::UpdatePetAge(PetAttribute& pet) {
  pet.m_Age = 1;
  pet.Save();
}

// ---- Food ----------------------------------------------------------------------------------------
std::shared_ptr<PetFood> PetManager::GetPetFoodByItemId(int itemId) const {
  return findRow(m_PetConfigs.m_PetFoodArr, &PetFood::m_ItemId, itemId);
}
std::shared_ptr<FoodPack> PetManager::GetPetFoodPack(int petId, int level) const {
  if (m_PetConfigs.m_PetFoodArr.empty()) {
    engine::Log::error("[PetManager.GetFoodByLevel]: No pet food in pet food list");
    return nullptr;
  }
  auto pet = GetPetConfig(petId);
  if (!pet) return nullptr;
  int packs = int(splitText(pet->m_FoodPackByLevel, ',').size());
  if (packs < level)
    engine::Log::warning("[PetManager.GetFoodPackByLevel]: level does not match foodPackByLevel pet ID: " +
                         std::to_string(petId));
  int entry = std::clamp(level, 1, std::max(packs, 1)) - 1;
  return std::make_shared<FoodPack>(PetConfig::NumberIn(pet->m_FoodPackByLevel, entry),
                                    PetConfig::NumberIn(pet->m_FoodPackByLevel, entry, 1));
}
FeedResult PetManager::FeedPet(int petId) {
  auto pet = GetPetAttribute(petId);
  if (!pet) return FeedResult::InsufficientFood;
  auto next = GetNextPetEvoData(petId, pet->m_EvoLevel);
  if (next && pet->Level() == next->m_RequiredLevel) return FeedResult::EvoLimited;
  auto pack = GetPetFoodPack(petId, pet->Level());
  if (!pack || !pack->mFood || !UseItem(pack->mFood->m_ItemId, pack->mCount)) return FeedResult::InsufficientFood;
  pet->m_Exp += pack->mFood->m_Exp * pack->mCount;
  pet->Save();
  return FeedResult::Success;
}

// ---- Shortcuts for the inventory -----------------------------------------------------------------
PetManager::ItemPtr PetManager::GetItemById(int id) { return ItemManager::instance->GetItem(id); }
void PetManager::AddItem(int id, int count) { ItemManager::instance->AddItem(id, count); }
void PetManager::AddItem(const Item& item, int count) { AddItem(item.itemId, count); }
bool PetManager::UseItem(int id, int count) { return ItemManager::instance->UseItem(id, count); }
bool PetManager::UseItem(const Item& item, int count) { return UseItem(item.itemId, count); }
PetManager::ItemPtr PetManager::CloneItem(int id, int count) { return ItemManager::instance->CloneItem(id, count); }

}  // namespace game
