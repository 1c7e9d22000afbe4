/*
 * Connects the generators of neighbouring chunks and lists the classes that can be created from
 * stored codes. The GenerateMesh with two arguments tells the old and the new generator about the
 * change, then calls the virtual one that builds the geometry. KindFactory searches the tables
 * below by code.
 */
#include "game/road/model/MeshGenerator.h"

#include "game/road/mesh/ExtraSidewall.h"
#include "game/road/mesh/RoadShoulder.h"
#include "game/road/mesh/Sidewall.h"
#include "game/road/mesh/TrackFloor.h"
#include "game/road/model/TrackChunk.h"

namespace game {

template <class Family> void MeshGenerator<Family>::GenerateMesh(const MeshContext& site, const TrackChunk* lastChunk) {
  auto* self = static_cast<Family*>(this);
  Family* previous = lastChunk ? lastChunk->slot<Family>().get() : nullptr;
  if (previous != self) {  // compares the objects, not only their types
    // The old generator is told before the new one starts, and both receive the site of the chunk
    // being built. Two objects of the same type also get here, so OnStartGeneratorType has to
    // compare types itself.
    if (previous) previous->OnEndGeneratorType(self, site);
    self->OnStartGeneratorType(previous, site);
  }
  GenerateMesh(site);
}
// The template's body is only visible in this source file, so a new family needs its own line here
// to link.
template class MeshGenerator<TrackMeshGenerator>;
template class MeshGenerator<RoadShoulderMeshGenerator>;
template class MeshGenerator<SidewallMeshGenerator>;
template class MeshGenerator<ExtraSidewallMeshGenerator>;

// Files store these codes, so a class must keep its number, while the order of entries doesn't
// affect the lookup. Code 2 isn't listed and therefore creates a plain TrackMeshGenerator.
template <> const std::vector<TrackMeshGeneratorFactory::Kind>& TrackMeshGeneratorFactory::kinds() {
  static const std::vector<Kind> all{{0, "无", make<TrackMeshGenerator>},
                                     {1, "默认", make<TrackMeshGeneratorDefault>},
                                     {4, "水", make<TrackMeshGeneratorWater>},
                                     {3, "空", make<TrackMeshGeneratorEmpty>}};
  return all;
}
template <> const std::vector<RoadShoulderMeshGeneratorFactory::Kind>& RoadShoulderMeshGeneratorFactory::kinds() {
  static const std::vector<Kind> all{{0, "无", make<RoadShoulderMeshGenerator>},
                                     {1, "默认", make<RoadShoulderMeshGeneratorDefult>}};
  return all;
}
template <> const std::vector<SidewallMeshGeneratorFactory::Kind>& SidewallMeshGeneratorFactory::kinds() {
  static const std::vector<Kind> all{{0, "无", make<SidewallMeshGenerator>},
                                     {2, "洞穴", make<SidewallMeshGeneratorCave>},
                                     {1, "墙壁", make<SidewallMeshGeneratorWall>},
                                     {3, "空", make<SidewallMeshGeneratorEmpty>},
                                     {4, "山坡", make<SidewallMeshGeneratorHill>}};
  return all;
}
template <> const std::vector<ExtraSidewallMeshGeneratorFactory::Kind>& ExtraSidewallMeshGeneratorFactory::kinds() {
  static const std::vector<Kind> all{{0, "无", make<ExtraSidewallMeshGenerator>},
                                     {1, "大洞穴", make<ExtraSidewallMeshGeneratorBigCave>}};
  return all;
}

}  // namespace game
