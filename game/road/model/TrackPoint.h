// A cross-section of the road whose points have been calculated. The mesh generators build the road from these points.
#pragma once
#include <memory>
#include <vector>

#include "game/road/Common.h"

namespace game {

struct TrackPoint {
  Vec3 left, right, normal, tangent, leftSegment, rightSegment;  // relative to the chunk
  float height = 0;
  Colour8 trackColor, sidewallColor;

  Vec3 position() const { return left + (right - left) * 0.5f; }
  float width() const { return (right - left).length(); }
  Vec3 forward() const { return cross(normal, tangent); }
};
using TrackPoints = std::vector<TrackPoint>;

ENUM(TrackPointGeneratorType, None, Default)

class TrackPointGenerator {
 public:
  TrackPointGeneratorType type;
  explicit TrackPointGenerator(TrackPointGeneratorType type) : type(type) {}
  virtual ~TrackPointGenerator() = default;
  virtual TrackPoints GeneratePoints(const std::vector<TrackWaypoint>&) const;  // returns an empty list
};

class TrackPointGeneratorDefault final : public TrackPointGenerator {
 public:
  TrackPointGeneratorDefault() : TrackPointGenerator(TrackPointGeneratorType::Default) {}
  TrackPoints GeneratePoints(const std::vector<TrackWaypoint>&) const override;
  static TrackPoints GeneratePointsDefault(const std::vector<TrackWaypoint>&);
};

class TrackPointGeneratorFactory {
 public:
  static std::shared_ptr<TrackPointGenerator> GetGenerator(int type);
};

}  // namespace game
