#pragma once
#include "engine/core/Component.h"

namespace engine {

class AudioClip final : public Asset {
 public:
  COMPONENT(AudioClip, Asset, length)
  static Ref<AudioClip> load(std::string_view path);  // a WAV, OGG or FLAC under content/, without its ending
  float length = 0;                                   // seconds
  std::vector<int16_t> samples;                       // interleaved
  int channels = 1, rate = 44100;

 private:
  friend struct Playing;
  std::shared_ptr<uint32_t> buffer_;  // the device's copy
};

// Time goes on without a device, too, by the program's unscaled clock: a clip ends after its length either way.
class AudioSource final : public Component {
 public:
  COMPONENT(AudioSource, Component, clip, volume, pitch, loop, playOnStart, spatialBlend, mute, minDistance,
            maxDistance, play, stop, pause, resume)
  AudioSource();
  ~AudioSource() override;
  void onEnable() override;  // plays anew whenever it comes back, if it has `playOnStart`
  void onStart() override;
  void onLateFrame() override;
  void onDisable() override;
  void onProgramPause(bool) override;

  Ref<AudioClip> clip;
  float volume = 1, pitch = 1;
  bool loop = false, playOnStart = false, mute = false;
  float spatialBlend = 0;  // 0 everywhere alike, 1 from its object's place
  float minDistance = 1, maxDistance = 500;

  void play();  // from the beginning
  void stop();  // one-shots, too
  void pause();
  void resume();
  bool isPlaying() const;  // its clip; not while paused
  float time() const;      // seconds into the clip
  void setTime(float);
  void playOneShot(Ref<AudioClip>, float volume = 1);  // over what else it plays

 private:
  struct Voice;
  void hold(bool);
  std::unique_ptr<Voice> voice_;
};

class AudioListener final : public Component {  // where sounds with a place are heard from
 public:
  COMPONENT(AudioListener, Component, volume)
  static float volume;       // of everything
  static bool openDevice();  // before it, or if there is none, all is silent
  void onLateFrame() override;
};

}  // namespace engine
