#include "game/spawn/ground/RoadPosition.h"

#include "game/spawn/ground/Ground.h"

namespace game {

float RoadPosition::distanceFromMiddle() const { return std::hypot(offset.x, offset.z); }

bool RoadPosition::isOnRoad() const {
  constexpr float below = 3, above = 30;
  return segment >= 0 && distanceFromMiddle() <= Ground::RoadWidth && offset.y > -below && offset.y < above;
}

RoadPosition RoadPosition::on(const std::vector<Ref<SceneObject>>& nodes, int i, Vec3 position) {
  int last = int(nodes.size()) - 2;
  if (i < 0 || i > last) return {};
  auto &from = nodes[size_t(i)], &to = nodes[size_t(i) + 1];
  if (!from || !to) return {};  // nodes can be missing on handmade road pieces
  Vec3 start = from->position(), way = to->position() - start;
  float length = way.lengthSquared(), share = length > 0 ? dot(position - start, way) / length : 0;
  return {i, position - (start + way * clamp01(share)), share, (i == 0 && share < 0) || (i == last && share > 1)};
}

RoadPosition RoadPosition::nearest(const std::vector<Ref<SceneObject>>& nodes, Vec3 position, int step) {
  RoadPosition found;
  float least = INFINITY;
  int last = int(nodes.size()) - 2;
  for (int k = 0; k <= last; ++k) {
    auto place = on(nodes, step > 0 ? k : last - k, position);
    if (place.segment < 0 || place.offset.lengthSquared() > least) continue;
    least = place.offset.lengthSquared();
    found = place;
  }
  return found;
}

// After a jump, a long frame or a detour off the road, the position may be on any road piece.
RoadPosition RoadPosition::nearestOnRoad(Ref<Ground> from, Vec3 position, int step) {
  RoadPosition found;
  auto holds = [&](Ref<Ground> piece) {
    auto place = piece ? nearest(piece->trackNode, position, step) : RoadPosition();
    if (place.segment < 0 || (found.piece && place.distance() >= found.distance())) return false;
    found = place;
    found.piece = piece;
    return place.isOnRoad() && !place.isBeyond;
  };
  for (auto ahead = from, behind = from ? from->preGround : nullptr; ahead || behind;) {
    if (holds(ahead) || holds(behind)) break;
    if (ahead) ahead = ahead->nextGround;
    if (behind) behind = behind->preGround;
  }
  return found;
}

}  // namespace game
