#pragma once
#include "game/ui/framework/widgets/TextureLabel.h"

namespace game {

// A number or word of one image a character, so that each can move by itself. Where none does, engine::SpriteLabel is
// simpler.
class UI_SpriteLabel final : public Component {
 public:
  using AlignmentType = game::AlignmentType;
  COMPONENT(UI_SpriteLabel, Component, spriteName, imagePrefab, xSpace, alignment, mText, ShowContent, ShowLabel,
            OnWizardUpdate)
  std::string spriteName;  // the sprite of "5" is this with a 5 behind it
  Ref<SceneObject> imagePrefab;
  int xSpace = 0;
  AlignmentType alignment = AlignmentType::left;
  std::string mText;

  void ShowContent(std::string content);
  void ShowLabel();
  void OnWizardUpdate() { ShowLabel(); }
};

}  // namespace game
