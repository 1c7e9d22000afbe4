#pragma once
#include <future>
#include <memory>

#include "engine/core/Component.h"

namespace engine {

struct Playing;

class AudioClip final : public Asset {
 public:
  COMPONENT(AudioClip, Asset, length)
  // A WAV, OGG or FLAC under content/, without its ending. It is there at once, with its length; another thread reads its
  // samples, and what plays it begins when they have come. So music is asked for behind a door, a while before.
  static Ref<AudioClip> load(std::string_view path);
  bool isReady() const;          // it would sound at once; always without a device
  float length = 0;              // seconds
  std::vector<int16_t> samples;  // interleaved, of one that code has made; else empty
  int channels = 1, rate = 44100;

 private:
  friend struct Playing;
  using Buffer = std::shared_ptr<uint32_t>;  // the device's copy
  void read();                               // unless it is there
  Buffer buffer();                           // once it is ready
  std::string file_;
  std::future<Buffer> coming_;
  Buffer buffer_;
  std::weak_ptr<uint32_t> heard_;  // music lives on the device only while it plays
  bool isBroken_ = false;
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

  void play();   // from the beginning
  void stop();   // one-shots, too
  void pause();  // its clip alone
  void resume();
  bool isPlaying() const;  // its clip; not while paused
  float time() const;      // seconds into the clip
  void setTime(float);
  // Over what else it plays. A clip that many ask for in one frame is played once: more would only be louder.
  void playOneShot(Ref<AudioClip>, float volume = 1);
  static void restWithScene();  // each frame: they wait while it does

 private:
  struct Voice;
  void begin(Playing&, bool loops);
  static bool isAboutToShoot(const Ref<AudioClip>&);  // by whichever source
  void settle();                                      // whether it is held
  std::unique_ptr<Voice> voice_;
};

class AudioListener final : public Component {  // where sounds with a place are heard from
 public:
  COMPONENT(AudioListener, Component, volume)
  static float volume;       // of everything
  static bool openDevice();  // before it, or if there is none, all is silent
  static bool hasDevice();
  void onLateFrame() override;
};

}  // namespace engine
