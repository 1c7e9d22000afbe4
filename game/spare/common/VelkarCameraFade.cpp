/*
 * Draws a screen-sized image whose opacity changes over time. The static functions pass a fade to
 * the single instance, which starts its action and enables itself. Each frame then advances the
 * action, which turns elapsed time into an alpha value, and the draw step uses that alpha. Once
 * the action is no longer enabled, the component switches itself off until the next fade.
 */
#include "game/spare/common/VelkarCameraFade.h"

#include "engine/picture/Immediate.h"

namespace game {

REGISTER(VelkarCameraFade)

// ---- The action ----------------------------------------------------------------------------------
void VelkarCameraFadeAction::Fade(VelkarCameraFadeType type, float seconds, VelkarCameraFadeDelegate callback) {
  fadeType = type;
  duration = seconds;
  fadeDelegate = std::move(callback);
  progress = timeCurr = 0;
  enabled = true;
  OnFade();
}

void VelkarCameraFadeAction::step(float delta) {
  if (progress >= 1) return;  // the fade has finished
  timeCurr += delta;
  // A duration of zero or less finishes in the first step instead of dividing by zero.
  progress = duration > 0 ? clamp01(timeCurr / duration) : 1;
  switch (fadeType) {
    case VelkarCameraFadeType::In: OnUpdate(progress); break;
    case VelkarCameraFadeType::Out: OnUpdate(1 - progress); break;
    // Rises to 1 at half time and falls again: progress 0.25 gives 0.5, 0.5 gives 1 and 0.75 gives
    // 0.5.
    case VelkarCameraFadeType::InOut: OnUpdate(progress <= 0.5f ? 2 * progress : 2 - 2 * progress); break;
  }
  if (progress < 1 || !fadeDelegate) return;
  // After a fade to black the action stays enabled, so the black image is still drawn. This must
  // come before the callback, because a new fade started there sets enabled again.
  if (fadeType != VelkarCameraFadeType::In) enabled = false;
  auto callback = fadeDelegate;  // a copy, because the callback may start another fade and replace `fadeDelegate`
  callback(fadeType);
  // If the callback started a new fade, enabled is true and the new delegate must be kept.
  if (!enabled) fadeDelegate = nullptr;
}

void VelkarCameraFadeAlpha::OnFade() { to = 1, from = 0; }
void VelkarCameraFadeAlpha::OnUpdate(float value) { alpha = lerp(from, to, value); }

// ---- The component -------------------------------------------------------------------------------
void VelkarCameraFade::FadeIn(float duration, VelkarCameraFadeDelegate callback) {
  instance()->Fade(VelkarCameraFadeType::In, duration, std::move(callback));
}
void VelkarCameraFade::FadeOut(float duration, VelkarCameraFadeDelegate callback) {
  instance()->Fade(VelkarCameraFadeType::Out, duration, std::move(callback));
}
void VelkarCameraFade::FadeInOut(float duration, VelkarCameraFadeDelegate callback) {
  instance()->Fade(VelkarCameraFadeType::InOut, duration, std::move(callback));
}
void VelkarCameraFade::Fade(VelkarCameraFadeType type, float duration, VelkarCameraFadeDelegate callback) {
  fadeAction->Fade(type, duration, std::move(callback));
  setEnabled(true);
}

void VelkarCameraFade::OnInstance() { Init(); }
void VelkarCameraFade::Init() {
  object().keepOnLoad();
  // The action must exist before SetTexture, which stores the texture in it.
  SetAction();
  SetTexture();
  SetRect();
  setEnabled(false);
}
void VelkarCameraFade::SetAction() { fadeAction = std::make_unique<VelkarCameraFadeAlpha>(); }
void VelkarCameraFade::SetTexture(Colour colour) {
  auto texture = Texture::create(1, 1, {Colour8(colour)});
  SetTexture(texture);
  // Set only after the call above, which destroys the previous own texture and would otherwise
  // destroy the new one.
  ownTexture_ = texture;
}
void VelkarCameraFade::SetTexture(Ref<Texture> texture) {
  destroyOwnTexture();
  fadeAction->texture = texture;
}
void VelkarCameraFade::SetRect() {
  Vec2 size = Immediate::screenSize();
  SetRect(size.x, size.y);
  // The call above clears this flag, so it has to be set afterwards.
  isFullScreen_ = true;
}
void VelkarCameraFade::SetRect(float width, float height) {
  guiRect.width = width, guiRect.height = height;
  isFullScreen_ = false;
}

void VelkarCameraFade::onFrame() {
  if (fadeAction && fadeAction->enabled)
    fadeAction->step(Time::delta);
  else
    setEnabled(false);
}
void VelkarCameraFade::onImmediateDraw() {
  if (!fadeAction) return;
  if (isFullScreen_) SetRect();
  guiColor.a = fadeAction->alpha;
  Immediate::image(guiRect, fadeAction->texture, guiColor);
}
void VelkarCameraFade::onDestroy() { destroyOwnTexture(); }
void VelkarCameraFade::destroyOwnTexture() {
  if (ownTexture_) destroy(ownTexture_);
  ownTexture_ = nullptr;
}

}  // namespace game
