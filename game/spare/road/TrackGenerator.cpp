/*
 * Builds a road one chunk at a time and gives each chunk a pooled model. `GetNextChunk` takes
 * chunk data from the current segment and selects a new segment when that one runs out, while
 * `GetStraightChunk` makes a plain chunk; both finish in `build`. `onCreate` must have run before
 * that, since `build` dereferences the point generator. The seed feeds the random generators, and
 * `Reset` restarts them from it.
 */
#include "game/spare/road/TrackGenerator.h"

#include <chrono>

#include "engine/core/Log.h"

namespace game {

REGISTER(TrackChunkBehaviorPool)
REGISTER(TrackGenerator)

// ---- Pooled chunk models ----------------------------------------------------------------------------
void TrackChunkBehaviorPool::onCreate() {
  // The first pool to register stays in charge, and a later one leaves it alone.
  if (instance) return;
  instance = this;
  // New models are children of this object and are placed by local position, so the pool sits
  // unrotated at the origin to keep those equal to road coordinates.
  object().setPosition({});
  object().setRotation({});
  object().setLocalScale(Vec3::one);
}

Ref<TrackChunkBehaviorPool> TrackChunkBehaviorPool::Instance() {
  if (!instance) instance = world.findFirst<TrackChunkBehaviorPool>();
  // The new component stores itself in `instance` in its `onCreate`.
  if (!instance) SceneObject::create("TrackChunkBehaviorPool")->add<TrackChunkBehaviorPool>();
  return instance;
}

Ref<TrackChunkBehavior> TrackChunkBehaviorPool::GetInstance() {
  while (!pool.empty()) {
    auto idle = pool.front();
    pool.pop_front();
    // A model may have been destroyed while it was waiting. Such entries are dropped and the
    // search goes on.
    if (!idle) continue;
    idle->object().setActive(true);
    return idle;
  }
  return SceneObject::create("TrackChunk", &object())->add<TrackChunkBehavior>();
}

// The model joins the back of the queue and `GetInstance` takes from the front, so the one that
// has been idle longest is reused first. Return a model once only, or it could be lent out twice.
void TrackChunkBehaviorPool::ReturnInstance(Ref<TrackChunkBehavior> model) {
  model->Clear();
  model->object().setActive(false);
  pool.push_back(model);
}

// ---- The road ---------------------------------------------------------------------------------------
void TrackGenerator::onCreate() {
  trackPointGenerator = TrackPointGeneratorFactory::GetGenerator(int(TrackPointGeneratorType::Default));
}

void TrackGenerator::Reset(int chunkId) {
  nextChunkId = chunkId;
  distanceCounter = createdCoins = 0;
  // Without a segment, the next `GetNextChunk` has to select a new one, using the generators that
  // are restarted below. `OnReset` comes last so that subclasses see the finished state.
  currentSegment = nullptr;
  SetRandomSeed(randomSeed);
  OnReset();
}

void TrackGenerator::SetRandomSeed(int seed) {
  randomSeed = seed;
  rndSegmentSelector.Init(seed);
  rndMisc.Init(seed);
}
void TrackGenerator::RandomizeSeed() {
  auto now = std::chrono::system_clock::now().time_since_epoch();
  // The cast keeps the low 32 bits of the time. The seed is stored, so a later `Reset` starts from
  // it again.
  SetRandomSeed(int32_t(std::chrono::duration_cast<std::chrono::milliseconds>(now).count()));
}

Ref<TrackChunkBehavior> TrackGenerator::GetNextChunk(Ref<TrackChunkBehavior> lastChunk, Vec3 defaultPosition,
                                                     Quat defaultRotation, int trackId) {
  if (!currentSegment || !currentSegment->HasNextChunk(trackId)) {
    currentSegment = SelectSegmentGenerator();
    if (!currentSegment) return nullptr;
    // The segment's own seed is drawn from the selector, so it follows from `randomSeed` and the
    // draws made before it.
    currentSegment->Init(rndSegmentSelector.randomSeed());
  }
  auto chunk = currentSegment->GetNextChunk(trackId);
  if (!chunk) {
    engine::Log::error("Segment generator returned a null chunk!!");
    return nullptr;
  }
  chunk->segment = currentSegment;
  chunk->debugInfo.segmentId = currentSegment->id.empty() ? "unknown" : currentSegment->id;
  return build(chunk, lastChunk, defaultPosition, defaultRotation, currentSegment->IsAlwaysUpright());
}

Ref<TrackChunkBehavior> TrackGenerator::GetStraightChunk(float chunkLength, Ref<TrackChunkBehavior> lastChunk,
                                                         Vec3 defaultPosition, Quat defaultRotation, bool isForceY) {
  return build(TrackChunk::GetStraightChunk(chunkLength, nullptr), lastChunk, defaultPosition, defaultRotation,
               isForceY);
}

// Places and initialises the chunk data first, because the model is then positioned and filled
// from it. The ID is used up here, so chunks are numbered in the order they are built.
Ref<TrackChunkBehavior> TrackGenerator::build(std::shared_ptr<TrackChunk> chunk, Ref<TrackChunkBehavior> last,
                                              Vec3 defaultPosition, Quat defaultRotation, bool isForceY) {
  const TrackChunk* lastChunk = last ? last->chunk.get() : nullptr;
  chunk->InitPosition(lastChunk, defaultPosition, defaultRotation);
  chunk->id = nextChunkId++;
  chunk->MatchLastChunkLastWaypoint(lastChunk);
  chunk->Init(TrackMaterialFactory::GetWaypointSpacing(chunk->trackType), isForceY);
  distanceCounter += int(chunk->Length());

  auto model = TrackChunkBehaviorPool::Instance()->GetInstance();
  // Chunk 7 of a segment called "curve" is named "7-curve", or just "7" if there is no current
  // segment.
  model->object().name = std::to_string(chunk->id) + (currentSegment ? "-" + currentSegment->id : "");
  model->object().setLocalPosition(chunk->position);
  model->object().setLocalRotation(chunk->rotation);
  model->Init(chunk, *trackPointGenerator, lastChunk);
  return model;
}

}  // namespace game
