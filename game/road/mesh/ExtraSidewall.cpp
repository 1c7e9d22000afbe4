/*
 * Builds the outer cave from five-point arches, spaced several cross-sections apart, and carries
 * the texture position from chunk to chunk in static fields.
 */
#include "game/road/mesh/ExtraSidewall.h"

#include "game/leveldata/format/DataSerializer.h"
#include "game/road/mesh/Arch.h"

namespace game {

void ExtraSidewallMeshGeneratorBigCave::Serialize(DataSerializer& serializer) {
  serializer.Serialize("width", width);
  serializer.Serialize("heightAboveFloor", heightAboveFloor);
  serializer.Serialize("heightAboveFloorMiddle", heightAboveFloorMiddle);
  serializer.Serialize("heightBelowFloor", heightBelowFloor);
}

void ExtraSidewallMeshGeneratorBigCave::OnStartGeneratorType(const ExtraSidewallMeshGenerator* previous,
                                                             const MeshContext&) {
  // A cave that follows another cave continues its texture. Resetting here as well would show a
  // seam between the chunks.
  if (previous && previous->type == type) return;
  lastUVoffset = 0;
  lastUVsign = 1;
}

std::array<Vec3, 5> ExtraSidewallMeshGeneratorBigCave::archPoints(const TrackPoint& p) const {
  Vec3 sideways = Vec3{p.tangent.x, 0, p.tangent.z}.normalized() * width;
  Vec3 ends = p.position() + Vec3::up * heightAboveFloorMiddle;
  Vec3 right = ends + sideways, left = ends - sideways;
  Vec3 top = right + (left - right) * 0.5f + Vec3::up * heightAboveFloor;
  // Measured from the wall tops. With the default sizes the tops are 30 above the road and the
  // feet are 30 - (100 + 300) = -370, so 370 below it.
  Vec3 down = Vec3::down * (heightAboveFloor + heightBelowFloor);
  return {right + down, right, top, left, left + down};
}

void ExtraSidewallMeshGeneratorBigCave::GenerateMesh(const MeshContext& site) {
  const TrackMaterial& m = site.trackMaterial;
  // One advance of the run leads to the next arch, so it has to cover `MESH_GENERATION_STEP`
  // cross-sections.
  TextureRun run(lastUVoffset, lastUVsign, m.BigCaveTextureLen,
                 m.WAYPOINT_INTERPOLATION_RESOLUTION * MESH_GENERATION_STEP);
  buildArches(site, {m.atlas(m.BigCaveTextureRect), m.BigCaveTextureWall}, run, MESH_GENERATION_STEP,
              [this](const TrackPoint& p) { return archPoints(p); });
}

}  // namespace game
