// Textured strips beside the road, each at its own angle. The material says how they look; the road, which to hide.
#pragma once
#include "game/road/model/MeshGenerator.h"

namespace game {

class RoadShoulderMeshGeneratorDefult final : public RoadShoulderMeshGenerator {
 public:
  static inline float lastUVoffset = 0, lastUVsign = 1;
  std::string hideIds;  // "1,2;1": the first two on the left, the first on the right

  RoadShoulderMeshGeneratorDefult() : RoadShoulderMeshGenerator(RoadShoulderMeshGeneratorType::Default) {}
  void Serialize(DataSerializer&) override;
  // Which strip is built next, and where it starts: outwards and up from the road's edge.
  void SetRoadShoulderAttribute(bool isLeftShoulder, Vec2 offset, int index, bool needHide);
  using RoadShoulderMeshGenerator::GenerateMesh;
  void GenerateMesh(const ChunkSite&) override;

  // Sets itself to each strip of a material, left ones first, and calls `generate` with its number over all.
  // Then tells where the strips of each side end.
  using Generate = std::function<void(int, const RoadShoulderTextureAttribute&)>;
  void ForEachStrip(const TrackMaterial&, const Generate&, Vec2& leftEnd, Vec2& rightEnd);

 private:
  bool isLeftShoulder = false, needHide = false;
  Vec2 offset;
  int textureIndex = 0;
};

}  // namespace game
