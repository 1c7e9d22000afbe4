#include "game/progression/Companions.h"

#include "game/common/gamedata/GameDataManager.h"
#include "game/common/gamedata/ItemManager.h"

namespace game {

REGISTER(PetModelManager)
REGISTER(WingsManager)
REGISTER(ShowSkillMoveCtr)

Ref<PetModelManager> PetModelManager::SharedPetModelManager() { return shared; }
void PetModelManager::onCreate() { shared = this; }

Ref<SceneObject> PetModelManager::GetPetModel(int id, ModelType) const {
  int index = id < 31 ? id : id - 31;
  if (index < 0 || index >= int(m_PetGameModels.size()) || !m_PetGameModels[size_t(index)]) return nullptr;
  return copy(m_PetGameModels[size_t(index)]);
}

void WingsManager::onCreate() { instance = this; }
bool WingsManager::IsGetCurrentWings() const {
  return ItemManager::instance &&
         ItemManager::instance->GetItem(GameDataManager::getCurrentRoleId() + 400)->Count() > 0;
}

}  // namespace game
