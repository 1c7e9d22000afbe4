// Parts of the interface in a run.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace game {

class CrossItem final : public Component {  // an aim of parts that move apart
 public:
  COMPONENT(CrossItem, Component, crossPart, crosses, targetPosiTion, disPercent, disScale, freshColor, normalColor,
            SetColor)
  std::vector<Ref<SceneObject>> crossPart;
  std::vector<Ref<Image>> crosses;
  std::vector<Vec3> targetPosiTion;  // of each part
  float disPercent = 0;
  int disScale = 10;
  Colour freshColor{1, 0, 0, 1}, normalColor{0, 1, 0, 1};
  void SetColor(bool fresh);
  void onFrame() override;
};

class GameRunLevelUI final : public Component {  // the parts of a plainer layout
 public:
  COMPONENT(GameRunLevelUI, Component, pauseBtn, shieldBtn, magnetBtn, equipSkillBtn, CoinLabel)
  Ref<Button> pauseBtn, shieldBtn, magnetBtn, equipSkillBtn;
  Ref<Label> CoinLabel;
};

}  // namespace game
