// Renders the sample roads and checks the pictures. The road texture has a yellow line along the left edge of every
// floor and a white one along the right edge.
#include "engine/data/Files.h"
#include "engine/data/Templates.h"
#include "game/road/baking/TrackBuilder.h"
#include "tests/engine/picture/Stage.h"

namespace game {

struct RoadPictures : Stage {
  static constexpr float lines = 0.875f;  // position of the edge lines as a fraction of the road's half width
  static constexpr int across = 192, along = 8;
  Ref<Camera> eye;
  float halfWidth = 0;

  void SetUp() override {
    Stage::SetUp();
    spawn("Road/TrackMaterials");
    eye = camera();
    eye->background = Colour::magenta;
    eye->farClip = 5;
  }
  // Renders a narrow strip across the road from just above.
  void lookDownAt(const TrackWaypoint& w) {
    halfWidth = w.halfWidth;
    eye->isOrthographic = true;
    eye->orthographicSize = halfWidth * 1.25f * along / across;
    eye->object().setPosition(w.position + w.normal() * 3);
    eye->object().setRotation(Quat::looking(-w.normal(), w.forward()));
    take(across, along);
  }
  Colour seenAt(float share) const {  // `share`: fraction of the half width, positive to the right
    return at({(share / 1.25f + 1) * across / 2, along / 2, 0});
  }
  int gaps() const { return count(Colour::magenta, {across * 0.15f, 0, across * 0.7f, along}); }
  // Calls `told` with each cross-section of the road and the one before it. Skips rivers, gaps and the ends of floors.
  template <class F> static void eachRow(const std::string& road, F told) {
    auto segment = loadSegment(road);
    ASSERT_TRUE(segment);
    for (int track = 0; track < segment->GetTrackCount(); ++track) {
      auto model = SceneObject::create("model");
      std::vector<Waypoints> stretches(1);
      buildTrack(segment, track, model, "chunk", [&](const BuiltChunk& b) {
        bool isFloor = b.chunk->trackMeshGenerator->type == TrackMeshGeneratorType::Default &&
                       b.chunk->trackType != TrackMaterialType::River;
        if (!isFloor) return (void)stretches.emplace_back();
        for (auto& w : b.chunk->interpolatedWaypoints)
          stretches.back().push_back(w.Transformed(b.position, b.rotation));
      });
      for (auto& rows : stretches)
        for (size_t i = 1; i + 1 < rows.size(); ++i)
          told(rows[i], rows[i - 1], "track " + std::to_string(track) + ", at " + toString(rows[i].position));
      destroyNow(model);
    }
  }
};

TEST_F(RoadPictures, FloorsHaveNoGapsAndLinesAreInPlace) {
  auto roads = Resources::list("Segments");
  ASSERT_FALSE(roads.empty());
  for (auto& path : roads) {
    std::string name = path.substr(path.rfind('/') + 1);
    SCOPED_TRACE(name);
    eachRow(name, [&](const TrackWaypoint& w, const TrackWaypoint& before, const std::string& where) {
      lookDownAt(w);
      EXPECT_EQ(gaps(), 0) << where;
      if (dot(before.forward(), w.forward()) < 0.97f) return;  // skips sharp corners, where the lines bend
      if (w.trackColor.r != w.trackColor.g) return;            // skips coloured sections of the road
      Colour left = seenAt(-lines), right = seenAt(lines), middle = seenAt(0.2f);
      EXPECT_GT(left.r, left.b * 1.5f) << where;
      EXPECT_GT(right.r, middle.r * 1.3f) << where;
      EXPECT_LT(right.r, right.b * 1.2f) << where;
    });
  }
}

TEST_F(RoadPictures, CavesAreClosedAndLitInBands) {
  int bands = 0;  // number of bright bands found so far
  bool wasLit = false;
  eachRow("Road_1_3", [&](const TrackWaypoint& w, const TrackWaypoint&, const std::string& where) {
    if (w.position.z > 79) return;  // skips the hill behind the cave
    lookDownAt(w);
    bool isLit = seenAt(lines).r > 0.7f;
    bands += isLit && !wasLit;
    wasLit = isLit;
    eye->isOrthographic = false;
    eye->farClip = 30;
    for (Vec3 side : {w.tangent(), -w.tangent(), w.normal()}) {
      eye->object().setRotation(Quat::looking(side, w.forward()));
      take();
      EXPECT_EQ(count(Colour::magenta, {width * 0.3f, height * 0.3f, width * 0.4f, height * 0.4f}), 0) << where;
    }
    eye->farClip = 5;
  });
  EXPECT_EQ(bands, 3);
}

}  // namespace game
