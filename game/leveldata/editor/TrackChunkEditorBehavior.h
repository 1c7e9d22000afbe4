// Previews for editing: one chunk of road, an arrow.
#pragma once
#include "game/road/mesh/MeshBuilder.h"
#include "game/road/model/TrackChunk.h"

namespace game {

class TrackPreview {  // a chunk's road as it will look, without objects and colliders
 public:
  TrackPreview() = default;
  TrackPreview(const TrackPreview&) = delete;
  ~TrackPreview();
  void DrawTrack(const TrackChunk&, const TrackChunk* lastChunk);

 private:
  void Show(MeshBuilder&, Ref<Mesh>&, Ref<Material>, const TrackChunk&);
  Ref<Mesh> mesh, roadMesh, roofMesh;  // walls and strips, floor, roof
};

class TrackChunkEditorBehavior final : public Component {
 public:
  COMPONENT(TrackChunkEditorBehavior, Component, Clear)
  std::shared_ptr<TrackChunk> chunk;

  void onLateFrame() override;
  void InitFromChunk(std::shared_ptr<TrackChunk>);  // moves there and gets arrows at its start and waypoints
  void Clear();

 private:
  void DrawWaypoints() const;
  TrackPreview preview;
};

class ArrowEditorBehavior final : public Component {  // points along the object's forward
 public:
  COMPONENT(ArrowEditorBehavior, Component)
  void onLateFrame() override;
};

}  // namespace game
