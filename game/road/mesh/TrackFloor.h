// Builds the floor of the road.
#pragma once
#include "game/road/model/MeshGenerator.h"

namespace game {

// A textured floor. For rivers, it is only the collider, and the visible surface is a finer mesh that can be
// animated.
class TrackMeshGeneratorDefault final : public TrackMeshGenerator {
 public:
  bool dontNeedCollider = false;
  static inline float lastUVoffset = 0, lastUVsign = 1;

  TrackMeshGeneratorDefault() : TrackMeshGenerator(TrackMeshGeneratorType::Default) {}
  void Serialize(DataSerializer&) override;
  void OnStartGeneratorType(const TrackMeshGenerator* previous, const MeshContext&) override;
  using TrackMeshGenerator::GenerateMesh;
  void GenerateMesh(const MeshContext&) override;

 private:
  struct VerticesAttribute;  // a cross-section of a river's surface
  void GenerateMeshRiver(const MeshContext&);
  static VerticesAttribute AddRiverAllUV(const TrackPoint&, const TrackMaterial&, Colour8, float uvY);
};

class TrackMeshGeneratorEmpty final : public TrackMeshGenerator {  // no visible floor, but optionally a collider
 public:
  bool needCollider = false;
  TrackMeshGeneratorEmpty() : TrackMeshGenerator(TrackMeshGeneratorType::Empty) {}
  void Serialize(DataSerializer&) override;
  using TrackMeshGenerator::GenerateMesh;
  void GenerateMesh(const MeshContext&) override;
};

class TrackMeshGeneratorWater final : public TrackMeshGenerator {  // a flat strip of water from edge to edge
 public:
  static inline float lastUVoffset = 0, lastUVsign = 1;
  TrackMeshGeneratorWater() : TrackMeshGenerator(TrackMeshGeneratorType::Water) {}
  void OnStartGeneratorType(const TrackMeshGenerator* previous, const MeshContext&) override;
  using TrackMeshGenerator::GenerateMesh;
  void GenerateMesh(const MeshContext&) override;
};

}  // namespace game
