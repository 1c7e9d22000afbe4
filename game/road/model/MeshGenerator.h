// Base classes for the objects that build the meshes of a chunk. A chunk can have a generator for its floor, its
// shoulders, its side walls and an extra side wall. Clones of a stored chunk share these generators.
#pragma once
#include "engine/core/Names.h"
#include "game/road/mesh/MeshBuilder.h"
#include "game/road/mesh/TrackMaterial.h"
#include "game/road/model/KindFactory.h"
#include "game/road/model/TrackPoint.h"

namespace game {

// The input and output of a generator. It is only valid during a single call.
struct MeshContext {
  MeshBuilder& builder;
  const TrackPoints& trackPoints;  // at least two
  const TrackMaterial& trackMaterial;
  const TrackChunk& chunk;
};

template <class Family> class MeshGenerator : public IDataSerializable {
 public:
  void Serialize(DataSerializer&) override {}
  // Called before `GenerateMesh` if the previous chunk has a different generator or if there is no previous chunk.
  virtual void OnStartGeneratorType(const Family* /*previous*/, const MeshContext&) {}
  // Called if the next chunk has a different generator. `MeshContext` describes the next chunk.
  virtual void OnEndGeneratorType(const Family* /*next*/, const MeshContext&) {}
  virtual void GenerateMesh(const MeshContext&) {}

  // Calls `OnEndGeneratorType` and `OnStartGeneratorType` if necessary, then builds the mesh. `lastChunk` is the
  // previous chunk, or null.
  void GenerateMesh(const MeshContext&, const TrackChunk* lastChunk);
};

// There is no class for Default3D, so it is loaded as None.
ENUM(TrackMeshGeneratorType, None, Default, Default3D, Empty, Water)
class TrackMeshGenerator : public MeshGenerator<TrackMeshGenerator> {
 public:
  TrackMeshGeneratorType type;
  MeshBuilder* colliderBuilder = nullptr;  // receives the collider if it differs from the visible floor
  explicit TrackMeshGenerator(TrackMeshGeneratorType type = TrackMeshGeneratorType::None) : type(type) {}
};

ENUM(RoadShoulderMeshGeneratorType, None, Default)
class RoadShoulderMeshGenerator : public MeshGenerator<RoadShoulderMeshGenerator> {
 public:
  RoadShoulderMeshGeneratorType type;
  explicit RoadShoulderMeshGenerator(RoadShoulderMeshGeneratorType type = RoadShoulderMeshGeneratorType::None)
      : type(type) {}
};

ENUM(SidewallMeshGeneratorType, None, Wall, Cave, Empty, Hill)
class SidewallMeshGenerator : public MeshGenerator<SidewallMeshGenerator> {
 public:
  SidewallMeshGeneratorType type;
  // Offsets of the shoulders' outer edges from the road's edges: x is outwards, and y is upwards.
  Vec2 offset_left, offset_right;
  explicit SidewallMeshGenerator(SidewallMeshGeneratorType type = SidewallMeshGeneratorType::None) : type(type) {}
  void Offset(Vec2 left, Vec2 right) {
    offset_left = left;
    offset_right = right;
  }

 protected:
  Vec3 leftEdge(const TrackPoint& p) const { return p.left - p.tangent * offset_left.x + p.normal * offset_left.y; }
  Vec3 rightEdge(const TrackPoint& p) const { return p.right + p.tangent * offset_right.x + p.normal * offset_right.y; }
};

ENUM(ExtraSidewallMeshGeneratorType, None, BigCave)
class ExtraSidewallMeshGenerator : public MeshGenerator<ExtraSidewallMeshGenerator> {
 public:
  ExtraSidewallMeshGeneratorType type;
  explicit ExtraSidewallMeshGenerator(ExtraSidewallMeshGeneratorType type = ExtraSidewallMeshGeneratorType::None)
      : type(type) {}
};

using TrackMeshGeneratorFactory = KindFactory<TrackMeshGenerator>;
using RoadShoulderMeshGeneratorFactory = KindFactory<RoadShoulderMeshGenerator>;
using SidewallMeshGeneratorFactory = KindFactory<SidewallMeshGenerator>;
using ExtraSidewallMeshGeneratorFactory = KindFactory<ExtraSidewallMeshGenerator>;
template <> const std::vector<TrackMeshGeneratorFactory::Kind>& TrackMeshGeneratorFactory::kinds();
template <> const std::vector<RoadShoulderMeshGeneratorFactory::Kind>& RoadShoulderMeshGeneratorFactory::kinds();
template <> const std::vector<SidewallMeshGeneratorFactory::Kind>& SidewallMeshGeneratorFactory::kinds();
template <> const std::vector<ExtraSidewallMeshGeneratorFactory::Kind>& ExtraSidewallMeshGeneratorFactory::kinds();

}  // namespace game
