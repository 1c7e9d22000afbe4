// Builds the shoulders of the road, which are textured strips at different angles. The material defines the strips, and
// the chunk can hide some of them.
#pragma once
#include "game/road/model/MeshGenerator.h"

namespace game {

class RoadShoulderMeshGeneratorDefult final : public RoadShoulderMeshGenerator {
 public:
  static inline float lastUVoffset = 0, lastUVsign = 1;
  std::string hideIds;  // hidden strips; "1,2;1" hides the first two on the left and the first on the right

  RoadShoulderMeshGeneratorDefult() : RoadShoulderMeshGenerator(RoadShoulderMeshGeneratorType::Default) {}
  void Serialize(DataSerializer&) override;
  // Sets the strip that `GenerateMesh` builds next. `offset` is where the strip starts: outwards and upwards from the
  // edge of the road.
  void SetRoadShoulderAttribute(bool isLeftShoulder, Vec2 offset, int index, bool needHide);
  using RoadShoulderMeshGenerator::GenerateMesh;
  void GenerateMesh(const MeshContext&) override;

  // Calls `SetRoadShoulderAttribute` and `generate` for all strips of a material, starting with the left ones.
  // `generate` receives the number of the strip, counted from 0 across both sides. `leftEnd` and `rightEnd` receive the
  // offsets of the shoulders' outer edges.
  using Generate = std::function<void(int, const RoadShoulderTextureAttribute&)>;
  void ForEachStrip(const TrackMaterial&, const Generate&, Vec2& leftEnd, Vec2& rightEnd);

 private:
  bool isLeftShoulder = false, needHide = false;
  Vec2 offset;
  int textureIndex = 0;
};

}  // namespace game
