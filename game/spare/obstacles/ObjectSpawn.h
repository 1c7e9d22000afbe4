// Small components for obstacle templates and scenery.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/spawn/pool/SpawnBase.h"

namespace game {

// Places copies of a single obstacle, one copy per frame.
class ObjectSpawn final : public Component {
 public:
  COMPONENT(ObjectSpawn, Component, type, objPosition, objRotation, objScale, objects, CreateObject, DestroySpawn,
            GetObjectTransform, CreateObjectInEdit, InitObject, putBackObjects)
  void CreateObject();
  void DestroySpawn();
  void GetObjectTransform();  // for the level editor: stores the children's transforms, then destroys the children
  void CreateObjectInEdit();  // for the level editor: creates the children from the stored transforms

  // Despite its type, this is the obstacle's ID in the SpawnManager. `CreateObjectInEdit` uses this ID plus 1.
  SpawnType type{};
  std::vector<Vec3> objPosition;  // local positions
  std::vector<Quat> objRotation;
  std::vector<Vec3> objScale;  // if this is empty, all scales are 1
  std::vector<Ref<SceneObject>> objects;

 private:
  Routine InitObject();
  Routine putBackObjects();
  void place(SceneObject&, size_t i);
};

// Destroys objects that touch it if they have the same name as `prefab`.
class ColliderDestroyObject final : public Component {
 public:
  COMPONENT(ColliderDestroyObject, Component, prefab)
  Ref<SceneObject> prefab;
  void onTriggerEnter(Ref<Collider>) override;
};

// Has no effect.
class ExplosionSound final : public Component {
 public:
  COMPONENT(ExplosionSound, Component)
};

// Base class for optional behaviour of an obstacle. It has no subclasses.
class ObstacleAttribute {
 public:
  virtual ~ObstacleAttribute() = default;
  virtual void DrawGizmos() {}
  virtual void Init(Ref<SceneObject> /*self*/) {}
  virtual void Logic() {}
  virtual void OnBecameVisible() {}
  Ref<SceneObject> Self;
};

}  // namespace game
