#pragma once
#include <future>
#include <memory>

#include "engine/core/Component.h"

namespace engine {

struct Playing;

class AudioClip final : public Asset {
 public:
  COMPONENT(AudioClip, Asset, length)
  // Loads a WAV, OGG or FLAC file. `path` is relative to content/ and has no file extension.
  //
  // The function returns immediately, with `length` already set. If there is a sound device, another thread loads the
  // samples, and sources that play the clip wait for them. Load music in advance, for example during a loading screen,
  // so that it starts without a delay.
  static Ref<AudioClip> load(std::string_view path);
  bool isReady() const;          // whether the clip can be played without a delay; always true without a sound device
  float length = 0;              // seconds
  std::vector<int16_t> samples;  // interleaved if there are two channels; empty if the clip comes from a file
  int channels = 1;
  int rate = 44100;  // samples per second in each channel

 private:
  friend struct Playing;
  using Buffer = std::shared_ptr<uint32_t>;  // an OpenAL buffer with the samples
  void read();                               // starts loading the samples if necessary
  Buffer buffer();                           // requires that `isReady` returns true
  std::string file_;
  std::future<Buffer> pendingBuffer_;      // valid from the start of loading until the clip is played
  Buffer buffer_;                          // keeps the samples of short clips in memory
  std::weak_ptr<uint32_t> currentBuffer_;  // set when the clip is played; for music, freed when playback stops
  bool hasFailed_ = false;                 // whether loading has failed
};

// Plays sounds. The playback position is calculated from real time (`Time::realNow`), so clips end at the right time
// even if there is no sound device.
class AudioSource final : public Component {
 public:
  COMPONENT(AudioSource, Component, clip, volume, pitch, loop, playOnStart, spatialBlend, mute, minDistance,
            maxDistance, play, stop, pause, resume)
  AudioSource();
  ~AudioSource() override;
  void onEnable() override;  // if `playOnStart` is set, plays the clip again when the source is re-enabled
  void onStart() override;
  void onLateFrame() override;
  void onDisable() override;
  void onProgramPause(bool) override;

  Ref<AudioClip> clip;
  float volume = 1, pitch = 1;
  bool loop = false, playOnStart = false, mute = false;
  float spatialBlend = 0;  // 0: the same volume everywhere; 1: the sound comes from the position of the object
  float minDistance = 1, maxDistance = 500;  // with `spatialBlend` 1, the sound gets quieter between these distances

  void play();   // starts `clip` from the beginning
  void stop();   // also ends one-shot sounds
  void pause();  // pauses `clip`, but not one-shot sounds
  void resume();
  bool isPlaying() const;  // whether `clip` is playing; false after `pause`
  float time() const;      // playback position of `clip` in seconds
  void setTime(float);
  // Plays a clip once, in addition to the other sounds of this source. Has no effect if any source has started a
  // one-shot sound with the same clip this frame or is still waiting to start one, because both together would be too
  // loud.
  void playOneShot(Ref<AudioClip>, float volume = 1);
  static void syncPauseWithScene();  // pauses and resumes sounds together with the scene (see `World::setScenePaused`)

 private:
  struct Playback;
  void begin(Playing&, bool loops);
  // Returns whether any source has started a one-shot sound with this clip this frame or is still waiting to start one.
  static bool isStarting(const Ref<AudioClip>&);
  void updatePauseState();  // pauses or resumes the sounds, depending on whether the source, scene or program is paused
  std::unique_ptr<Playback> playback_;
};

// Marks the object that hears the sounds, usually the camera.
class AudioListener final : public Component {
 public:
  COMPONENT(AudioListener, Component, volume)
  static float volume;       // master volume, which applies to all sounds
  static bool openDevice();  // turns the sound on; returns false if there is no sound device
  static bool hasDevice();
  void onLateFrame() override;
};

}  // namespace engine
