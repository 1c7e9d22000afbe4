#include "game/camera/CameraFadeControl.h"

#include "engine/motion/Clocks.h"
#include "engine/picture/Immediate.h"

namespace game {

REGISTER(CameraFadeControl)

void CameraFadeControl::onCreate() {
  object().getOrAdd<LocalClock>()->parent = "Root";
  timeline = object().getOrAdd<Timeline>();
}

void CameraFadeControl::onFrame() {
  currentTime += timeline->deltaTime();
  // Change only the opacity. If the colour faded to transparent black, white would turn grey on the way.
  Colour clear{color.r, color.g, color.b, 0};
  Colour from = isFadeIn ? color : clear, to = isFadeIn ? clear : color;
  if (currentTime > duration + waitTime)
    destroy(Ref<SceneObject>(&object()));
  else
    colorLerp = duration > 0 ? lerp(from, to, currentTime / duration) : to;
}

void CameraFadeControl::onImmediateDraw() {
  if (timeline->timeScale() == 0) return;
  Vec2 screen = Immediate::screenSize();
  Immediate::rectangle({0, 0, screen.x, screen.y}, colorLerp);
}

void CameraFadeControl::Show(Colour tint, float seconds, float waittime, bool fadesIn) {
  SceneObject::create("CameraFade")->add<CameraFadeControl>()->Init(tint, seconds, waittime, fadesIn);
}
void CameraFadeControl::Init(Colour tint, float seconds, float waittime, bool fadesIn) {
  color = tint;
  duration = seconds;
  waitTime = waittime;
  isFadeIn = fadesIn;
  if (fadesIn) colorLerp = tint;  // covers the scene from the first frame, before `onFrame` is called
}

}  // namespace game
