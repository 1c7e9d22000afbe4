#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

ENUM(SortDirect, TopToBottm, BottomToTop, LeftToRight, RightToLeft)

struct SortItem {
  RECORD(SortItem, index, obj, height, width, dirct)
  int index = 0;
  Ref<SceneObject> obj;
  float height = 0, width = 0;  // largest height and width among `obj` and its children
  SortDirect dirct = SortDirect::BottomToTop;
  int CompareTo(const SortItem&) const;  // returns -1 if this item comes first, otherwise 1
};

// Arranges its children in a row or column, in the order of their positions and without gaps for hidden ones. Children
// that are added later are ignored.
class AutoSort final : public Component {
 public:
  COMPONENT(AutoSort, Component, sorts, itemSize, anchorPos, direct, Sort, Flush, GOPositionAdaption)
  std::vector<SortItem> sorts;
  int itemSize = 160;
  Vec3 anchorPos;  // position of the first child
  SortDirect direct = SortDirect::BottomToTop;

  void onCreate() override;
  void onEnable() override { GOPositionAdaption(); }
  void Sort() { GOPositionAdaption(); }
  void Flush() {}
  void GOPositionAdaption();
};

}  // namespace game
