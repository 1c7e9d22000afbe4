// Turns an interpolated chunk into visible and solid road, on the object of the chunk's model.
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
  Ref<SceneObject> trackObj;  // "Track": the floor, on the layer Ground
  Ref<SceneObject> roadShoulder, sidewall, extraSidewall;

  void onFrame() override;
  void onDestroy() override;

  // `model` gets the floor, or this object if it is none. Called again, it refills what is there. Without a
  // last chunk textures and walls begin anew.
  void Init(std::shared_ptr<TrackChunk>, const TrackPointGenerator&, const TrackChunk* lastChunk,
            Ref<SceneObject> model = nullptr);
  void AddGroundWave(Ref<Camera> mainCamera);  // for rivers
  void ShowApart();                            // its strips each by itself, as baked light needs them
  void AddObject(Ref<SceneObject>);            // becomes a child, and is destroyed by `Clear`
  void Clear();

 private:
  void showNothing();
  void buildFloor(const TrackChunk* lastChunk);
  void buildShoulders(const TrackChunk* lastChunk, Vec2& leftEnd, Vec2& rightEnd);
  void buildSidewall(const TrackChunk* lastChunk, Vec2 left, Vec2 right);
  void buildExtraSidewall(const TrackChunk* lastChunk);
  std::vector<Ref<SceneObject>> strips() const;  // beside the floor
  void showJoined();
  ChunkSite site(MeshBuilder&) const;

  Ref<Mesh> trackMesh_, colliderMesh_, sidewallMesh_, extraSidewallMesh_, joinedMesh_;  // own ones, kept to be refilled
  Ref<SceneObject> joined_;
  std::vector<Ref<Mesh>> shoulderMeshes_;
};

}  // namespace game
