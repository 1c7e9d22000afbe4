#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace game {

// Ends the opening cutscene when `CGEnd` is called or the key O is pressed.
class UI_CGStart final : public Component {
 public:
  COMPONENT(UI_CGStart, Component, CGEnd, ShowSevenDay)
  void onFrame() override;
  void CGEnd();
  void ShowSevenDay() {}
};

}  // namespace game
