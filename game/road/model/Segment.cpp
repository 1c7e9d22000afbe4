/*
 * Hands out the chunks of a road piece one at a time and loads road pieces from files. `Init`
 * rewinds a cursor, then `HasNextChunk` and `GetNextChunk` walk along one track. Each step returns
 * a clone, so flips and debug data don't reach the stored chunks. `loadSegment` shares a segment
 * between its users, and the cursor with it, so one walk must end before another begins.
 */
#include "game/road/model/Segment.h"

#include <map>

#include "engine/core/Log.h"
#include "engine/data/Files.h"

namespace game {

template <> const std::vector<SegmentFactory::Kind>& SegmentFactory::kinds() {
  static const std::vector<Kind> all{{0, "无", make<Segment>}, {1, "序列", make<SegmentSequence>}};
  return all;
}

void Segment::Init(int randomSeed) {
  rnd.Init(randomSeed);
  OnInit();
}

void SegmentSequence::Serialize(DataSerializer& serializer) {
  serializer.Serialize("chunks", chunks);
  serializer.Serialize("obstacles", obstacles);
  serializer.Serialize("builds", builds);
  serializer.Serialize("isForceVerticalY", isForceVerticalY);
  serializer.Serialize("buildLoadType", buildLoadType);
  serializer.Serialize("defaultPathIDChanged", defaultPathIDChanged);
  serializer.Serialize("keepPathID", keepPathID);
  serializer.Serialize("endPathID", endPathID);
}

void SegmentSequence::OnInit() { chunkOffset = chunkNumber = 0; }

bool SegmentSequence::HasNextChunk(int trackId) const {
  // A segment without tracks answers false here, before `at` looks for a row.
  return !chunks.empty() && chunkOffset < int(chunks.at(size_t(trackId)).size());
}

std::shared_ptr<TrackChunk> SegmentSequence::GetNextChunk(int trackId) {
  auto chunk = chunks.at(size_t(trackId)).at(size_t(chunkOffset))->CloneConfiguration();
  ++chunkOffset;
  if (currentFlip) chunk->Flip();
  chunk->debugInfo.chunkNumber = chunkNumber++;
  chunk->debugInfo.flipped = currentFlip;
  chunk->debugInfo.itemSetNumber = currentItemSetNumber;
  return chunk;
}

std::shared_ptr<TrackChunk> SegmentSequence::GetTrackChunkByNumber(int n, bool initWaypoints, int trackId) {
  // This rewinds the cursor, so don't call this method in the middle of another walk.
  Init(0);
  std::shared_ptr<TrackChunk> previous;
  for (int i = 0; HasNextChunk(trackId); ++i) {
    auto chunk = GetNextChunk(trackId);
    chunk->InitPosition(previous.get());
    if (!chunk->IsValid() && (initWaypoints || i < n)) return nullptr;
    // Earlier chunks are initialised too, because `InitPosition` adds up their lengths, which may
    // still be 0 before this call.
    chunk->Init(TrackMaterialFactory::GetWaypointSpacing(chunk->trackType), isForceVerticalY);
    if (i == n) return chunk;
    previous = chunk;
  }
  return nullptr;
}

// Compares addresses, so a clone from `GetNextChunk` isn't found.
int SegmentSequence::GetFirstTrackChunkNumber(const TrackChunk& chunk, int trackId) const {
  auto& row = chunks.at(size_t(trackId));
  for (size_t i = 0; i < row.size(); ++i)
    if (row[i].get() == &chunk) return int(i);
  return -1;
}

std::shared_ptr<Segment> loadSegment(const std::string& name) {
  static std::map<std::string, std::weak_ptr<Segment>> loadedSegments;
  // The map holds weak references, so it doesn't keep segments alive. A failed load leaves the
  // entry empty, and the next call tries the file again.
  auto& known = loadedSegments[name];
  if (auto segment = known.lock()) return segment;
  auto bytes = Resources::text("Segments/" + name);
  if (!bytes) {
    engine::Log::error("road 'Segments/" + name + "' not found");
    return nullptr;
  }
  try {
    auto segment = std::dynamic_pointer_cast<Segment>(DataSerializer::Deserialize(*bytes, SegmentFactory::Instance()));
    if (segment)
      segment->id = name, known = segment;
    else
      engine::Log::error("road '" + name + "' was saved by a later version");
    return segment;
  } catch (const std::exception& e) {
    engine::Log::error("can't read road '" + name + "': " + e.what());
    return nullptr;
  }
}

}  // namespace game
