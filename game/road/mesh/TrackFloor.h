// What the runner stands on.
#pragma once
#include "game/road/model/MeshGenerator.h"

namespace game {

// A textured strip. A river gets a fine surface that can wave, and the strip becomes its bed's collider.
class TrackMeshGeneratorDefault final : public TrackMeshGenerator {
 public:
  bool dontNeedCollider = false;
  static inline float lastUVoffset = 0, lastUVsign = 1;

  TrackMeshGeneratorDefault() : TrackMeshGenerator(TrackMeshGeneratorType::Default) {}
  void Serialize(DataSerializer&) override;
  void OnStartGeneratorType(const TrackMeshGenerator* previous, const ChunkSite&) override;
  using TrackMeshGenerator::GenerateMesh;
  void GenerateMesh(const ChunkSite&) override;

 private:
  struct VerticesAttribute;  // one cross-section of a river's surface
  void GenerateMeshRiver(const ChunkSite&);
  static VerticesAttribute AddRiverAllUV(const TrackPoint&, const TrackMaterial&, Colour8, float uvY);
};

class TrackMeshGeneratorEmpty final : public TrackMeshGenerator {  // at most a collider
 public:
  bool needCollider = false;
  TrackMeshGeneratorEmpty() : TrackMeshGenerator(TrackMeshGeneratorType::Empty) {}
  void Serialize(DataSerializer&) override;
  using TrackMeshGenerator::GenerateMesh;
  void GenerateMesh(const ChunkSite&) override;
};

class TrackMeshGeneratorWater final : public TrackMeshGenerator {  // a plain strip from edge to edge
 public:
  static inline float lastUVoffset = 0, lastUVsign = 1;
  TrackMeshGeneratorWater() : TrackMeshGenerator(TrackMeshGeneratorType::Water) {}
  void OnStartGeneratorType(const TrackMeshGenerator* previous, const ChunkSite&) override;
  using TrackMeshGenerator::GenerateMesh;
  void GenerateMesh(const ChunkSite&) override;
};

}  // namespace game
