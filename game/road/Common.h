// Declarations shared by the whole road folder.
//
// This is how the road of a level is structured:
//
//   road piece      a section such as "Road_2_1" (number 1 of theme 2); MapRandom chooses the next one during a run
//   Segment         the data of a road piece, stored in a file
//   track           a path through the road piece; where the road forks, there are several
//   TrackChunk      a stretch of a track, with its own shape and look
//   TrackWaypoint   a cross-section of a chunk; a few are stored, and many more are interpolated between them
//   TrackPoint      a cross-section whose points have been calculated; the meshes are built from these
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
