#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

// Makes a strip of light move across a button or picture again and again. The strip is a mask that shows only a part of
// `imageTexture`, which stays in place.
class FlashUI final : public Component {
 public:
  COMPONENT(FlashUI, Component, objRoot, imageMask, imageTexture, onceTime, initPosition)
  Ref<SceneObject> objRoot;    // centre of the button or picture
  Ref<SceneObject> imageMask;  // the strip
  Ref<Image> imageTexture;     // the light; a child of the strip
  float onceTime = 1;          // duration of one movement, in seconds

  void onEnable() override { initPosition(); }
  void onFrame() override;
  void initPosition();  // moves the strip back to its start

 private:
  void moveTo(float x);
  float reach() const;  // how far the strip moves to the left and right of the centre
  float posx = 0;
};

}  // namespace game
