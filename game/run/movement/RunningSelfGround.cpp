// The part of Running for runners that find the road piece below them on their own (`isSelfGround`).
#include "game/common/log/VelkarLog.h"
#include "game/common/utility/VelkarMathUtil.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/run/movement/CharacterControl.h"
#include "game/run/movement/Running.h"
#include "game/spawn/ground/Ground.h"
#include "game/spawn/ground/RoadPosition.h"

namespace game {

static Ref<Ground> findParentGround(SceneObject& part) {
  Ref<SceneObject> o = &part;
  for (int i = 0; o && i < 8; ++i, o = o->parent())
    if (auto ground = o->get<Ground>()) return ground;
  return nullptr;
}

void Running::GetMoveDirection() {
  isFindGround = true;
  Vec3 above = object().position() + Vec3{0, 2, 0};
  if (isDrawNPCFindRoad) SceneView::Line(above, above - Vec3{0, 18, 0}, Colour::red);
  auto hit = Physics::ray(above, Vec3::down, 16, groundMask());
  if (!hit) {
    isFindGround = false;
    return VelkarLog::Log(object().name, "踏空了！");
  }
  if (isDrawNPCFindRoad) VelkarLog::Log("NPC检测的对象", hit->object().name);
  selfGround = findParentGround(hit->object());
  if (selfGround) return GetGroundPoint(selfGround);
  isFindGround = false;
  VelkarLog::Error(object().name, "出错，未找到地面！");
}

void Running::GetGroundPoint(Ref<Ground> ground) {
  if (runState == PlebRunState::正常行走)
    GetGroundPointNormal(ground);
  else
    GetGroundPointReverse(ground);
}
void Running::GetGroundPointNormal(Ref<Ground> ground) { findSegment(ground, 1); }
void Running::GetGroundPointReverse(Ref<Ground> ground) { findSegment(ground, -1); }

// Finds the segment at the runner's position. `step` is 1 if the runner follows the order of the nodes, otherwise -1.
void Running::findSegment(Ref<Ground> ground, int step) {
  auto& nodes = ground->trackNode;
  int count = int(nodes.size());
  Vec3 position = object().position();
  // In most frames, the runner is still on the same segment as before, so try that one first.
  RoadPosition place;
  if (playerCtrl->lastGround == ground) place = RoadPosition::on(nodes, playerCtrl->lastNodeIndex, position);
  if (!place.isOnSegment()) place = RoadPosition::nearest(nodes, position, step);
  playerCtrl->lastGround = ground;
  playerCtrl->lastNodeIndex = place.segment;
  if (place.segment < 0) {
    isFindGround = false;
    return;
  }
  groundPoint1Ind = place.node(step);
  groundPoint2Ind = groundPoint1Ind + step;
  groundPoint1Dis = distance(position, nodes[size_t(groundPoint1Ind)]->position());
  groundPoint2Dis = distance(position, nodes[size_t(groundPoint2Ind)]->position());

  if (!groundTrackInfo) groundTrackInfo = std::make_shared<TrackInfo>();
  TrackInfo& info = *groundTrackInfo;
  info.id = groundPoint1Ind;
  info.segment = place.segment;
  info.start = nodes[size_t(groundPoint1Ind)]->position();
  info.end = nodes[size_t(groundPoint2Ind)]->position();
  info.direct = (info.end - info.start).normalized();
  info.percent = info.direct == Vec3::zero ? 0 : clamp01(VelkarMathUtil::PointToLine(info.start, info.end, position));

  int next = groundPoint2Ind + step;
  if (next >= 0 && next < count) {
    info.nextDirect = (nodes[size_t(next)]->position() - info.end).normalized();
    return;
  }
  Ref<Ground> neighbour = step > 0 ? ground->nextGround : ground->preGround;
  if (!neighbour || neighbour->trackNode.size() < 2) {
    isFindGround = false;
    return;
  }
  auto& ahead = neighbour->trackNode;
  size_t entry = step > 0 ? 0 : ahead.size() - 1;
  info.nextDirect = (ahead[entry + size_t(step)]->position() - ahead[entry]->position()).normalized();
}

}  // namespace game
