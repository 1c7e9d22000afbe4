#include "game/ui/bridge/AdditionManager.h"

#include <cmath>
#include <cstdlib>

#include "game/common/gamedata/ItemManager.h"
#include "game/progression/heroes/RoleManager.h"
#include "game/progression/pets/PetManager.h"
#include "game/progression/vip/VipManager.h"

namespace game {

static constexpr int scoreBuffId = 2, shieldBuffId = 3, magnetBuffId = 4;

AdditionManager& AdditionManager::instance() {
  static AdditionManager one;
  return one;
}

static void addBonus(float& additioner, std::string bonus, bool isPercent) {
  bool hasPercentSign = bonus.ends_with('%');
  if (hasPercentSign) bonus.pop_back();
  char* end = nullptr;
  float number = std::strtof(bonus.c_str(), &end);
  bool isNumber = !bonus.empty() && !*end && std::isfinite(number);
  if (isNumber && hasPercentSign == isPercent) additioner += number / 100;
}
static std::shared_ptr<PetAttribute> selectedPet() {
  auto pets = PetManager::SharedPetManager();
  return pets ? pets->GetPetAttribute(pets->m_OnBoatPetId) : nullptr;
}
static float petPassiveBonus(int index) {
  auto pet = selectedPet();
  bool isOwned = pet && PetManager::GetPetItem(pet->m_Config->m_PetId)->Count() > 0;
  return isOwned ? pet->GetPassive(index) : 0;
}

float AdditionManager::GetScorePercentAddition() const {
  return RoleManager::instance().PlayerScoreAdd() + GetPetBuffAdd(scoreBuffId);
}
float AdditionManager::GetPropTimeAddition() const {
  float share = petPassiveBonus(PetAttribute::PropTime);
  if (VipManager::instance) addBonus(share, VipManager::instance->getBuffPropTimeAdd(), true);
  return share;
}
float AdditionManager::GetShieldTimeAddition() const {
  return RoleManager::instance().PlayerUserPropTimeAdd() + GetPetBuffAdd(shieldBuffId);
}
float AdditionManager::GetMagnetTimeAddition() const {
  return RoleManager::instance().PlayerUserPropTimeAdd() + GetPetBuffAdd(magnetBuffId);
}
float AdditionManager::ItemDropAddition() const { return RoleManager::instance().PlayerItemDropAdd(); }

float AdditionManager::GetPetBuffAdd(int buffId) const {
  auto pet = selectedPet();
  return pet && pet->m_PetBuff && pet->m_PetBuff->m_Id == buffId ? pet->GetBuffBonus(pet->m_EvoLevel) : 0;
}

void AdditionManager::AddVipCoinAddition(float& additioner, bool isPercent) const {
  if (VipManager::instance) addBonus(additioner, VipManager::instance->getBuffCoinAdd(), isPercent);
}
void AdditionManager::AddVipScoreAddition(float& additioner, bool isPercent) const {
  if (VipManager::instance) addBonus(additioner, VipManager::instance->getBuffScoreAdd(), isPercent);
}

}  // namespace game
