#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(SortDirect, TopToBottm, BottomToTop, LeftToRight, RightToLeft)

struct SortItem {
  RECORD(SortItem, index, obj, height, width, dirct)
  int index = 0;
  Ref<SceneObject> obj;
  float height = 0, width = 0;  // of the largest element in it
  SortDirect dirct = SortDirect::BottomToTop;
  int CompareTo(const SortItem&) const;  // -1: it comes first; else 1
};

// Lines up the children that it has at creation, in the order in which they stand, without gaps for hidden ones.
class AutoSort final : public Component {
 public:
  COMPONENT(AutoSort, Component, sorts, itemSize, anchorPos, direct, Sort, Flush, GOPositionAdaption)
  std::vector<SortItem> sorts;
  int itemSize = 160;
  Vec3 anchorPos;  // of the first one
  SortDirect direct = SortDirect::BottomToTop;

  void onCreate() override;
  void onEnable() override { GOPositionAdaption(); }
  void Sort() { GOPositionAdaption(); }
  void Flush() {}
  void GOPositionAdaption();
};

}  // namespace game
