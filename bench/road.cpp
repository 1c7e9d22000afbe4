// Building a road piece of 300 units during a run: floor, shoulders and walls with their colliders. A phone is about
// ten times slower than a desktop computer, so 5 ms here would be a noticeable stutter there.
#include <benchmark/benchmark.h>

#include "engine/data/Templates.h"
#include "game/road/baking/TrackBuilder.h"

using namespace game;

static std::shared_ptr<Segment> roadOf300() {
  auto chunk = [] {
    TrackWaypoint start;
    start.rotation = {};
    start.halfWidth = 6;
    start.leftSegment = {-4.5f, 0};
    start.rightSegment = {4.5f, 0};
    TrackWaypoint end = start;
    end.position = {10, 2, 50};
    auto c = std::make_shared<TrackChunk>();
    c->waypoints = std::make_shared<Waypoints>(Waypoints{start, end});
    c->trackMeshGenerator = TrackMeshGeneratorFactory::GetGenerator(int(TrackMeshGeneratorType::Default));
    c->roadShoulderMeshGenerator =
        RoadShoulderMeshGeneratorFactory::GetGenerator(int(RoadShoulderMeshGeneratorType::Default));
    c->sidewallMeshGenerator = SidewallMeshGeneratorFactory::GetGenerator(int(SidewallMeshGeneratorType::Wall));
    return c;
  };
  auto segment = std::make_shared<SegmentSequence>();
  segment->chunks =
      std::vector<std::vector<std::shared_ptr<TrackChunk>>>{{chunk(), chunk(), chunk(), chunk(), chunk(), chunk()}};
  return segment;
}

static void buildRoadPiece(benchmark::State& state) {
  spawn("Road/TrackMaterials");
  auto segment = roadOf300();
  for (auto _ : state) {
    auto model = SceneObject::create("model");
    buildTrack(segment, 0, model, "chunk");
    state.PauseTiming();
    destroyNow(model);
    state.ResumeTiming();
  }
  world.clear();
}
BENCHMARK(buildRoadPiece)->Unit(benchmark::kMillisecond);
