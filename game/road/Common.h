// What the road package shares.
#pragma once
#include "game/common/Common.h"

namespace game {

class DataSerializer;
struct TrackWaypoint;
struct TrackPoint;
class MeshBuilder;
class Segment;
class TrackChunk;
class TrackChunkBehavior;
class TrackMaterial;

}  // namespace game
