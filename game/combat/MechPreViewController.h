#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

class MechPreViewController final : public Component {  // the stage on which the armour screen shows mechs
 public:
  COMPONENT(MechPreViewController, Component, ShowMechPreView)
  static inline Ref<MechPreViewController> instance;
  void onCreate() override;
  void ShowMechPreView(int /*type*/, int /*mechIndex*/) {}
};

}  // namespace game
