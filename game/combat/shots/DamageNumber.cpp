#include "game/combat/shots/DamageNumber.h"

#include "engine/data/Templates.h"
#include "engine/picture/Camera.h"
#include "engine/picture/TextMesh.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(DamageNumber)

void DamageNumber::show(int damage, Vec3 place, bool isCritical, Ref<SceneObject> parent) {
  static Ref<SceneObject> originals[2];
  auto& original = originals[isCritical];
  if (!original) original = loadTemplate(isCritical ? "Skills/CriticalNumber" : "Skills/DamageNumber");
  auto pools = SpawnManager::instance;
  auto made = pools && original ? pools->GetSpawnObjectByPrefab(original, false) : nullptr;
  auto text = made ? made->get<TextMesh>() : nullptr;
  if (!text) return;
  text->text = std::to_string(damage);
  if (parent) made->setParent(parent);
  made->setPosition(place);
  made->setActive(true);
  made->get<DamageNumber>()->age_ = 0;
}
void DamageNumber::onFrame() {
  age_ += Time::delta;
  if (age_ >= lifeTime) return SpawnManager::GiveBack(&object());
  object().translate({0, rise * Time::delta, 0}, true);
  if (auto camera = Camera::main()) object().setRotation(camera->object().rotation());
  object().setLocalScale(Vec3::one * std::min(1.f, 0.4f + age_ * 8));
}

}  // namespace game
