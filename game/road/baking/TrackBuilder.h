// Builds the road of a segment: one model a chunk, each placed where the one before ends.
#pragma once
#include "game/road/mesh/TrackChunkBehavior.h"
#include "game/road/model/Segment.h"

namespace game {

struct BuiltChunk {
  std::shared_ptr<TrackChunk> chunk;
  Vec3 position;  // of the model within `parent`
  Quat rotation;
  Ref<TrackChunkBehavior> model;
};

using ChunkLaid = std::function<void(const std::shared_ptr<TrackChunk>&, Vec3 position, Quat rotation)>;

// The chunks of one track, each placed where the one before ends, without any models. False, with the error
// logged, if a chunk is missing or has fewer than two waypoints.
bool layTrack(const std::shared_ptr<Segment>&, int trackId, const ChunkLaid& laid);

// The models are named `childName` and their number from 1. `built` is told of each. False as above: the
// models made so far stay.
bool buildTrack(const std::shared_ptr<Segment>&, int trackId, Ref<SceneObject> parent, const std::string& childName,
                const std::function<void(const BuiltChunk&)>& built = {});

}  // namespace game
