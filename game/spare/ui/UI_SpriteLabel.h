#pragma once
#include "game/ui/framework/widgets/TextureLabel.h"

namespace game {

// Shows a number or word with a separate image for each character, so that the characters can be animated individually.
// If that isn't needed, engine::SpriteLabel is simpler.
class UI_SpriteLabel final : public Component {
 public:
  using AlignmentType = game::AlignmentType;
  COMPONENT(UI_SpriteLabel, Component, spriteName, imagePrefab, xSpace, alignment, mText, ShowContent, ShowLabel,
            OnWizardUpdate)
  std::string spriteName;  // prefix of the sprite names; each character is appended to it
  Ref<SceneObject> imagePrefab;
  int xSpace = 0;
  AlignmentType alignment = AlignmentType::left;
  std::string mText;

  void ShowContent(std::string content);
  void ShowLabel();
  void OnWizardUpdate() { ShowLabel(); }
};

}  // namespace game
