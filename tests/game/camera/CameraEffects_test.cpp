/*
 * Checks the camera's shake, speed lines, blur and screen fade. `Effects` takes the effect
 * components from the rig that its base class spawns, and the tests start an effect, advance the
 * world with `play` and compare the component's state just before and just after a change is due.
 * The fades run in components on objects of their own and follow the "Root" clock. One test also
 * renders off screen and reads a pixel, because a hidden fade shows only in the picture.
 */
#include "game/camera/CameraEffects.h"

#include "engine/core/Random.h"
#include "engine/motion/Clocks.h"
#include "engine/picture/Picture.h"
#include "engine/platform/Device.h"
#include "game/camera/CameraBlur.h"
#include "game/camera/CameraFadeControl.h"
#include "tests/game/camera/Rig.h"

namespace game {

struct Effects : Rig {
  // These initializers run after the constructor of `Rig`, so the rig has already been spawned.
  Ref<CameraEffects> effects = rig->cameraEffect;
  Ref<CameraBlur> blur = effects->BlurEffect;
};

TEST_F(Effects, ShakesAroundTheFollowedPosition) {
  // The hero stands still and the camera has four seconds to settle, so a later distance from
  // `place` can only come from the shake.
  play(4);
  Random::seed(1);
  Vec3 place = rig->tr->position();
  rig->ShakeCamera(1, 0.5f);
  play(0.5f);
  rig->ShakeCamera(1, 0.5f);  // restarts the shake
  float most = 0;
  // 55 frames are 0.92 s, so the second shake of 1 s still runs, while the first would have ended
  // 0.42 s ago.
  for (int i = 0; i < 55; ++i) {
    play(1 / 60.f);
    most = std::max(most, (rig->tr->position() - place).length());
  }
  EXPECT_TRUE(effects->shaking);
  EXPECT_GT(most, 0.1f);
  EXPECT_LT(most, 0.6f);
  play(0.2f);
  EXPECT_FALSE(effects->shaking);
  EXPECT_LT((rig->tr->position() - place).length(), 0.01f);
  rig->ShakeCamera();
  EXPECT_EQ(effects->shakeIntensity, effects->lightShakeIntensity);
  EXPECT_FLOAT_EQ(effects->shakeLength, 0.8f);
}

TEST_F(Effects, SpeedLinesLastForTheirDuration) {
  auto lines = effects->AccParticle;
  effects->StartSpeedEffect(1);
  play(0.2f);
  EXPECT_FALSE(lines->isActive());
  play(0.2f);
  EXPECT_TRUE(lines->isActive());
  effects->StartSpeedEffect(1);  // restarts the timer
  // This is 1.3 s after the first start but 0.9 s after the second, so only a restarted timer
  // keeps the lines visible.
  play(0.9f);
  EXPECT_TRUE(lines->isActive());
  play(0.2f);
  EXPECT_FALSE(lines->isActive());
  EXPECT_FALSE(effects->openEffect);
  effects->StartSpeedEffect(1);
  play(0.1f);
  effects->StopSpeedEffect();
  play(1);
  EXPECT_FALSE(lines->isActive());
}

TEST_F(Effects, BlurReplacesHighJumpEffect) {
  rig->StartHighJumpEffect();
  EXPECT_TRUE(effects->HighJumpParticle->isActive());
  play(1.1f);
  EXPECT_EQ(blur->curColor, effects->highJumpAddColor);
  EXPECT_EQ(blur->cursampleDist, 0);

  effects->OpenCameraBlur(2, 0.5f, Colour::red, 1);
  EXPECT_FALSE(effects->HighJumpParticle->isActive());
  EXPECT_TRUE(blur->isEnabled());
  rig->StartHighJumpEffect();  // has no effect during another blur
  rig->StopHighJumpEffect();
  EXPECT_TRUE(blur->isEnabled());
  play(0.5f);
  // Half of the 1 s transition has passed, so the distance is halfway from 0 to 2.
  EXPECT_NEAR(blur->cursampleDist, 1, 0.05f);
  play(0.6f);
  EXPECT_EQ(blur->curColor, Colour::red);
  effects->SetCameraEndColor(Colour::green, 1);
  play(0.5f);
  EXPECT_NEAR(blur->curColor.g, 0.5f, 0.05f);
  play(0.6f);
  EXPECT_EQ(blur->curColor, Colour::green);
  effects->CloseCameraBlur();

  destroyNow(effects->HighJumpParticle);  // the high-jump effect must also work without its particles
  rig->StartHighJumpEffect();
  EXPECT_TRUE(blur->isEnabled());
  rig->StopHighJumpEffect();
  EXPECT_FALSE(blur->isEnabled());
}

TEST_F(Effects, BlurIsDisabledWithLittleGraphicsMemory) {
  // The value is static and would affect later tests, so it is put back at the end.
  int memory = std::exchange(Device::graphicsMemory, 256);
  effects->OpenCameraBlur(1, 0.5f, Colour::red, 0);
  EXPECT_FALSE(blur->isEnabled());
  Device::graphicsMemory = memory;
}

TEST_F(Effects, FadePausesWithTheRunWhileCameraKeepsFollowing) {
  auto root = GlobalClock::of("Root");
  Ref<CameraFadeControl> fade = SceneObject::create("Fade")->add<CameraFadeControl>();
  fade->Init(Colour::black, 1, 2, false);
  play(0.5f);
  float seen = fade->colorLerp.a;
  EXPECT_NEAR(seen, 0.5f, 0.05f);
  root->paused = true;
  Vec3 place = rig->tr->position();
  // `play` moves the hero itself, so he covers 20 units although the clock is paused.
  speed = 10;
  play(2);
  EXPECT_NEAR(fade->colorLerp.a, seen, 0.02f);
  EXPECT_GT(rig->tr->position().z, place.z + 10);
  root->paused = false;
  play(1.5f);
  EXPECT_EQ(fade->colorLerp, Colour::black);
  // Without the pause, 3.1 s have now passed: more than 1 s of fading plus 2 s of staying, after
  // which the fade destroys itself.
  play(1.1f);
  EXPECT_FALSE(fade);
}

TEST_F(Effects, FadeInCoversSceneFromFirstFrame) {
  Ref<CameraFadeControl> fade = SceneObject::create("Fade")->add<CameraFadeControl>();
  fade->Init(Colour::white, 1, 0, true);
  EXPECT_EQ(fade->colorLerp, Colour::white);  // a fade that is created late in a frame is drawn before its `onFrame`
  play(0.5f);
  EXPECT_NEAR(fade->colorLerp.a, 0.5f, 0.05f);
}

struct RenderedEffects : Effects {
  RenderedEffects() { Picture::start(Picture::Mode::OffScreen, 16, 16); }
  ~RenderedEffects() override {
    // `~Rig` clears the world only after this destructor, so the objects are freed here, while the
    // picture still runs.
    world.clear();
    world.frame(0);
    Picture::stop();
  }
};
TEST_F(RenderedEffects, FadeIsHiddenDuringPause) {
  auto root = GlobalClock::of("Root");
  CameraFadeControl::Show(Colour::red, 0, 10, false);
  for (bool isPaused : {false, true, false}) {
    root->paused = isPaused;
    play(0.1f);
    EXPECT_EQ(Picture::pixels()[0] == Colour8(255, 0, 0, 255), !isPaused);
  }
}

}  // namespace game
