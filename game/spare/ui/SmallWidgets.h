#pragma once
#include "engine/core/Names.h"
#include "game/spare/ui/AutoSort.h"

namespace game {

// A child of an element with AutoSort: the others close up when it is hidden, and make room when it is shown.
class UISortItem final : public Component {
 public:
  COMPONENT(UISortItem, Component, sort)
  Ref<AutoSort> sort;  // its parent's
  void onCreate() override { sort = object().parent() ? object().parent()->get<AutoSort>() : nullptr; }
  void onEnable() override { arrange(); }
  void onDisable() override { arrange(); }

 private:
  void arrange() {
    if (sort) sort->GOPositionAdaption();
  }
};

// Another size and place on a tablet.
class PictureRectTransformAdaptive final : public Component {
 public:
  COMPONENT(PictureRectTransformAdaptive, Component, m_IpadSize, m_IpadPos)
  Vec3 m_IpadSize{1, 1, 1}, m_IpadPos;
  void onCreate() override;
};

class UITempTestPanel final : public Component {  // for trying out tips: X shows one, C stacks them
 public:
  COMPONENT(UITempTestPanel, Component, xx)
  int xx = 0;
  void onFrame() override;
};

}  // namespace game
