#pragma once
#include "engine/core/Component.h"

namespace engine {

class AudioClip final : public Asset {
 public:
  COMPONENT(AudioClip, Asset, length)
  static Ref<AudioClip> load(std::string_view path);   // a WAV, OGG or FLAC under content/, without its ending
  float length = 0;                               // seconds
  std::vector<int16_t> samples;                   // interleaved
  int channels = 1, rate = 44100;
};

class AudioSource final : public Component {
 public:
  COMPONENT(AudioSource, Component, clip, volume, pitch, loop, playOnStart, spatialBlend, mute, minDistance, maxDistance,
            play, stop, pause, resume)
  Ref<AudioClip> clip;
  float volume = 1, pitch = 1;
  bool loop = false, playOnStart = false, mute = false;
  float spatialBlend = 0;                         // 0 everywhere alike, 1 from its object's place
  float minDistance = 1, maxDistance = 500;

  void play();                                    // from the beginning
  void stop();
  void pause();
  void resume();
  bool isPlaying() const;                         // not while paused
  float time() const;                             // seconds into the clip
  void setTime(float);
  void playOneShot(Ref<AudioClip>, float volume = 1);   // over what else it plays
  void onStart() override;
  void onFrame() override;
  void onDisable() override;
  void onDestroy() override;
  void onFieldsChanged() override;
  ~AudioSource() override;

 private:
  struct Voice;                                   // what the device plays; time passes without one too
  std::unique_ptr<Voice> voice_;
};

class AudioListener final : public Component {    // where sounds with a place are heard from
 public:
  COMPONENT(AudioListener, Component, volume)
  static float volume;                            // of everything
  void onLateFrame() override;
};

}  // namespace engine
