#include "game/obstacles/movement/PathMoveAttribute.h"

#include "game/obstacles/layout/LayoutRecords.h"
#include "game/obstacles/movement/ActiveTrigger.h"
#include "game/run/player/PlayerControl.h"

namespace game {

REGISTER(PathMoveAttribute)

static constexpr float tolerance = 1e-4f;  // allows for rounding errors in distances and times

void PathMoveAttribute::Init(Ref<SceneObject> self, Ref<SceneObject> moveableChild) {
  BaseObstacleMoveAttribute::Init(self, moveableChild);
  std::sort(changePoints.begin(), changePoints.end());
  PathMoveAttribute::Reset();
}
void PathMoveAttribute::Reset() {
  A_B = start = true;
  isMoveEnd = false;
  targetPercent = cpExWaitTime = 0;
  loopTimer = loopTime > 0 ? loopTime : -1;
}
void PathMoveAttribute::ClearCallBacks() {
  finishCallBack = changeCallBacl = nullptr;
  moveCallBack = nullptr;
}

// ---- Moving -----------------------------------------------------------------------------------------
void PathMoveAttribute::move(float speedPercent, bool isMoveBack) {
  attachToHero();
  if (!child) return;
  bool isWaiting = cpExWaitTime > 0;
  float moved = travel(deltatime, pathSpeed() * speedPercent, isMoveBack);
  if (isWaiting && moved == 0) return;
  place(moved, speedPercent);
  updateLoopTimer(moved);
  reportPosition();
}
void PathMoveAttribute::attachToHero() {
  if (!std::exchange(start, false) || !isLocal || localMoveType != LocalMoveType::相对主角移动 || !Self) return;
  if (auto hero = PlayerControl::Instance()) Self->setParent(hero->trans);
}
void PathMoveAttribute::reportPosition() const {
  if (auto callback = moveCallBack) callback(child->position());
}

float PathMoveAttribute::travel(float seconds, float speed, bool isMoveBack) {
  constexpr int maxEvents = 64;  // prevents an endless loop on a path of length 0
  bool isRetreating = speed < 0;
  speed = std::fabs(speed);
  float moved = 0;
  for (int events = 0; seconds > 0 && events < maxEvents; ++events) {
    if (cpExWaitTime > 0) {
      float wait = std::min(cpExWaitTime, seconds);
      cpExWaitTime -= wait;
      seconds -= wait;
      continue;
    }
    bool toEnd = (A_B != isMoveBack) != isRetreating;
    float most = speed * seconds + tolerance, left = distanceLeft(toEnd);
    float toChange = isMoveBack || isRetreating ? INFINITY : distanceToChangePoint();
    if (std::min(left, toChange) > most) {
      walk(speed * seconds, toEnd);
      return moved + seconds;
    }
    float way = std::min(left, toChange), took = speed > 0 ? std::min(way / speed, seconds) : 0;
    walk(way, toEnd);
    seconds -= took;
    moved += took;
    if (toChange < left)
      passChangePoint();
    else if ((isRetreating && !(canWrap() && isLoop)) || !handlePathEnd(toEnd, isMoveBack))
      return moved + seconds;
  }
  return moved;
}

// ---- Change points: positions on the path where the movement may wait -------------------------------
void PathMoveAttribute::GetTargetPercent() {
  if (targetPercent == -1) return;
  int found = -1, count = int(changePoints.size());
  if (A_B)
    for (int i = 0; i < count && found < 0; ++i) found = changePoints[size_t(i)] >= targetPercent ? i : -1;
  else
    for (int i = count - 1; i >= 0 && found < 0; --i) found = changePoints[size_t(i)] <= targetPercent ? i : -1;
  targetPercent = found < 0 ? -1 : changePoints[size_t(found)];
  if (found >= 0) curChangePointIndex = found;
}
float PathMoveAttribute::distanceToChangePoint() {
  GetTargetPercent();
  if (targetPercent <= 0 || pathLength() <= 0 || (A_B && targetPercent >= 1)) return INFINITY;
  float share = A_B ? targetPercent - progress() : progress() - targetPercent;
  return std::max(share, 0.f) * pathLength();
}
void PathMoveAttribute::passChangePoint() {
  DoChangePointExMotion();
  curPrecent = targetPercent;
  targetPercent = std::nextafter(curPrecent, A_B ? 2.f : -1.f);
  if (auto callback = changeCallBacl) callback();
}
void PathMoveAttribute::DoChangePointExMotion() {
  if (curChangePointIndex >= int(cpexMotions.size())) return;
  auto& motion = cpexMotions[size_t(curChangePointIndex)];
  if (motion && motion->cpexMotionType == CPExMotionType::等待) cpExWaitTime = motion->waitWime;
}

// ---- Turning back, and the end of the path ------------------------------------------------------------
bool PathMoveAttribute::handlePathEnd(bool toEnd, bool isMoveBack) {
  if (!isLoop && A_B) {
    OnFinishEvent();
    return false;
  }
  if (canWrap())
    wrap(toEnd);
  else
    A_B = !A_B;
  targetPercent = isMoveBack ? -1.f : A_B ? 0.f : 1.f;  // -1 disables change points while the object moves back
  return true;
}
void PathMoveAttribute::updateLoopTimer(float seconds) {
  if (!isLoop || loopTimer == -1 || isMoveEnd) return;
  loopTimer = std::max(loopTimer - seconds, 0.f);
  if (loopTimer < tolerance) OnFinishEvent();
}
void PathMoveAttribute::OnFinishEvent() {
  isMoveEnd = true;
  if (auto callback = moveEndCallBack) callback();
  if (!finishCallBack) return;
  auto callback = std::move(finishCallBack);
  ClearCallBacks();  // before the call, because the callback may set new ones
  callback();
}

// ---- Copies and records -------------------------------------------------------------------------------
void PathMoveAttribute::copySettings(const PathMoveAttribute& from) {
  isLoop = from.isLoop;
  isLocal = from.isLocal;
  loopTime = from.loopTime;
  ActiveDistance = from.ActiveDistance;
  changePoints = from.changePoints;
  cpexMotions = from.cpexMotions;
}
void PathMoveAttribute::storeSettings(ObstacleComponentFieldInfo& info) const {
  info.moveSpeed = pathSpeed();
  info.isLoop = isLoop;
  info.isLocal = isLocal;
  info.activeDistance = ActiveDistance;
  info.useRealDistance = useRealDistance;
}
void PathMoveAttribute::readSettings(const ObstacleComponentFieldInfo& info) {
  isLoop = info.isLoop;
  isLocal = info.isLocal;
  ActiveDistance = info.activeDistance;
  useRealDistance = info.useRealDistance;
}
void PathMoveAttribute::storeChangePoints(ObstacleComponentFieldInfo& info) const {
  info.localMoveType = int(localMoveType);
  info.loopTime = loopTime;
  if (!changePoints.empty()) info.changePoints = changePoints;
  if (!cpexMotions.empty()) info.changePointExMotions = cpexMotions;
}
void PathMoveAttribute::readChangePoints(const ObstacleComponentFieldInfo& info, SceneObject& owner) {
  localMoveType = LocalMoveType(info.localMoveType);
  loopTime = info.loopTime;
  changePoints = info.changePoints;
  cpexMotions = info.changePointExMotions;
  activeType = ActiveType(info.moveActiveType);
  if (activeType == ActiveType::主角碰撞 && info.triggerTargetInfo)
    triggerTarget = ActiveTrigger::build(owner, *info.triggerTargetInfo);
  else if (auto left = owner.find(ActiveTrigger::boxName))
    left->setActive(false);  // left over from an earlier record
}

}  // namespace game
