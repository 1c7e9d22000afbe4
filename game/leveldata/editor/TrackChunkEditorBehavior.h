// Previews for the level editor: chunks of road, and arrows that mark positions and directions.
#pragma once
#include "game/road/mesh/MeshBuilder.h"
#include "game/road/model/TrackChunk.h"

namespace game {

class TrackPreview {  // draws the road of a chunk as it looks in the game, but without obstacles, scenery and colliders
 public:
  TrackPreview() = default;
  TrackPreview(const TrackPreview&) = delete;
  ~TrackPreview();
  void DrawTrack(const TrackChunk&, const TrackChunk* lastChunk);

 private:
  void Show(MeshBuilder&, Ref<Mesh>&, Ref<Material>, const TrackChunk&);
  Ref<Mesh> mesh;      // walls and shoulders
  Ref<Mesh> roadMesh;  // floor
  Ref<Mesh> roofMesh;
};

class TrackChunkEditorBehavior final : public Component {
 public:
  COMPONENT(TrackChunkEditorBehavior, Component, Clear)
  std::shared_ptr<TrackChunk> chunk;

  void onLateFrame() override;
  // Moves to the chunk and creates arrows at its start position and its waypoints.
  void InitFromChunk(std::shared_ptr<TrackChunk>);
  void Clear();

 private:
  void DrawWaypoints() const;
  TrackPreview preview;
};

class ArrowEditorBehavior final : public Component {  // draws an arrow that points forwards from the object
 public:
  COMPONENT(ArrowEditorBehavior, Component)
  void onLateFrame() override;
};

}  // namespace game
