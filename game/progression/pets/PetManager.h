// The pets: which there are, whom the player has, and who runs with him. A pet is an item, 31 and up, and its level that
// item's; operations take its index, 0 to 30, as well.
#pragma once
#include "game/common/Common.h"
#include "game/common/gamedata/ItemID.h"
#include "game/common/settings/PlayerUtils.h"
#include "game/progression/pets/PetAttribute.h"
#include "game/progression/pets/PetInf.h"

namespace game {

class GameEvent;

ENUM(PetItemID, PetPemmo = 30, Pet1, Pet2, Pet3, PetMax = 49, PetNet = 70, Fish1, Fish2, Fish3, Fish4, Fish5, Fish6)
ENUM(FeedResult, InsufficientFood, ReachToMaxLevel, EvoLimited, Success)
ENUM(EvoResult, InsufficientPet, NonQualified, Success)
ENUM(EvoMode, Normal, Advanced)

class StoredPetId {  // kept between starts; -1: none
 public:
  explicit constexpr StoredPetId(const char* key) : key_(key) {}
  operator int() const { return PlayerUtils::GetInt(key_, -1); }
  const StoredPetId& operator=(int id) const { return PlayerUtils::Save(key_, id), *this; }

 private:
  const char* key_;
};

class PetManager final : public Component {
 public:
  REFLECTED(PetManager)
  using Super = Component;
  Type* classType() const override { return &reflectedType; }
  template <class D> static void reflect(D&& d);
  using ItemPtr = std::shared_ptr<Item>;
  using AttributePtr = std::shared_ptr<PetAttribute>;
  static constexpr int firstPet = 31;  // the first one's item
  static Ref<PetManager> SharedPetManager() { return m_Instance; }
  void onCreate() override { m_Instance = this; }
  void onStart() override;
  void Initialize(std::shared_ptr<PetInf>);  // reads the tables; what needs a screen goes through the interface

  // ---- The one who runs with the player, also after a restart ----
  void SetSelectedPetId(int petId);  // an item, or -1
  int GetSelectedPetId() const { return m_SelectedPetId; }
  static constexpr StoredPetId SelesctedPetId{"SelesctedPetIdOnBoat"}, m_OnBoatPetId{"showPetId"};

  // ---- A pet: none if there is no such one ----
  AttributePtr GetPetAttribute(int petId) const;
  AttributePtr GetCurPetAttribute() const { return GetPetAttribute(m_SelectedPetId); }
  std::shared_ptr<PetConfig> GetPetConfig(int petId) const;
  std::shared_ptr<PetConfig> GetCurPetConfig(int = 0) const { return GetPetConfig(m_SelectedPetId); }
  static int GetPetItemId(int petId) { return petId < firstPet ? petId + firstPet : petId; }
  static int GetPetItemId(const PetAttribute& pet) { return pet.m_Config->m_PetId; }
  static int GetPetIndex(int petId) { return petId < firstPet ? petId : petId - firstPet; }
  static int TryConvertToPetId(int itemId);  // its index, or -1 for what is no pet
  static ItemPtr GetPetItem(int petId);
  static ItemPtr GetPetItem(const PetAttribute& pet) { return GetPetItem(GetPetItemId(pet)); }
  std::shared_ptr<PetBuff> GetPetBuff(int petId) const;
  Rows<PetSkill> GetPetSkills(int petId) const;
  std::shared_ptr<PetLevel> GetPetLevls(int levelId) const;
  bool IsPetMaxLevel(int petId) const;

  // ---- All of them ----
  int GetPetCount() const { return m_PetConfigs.m_TotalPetCount(); }
  bool IsAllPetGot() const;
  bool IsAnyPetGot() const;
  std::vector<int> GetLockedIds() const;    // items
  bool IsAllPetEvoleToMax() const;          // all that the player has
  std::vector<int> GetUnMaxPetIds() const;  // whose evolution may be offered: the selected one if it is among them

  // ---- Evolution ----
  bool IsPetEvolvable(int petId) const;
  std::shared_ptr<PetEvolutionData> GetNextPetEvoData(int petId, int stage) const;  // none at the last stage
  std::string GetPetEvoDescription(int petId, int stage) const;
  EvoResult PetEvolve(int petId, EvoMode);  // Normal: for fragments; Advanced: it is paid already
  EvoResult PetEvolveToMax(int petId);
  int PetLevelUpTo(int petId, int level);  // the level it has then
  int CurPetLevelUpTo(int level) { return PetLevelUpTo(m_SelectedPetId, level); }
  void UpdatePetAge(PetAttribute&);  // it leaves its egg

  // ---- Food ----
  FeedResult FeedPet(int petId);
  FeedResult FeedCurrentPet() { return FeedPet(m_SelectedPetId); }
  std::shared_ptr<PetFood> GetPetFoodByItemId(int itemId) const;
  std::shared_ptr<PetFood> GetPetFoodByFoodId(int foodId) const { return GetPetFoodByItemId(foodId + 71); }
  static ItemPtr GetPetFoodItem(int foodId) { return GetItemById(foodId + 71); }
  static ItemPtr GetPetFoodItem(const PetFood& food) { return GetItemById(food.m_ItemId); }
  std::shared_ptr<FoodPack> GetPetFoodPack(int petId, int level) const;

  // ---- The inventory's ----
  static ItemPtr GetItemById(int id);
  static ItemPtr GetItemById(ItemID id) { return GetItemById(int(id)); }
  static void AddItem(int id, int count);
  static void AddItem(ItemID id, int count) { AddItem(int(id), count); }
  static void AddItem(const Item&, int count);
  static bool UseItem(int id, int count);
  static bool UseItem(ItemID id, int count) { return UseItem(int(id), count); }
  static bool UseItem(const Item&, int count);
  static ItemPtr CloneItem(int id, int count);

  bool IsPetAtlasLoad() const { return isPetAtlasLoaded; }  // are all models fetched at the start?
  void SetIsPetAtlasLoad(bool);
  void OnPetConfigUpdate(const std::string& cfgName);
  void OnSkillConfigUpdate(const std::string& cfgName);
  void OnLevelConfigUpdate(const std::string& cfgName);
  void SerializerPetConfigs() const;  // for developers: writes petConfig.xml into the data folder

  PetConfigs m_PetConfigs;
  std::vector<AttributePtr> m_PetAttributeArr;  // in the order of the pets' table; replaced when that is updated
  int m_SelectedPetId = -1;
  std::shared_ptr<PetInf> mPetInf;

 private:
  Routine Load();
  void followCount(Ref<Object>, const GameEvent&);  // selects the player's first pet, and deselects a lost one
  void OnItemUpgrade(Ref<Object>, const GameEvent&);
  void loadPets();
  void loadSkills();
  void loadLevels();
  static inline Ref<PetManager> m_Instance;
  bool isPetAtlasLoaded = false;
};

}  // namespace game
