// A second enclosure around a chunk, with a mesh of its own.
#pragma once
#include "game/road/model/MeshGenerator.h"

namespace game {

// A cavern measured in the world's directions: its walls stand upright however the road tilts.
class ExtraSidewallMeshGeneratorBigCave final : public ExtraSidewallMeshGenerator {
 public:
  static constexpr int MESH_GENERATION_STEP = 4;  // an arch at every fourth cross-section
  float width = 200;                              // from the road's middle to each wall
  float heightAboveFloorMiddle = 30;              // of the walls' upper ends over the road's middle
  float heightAboveFloor = 100;                   // of the top over those ends
  float heightBelowFloor = 300;
  static inline float lastUVoffset = 0, lastUVsign = 1;

  ExtraSidewallMeshGeneratorBigCave() : ExtraSidewallMeshGenerator(ExtraSidewallMeshGeneratorType::BigCave) {}
  void Serialize(DataSerializer&) override;
  void OnStartGeneratorType(const ExtraSidewallMeshGenerator* previous, const ChunkSite&) override;
  using ExtraSidewallMeshGenerator::GenerateMesh;
  void GenerateMesh(const ChunkSite&) override;

 private:
  std::array<Vec3, 5> archOf(const TrackPoint&) const;
};

}  // namespace game
