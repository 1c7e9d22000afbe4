#include "game/run/movement/PathPosition.h"

#include <algorithm>
#include <charconv>

#include "engine/physics/Physics.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/GroundUtil.h"
#include "game/spawn/ground/RoadPosition.h"
#include "game/spawn/pieces/BuildPathSelect.h"

namespace game {

std::optional<PathPosition> PathPosition::below(const SceneObject& figure, uint32_t floors, float halfWidth,
                                                int defaultPathId) {
  Vec3 up = figure.up();
  auto hit = Physics::ray(figure.position() + up * 3, -up, 500, floors);
  auto piece = hit ? hit->object().getInParents<Ground>() : nullptr;
  if (!piece) return std::nullopt;
  PathPosition place;
  place.pathId = findPathId(*hit->collider, defaultPathId);
  if (place.pathId < 1 || place.pathId > int(piece->trackNodes.size())) return std::nullopt;
  auto& nodes = piece->trackNodes[size_t(place.pathId) - 1].nodes;
  int i = segmentAt(nodes, hit->point, halfWidth);
  if (i == -1) return std::nullopt;

  SceneObject& frame = piece->object();
  Vec3 start = frame.toLocal(nodes[size_t(i)]->position()), end = frame.toLocal(nodes[size_t(i) + 1]->position());
  Vec3 direction = (end - start).normalized(), from = frame.toLocal(hit->point) - start;
  float along = dot(from, direction);
  place.side = dot(from, cross(Vec3::up, direction).normalized());
  place.height = frame.toLocal(figure.position()).y - (start + direction * along).y;
  place.track.trackPoint = {i, along};
  place.track.curGround = piece;
  place.track.curGroundNodes = nodes;
  return place;
}

int PathPosition::pathIdFromName(const Ref<SceneObject>& track) {
  std::string name = track ? track->name : "";
  auto at = name.find("track");
  if (at == name.npos) return -1;
  name.erase(at, 5);
  int number = -1;
  auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
  return error == std::errc() && end == name.data() + name.size() ? number : -1;
}
int PathPosition::findPathId(const Collider& floor, int defaultPathId) {
  if (auto select = floor.get<BuildPathSelect>()) return select->pathId;
  auto parent = floor.object().parent(), track = parent ? parent->parent() : nullptr;
  if (track && floor.object().name.find("RoadShoulder") != std::string::npos) track = track->parent();
  int number = pathIdFromName(track);
  return number < 1 ? defaultPathId : number;
}

int PathPosition::segmentAt(const std::vector<Ref<SceneObject>>& nodes, Vec3 place, float w) {
  int last = int(nodes.size()) - 2;
  auto holds = [&](int i) {
    auto &a = nodes[size_t(i)], &b = nodes[size_t(i) + 1];
    if (i == 0) return GroundUtil::IsPointInQuad(place, *a, *b, w, w);
    if (i == last) return GroundUtil::IsPointInQuad(place, a->position(), *b, w, w);
    return GroundUtil::IsPointInQuad(place, a->position(), b->position(), nodes[size_t(i) + 2]->position(), w, w);
  };
  for (int i = 0; i <= last; ++i)
    if (holds(i)) return i;
  // These checks miss points on the outer side of a sharp corner, so use the nearest segment there.
  auto near = RoadPosition::nearest(nodes, place);
  return !near.isBeyond && near.distanceFromMiddle() <= w ? near.segment : -1;
}

}  // namespace game
