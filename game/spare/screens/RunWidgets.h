// Interface elements for runs. The game doesn't use them.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace game {

// A crosshair whose parts can move apart.
class CrossItem final : public Component {
 public:
  COMPONENT(CrossItem, Component, crossPart, crosses, targetPosiTion, disPercent, disScale, freshColor, normalColor,
            SetColor)
  std::vector<Ref<SceneObject>> crossPart;
  std::vector<Ref<Image>> crosses;
  std::vector<Vec3> targetPosiTion;  // direction in which each part moves
  float disPercent = 0;
  int disScale = 10;
  Colour freshColor{1, 0, 0, 1}, normalColor{0, 1, 0, 1};
  void SetColor(bool fresh);
  void onFrame() override;
};

// The buttons and the coin counter of a simple run screen.
class GameRunLevelUI final : public Component {
 public:
  COMPONENT(GameRunLevelUI, Component, pauseBtn, shieldBtn, magnetBtn, equipSkillBtn, CoinLabel)
  Ref<Button> pauseBtn, shieldBtn, magnetBtn, equipSkillBtn;
  Ref<Label> CoinLabel;
};

}  // namespace game
