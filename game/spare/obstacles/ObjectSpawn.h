// Small helpers on obstacles' templates and pieces of the scene.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"
#include "game/spawn/pool/SpawnBase.h"

namespace game {

class ObjectSpawn final : public Component {  // places objects of one kind, one a frame
 public:
  COMPONENT(ObjectSpawn, Component, type, objPosition, objRotation, objScale, objects, CreateObject, DestroySpawn,
            GetObjectTransform, CreateObjectInEdit, InitObject, putBackObjects)
  void CreateObject();
  void DestroySpawn();
  void GetObjectTransform();  // for the level editor: children become places
  void CreateObjectInEdit();  // and places children

  SpawnType type{};
  std::vector<Vec3> objPosition;  // within this object
  std::vector<Quat> objRotation;
  std::vector<Vec3> objScale;  // empty: all 1
  std::vector<Ref<SceneObject>> objects;

 private:
  Routine InitObject();
  Routine putBackObjects();
  void place(SceneObject&, size_t i);
};

class ColliderDestroyObject final : public Component {  // destroys copies of one template that touch it
 public:
  COMPONENT(ColliderDestroyObject, Component, prefab)
  Ref<SceneObject> prefab;
  void onTriggerEnter(Ref<Collider>) override;
};

class ExplosionSound final : public Component {  // carried by templates; does nothing
 public:
  COMPONENT(ExplosionSound, Component)
};

class ObstacleAttribute {  // for parts that an obstacle may get
 public:
  virtual ~ObstacleAttribute() = default;
  virtual void DrawGizmos() {}
  virtual void Init(Ref<SceneObject> /*self*/) {}
  virtual void Logic() {}
  virtual void OnBecameVisible() {}
  Ref<SceneObject> Self;
};

}  // namespace game
