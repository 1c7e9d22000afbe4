// Builds the road of a segment. Each chunk gets a model, which starts where the previous one ends.
#pragma once
#include "game/road/mesh/TrackChunkBehavior.h"
#include "game/road/model/Segment.h"

namespace game {

struct BuiltChunk {
  std::shared_ptr<TrackChunk> chunk;
  Vec3 position;  // position of the model, relative to its parent
  Quat rotation;
  Ref<TrackChunkBehavior> model;
};

using PlacedChunkCallback = std::function<void(const std::shared_ptr<TrackChunk>&, Vec3 position, Quat rotation)>;

// Calls `laid` with the position and rotation of each chunk of a track, without creating models. Returns false and logs
// an error if a chunk is missing or has fewer than two waypoints.
bool forEachPlacedChunk(const std::shared_ptr<Segment>&, int trackId, const PlacedChunkCallback& laid);

// Creates a model for each chunk of a track, and calls `built` for each of them. The models are named `childName` plus
// a number that starts at 1. Returns false in the same cases as `forEachPlacedChunk`, but keeps the models that have
// already been created.
bool buildTrack(const std::shared_ptr<Segment>&, int trackId, Ref<SceneObject> parent, const std::string& childName,
                const std::function<void(const BuiltChunk&)>& built = {});

}  // namespace game
