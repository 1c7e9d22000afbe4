// One prepared piece of road: its tracks, chunk by chunk, and the layouts of obstacles and scenery that go
// with it.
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
  std::string id;  // the name of the file it was read from
  RandomGenerator rnd;

  explicit Segment(SegmentType type = SegmentType::None) : type(type) {}
  void Init(int randomSeed);  // before the chunks of each track are pulled
  void Serialize(DataSerializer&) override {}
  virtual void OnInit() {}
  virtual bool HasNextChunk(int /*trackId*/) const { return true; }
  virtual std::shared_ptr<TrackChunk> GetNextChunk(int /*trackId*/) { return nullptr; }
  virtual int GetTrackCount() const { return 0; }
  virtual bool KeepsWorldUp() const { return false; }  // in every cross-section
  virtual DataRecords<ObstacleGroupData> GetObstacles() const { return {}; }
  virtual DataRecords<BuildGroupData> GetBuilds() const { return {}; }
};

class SegmentSequence final : public Segment {
 public:
  DataList<std::vector<std::shared_ptr<TrackChunk>>> chunks;  // a row each track
  DataRecords<ObstacleGroupData> obstacles;
  DataRecords<BuildGroupData> builds;
  bool flippable = false;
  BuildLoadType buildLoadType{};
  bool isForceVerticalY = false;
  bool defaultPathIDChanged = false, keepPathID = false;
  int endPathID = 0;
  int chunkOffset = 0, chunkNumber = 0;  // how far the pulling has come, whatever the track
  int currentItemSetNumber = 0;
  bool currentFlip = false;

  SegmentSequence() : Segment(SegmentType::Sequence) {}
  void Serialize(DataSerializer&) override;
  void OnInit() override;
  bool HasNextChunk(int trackId) const override;
  std::shared_ptr<TrackChunk> GetNextChunk(int trackId) override;  // a clone, the caller's own
  int GetTrackCount() const override { return int(chunks.size()); }
  bool KeepsWorldUp() const override { return isForceVerticalY; }
  DataRecords<ObstacleGroupData> GetObstacles() const override { return obstacles; }
  DataRecords<BuildGroupData> GetBuilds() const override { return builds; }

  // Placed and interpolated as the n-th of its track; none if there is no such chunk.
  std::shared_ptr<TrackChunk> GetTrackChunkByNumber(int chunkNumber, bool initWaypoints, int trackId);
  std::shared_ptr<TrackChunk> GetTrackChunkByNumber(int n, int trackId) {
    return GetTrackChunkByNumber(n, true, trackId);
  }
  int GetFirstTrackChunkNumber(const TrackChunk&, int trackId) const;  // of this very record, or -1
};

using SegmentFactory = KindFactory<Segment>;
template <> const std::vector<SegmentFactory::Kind>& SegmentFactory::kinds();

// The segment of a road's name, as in "Road_1_1"; none, logged, if it is missing or damaged.
// What a road in the scene is made of is in use, and not read again: all its copies share it.
std::shared_ptr<Segment> loadSegment(const std::string& name);

}  // namespace game
