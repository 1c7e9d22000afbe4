// Helpers that create small road segments and a content folder with roads.
#pragma once
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Templates.h"
#include "game/road/model/Segment.h"

namespace game {

inline std::shared_ptr<TrackChunk> chunkTo(Vec3 end, Quat turn = {}) {
  auto chunk = std::make_shared<TrackChunk>();
  TrackWaypoint a, b;
  a.rotation = Quat::identity;
  b.rotation = turn;
  b.position = end;
  chunk->waypoints = std::make_shared<Waypoints>(Waypoints{a, b});
  chunk->waypointInterpolatorType = WaypointInterpolatorType::直线;
  return chunk;
}
inline std::shared_ptr<TrackChunk> straightOf(int rows) { return chunkTo({0, 0, float(rows - 1) * 8}); }

inline std::shared_ptr<SegmentSequence> segmentOf(std::vector<std::vector<std::shared_ptr<TrackChunk>>> tracks) {
  auto segment = std::make_shared<SegmentSequence>();
  segment->chunks = std::move(tracks);
  return segment;
}

struct RoadFiles {
  RoadFiles() {
    spawn("Road/TrackMaterials");
    std::filesystem::remove_all(folder);
    Files::contentFolder = folder;
  }
  ~RoadFiles() {
    Files::contentFolder = before;
    std::filesystem::remove_all(folder);
  }
  void add(const std::string& road, const std::shared_ptr<SegmentSequence>& segment) const {
    Files::write(folder + "/Segments/" + road + ".bytes",
                 DataSerializer::Serialize(*segment, SegmentFactory::Instance()));
  }
  std::string before = Files::contentFolder;
  std::string folder = (std::filesystem::temp_directory_path() / ("roads" + std::to_string(getpid()))).string();
};

struct LogLines {  // records all log lines while it exists
  LogLines() : id(Log::addListener([this](LogLevel, std::string_view line) { lines.emplace_back(line); })) {}
  ~LogLines() { Log::removeListener(id); }
  long count(std::string_view part) const {
    return std::count_if(lines.begin(), lines.end(), [&](auto& l) { return l.find(part) != std::string::npos; });
  }
  std::vector<std::string> lines;
  int id;
};

}  // namespace game
