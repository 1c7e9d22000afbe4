// Defines the highest level of each kind of item.
#include <climits>

#include "game/common/gamedata/ItemManager.h"
#include "game/progression/equipment/DeviceManager.h"
#include "game/progression/equipment/EquipManagerV2.h"
#include "game/progression/equipment/UIArmorManager.h"
#include "game/progression/equipment/WingsManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetManager.h"

namespace game {

// Returns the highest level, or INT_MAX if the tables haven't been loaded or don't contain the item.
static int highestLevelOf(const std::shared_ptr<Growth>& growth) { return growth ? growth->GetMaxLevel() : INT_MAX; }

[[maybe_unused]] static const auto isRegistered = ItemManager::highestLevel = [](const Item& item) {
  if (item.tag == "role") return RoleManager::instance().GetRoleMaxLevel();
  if (item.tag == "device") return DeviceManager::DeviceMaxLevel;
  if (item.tag == "wings") return WingsManager::WingsMaxLevel;
  if (item.tag == "armor") return UIArmorManager::lastStage;
  auto& weapons = EquipManagerV2::instance;
  if (item.tag == "equip") return weapons ? highestLevelOf(weapons->GetEquipAttribute(item.itemId)) : INT_MAX;
  auto pets = PetManager::SharedPetManager();
  if (item.tag == "pet") return pets ? highestLevelOf(pets->GetPetAttribute(item.itemId)) : INT_MAX;
  return item.tag == "vip" ? 1 : 0;
};

}  // namespace game
