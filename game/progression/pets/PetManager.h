// Manages the pets: their tables, the player's progress with them, and the pet that accompanies the hero in a run. Pets
// are items 31, 32 and so on. A pet's level is the level of its item. Most functions accept either an item ID or an
// index, where 0 is item 31.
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

class StoredPetId {  // a pet's item ID, stored in the settings; -1 for no pet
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
  static constexpr int firstPetId = 31;  // item ID of the first pet
  static Ref<PetManager> SharedPetManager() { return m_Instance; }
  void onCreate() override { m_Instance = this; }
  void onStart() override;
  void Initialize(std::shared_ptr<PetInf>);  // loads the tables; the PetInf gives access to the screens

  // ---- The pet that accompanies the hero ----
  void SetSelectedPetId(int petId);  // takes an item ID, or -1 for no pet
  int GetSelectedPetId() const { return m_SelectedPetId; }
  // `SetSelectedPetId` sets both of these. The run uses `m_OnBoatPetId`.
  static constexpr StoredPetId SelesctedPetId{"SelesctedPetIdOnBoat"}, m_OnBoatPetId{"showPetId"};

  // ---- A single pet ----
  AttributePtr GetPetAttribute(int petId) const;  // null if there is no such pet
  AttributePtr GetCurPetAttribute() const { return GetPetAttribute(m_SelectedPetId); }
  std::shared_ptr<PetConfig> GetPetConfig(int petId) const;  // null if there is no such pet
  std::shared_ptr<PetConfig> GetCurPetConfig(int = 0) const { return GetPetConfig(m_SelectedPetId); }
  static int GetPetItemId(int petId) { return petId < firstPetId ? petId + firstPetId : petId; }
  static int GetPetItemId(const PetAttribute& pet) { return pet.m_Config->m_PetId; }
  static int GetPetIndex(int petId) { return petId < firstPetId ? petId : petId - firstPetId; }
  static int TryConvertToPetId(int itemId);  // returns the pet's index, or -1 if the item isn't a pet
  static ItemPtr GetPetItem(int petId);
  static ItemPtr GetPetItem(const PetAttribute& pet) { return GetPetItem(GetPetItemId(pet)); }
  std::shared_ptr<PetBuff> GetPetBuff(int petId) const;
  Rows<PetSkill> GetPetSkills(int petId) const;
  std::shared_ptr<PetLevel> GetPetLevls(int levelId) const;
  bool IsPetMaxLevel(int petId) const;

  // ---- All pets ----
  int GetPetCount() const { return m_PetConfigs.m_TotalPetCount(); }
  bool IsAllPetGot() const;
  bool IsAnyPetGot() const;
  std::vector<int> GetLockedIds() const;  // item IDs of the pets that the player doesn't own
  bool IsAllPetEvoleToMax() const;        // true if all of the player's pets have reached their last evolution stage
  // Returns the item IDs of the player's pets that haven't reached their last evolution stage. If the selected pet is
  // one of them, returns only that one, unless it is the first pet (item 31).
  std::vector<int> GetUnMaxPetIds() const;

  // ---- Evolution ----
  bool IsPetEvolvable(int petId) const;
  std::shared_ptr<PetEvolutionData> GetNextPetEvoData(int petId, int stage) const;  // null at the last stage
  std::string GetPetEvoDescription(int petId, int stage) const;
  EvoResult PetEvolve(int petId, EvoMode);  // `Normal` costs fragments; `Advanced` has already been paid for
  EvoResult PetEvolveToMax(int petId);
  int PetLevelUpTo(int petId, int level);  // returns the pet's level afterwards
  int CurPetLevelUpTo(int level) { return PetLevelUpTo(m_SelectedPetId, level); }
  void UpdatePetAge(PetAttribute&);  // marks the pet as hatched

  // ---- Food ----
  FeedResult FeedPet(int petId);
  FeedResult FeedCurrentPet() { return FeedPet(m_SelectedPetId); }
  std::shared_ptr<PetFood> GetPetFoodByItemId(int itemId) const;
  std::shared_ptr<PetFood> GetPetFoodByFoodId(int foodId) const { return GetPetFoodByItemId(foodId + 71); }
  static ItemPtr GetPetFoodItem(int foodId) { return GetItemById(foodId + 71); }
  static ItemPtr GetPetFoodItem(const PetFood& food) { return GetItemById(food.m_ItemId); }
  std::shared_ptr<FoodPack> GetPetFoodPack(int petId, int level) const;

  // ---- Shortcuts for the inventory ----
  static ItemPtr GetItemById(int id);
  static ItemPtr GetItemById(ItemID id) { return GetItemById(int(id)); }
  static void AddItem(int id, int count);
  static void AddItem(ItemID id, int count) { AddItem(int(id), count); }
  static void AddItem(const Item&, int count);
  static bool UseItem(int id, int count);
  static bool UseItem(ItemID id, int count) { return UseItem(int(id), count); }
  static bool UseItem(const Item&, int count);
  static ItemPtr CloneItem(int id, int count);

  // Returns true if the models of pets that haven't hatched yet are also downloaded at the start of the game.
  bool IsPetAtlasLoad() const { return isPetAtlasLoaded; }
  void SetIsPetAtlasLoad(bool);
  void OnPetConfigUpdate(const std::string& cfgName);
  void OnSkillConfigUpdate(const std::string& cfgName);
  void OnLevelConfigUpdate(const std::string& cfgName);
  void SerializerPetConfigs() const;  // developer tool: writes petConfig.xml to the data folder

  PetConfigs m_PetConfigs;
  std::vector<AttributePtr> m_PetAttributeArr;  // in the order of the pet table; recreated when the table is updated
  int m_SelectedPetId = -1;
  std::shared_ptr<PetInf> mPetInf;

 private:
  Routine Load();
  // Selects the first pet that the player gets, and deselects a pet that they lose.
  void onItemCountChanged(Ref<Object>, const GameEvent&);
  void OnItemUpgrade(Ref<Object>, const GameEvent&);
  void loadPets();
  void loadSkills();
  void loadLevels();
  static inline Ref<PetManager> m_Instance;
  bool isPetAtlasLoaded = false;
};

}  // namespace game
