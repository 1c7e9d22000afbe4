// What dresses a chunk of road: each chunk has one slot for its floor, its shoulders, its sidewalls and an
// extra sidewall. Chunks cloned from one stored chunk share their generators, which therefore keep nothing of a chunk.
#pragma once
#include "engine/core/Names.h"
#include "game/road/mesh/MeshBuilder.h"
#include "game/road/mesh/TrackMaterial.h"
#include "game/road/model/KindFactory.h"
#include "game/road/model/TrackPoint.h"

namespace game {

struct ChunkSite {  // where a generator builds: for the length of one call
  MeshBuilder& builder;
  const TrackPoints& trackPoints;  // at least two
  const TrackMaterial& trackMaterial;
  const TrackChunk& chunk;
};

template <class Family> class MeshGenerator : public IDataSerializable {
 public:
  void Serialize(DataSerializer&) override {}
  // Told when the chunk before, if any, had another generator.
  virtual void OnStartGeneratorType(const Family* /*previous*/, const ChunkSite&) {}
  virtual void OnEndGeneratorType(const Family* /*next*/, const ChunkSite&) {}  // the site is the next one's
  virtual void GenerateMesh(const ChunkSite&) {}

  // The way in: hands over from the generator in the same slot of the chunk before, which may be null.
  void GenerateMesh(const ChunkSite&, const TrackChunk* lastChunk);
};

// Default3D has no kind of its own: it is read as None.
ENUM(TrackMeshGeneratorType, None, Default, Default3D, Empty, Water)
class TrackMeshGenerator : public MeshGenerator<TrackMeshGenerator> {
 public:
  TrackMeshGeneratorType type;
  MeshBuilder* colliderBuilder = nullptr;  // for a floor that collides otherwise than it looks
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
  Vec2 offset_left, offset_right;  // where the shoulders end: outwards and up from the road's edges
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
