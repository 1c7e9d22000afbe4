// Builds the side walls of the road: vertical walls, slopes and tunnels.
#pragma once
#include "game/road/model/MeshGenerator.h"

namespace game {

class SidewallMeshGeneratorEmpty final : public SidewallMeshGenerator {
 public:
  SidewallMeshGeneratorEmpty() : SidewallMeshGenerator(SidewallMeshGeneratorType::Empty) {}
};

// Vertical walls that go down from both sides of the road. If `lastChunk` is passed to `GenerateMesh`, caps close the
// walls where they start or change height.
class SidewallMeshGeneratorWall final : public SidewallMeshGenerator {
 public:
  float sideWallHeight = 200;
  static inline float lastUVoffset = 0, lastUVsign = 1;
  SidewallMeshGeneratorWall() : SidewallMeshGenerator(SidewallMeshGeneratorType::Wall) {}
  void Serialize(DataSerializer&) override;
  void OnStartGeneratorType(const SidewallMeshGenerator* previous, const MeshContext&) override;
  void OnEndGeneratorType(const SidewallMeshGenerator* next, const MeshContext&) override;
  using SidewallMeshGenerator::GenerateMesh;
  void GenerateMesh(const MeshContext&) override;

 private:
  AtlasRect atlasFor(const TrackMaterial&) const;
  bool hasSameHeightAs(const SidewallMeshGenerator*) const;
  void addCap(const MeshContext&, MeshBuilder::TriangleOrder) const;
};

// A tunnel that reaches from shoulder to shoulder. The height of its walls is stored in the waypoints.
class SidewallMeshGeneratorCave final : public SidewallMeshGenerator {
 public:
  float roofWidthPercent = 1;  // width of the roof without the shoulders, as a fraction of the road's width
  float roofHeight = 5;        // height of the middle of the roof above its corners if there are no shoulders
  bool isTopCenter = false;    // if true, the shoulders don't affect where the middle of the roof is
  static inline float lastUVoffset = 0, lastUVsign = 1;
  SidewallMeshGeneratorCave() : SidewallMeshGenerator(SidewallMeshGeneratorType::Cave) {}
  void Serialize(DataSerializer&) override;
  void OnStartGeneratorType(const SidewallMeshGenerator* previous, const MeshContext&) override;
  using SidewallMeshGenerator::GenerateMesh;
  void GenerateMesh(const MeshContext&) override;

 private:
  std::array<Vec3, 5> archPoints(const TrackPoint&) const;
};

// Slopes on both sides of the road. If `lastChunk` is passed to `GenerateMesh` and also has slopes, the new ones start
// at the same length and gradually change to `sidewallLength`.
class SidewallMeshGeneratorHill final : public SidewallMeshGenerator {
 public:
  float sidewallLength = 200, sidewallAngle = 15;
  float sidewallLengthFrom = 200;
  static inline float lastUVoffset = 0, lastUVsign = 1;
  SidewallMeshGeneratorHill() : SidewallMeshGenerator(SidewallMeshGeneratorType::Hill) {}
  void Serialize(DataSerializer&) override;
  void OnStartGeneratorType(const SidewallMeshGenerator* previous, const MeshContext&) override;
  using SidewallMeshGenerator::GenerateMesh;
  void GenerateMesh(const MeshContext&) override;
};

}  // namespace game
