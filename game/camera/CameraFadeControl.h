// A colour that fades in or out over the whole screen; then its object goes. While the clock "Root" stands it does so, too,
// and isn't seen: the pause and the revival have screens, which would lie below it.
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

  static void Show(Colour color, float duration, float waittime, bool isFadeIn);  // a new one
  // Fading in leads from the colour to the clear picture. The end is held for `waittime`.
  void Init(Colour color, float duration, float waittime, bool isFadeIn);

  Colour colorLerp = Colour::clear;  // drawn now
  float currentTime = 0, duration = 0;
  Colour color = Colour::clear;
  bool isFadeIn = false;
  float waitTime = 0;

 private:
  Ref<Timeline> timeline;
};

}  // namespace game
