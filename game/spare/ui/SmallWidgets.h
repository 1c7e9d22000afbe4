#pragma once
#include "engine/core/Names.h"
#include "game/spare/ui/AutoSort.h"

namespace game {

// Belongs on the children of an object with `AutoSort`. Rearranges all children when its own object is shown or hidden.
class UISortItem final : public Component {
 public:
  COMPONENT(UISortItem, Component, sort)
  Ref<AutoSort> sort;  // on the parent object
  void onCreate() override { sort = object().parent() ? object().parent()->get<AutoSort>() : nullptr; }
  void onEnable() override { arrange(); }
  void onDisable() override { arrange(); }

 private:
  void arrange() {
    if (sort) sort->GOPositionAdaption();
  }
};

// Changes the scale and position of its object on displays with the aspect ratio of a tablet.
class PictureRectTransformAdaptive final : public Component {
 public:
  COMPONENT(PictureRectTransformAdaptive, Component, m_IpadSize, m_IpadPos)
  Vec3 m_IpadSize{1, 1, 1}, m_IpadPos;
  void onCreate() override;
};

// Tests the display of tips. The X key shows a tip and removes all others, and the C key adds one.
class UITempTestPanel final : public Component {
 public:
  COMPONENT(UITempTestPanel, Component, xx)
  int xx = 0;
  void onFrame() override;
};

}  // namespace game
