#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// In the opening scene, which it ends: at its last moment, or by the key O.
class UI_CGStart final : public Component {
 public:
  COMPONENT(UI_CGStart, Component, CGEnd, ShowSevenDay)
  void onFrame() override;
  void CGEnd();
  void ShowSevenDay() {}
};

}  // namespace game
