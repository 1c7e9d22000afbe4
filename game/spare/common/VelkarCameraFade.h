// Fades the whole screen to black, back from black, or both.
//
//   VelkarCameraFade::FadeInOut(1, [](VelkarCameraFadeType) { ... });
#pragma once
#include "engine/core/Names.h"
#include "game/common/utility/VelkarInstance.h"

namespace engine {
class Texture;
}

namespace game {

ENUM(VelkarCameraFadeType, In = 1, Out = 2, InOut = 3)  // fade to black, from black, or to black and back

using VelkarCameraFadeDelegate = std::function<void(VelkarCameraFadeType)>;

class VelkarCameraFadeAction {
 public:
  virtual ~VelkarCameraFadeAction() = default;
  float duration = 1;
  VelkarCameraFadeType fadeType = VelkarCameraFadeType::InOut;
  VelkarCameraFadeDelegate fadeDelegate;
  bool enabled = false;  // true while fading; stays true after a fade to black or a fade without a callback
  float alpha = 0;
  Ref<Texture> texture;
  float progress = 0, timeCurr = 0;

  void Fade(VelkarCameraFadeType, float duration, VelkarCameraFadeDelegate);
  void step(float delta);
  virtual void OnFade() = 0;
  virtual void OnUpdate(float value) = 0;  // 0 is transparent, 1 is opaque
};

class VelkarCameraFadeAlpha final : public VelkarCameraFadeAction {
 public:
  float to = 1, from = 0;
  void OnFade() override;
  void OnUpdate(float value) override;
};

class VelkarCameraFade final : public VelkarInstanceMono<VelkarCameraFade> {
 public:
  COMPONENT(VelkarCameraFade, Component, guiColor, guiRect)
  Colour guiColor;
  Rect guiRect;
  std::unique_ptr<VelkarCameraFadeAction> fadeAction;

  static void FadeIn(VelkarCameraFadeDelegate callback) { FadeIn(0.5f, std::move(callback)); }
  static void FadeOut(VelkarCameraFadeDelegate callback) { FadeOut(0.5f, std::move(callback)); }
  static void FadeInOut(VelkarCameraFadeDelegate callback) { FadeInOut(0.5f, std::move(callback)); }
  static void FadeIn(float duration, VelkarCameraFadeDelegate callback);
  static void FadeOut(float duration, VelkarCameraFadeDelegate callback);
  static void FadeInOut(float duration, VelkarCameraFadeDelegate callback);

  void Fade(VelkarCameraFadeType, float duration, VelkarCameraFadeDelegate);
  void SetAction();
  void SetTexture() { SetTexture(Colour::black); }
  void SetTexture(Colour);
  void SetTexture(Ref<Texture>);  // the caller still owns the texture
  void SetRect();                 // covers the whole screen, even if its size changes
  void SetRect(float width, float height);
  void Init();
  void OnInstance() override;
  void onFrame() override;
  void onImmediateDraw() override;
  void onDestroy() override;

 private:
  void destroyOwnTexture();
  Ref<Texture> ownTexture_;
  bool isFullScreen_ = true;
};

}  // namespace game
