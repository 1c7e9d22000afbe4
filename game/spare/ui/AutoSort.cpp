/*
 * Sorts the children along `direct` once, on creation, and remembers where the first one was. Each
 * later layout places the active children from that point at steps of `itemSize`; the measured
 * sizes aren't used for this.
 */
#include "game/spare/ui/AutoSort.h"

#include <algorithm>

#include "engine/interface/Box.h"

namespace game {

REGISTER(SortItem)
REGISTER(AutoSort)

static Vec3 directionVector(SortDirect direct) {
  switch (direct) {
    case SortDirect::TopToBottm: return Vec3::down;
    case SortDirect::BottomToTop: return Vec3::up;
    case SortDirect::LeftToRight: return Vec3::right;
    case SortDirect::RightToLeft: return Vec3::left;
  }
  return {};
}
// Projects the position onto the direction, so smaller values come first. For `TopToBottm`,
// heights 100 and 40 give -100 and -40, which puts the higher one first.
static float along(const SortItem& item) { return dot(item.obj->localPosition(), directionVector(item.dirct)); }

int SortItem::CompareTo(const SortItem& other) const { return along(*this) < along(other) ? -1 : 1; }

static void measure(SceneObject& o, SortItem& item) {
  if (auto box = o.get<Box>()) {
    Vec2 size = box->extent();
    item.width = std::max(item.width, size.x);
    item.height = std::max(item.height, size.y);
  }
  for (int i = 0; i < o.childCount(); ++i) measure(*o.child(i), item);
}

void AutoSort::onCreate() {
  sorts.clear();
  for (auto& child : object().children()) {
    sorts.push_back({0, child, 0, 0, direct});
    measure(*child, sorts.back());
  }
  std::ranges::stable_sort(sorts, {}, along);
  if (!sorts.empty()) anchorPos = sorts.front().obj->localPosition();
}
void AutoSort::GOPositionAdaption() {
  float place = 0;
  for (auto& item : sorts) {
    if (!item.obj || !item.obj->isSelfActive()) continue;
    item.obj->setLocalPosition(anchorPos + directionVector(direct) * place);
    // Only shown items advance the place: with a step of 160 and the second of three hidden, the
    // offsets are 0 and 160.
    place += float(itemSize);
  }
}

}  // namespace game
