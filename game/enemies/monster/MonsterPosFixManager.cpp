#include "game/enemies/monster/MonsterPosFixManager.h"

#include <algorithm>

#include "engine/picture/Camera.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/leveldata/editor/SceneView.h"
#include "game/run/player/PlayerControl.h"
#include "game/run/player/PlayerModelController.h"

namespace game {

REGISTER(MonsterPosFixManager::MonsterPosFixInfo)
REGISTER(MonsterPosFixManager)

static constexpr float arrived = 2;      // squared distance at which a monster counts as being in position
static constexpr float topMargin = 20;   // pixels to keep free at the top of the screen
static constexpr float gizmoRadius = 3;  // radius of the spheres that `OnDrawGizmos` draws at the assigned positions

// The search for a single monster's position.
struct MonsterPosFixManager::Search {
  size_t index;    // index of the monster in the list
  Vec3 target;     // position of the object that the monster attacks
  Vec3 direction;  // from the target to the monster's last assigned position
  Vec3 up;
  float ring;    // radius of the circle around the target
  float radius;  // radius of the monster
};
struct MonsterPosFixManager::Found {
  Vec3 place;
  float angle;  // how far the search had turned when it found this position, in degrees
};

// A stable sort that allocates memory only if the range isn't sorted yet.
template <class Range, class Less> static void stableSortIfNeeded(Range&& range, Less less) {
  if (!std::ranges::is_sorted(range, less)) std::ranges::stable_sort(range, less);
}
constexpr auto hasSmallerRing = [](auto& a, auto& b) { return a.curAttackDistance < b.curAttackDistance; };
constexpr auto MyComparerByisFlyMonster = [](auto& a, auto& b) { return !a.mc->isFly && b.mc->isFly; };

static const SceneObject& modelOf(const MonsterControl& monster) {
  return monster.monsterTrans ? *monster.monsterTrans : monster.object();
}
Vec3 MonsterPosFixManager::MonsterPosFixInfo::place() const { return modelOf(*mc).position(); }
float MonsterPosFixManager::MonsterPosFixInfo::radius() const { return mc->modelSize * modelOf(*mc).scale().x; }

// ---- Adding and removing monsters -------------------------------------------------------------------
void MonsterPosFixManager::begin() {
  framecount = 0;
  monsterPosFixInfoList.clear();
}
void MonsterPosFixManager::onCreate() {
  instance = this;
  begin();
  if (!cam) cam = Camera::main();
}
void MonsterPosFixManager::onStart() { begin(); }

void MonsterPosFixManager::AddMonsterPosFixInfo(Ref<MonsterControl> monster, SetFixTargetPos callback) {
  if (!monster) return;
  auto existing = std::ranges::find(monsterPosFixInfoList, monster, &MonsterPosFixInfo::mc);
  if (existing != monsterPosFixInfoList.end()) {
    // The monster needs a new position, for example after an attack. Search again from where it is now.
    existing->targetPos = existing->place();
    return;
  }
  MonsterPosFixInfo info{monster};
  info.targetPos = info.place();
  if (monster->monsterCenterTrans) info.offset = monster->monsterCenterTrans->position() - info.targetPos;
  info.SetPosFixTarget = std::move(callback);
  info.curAttackDistance = monster->attackDis;
  if (monster->targetTrans)
    info.curAttackDistance = std::min(monster->attackDis, distance(info.targetPos, monster->targetTrans->position()));
  monsterPosFixInfoList.push_back(std::move(info));
  stableSortIfNeeded(monsterPosFixInfoList, hasSmallerRing);
}

void MonsterPosFixManager::RemoveMonsterPosFixInfo(Ref<MonsterControl> monster) {
  if (std::erase_if(monsterPosFixInfoList, [&](auto& info) { return info.mc == monster; }) == 0) return;
  for (auto& info : monsterPosFixInfoList) {
    if (!info.mc) continue;
    info.curAttackDistance = info.mc->attackDis;
    info.needReFixPos = true;
  }
  needSortByAttackDis = true;
}
void MonsterPosFixManager::CleanMonsterPosFixInfoList() {
  std::erase_if(monsterPosFixInfoList, [](auto& info) { return !info.mc || !info.mc->object().isActive(); });
}

// ---- Assigning positions ----------------------------------------------------------------------------
void MonsterPosFixManager::onLateFrame() {
  if (framecount++ < interval) return;
  framecount = 0;
  DoPosFix();
}

void MonsterPosFixManager::DoPosFix() {
  CleanMonsterPosFixInfoList();
  if (monsterPosFixInfoList.empty()) return;
  auto hero = playertrans ? nullptr : PlayerControl::Instance();
  if (hero && hero->playerModelCtrl) playertrans = hero->playerModelCtrl->trans;
  if (!cam) cam = Camera::main();
  if (!playertrans || !cam) return;
  if (std::exchange(needSortByAttackDis, false)) stableSortIfNeeded(monsterPosFixInfoList, hasSmallerRing);
  auto& all = monsterPosFixInfoList;
  for (size_t first = 0, end; first < all.size(); first = end) {
    for (end = first + 1; end < all.size() && all[end].curAttackDistance <= all[first].curAttackDistance;) ++end;
    placeGroup(first, end);
  }
}
void MonsterPosFixManager::placeGroup(size_t first, size_t end) {
  float ring = monsterPosFixInfoList[first].curAttackDistance;
  stableSortIfNeeded(std::span(monsterPosFixInfoList).subspan(first, end - first), MyComparerByisFlyMonster);
  for (size_t i = first; i < end && i < monsterPosFixInfoList.size(); ++i) place(i, ring);
}
Vec3 MonsterPosFixManager::targetPosition(const MonsterControl& monster) const {
  auto target = monster.targetTrans;
  return !target || playertrans->isSelfOrDescendantOf(*target) ? playertrans->position() : target->position();
}
void MonsterPosFixManager::place(size_t index, float ring) {
  auto& info = monsterPosFixInfoList[index];
  if ((info.place() - info.targetPos).lengthSquared() > arrived && !std::exchange(info.needReFixPos, false)) return;
  Vec3 target = targetPosition(*info.mc), direction = (info.targetPos - target).normalized();
  // If the monster's assigned position is the target's own position, start in the direction the hero is facing.
  if (direction == Vec3::zero) direction = playertrans->forward();
  info.targetPos = GetTargetPos({index, target, direction, playertrans->up(), ring, info.radius()});
  if (info.SetPosFixTarget) info.SetPosFixTarget(info.targetPos);
}

// ---- Search -----------------------------------------------------------------------------------------
Vec3 MonsterPosFixManager::GetTargetPos(const Search& search) {
  Vec3 straight = search.target + search.direction * search.ring;
  if (Check(search.index, straight, search.radius)) return straight;
  auto& info = monsterPosFixInfoList[search.index];
  auto a = searchSide(search, 1), b = searchSide(search, -1);
  if (a && b) {
    Vec3 from = info.place();
    bool isNearerA = (a->place - from).lengthSquared() < (b->place - from).lengthSquared();
    return (info.mc->isFly ? isNearerA : a->angle < b->angle) ? a->place : b->place;
  }
  if (a || b) return a ? a->place : b->place;
  widenRing(info);
  return straight;
}
void MonsterPosFixManager::widenRing(MonsterPosFixInfo& info) {
  float nearest = info.mc->attackDis, farthest = nearest + AttackDistanceAddRange;
  needSortByAttackDis = true;
  if (info.curAttackDistance < farthest) {
    info.curAttackDistance += step();
    info.needReFixPos = true;
    if (info.curAttackDistance <= farthest) return;
  }
  info.curAttackDistance = nearest;
}

std::optional<MonsterPosFixManager::Found> MonsterPosFixManager::searchSide(const Search& search, float side) const {
  bool isFly = monsterPosFixInfoList[search.index].mc->isFly;
  float limit = FindWidthLimit(search, side);
  float downLimit = std::asin(std::clamp(search.direction.y, -1.f, 1.f)) * degreesPerRadian;
  for (float turned = 0; turned < limit; turned += step()) {
    Vec3 direction = Quat::around(search.up, side * turned) * search.direction;
    if (isFly) {
      if (auto found = tilt(search, direction, side > 0 ? 0 : step(), downLimit)) return Found{found->place, turned};
      continue;
    }
    Vec3 candidate = search.target + direction * search.ring;
    if (Check(search.index, candidate, search.radius)) return Found{candidate, turned};
  }
  return std::nullopt;
}

// Searches above and below `direction` and returns the free position with the smaller angle. If both angles are equal,
// it returns the lower position.
std::optional<MonsterPosFixManager::Found> MonsterPosFixManager::tilt(const Search& search, Vec3 direction, float first,
                                                                      float downLimit) const {
  Vec3 axis = cross(direction, search.up);
  auto scan = [&](float limit, float way) -> std::optional<Found> {
    for (float tilted = first; tilted < limit; tilted += step()) {
      Vec3 candidate = search.target + Quat::around(axis, way * tilted) * (direction * search.ring);
      if (Check(search.index, candidate, search.radius)) return Found{candidate, tilted};
    }
    return std::nullopt;
  };
  auto above = scan(FindHeightLimit(search, axis), 1), below = scan(downLimit, -1);
  return above && (!below || above->angle < below->angle) ? above : below;
}

bool MonsterPosFixManager::Check(size_t index, Vec3 point, float radius) const {
  Vec3 centre = point + monsterPosFixInfoList[index].offset;
  for (size_t i = 0; i < index; ++i) {
    auto& other = monsterPosFixInfoList[i];
    float contact = (other.radius() + radius) * (1 - chongdierange);
    if ((centre - other.targetPos - other.offset).lengthSquared() < contact * contact) return false;
  }
  return true;
}

// ---- Screen limits ----------------------------------------------------------------------------------
// Returns the angle, from 0 to 180, up to which `isInside` returns true. The result is accurate to about 1 degree. If
// `isInside` never returns true, the result is negative.
template <class F> static float widest(F isInside) {
  float low = 0, high = 180;
  while (low <= high) {
    float middle = (low + high) / 2;
    if (isInside(middle))
      low = middle + 1;
    else
      high = middle - 1;
  }
  return high;
}
float MonsterPosFixManager::FindWidthLimit(const Search& search, float side) const {
  Vec3 right = playertrans->right();
  return widest([&](float angle) { return CheckInScreen(search, search.up, side * angle, right, true); });
}
float MonsterPosFixManager::FindHeightLimit(const Search& search, Vec3 axis) const {
  Vec3 up = cam->object().up();
  return widest([&](float angle) { return CheckInScreen(search, axis, angle, up, false); });
}
bool MonsterPosFixManager::CheckInScreen(const Search& search, Vec3 axis, float angle, Vec3 extent,
                                         bool isWidth) const {
  Vec3 centre = search.target + Quat::around(axis, angle) * search.direction * search.ring +
                monsterPosFixInfoList[search.index].offset;
  Rect screen = cam->pixelRect();
  auto isInside = [&](Vec3 end) {
    Vec3 seen = cam->worldToScreen(end);
    if (seen.z <= 0) return false;  // behind the camera
    return isWidth ? seen.x >= 0 && seen.x <= screen.width : seen.y >= 0 && seen.y <= screen.height - topMargin;
  };
  return isInside(centre + extent * search.radius) && isInside(centre - extent * search.radius);
}

void MonsterPosFixManager::OnDrawGizmos() const {
  for (auto& info : monsterPosFixInfoList) {
    if (!info.mc) continue;
    SceneView::Sphere(Matrix::of(info.place() + info.offset, {}, Vec3::one), info.radius(), Colour::yellow);
    SceneView::Sphere(Matrix::of(info.targetPos, {}, Vec3::one), gizmoRadius, Colour::red);
  }
}

}  // namespace game
