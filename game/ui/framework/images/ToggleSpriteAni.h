#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

// Shows a list of sprites one after another in an endless loop.
class ToggleSpriteAni final : public Component {
 public:
  COMPONENT(ToggleSpriteAni, Component, Target, SrcSpriteNames, ChangeTime)
  Ref<Image> Target;
  std::vector<std::string> SrcSpriteNames;
  float ChangeTime = 0.2f;  // seconds per sprite
  void onStart() override { showNext(); }
  void onFrame() override;

 private:
  void showNext();
  size_t index = 0;
  float tempTime = 0;
};

}  // namespace game
