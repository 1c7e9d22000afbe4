/*
 * Looks up pets' attributes and spawns their models. Both start from `petIndex`, which maps pet
 * ids and item ids to the same index.
 */
#include "game/progression/Companions.h"

#include "engine/data/Templates.h"

namespace game {

REGISTER(PetBuff)
REGISTER(PetAttribute)
REGISTER(PetManager)
REGISTER(PetModelManager)
REGISTER(ShowSkillMoveCtr)

static int petIndex(int id) { return id < 31 ? id : id - 31; }

const PetAttribute* PetManager::GetPetAttribute(int id) const {
  // Id 2 and item id 33 both give index 2. A negative id stays negative and yields null below.
  int index = petIndex(id);
  return index >= 0 && index < int(m_PetAttributes.size()) ? &m_PetAttributes[size_t(index)] : nullptr;
}

Ref<PetModelManager> PetModelManager::SharedPetModelManager() { return shared; }
void PetModelManager::onCreate() {
  shared = this;
  object().keepOnLoad();
}

Ref<SceneObject> PetModelManager::GetPetModel(int id, ModelType type) const {
  // Template names count from 1, so index 0 uses the model ending in 1.
  std::string number = std::to_string(petIndex(id) + 1), model = "Pets/Model/Pet_Game_" + number;
  if (!hasTemplate(model)) return nullptr;
  auto holder = spawn((type == ModelType::GAME ? "Pets/Prefab/Pet_Game_" : "Pets/Prefab/Pet_UI_") + number);
  if (!holder) return nullptr;
  spawn(model, holder)->setSiblingIndex(0);  // what looks for it takes the first child
  if (type == ModelType::GAME) holder->send("AutoFit", Need::None);
  return holder;
}

}  // namespace game
