/*
 * Registers the pet types and exports the foods that PetManager currently holds.
 */
#include "game/spare/progression/Pets.h"

#include "game/common/config/FileUtil.h"
#include "game/common/config/TableRows.h"
#include "game/progression/pets/PetManager.h"

namespace game {

REGISTER(PetTalkText)
REGISTER(PetConfigDebug)

void PetConfigDebug::CreateDefaultPetFood() {
  // Without a PetManager, nothing is written.
  if (auto pets = PetManager::SharedPetManager())
    FileUtil::writeConfigToFile("tmp_pet_config", pets->m_PetConfigs.m_PetFoodArr, false);
}

}  // namespace game
