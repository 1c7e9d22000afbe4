#include "game/spawn/ground/SplineStretch.h"

#include "game/road/splines/Spline.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundManager.h"

namespace game {

std::optional<SplineStretch> SplineStretch::at(Ref<Ground> piece, int segment) {
  auto* section = piece ? piece->GetSplineNodesInfo(segment) : nullptr;
  if (!section) return {};
  auto& nodes = piece->trackNodes.at(size_t(piece->roadID) - 1).nodes;
  auto from = std::min(size_t(std::max((*section)[0], 0)), nodes.size()),
       to = std::min(size_t((*section)[1]) + 1, nodes.size());
  auto spline = piece->object().getOrAdd<Spline>();
  spline->nodes.assign(nodes.begin() + long(from), nodes.begin() + long(to));
  return SplineStretch{spline, int(from)};
}

// Returns true if the position is at this node. The segment search can't tell the end of a loop from its beginning,
// because they overlap when seen from above.
static bool isAtNode(const Ground& piece, int node, Vec3 position) {
  auto& nodes = piece.trackNode;
  if (node < 0 || node >= int(nodes.size())) return false;
  Vec3 off = position - nodes[size_t(node)]->position();
  return std::hypot(off.x, off.z) < Ground::RoadWidth;
}

int SplineStretch::segmentAtEnd(Ground& piece, Vec3 position) const {
  bool isReverse = GroundManager::isRoadReversed();
  int end = isReverse ? start : start + (spline ? int(spline->nodes.size()) : 0) - 1;
  if (!isAtNode(piece, end, position)) return piece.GetWaypointIndex(position);
  return piece.startNodeId = isReverse ? end : end - 1;
}

}  // namespace game
