/*
 * Runs every test twice, without an audio device and with one, and expects the same playing state
 * and position both times. Time moves only through pass(), which runs world frames of 0.05 s, so
 * the results follow from the 0.6 s length of the clip. Each test gets a fresh source, and
 * clearing the world afterwards ends whatever still plays.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/sound/AudioSource.h"

using namespace engine;

// Everything has to go the same way without a device and with one.
struct Sounds : testing::TestWithParam<bool> {
  void SetUp() override {
    if (!GetParam()) return;
    // Has to be set before the device is opened. OpenAL Soft then plays into nothing, so no sound
    // hardware is needed.
    setenv("ALSOFT_DRIVERS", "null", 1);
    ASSERT_TRUE(AudioListener::openDevice());
  }
  void TearDown() override {
    world.clear();
    world.frame(0);  // gives the memory back
  }
  static void pass(double seconds) {
    // Repeated subtraction of 0.05 leaves a tiny rounding error. Comparing with 0 could therefore
    // run one frame too many.
    for (; seconds > 1e-6; seconds -= 0.05) world.frame(0.05);
  }
  Ref<AudioClip> clip = AudioClip::load("Audios/fail");  // 0.6 s
  Ref<AudioSource> source = SceneObject::create("source")->add<AudioSource>();
};
INSTANTIATE_TEST_SUITE_P(Device, Sounds, testing::Bool());

TEST_P(Sounds, AreLoadedOnce) {
  ASSERT_TRUE(clip);
  EXPECT_NEAR(clip->length, 0.6f, 0.001f);
  EXPECT_EQ(clip, AudioClip::load("Audios/fail"));
  EXPECT_FALSE(AudioClip::load("Audios/none"));
}

TEST_P(Sounds, AClipEndsAfterItsLengthByTheUnscaledClock) {
  // Stops the game's time, which must not stop sounds. It is global and is set back below.
  Time::scale = 0;
  source->clip = clip;
  source->play();
  pass(0.5);
  EXPECT_TRUE(source->isPlaying());
  EXPECT_NEAR(source->time(), 0.5f, 0.01f);
  pass(0.2);
  EXPECT_FALSE(source->isPlaying());
  Time::scale = 1;

  source->pitch = 2;
  source->play();
  // At double pitch the 0.6 s clip lasts 0.3 s.
  pass(0.35);
  EXPECT_FALSE(source->isPlaying());
}

TEST_P(Sounds, PauseKeepsThePlaceAndAOneShotLeavesTheClipAlone) {
  source->clip = clip;
  source->loop = true;
  source->play();
  pass(0.7);
  // 0.7 s in a loop of 0.6 s is 0.1 s into the second round.
  EXPECT_NEAR(source->time(), 0.1f, 0.01f);
  source->playOneShot(clip, 0.5f);
  source->pause();
  EXPECT_FALSE(source->isPlaying());
  pass(1);
  source->resume();
  EXPECT_TRUE(source->isPlaying());
  EXPECT_NEAR(source->time(), 0.1f, 0.01f);

  world.tellPause(true);  // the program goes to the background and back
  pass(0.2);
  world.tellPause(false);
  EXPECT_NEAR(source->time(), 0.1f, 0.01f);

  source->loop = false;  // it plays on to its end
  // From 0.1 s this reaches 0.5 s, still inside the clip, and the next 0.2 s go past its end.
  pass(0.4);
  EXPECT_TRUE(source->isPlaying());
  pass(0.2);
  EXPECT_FALSE(source->isPlaying());
}

TEST_P(Sounds, PlayOnStartPlaysWheneverItsObjectComesBack) {
  source->clip = clip;
  source->playOnStart = true;
  // Setting the flag does not play at once: the first start waits for a frame, while reactivating
  // the object below plays immediately.
  EXPECT_FALSE(source->isPlaying());
  pass(0.1);
  EXPECT_TRUE(source->isPlaying());
  source->object().setActive(false);
  EXPECT_FALSE(source->isPlaying());
  source->play();  // an inactive object is silent
  EXPECT_FALSE(source->isPlaying());
  source->object().setActive(true);
  EXPECT_TRUE(source->isPlaying());
}

TEST_P(Sounds, SurviveTheirClipAndManyAtOnce) {
  auto* own = new AudioClip;
  own->length = 1;
  own->samples.assign(44100, 100);
  Ref<AudioClip> brief = own;
  source->clip = brief;
  source->spatialBlend = 1;
  source->play();
  for (int i = 0; i < 400; ++i) source->playOneShot(brief);  // more than a device has voices
  pass(0.1);
  // Destroying a clip in use must stop its source at once, and the frames after it must cope with
  // one-shots that used the same clip.
  destroyNow(brief);
  EXPECT_FALSE(source->isPlaying());
  pass(0.1);
}
