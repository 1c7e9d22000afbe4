// Fades the whole screen from or to a colour. The fade's object is destroyed at the end. While the "Root" clock
// (see RunKeeper.h) is stopped, the fade is paused and hidden, because it would cover the pause and revive screens.
#pragma once
#include "engine/core/Names.h"
#include "game/common/Common.h"

namespace engine {
class Timeline;
}

namespace game {

class CameraFadeControl final : public Component {
 public:
  COMPONENT(CameraFadeControl, Component, colorLerp, currentTime, duration, color, isFadeIn, waitTime)
  void onCreate() override;
  void onFrame() override;
  void onImmediateDraw() override;

  static void Show(Colour color, float duration, float waittime, bool isFadeIn);  // creates and starts a fade
  // If `isFadeIn` is true, the colour fades out and reveals the scene. Otherwise, the scene fades to the colour. The
  // fade is removed `waittime` seconds after it has finished.
  void Init(Colour color, float duration, float waittime, bool isFadeIn);

  Colour colorLerp = Colour::clear;  // current colour
  float currentTime = 0, duration = 0;
  Colour color = Colour::clear;
  bool isFadeIn = false;
  float waitTime = 0;

 private:
  Ref<Timeline> timeline;
};

}  // namespace game
