// `TrackGenerator` is the base class for endless roads. Subclasses choose the segments by overriding
// `SelectSegmentGenerator`.
#pragma once
#include <deque>

#include "game/road/mesh/TrackChunkBehavior.h"
#include "game/road/model/Segment.h"

namespace game {

// Keeps the models of unused road chunks for reuse.
class TrackChunkBehaviorPool final : public Component {
 public:
  COMPONENT(TrackChunkBehaviorPool, Component)
  void onCreate() override;
  static Ref<TrackChunkBehaviorPool> Instance();  // creates the pool if the scene has none
  Ref<TrackChunkBehavior> GetInstance();
  void ReturnInstance(Ref<TrackChunkBehavior>);

 private:
  static inline Ref<TrackChunkBehaviorPool> instance;
  std::deque<Ref<TrackChunkBehavior>> pool;
};

class TrackGenerator : public Component {
 public:
  static constexpr int SPECIAL_ITEM_SELECTION_TRIES = 5;
  COMPONENT(TrackGenerator, Component, randomSeed, nextChunkId, distanceCounter, createdCoins)
  int randomSeed = 0, nextChunkId = 0;
  // Length of the road that has been built since the last `Reset`. Each chunk's length is rounded down to whole metres.
  int distanceCounter = 0;
  int createdCoins = 0;
  std::shared_ptr<Segment> currentSegment;

  void onCreate() override;
  void Init() { OnInit(); }
  void Reset(int nextChunkId);
  void SetRandomSeed(int seed);
  void RandomizeSeed();  // uses the current time
  int DistanceCounter() const { return distanceCounter; }

  // Adds a chunk after `lastChunk` or, if that is null, at the default position. Returns null if there is no next
  // chunk.
  Ref<TrackChunkBehavior> GetNextChunk(Ref<TrackChunkBehavior> lastChunk, int trackId) {
    return GetNextChunk(lastChunk, {}, {}, trackId);
  }
  Ref<TrackChunkBehavior> GetNextChunk(Ref<TrackChunkBehavior> lastChunk, Vec3 defaultPosition, Quat defaultRotation,
                                       int trackId);
  Ref<TrackChunkBehavior> GetStraightChunk(float chunkLength, Ref<TrackChunkBehavior> lastChunk, Vec3 defaultPosition,
                                           Quat defaultRotation, bool isForceY);

 protected:
  virtual void OnInit() {}
  virtual void OnReset() {}
  virtual std::shared_ptr<Segment> SelectSegmentGenerator() { return nullptr; }
  RandomGenerator rndSegmentSelector, rndMisc;

 private:
  Ref<TrackChunkBehavior> build(std::shared_ptr<TrackChunk>, Ref<TrackChunkBehavior> last, Vec3 defaultPosition,
                                Quat defaultRotation, bool isForceY);
  std::shared_ptr<TrackPointGenerator> trackPointGenerator;
};

}  // namespace game
