/*
 * Fills an object with pooled copies at stored local transforms and later hands them back, one per
 * frame each way. `CreateObject` and `DestroySpawn` start the two routines, which share the list
 * `objects`. The editor functions do their work within a single call and don't touch that list. A
 * separate trigger component destroys objects by name.
 */
#include "game/spare/obstacles/ObjectSpawn.h"

#include "engine/physics/Collider.h"
#include "game/spawn/pool/SpawnManager.h"

namespace game {

REGISTER(ObjectSpawn)
REGISTER(ColliderDestroyObject)
REGISTER(ExplosionSound)

void ObjectSpawn::place(SceneObject& placed, size_t i) {
  placed.setParent(&object());
  placed.setLocalPosition(objPosition[i]);
  // The rotation and scale lists may be shorter than `objPosition`; copies past their end get the
  // defaults.
  placed.setLocalRotation(i < objRotation.size() ? objRotation[i] : Quat());
  placed.setLocalScale(i < objScale.size() ? objScale[i] : Vec3::one);
  placed.setActive(true);
}

void ObjectSpawn::CreateObject() {
  objects.clear();
  if (!objPosition.empty()) startRoutine("InitObject");
}
Routine ObjectSpawn::InitObject() {
  for (size_t i = 0; i < objPosition.size(); ++i) {
    auto pools = SpawnManager::Instance();
    auto made = pools ? pools->GetObjectFromPool(int(type)) : nullptr;
    if (made) place(*made, i);
    objects.push_back(made);
    co_await nextFrame();
  }
}

void ObjectSpawn::DestroySpawn() {
  if (SpawnManager::Instance() && !objects.empty()) startRoutine("putBackObjects");
}
Routine ObjectSpawn::putBackObjects() {
  // Creation must stop first, or it would go on adding copies to the list that is emptied below.
  stopRoutine("InitObject");
  // Taking the list out lets `CreateObject` clear and refill `objects` while this loop is still
  // spread over later frames.
  auto placed = std::exchange(objects, {});
  for (auto& thing : placed) {
    if (auto pools = SpawnManager::Instance()) pools->AddObjectToPool(thing);
    co_await nextFrame();
  }
}

void ObjectSpawn::GetObjectTransform() {
  objPosition.clear();
  objRotation.clear();
  objScale.clear();
  for (auto& child : object().children()) {
    objPosition.push_back(child->localPosition());
    objRotation.push_back(child->localRotation());
    objScale.push_back(child->localScale());
    destroyNow(child);
  }
}
void ObjectSpawn::CreateObjectInEdit() {
  auto pools = SpawnManager::Instance();
  // Existing children block the call, so repeating it doesn't create duplicates.
  if (!pools || object().childCount()) return;
  for (size_t i = 0; i < objPosition.size(); ++i)
    if (auto made = pools->GetSpawnObjectInEdit(type)) place(*made, i);
}

void ColliderDestroyObject::onTriggerEnter(Ref<Collider> other) {
  if (prefab && other->object().name == prefab->name) destroy(Ref(&other->object()));
}

}  // namespace game
