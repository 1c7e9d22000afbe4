#include "game/combat/shots/HitEffect.h"

#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(HitEffect)

Ref<SceneObject> HitEffect::show(Ref<SceneObject> effect, Vec3 place, Quat turn, float seconds) {
  if (!effect) return nullptr;
  auto pools = SpawnManager::instance;
  auto shown = pools ? pools->GetSpawnObjectByPrefab(effect, false) : world.copy(effect);
  if (!shown) return nullptr;
  shown->setPosition(place);
  shown->setRotation(turn);
  shown->setActive(true);
  shown->getOrAdd<HitEffect>()->callLater("GiveBack", seconds);
  return shown;
}
void HitEffect::GiveBack() {
  cancelCalls();
  if (SpawnManager::instance) return SpawnManager::instance->PutbackSpawnObject(&object());
  destroy(Ref(&object()));
}

}  // namespace game
