#pragma once
#include "engine/core/Names.h"
#include "game/spare/ui/AutoSort.h"

namespace game {

// For children of an object with `AutoSort`: the others close the gap when this child is hidden, and make room when it
// is shown.
class UISortItem final : public Component {
 public:
  COMPONENT(UISortItem, Component, sort)
  Ref<AutoSort> sort;  // component of the parent
  void onCreate() override { sort = object().parent() ? object().parent()->get<AutoSort>() : nullptr; }
  void onEnable() override { arrange(); }
  void onDisable() override { arrange(); }

 private:
  void arrange() {
    if (sort) sort->GOPositionAdaption();
  }
};

// Changes the size and position of its object on tablets.
class PictureRectTransformAdaptive final : public Component {
 public:
  COMPONENT(PictureRectTransformAdaptive, Component, m_IpadSize, m_IpadPos)
  Vec3 m_IpadSize{1, 1, 1}, m_IpadPos;
  void onCreate() override;
};

// Tests the tips: X shows a single one, C adds another one.
class UITempTestPanel final : public Component {
 public:
  COMPONENT(UITempTestPanel, Component, xx)
  int xx = 0;
  void onFrame() override;
};

}  // namespace game
