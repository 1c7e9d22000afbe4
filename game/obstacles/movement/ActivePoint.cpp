// For the level editor: finds the point on the road that the hero has to reach for a waiting object to start moving.
#include "game/obstacles/movement/ObstacleMoveComponent.h"
#include "game/spawn/ground/Ground.h"

namespace game {

Vec3 ObstacleMoveComponent::DrawActivePoint(float activeDistance, bool userealdistance) {
  auto piece = object().getInParents<Ground>();
  if (!piece || piece->trackNodes.empty() || piece->trackNodes[0].nodes.size() < 2) return {};
  std::vector<Vec3> way;
  for (auto& node : piece->trackNodes[0].nodes) way.push_back(node->position());
  wayPointDistances.clear();
  totalDistance = 0;
  for (size_t i = 1; i < way.size(); ++i) totalDistance += wayPointDistances.emplace_back(distance(way[i - 1], way[i]));

  // The point may be before or after the road piece, in line with its first or last segment.
  constexpr float maxDistance = 10000;
  Vec3 place = object().position(), first = (way[1] - way[0]).normalized(),
       last = (way.back() - way[way.size() - 2]).normalized();
  float before = activeDistance - dot(place - way[0], first);
  if (activeDistance > 0 && before > 0) return before < maxDistance ? way[0] - first * before : Vec3();
  float behind = -activeDistance - dot(way.back() - place, last);
  if (activeDistance < 0 && behind > 0) return behind < maxDistance ? way.back() + last * behind : Vec3();

  for (size_t i = 1; i < way.size(); ++i) {
    Vec3 direction = (way[i] - way[i - 1]).normalized();
    for (float at = 0; at < wayPointDistances[i - 1]; at += 0.01f) {
      Vec3 point = way[i - 1] + direction * at, ahead = place - point;
      float along = dot(ahead, direction);
      bool isNearer = ahead.length() < std::fabs(activeDistance);
      bool starts = activeDistance > 0 ? isNearer : along < 0 && !isNearer;
      if (userealdistance ? starts : along < activeDistance) return point;
    }
  }
  return {};
}

}  // namespace game
