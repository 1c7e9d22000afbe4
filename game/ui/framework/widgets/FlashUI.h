#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

// Repeatedly sweeps a strip of light across a button or picture. The strip is a mask that shows only part of
// `imageTexture`, which stays in place.
class FlashUI final : public Component {
 public:
  COMPONENT(FlashUI, Component, objRoot, imageMask, imageTexture, onceTime, initPosition)
  Ref<SceneObject> objRoot;    // centre of the button or picture
  Ref<SceneObject> imageMask;  // the strip
  Ref<Image> imageTexture;     // the light; a child of the strip
  float onceTime = 1;          // duration of one sweep, in seconds

  void onEnable() override { initPosition(); }
  void onFrame() override;
  void initPosition();  // moves the strip back to its starting position

 private:
  void moveTo(float x);
  float reach() const;  // how far the strip moves to the left and right of the centre
  float posx = 0;
};

}  // namespace game
