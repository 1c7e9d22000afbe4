#include "game/obstacles/movement/LineMoveObstacleAttribute.h"

#include "game/leveldata/editor/SceneView.h"
#include "game/leveldata/records/BaseMovePathInfoData.h"
#include "game/obstacles/layout/LayoutRecords.h"

namespace game {

REGISTER(LineMoveObstacleAttribute)

void LineMoveObstacleAttribute::Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) {
  PathMoveAttribute::Init(self, moveableChild);
  SetupLineMove(mTransforms);
  Reset();
}
void LineMoveObstacleAttribute::Reset() {
  if (!Self) return;
  PathMoveAttribute::Reset();
  updateTime = 0;
  updateCurrentStep();
}

float LineMoveObstacleAttribute::PathLength(const PathNodes& nodes, bool isClose) const {
  float length = 0;
  for (size_t i = 1; i < nodes.size(); ++i) length += distance(nodes[i - 1]->position(), nodes[i]->position());
  if (isClose && !nodes.empty()) length += distance(nodes.back()->position(), nodes.front()->position());
  return length;
}
void LineMoveObstacleAttribute::SetupLineMove(const PathNodes& nodes) {
  lineMoveNodes.clear();
  Duration = PathLength(nodes, AutoClose);
  float way = 0;
  auto add = [&](Vec3 point) {
    if (!lineMoveNodes.empty()) way += distance(lineMoveNodes.back().Point, point);
    lineMoveNodes.push_back({point, way});
  };
  for (auto& node : nodes) add(node->position());
  if (AutoClose && !nodes.empty()) add(nodes.front()->position());
}

// ---- Moving -------------------------------------------------------------------------------------------
void LineMoveObstacleAttribute::updateCurrentStep() {
  int last = int(lineMoveNodes.size()) - 2;
  for (curStepIndex = 0; curStepIndex < last && lineMoveNodes[size_t(curStepIndex) + 1].Time <= updateTime;)
    ++curStepIndex;
  if (last < 0) return;
  curMoveDir = (lineMoveNodes[size_t(curStepIndex) + 1].Point - lineMoveNodes[size_t(curStepIndex)].Point).normalized();
}
// Moves the child parallel to the path. If it doesn't start at the first node, it keeps its offset from the path.
void LineMoveObstacleAttribute::walk(float length, bool toEnd) {
  if (lineMoveNodes.size() < 2) return;
  auto place = [&] { return lineMoveNodes[size_t(curStepIndex)].Point + curMoveDir * distanceInStep(); };
  Vec3 before = place();
  updateTime = clamp(updateTime + (toEnd ? length : -length), 0.f, Duration);
  updateCurrentStep();
  child->translate(place() - before, true);
}
float LineMoveObstacleAttribute::distanceInStep() const {
  return updateTime - lineMoveNodes[size_t(curStepIndex)].Time;
}
void LineMoveObstacleAttribute::wrap(bool toEnd) {
  updateTime = toEnd ? 0 : Duration;
  updateCurrentStep();
}
void LineMoveObstacleAttribute::place(float seconds, float /*speedPercent*/) {
  if (curMoveDir == Vec3::zero) return;
  child->setRotation(lerp(child->rotation(), Quat::looking(curMoveDir), seconds * 4));
}

// ---- Records and copies ---------------------------------------------------------------------------------
void LineMoveObstacleAttribute::Serialized(ObstacleComponentFieldInfo& info) const {
  storeSettings(info);
  info.AutoClose = AutoClose;
  storeNodes(mTransforms, info.splineNodePos, info.splineNodeRot);
}
void LineMoveObstacleAttribute::Deserialize(const ObstacleComponentFieldInfo& info, Ref<SceneObject> owner) {
  readSettings(info);
  AutoClose = info.AutoClose;
  speed = info.moveSpeed;
  mTransforms = buildNodes(*owner, info.splineNodePos, info.splineNodeRot);
}
void LineMoveObstacleAttribute::DeSerialize(const BaseMovePathInfoData& info, Ref<SceneObject> owner) {
  isLoop = info.LineMove_isLoop;
  AutoClose = info.LineMove_AutoClose;
  speed = info.LineMove_speed;
  ActiveDistance = info.ActiveDistance;
  isLocal = info.isLocal;
  mTransforms = buildNodes(*owner, info.lineNodePos, info.lineNodeRot);
}
void LineMoveObstacleAttribute::SetData(const LineMoveObstacleAttribute& from) {
  copySettings(from);
  child = from.child;
  speed = from.speed;
  Duration = from.Duration;
  AutoClose = from.AutoClose;
  needActive = from.needActive;
  mTransforms = from.mTransforms;
}

void LineMoveObstacleAttribute::DrawGizmos() {
  if (!drawGizmos || mTransforms.size() < 2) return;
  SetupLineMove(mTransforms);
  for (size_t i = 1; i < lineMoveNodes.size(); ++i)
    SceneView::Line(lineMoveNodes[i - 1].Point, lineMoveNodes[i].Point, Colour::green);
}

}  // namespace game
