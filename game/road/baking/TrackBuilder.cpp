/*
 * Walks through the chunks of a track and places them end to end, starting from a default position
 * and rotation. `forEachPlacedChunk` does the placing and hands each chunk to a callback;
 * `buildTrack` supplies a callback that creates the model. Positions are relative to the parent of
 * the track, which can therefore be moved as a whole.
 */
#include "game/road/baking/TrackBuilder.h"

#include "engine/core/Log.h"

namespace game {

static Ref<TrackChunkBehavior> makeModel(const std::string& name, Ref<SceneObject> parent, Vec3 position,
                                         Quat rotation) {
  auto model = SceneObject::create(name, parent);
  model->setLocalPosition(position);
  model->setLocalRotation(rotation);
  return model->add<TrackChunkBehavior>();
}

bool forEachPlacedChunk(const std::shared_ptr<Segment>& segment, int trackId, const PlacedChunkCallback& laid) {
  std::shared_ptr<TrackChunk> previous;
  Vec3 position;
  Quat rotation;
  int number = 0;
  // Runs once per call, before the first chunk is requested, so each walk over a track initialises
  // the segment again.
  segment->Init(0);
  while (segment->HasNextChunk(trackId)) {
    auto chunk = segment->GetNextChunk(trackId);
    if (!chunk || !chunk->IsValid()) {
      engine::Log::error(chunk ? "Chunk waypoints length < 2" : "Segment generator returned a null chunk!!");
      return false;
    }
    chunk->Init(TrackMaterialFactory::GetWaypointSpacing(chunk->trackType), segment->IsAlwaysUpright());
    ++number;
    // This is only logged. The chunk is still placed and passed to `laid`, so callbacks have to
    // cope with a chunk that has no cross-sections.
    if (chunk->interpolatedWaypoints.empty())
      engine::Log::error("track " + std::to_string(trackId + 1) + ", chunk " + std::to_string(number) +
                         " has no cross-sections, because its waypoints can't be interpolated");
    chunk->segment = segment;
    if (previous) {
      // `position` and `rotation` still belong to the previous chunk here, and its last waypoint
      // is relative to them. If the first chunk starts at the origin and ends at (0, 0, 100), the
      // second one starts at (0, 0, 100), looking the way the first one ended.
      TrackWaypoint end = previous->LastWaypoint().Transformed(position, rotation);
      position = end.position;
      rotation = Quat::looking(end.forward());  // ignores the roll
    }
    laid(chunk, position, rotation);
    previous = chunk;
  }
  return true;
}

bool buildTrack(const std::shared_ptr<Segment>& segment, int trackId, Ref<SceneObject> parent,
                const std::string& childName, const std::function<void(const BuiltChunk&)>& built) {
  auto points = TrackPointGeneratorFactory::GetGenerator(int(TrackPointGeneratorType::Default));
  int number = 0;
  // The lambda captures local variables by reference, which works because `forEachPlacedChunk`
  // calls it only before returning and doesn't store it. `number` restarts at 1 for each track.
  return forEachPlacedChunk(segment, trackId, [&](auto& chunk, Vec3 position, Quat rotation) {
    auto model = makeModel(childName + std::to_string(++number), parent, position, rotation);
    model->Init(chunk, *points, nullptr, &model->object());
    if (built) built({chunk, position, rotation, model});
  });
}

}  // namespace game
