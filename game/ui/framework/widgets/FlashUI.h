#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Image;
}

namespace game {

// A light that sweeps over a picture, again and again: a strip that clips passes over it, and shows the part below.
class FlashUI final : public Component {
 public:
  COMPONENT(FlashUI, Component, objRoot, imageMask, imageTexture, onceTime, initPosition)
  Ref<SceneObject> objRoot;    // where the picture stays
  Ref<SceneObject> imageMask;  // the strip
  Ref<Image> imageTexture;     // the picture, a child of the strip
  float onceTime = 1;          // seconds a sweep

  void onEnable() override { initPosition(); }
  void onFrame() override;
  void initPosition();  // back to the start of a sweep

 private:
  void moveTo(float x);
  float reach() const;  // how far the strip goes to either side
  float posx = 0;
};

}  // namespace game
