// Tests the sample roads that come with the game.
#include "engine/data/Files.h"
#include "engine/data/Templates.h"
#include "engine/physics/Physics.h"
#include "game/road/RoadFlight.h"
#include "game/road/baking/TrackBuilder.h"
#include "tests/game/road/Roads.h"

namespace game {

TEST(SampleRoads, HaveGroundUnderAllLanes) {
  spawn("Road/TrackMaterials");
  auto roads = Resources::list("Segments");
  ASSERT_FALSE(roads.empty());
  for (auto& path : roads) {
    std::string name = path.substr(path.rfind('/') + 1);
    SCOPED_TRACE(name);
    auto segment = loadSegment(name);
    ASSERT_TRUE(segment);
    for (int track = 0; track < segment->GetTrackCount(); ++track) {
      auto model = SceneObject::create("model");
      // Cross-sections still to be checked, moved to where the chunk was placed. It lives outside
      // the callback so that the last row of one chunk can be joined to the next chunk.
      std::vector<TrackWaypoint> way;
      ASSERT_TRUE(buildTrack(segment, track, model, "chunk", [&](const BuiltChunk& b) {
        auto& floor = b.chunk->trackMeshGenerator;
        bool isGap =
            !floor || floor->type == TrackMeshGeneratorType::None || floor->type == TrackMeshGeneratorType::Empty;
        // Forgetting the rows keeps the floor after the gap from being joined to the one before
        // it, where rays would find no ground.
        if (isGap) return way.clear();
        for (auto& w : b.chunk->interpolatedWaypoints) way.push_back(w.Transformed(b.position, b.rotation));
        for (size_t i = 0; i + 1 < way.size(); ++i)
          for (float lane : {-0.4f, 0.f, 0.4f})
            for (float t : {0.01f, 0.5f, 0.99f}) {
              // Blends the same lane of two neighbouring rows. The values 0.01 and 0.99 probe just
              // beside the rows, where cracks between pieces would show.
              Vec3 p = lerp(way[i].GetTrackPosition(lane * way[i].halfWidth),
                            way[i + 1].GetTrackPosition(lane * way[i + 1].halfWidth), t);
              // Starts 1 above the road and reaches 1 below it.
              auto hit = Physics::ray(p + Vec3::up, Vec3::down, 2, 1u << Layer::Ground);
              // Inside the callback this only ends the check of the current chunk. The build
              // itself goes on.
              ASSERT_TRUE(hit) << "track " << track << ' ' << b.model->objectName() << " row " << i << " at " << p.x
                               << ' ' << p.y << ' ' << p.z;
            }
        // Keeps the last row so that the seam to the next chunk is tested as well. This requires
        // every floor to have at least one cross-section.
        way = {way.back()};
      }));
      // Otherwise the rays for the next track could hit the ground of this one.
      destroyNow(model);
    }
  }
  world.clear();
  world.frame(0);  // frees destroyed objects
}

// Overlapping floors at the same height would flicker.
TEST(SampleRoads, TracksDontOverlap) {
  spawn("Road/TrackMaterials");
  for (auto& path : Resources::list("Segments")) {
    std::string name = path.substr(path.rfind('/') + 1);
    auto segment = loadSegment(name);
    ASSERT_TRUE(segment);
    for (int track = 1; track < segment->GetTrackCount(); ++track) {
      auto first = SceneObject::create("model"), other = SceneObject::create("model");
      // Track 0 has to be complete before the other track is built, because the rays are cast
      // during that build.
      ASSERT_TRUE(buildTrack(segment, 0, first, "chunk"));
      buildTrack(segment, track, other, "chunk", [&](const BuiltChunk& b) {
        if (b.chunk->trackMeshGenerator->type == TrackMeshGeneratorType::Empty) return;
        // Hides the chunk's own ground, so that the ray can only find the first track or nothing.
        b.model->object().setActive(false);
        for (auto& local : b.chunk->interpolatedWaypoints) {
          TrackWaypoint w = local.Transformed(b.position, b.rotation);
          for (float lane : {-0.9f, 0.f, 0.9f}) {
            Vec3 p = w.GetTrackPosition(lane * w.halfWidth);
            auto hit = Physics::ray(p + Vec3::up, Vec3::down, 2, 1u << Layer::Ground);
            // Without a hit there is no floor within reach, which counts as 1 apart and passes.
            float apart = hit ? std::abs(hit->point.y - p.y) : 1;
            EXPECT_GT(apart, 0.005f) << name << " at " << p.x << ' ' << p.z;
          }
        }
      });
      destroyNow(first);
      destroyNow(other);
    }
  }
  world.clear();
  world.frame(0);  // frees destroyed objects
}

TEST(RoadFlight, MovesCameraAlongRoad) {
  spawn("Road/TrackMaterials");
  auto flight = SceneObject::create("Road")->add<RoadFlight>();
  flight->camera = SceneObject::create("Camera");
  ASSERT_TRUE(flight->Fly("Road_1_1"));
  EXPECT_NEAR(flight->length, 120, 0.01);
  world.frame(0.1);  // the flight starts
  // Starting may already have moved the camera, so the distance is reset. Ten frames of 0.1 then
  // make one second, in which the camera covers 20.
  flight->distance = 0;
  for (int i = 0; i < 10; ++i) world.frame(0.1);
  EXPECT_NEAR(flight->camera->position().z, 20, 0.1);
  EXPECT_FALSE(flight->Fly("Road_9_9"));
  EXPECT_NEAR(flight->length, 120, 0.01);  // the previous road is kept
  world.clear();
  world.frame(0);  // frees destroyed objects
}

}  // namespace game
