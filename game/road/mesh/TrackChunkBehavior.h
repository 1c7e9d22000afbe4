// Builds the meshes and colliders of a chunk. It is attached to the chunk's model.
#pragma once
#include "engine/core/Mesh.h"
#include "game/road/model/TrackChunk.h"

namespace engine {
class Camera;
}

namespace game {

class TrackChunkBehavior final : public Component {
 public:
  COMPONENT(TrackChunkBehavior, Component, otherObjects, trackMaterial, trackObj, roadShoulder, sidewall, extraSidewall)
  std::shared_ptr<TrackChunk> chunk;
  TrackPoints trackPoints;
  Ref<TrackMaterial> trackMaterial;
  std::vector<Ref<SceneObject>> otherObjects;
  Ref<SceneObject> trackObj;  // the floor; its name is "Track" and its layer is Ground
  Ref<SceneObject> roadShoulder, sidewall, extraSidewall;

  void onFrame() override;
  void onDestroy() override;

  // Builds the chunk. The floor is created under `model`, or under this object if `model` is null. If this component
  // has already built a chunk, its objects and meshes are reused. The textures of the floor and the walls continue
  // those of `lastChunk` if it has the same kind of floor or wall. `lastChunk` may be null.
  void Init(std::shared_ptr<TrackChunk>, const TrackPointGenerator&, const TrackChunk* lastChunk,
            Ref<SceneObject> model = nullptr);
  void AddGroundWave(Ref<Camera> mainCamera);  // animates the waves of a river
  void ShowStripsSeparately();                 // draws each shoulder and wall separately, as light maps require
  void AddObject(Ref<SceneObject>);            // adds a child that `Clear` destroys
  void Clear();

 private:
  void clearMeshes();
  void buildFloor(const TrackChunk* lastChunk);
  void buildShoulders(const TrackChunk* lastChunk, Vec2& leftEnd, Vec2& rightEnd);
  void buildSidewall(const TrackChunk* lastChunk, Vec2 left, Vec2 right);
  void buildExtraSidewall(const TrackChunk* lastChunk);
  std::vector<Ref<SceneObject>> strips() const;  // shoulders and walls
  void joinStrips();
  MeshContext site(MeshBuilder&) const;

  // These meshes are owned by this component and refilled by `Init`.
  Ref<Mesh> trackMesh_, colliderMesh_, sidewallMesh_, extraSidewallMesh_, joinedMesh_;
  Ref<SceneObject> joinedStrips_;
  std::vector<Ref<Mesh>> shoulderMeshes_;
};

}  // namespace game
