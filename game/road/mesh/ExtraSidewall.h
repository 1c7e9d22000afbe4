// A second wall around a chunk, with its own mesh.
#pragma once
#include "game/road/model/MeshGenerator.h"

namespace game {

// A large cave. Its walls are always vertical, even if the road is tilted.
class ExtraSidewallMeshGeneratorBigCave final : public ExtraSidewallMeshGenerator {
 public:
  static constexpr int MESH_GENERATION_STEP = 4;  // there is an arch at every fourth cross-section
  float width = 200;                              // distance from the middle of the road to each wall
  float heightAboveFloorMiddle = 30;              // height of the wall tops above the middle of the road
  float heightAboveFloor = 100;                   // height of the roof above the wall tops
  float heightBelowFloor = 300;                   // the walls are `heightAboveFloor` + `heightBelowFloor` high
  static inline float lastUVoffset = 0, lastUVsign = 1;

  ExtraSidewallMeshGeneratorBigCave() : ExtraSidewallMeshGenerator(ExtraSidewallMeshGeneratorType::BigCave) {}
  void Serialize(DataSerializer&) override;
  void OnStartGeneratorType(const ExtraSidewallMeshGenerator* previous, const MeshContext&) override;
  using ExtraSidewallMeshGenerator::GenerateMesh;
  void GenerateMesh(const MeshContext&) override;

 private:
  std::array<Vec3, 5> archPoints(const TrackPoint&) const;
};

}  // namespace game
