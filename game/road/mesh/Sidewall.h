// What stands beside and over the road, outside its shoulders.
#pragma once
#include "game/road/model/MeshGenerator.h"

namespace game {

class SidewallMeshGeneratorEmpty final : public SidewallMeshGenerator {
 public:
  SidewallMeshGeneratorEmpty() : SidewallMeshGenerator(SidewallMeshGeneratorType::Empty) {}
};

// Drops straight down on both sides; caps close its ends where something else, or another height, follows.
class SidewallMeshGeneratorWall final : public SidewallMeshGenerator {
 public:
  float sideWallHeight = 200;
  static inline float lastUVoffset = 0, lastUVsign = 1;
  SidewallMeshGeneratorWall() : SidewallMeshGenerator(SidewallMeshGeneratorType::Wall) {}
  void Serialize(DataSerializer&) override;
  void OnStartGeneratorType(const SidewallMeshGenerator* previous, const ChunkSite&) override;
  void OnEndGeneratorType(const SidewallMeshGenerator* next, const ChunkSite&) override;
  using SidewallMeshGenerator::GenerateMesh;
  void GenerateMesh(const ChunkSite&) override;

 private:
  AtlasRect atlasFor(const TrackMaterial&) const;
  bool isAsHighAs(const SidewallMeshGenerator*) const;
  void addCap(const ChunkSite&, MeshBuilder::TriangleOrder) const;
};

// An arch from shoulder to shoulder; the waypoints' heights shape the tunnel.
class SidewallMeshGeneratorCave final : public SidewallMeshGenerator {
 public:
  float roofWidthPercent = 1;  // of the road's width, between the roof's corners
  float roofHeight = 5;        // of its middle over the corners
  bool isTopCenter = false;    // the middle ignores the shoulders
  static inline float lastUVoffset = 0, lastUVsign = 1;
  SidewallMeshGeneratorCave() : SidewallMeshGenerator(SidewallMeshGeneratorType::Cave) {}
  void Serialize(DataSerializer&) override;
  void OnStartGeneratorType(const SidewallMeshGenerator* previous, const ChunkSite&) override;
  using SidewallMeshGenerator::GenerateMesh;
  void GenerateMesh(const ChunkSite&) override;

 private:
  std::array<Vec3, 5> archOf(const TrackPoint&) const;
};

// A slope on each side. It starts as long as the hill before it, so that the slope never jumps.
class SidewallMeshGeneratorHill final : public SidewallMeshGenerator {
 public:
  float sidewallLength = 200, sidewallAngle = 15;
  float sidewallLengthFrom = 200;
  static inline float lastUVoffset = 0, lastUVsign = 1;
  SidewallMeshGeneratorHill() : SidewallMeshGenerator(SidewallMeshGeneratorType::Hill) {}
  void Serialize(DataSerializer&) override;
  void OnStartGeneratorType(const SidewallMeshGenerator* previous, const ChunkSite&) override;
  using SidewallMeshGenerator::GenerateMesh;
  void GenerateMesh(const ChunkSite&) override;
};

}  // namespace game
