// The data of a road piece: the chunks of its tracks, and its layouts of obstacles and scenery. This loop gets all
// chunks of a track:
//
//   for (segment->Init(0); segment->HasNextChunk(track);) { auto chunk = segment->GetNextChunk(track); … }
#pragma once
#include "game/leveldata/records/BuildGroupData.h"
#include "game/leveldata/records/ObstacleGroupData.h"
#include "game/road/model/RandomGenerator.h"
#include "game/road/model/TrackChunk.h"

namespace game {

ENUM(SegmentType, None, Sequence)
ENUM(BuildLoadType, 允许动态加载, 仅允许静态加载)

class Segment : public IDataSerializable {
 public:
  SegmentType type;
  float probability = 0;
  std::string id;  // name of the segment's file
  RandomGenerator rnd;

  explicit Segment(SegmentType type = SegmentType::None) : type(type) {}
  void Init(int randomSeed);  // call this before getting the chunks of a track
  void Serialize(DataSerializer&) override {}
  virtual void OnInit() {}
  virtual bool HasNextChunk(int /*trackId*/) const { return true; }
  virtual std::shared_ptr<TrackChunk> GetNextChunk(int /*trackId*/) { return nullptr; }
  virtual int GetTrackCount() const { return 0; }
  virtual bool IsAlwaysUpright() const { return false; }  // if true, the road doesn't tilt sideways on bends
  virtual DataRecords<ObstacleGroupData> GetObstacles() const { return {}; }
  virtual DataRecords<BuildGroupData> GetBuilds() const { return {}; }
};

class SegmentSequence final : public Segment {
 public:
  DataList<std::vector<std::shared_ptr<TrackChunk>>> chunks;  // one row per track
  DataRecords<ObstacleGroupData> obstacles;
  DataRecords<BuildGroupData> builds;
  bool flippable = false;
  BuildLoadType buildLoadType{};
  bool isForceVerticalY = false;
  bool defaultPathIDChanged = false, keepPathID = false;
  int endPathID = 0;
  int chunkOffset = 0;  // index of the next chunk; shared by all tracks, so read one track at a time
  int chunkNumber = 0;  // number for the next chunk's `debugInfo`
  int currentItemSetNumber = 0;
  bool currentFlip = false;

  SegmentSequence() : Segment(SegmentType::Sequence) {}
  void Serialize(DataSerializer&) override;
  void OnInit() override;
  bool HasNextChunk(int trackId) const override;
  std::shared_ptr<TrackChunk> GetNextChunk(int trackId) override;  // returns a new clone
  int GetTrackCount() const override { return int(chunks.size()); }
  bool IsAlwaysUpright() const override { return isForceVerticalY; }
  DataRecords<ObstacleGroupData> GetObstacles() const override { return obstacles; }
  DataRecords<BuildGroupData> GetBuilds() const override { return builds; }

  // Returns the chunk with the index `chunkNumber`, after placing it and interpolating its waypoints. Returns null if
  // it doesn't exist, or if it or an earlier chunk has fewer than two waypoints. If `initWaypoints` is false, only the
  // earlier chunks need two waypoints.
  std::shared_ptr<TrackChunk> GetTrackChunkByNumber(int chunkNumber, bool initWaypoints, int trackId);
  std::shared_ptr<TrackChunk> GetTrackChunkByNumber(int n, int trackId) {
    return GetTrackChunkByNumber(n, true, trackId);
  }
  int GetFirstTrackChunkNumber(const TrackChunk&, int trackId) const;  // returns -1 if it isn't a chunk of the track
};

using SegmentFactory = KindFactory<Segment>;
template <> const std::vector<SegmentFactory::Kind>& SegmentFactory::kinds();

// Returns the segment of a road piece, such as "Road_1_1". Logs an error and returns null if it is missing or invalid.
// Segments that are still in use are shared instead of being loaded again.
std::shared_ptr<Segment> loadSegment(const std::string& name);

}  // namespace game
