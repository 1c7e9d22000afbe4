#include "engine/sound/AudioSource.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <cstdlib>

#include "engine/core/Log.h"
#include "engine/core/World.h"

namespace engine {

REGISTER(AudioSource)
REGISTER(AudioListener)

float AudioListener::volume = 1;
static bool isOpen = false;  // whether the sound device is open
bool AudioListener::hasDevice() { return isOpen; }
static Vec3 ear;  // position of the listener

bool AudioListener::openDevice() {
  if (isOpen) return true;
  ALCdevice* device = alcOpenDevice(nullptr);
  ALCcontext* context = device ? alcCreateContext(device, nullptr) : nullptr;
  isOpen = context && alcMakeContextCurrent(context);
  if (!isOpen) return Log::info("no sound device found, so the game is silent"), false;
  std::atexit([] {
    isOpen = false;
    ALCcontext* context = alcGetCurrentContext();
    ALCdevice* device = alcGetContextsDevice(context);
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(device);
  });
  return true;
}

void AudioListener::onLateFrame() {
  ear = object().position();
  if (!isOpen) return;
  Vec3 f = object().forward(), u = object().up();
  const float facing[] = {f.x, f.y, -f.z, u.x, u.y, -u.z};
  alListenerfv(AL_ORIENTATION, facing);
  alListener3f(AL_POSITION, ear.x, ear.y, -ear.z);
}

// An OpenAL source that has been muted and will be deleted a moment later. Deleting it immediately would cause a click.
struct MutedSource {
  ALuint source;
  std::shared_ptr<ALuint> buffer;
  double since;
};
static std::vector<MutedSource> muted;
static void deleteMutedSources() {
  constexpr double moment = 0.05;
  std::erase_if(muted, [](const MutedSource& h) {
    if (Time::realNow < h.since + moment) return false;
    alDeleteSources(1, &h.source);
    return true;
  });
}

struct Playing {  // one clip being played
  Ref<AudioClip> clip;
  float volume = 1;  // multiplied by the volume of the AudioSource
  bool loop = false;
  bool isPaused = false;
  bool isStartPending = isOpen;  // whether the sound has yet to start, usually because its samples are still loading
  float pitch = 1;
  double since = Time::realNow;  // value of `Time::realNow` when `before` was set
  double before = 0;             // position in the clip at time `since`, in seconds
  ALuint source = 0;
  std::shared_ptr<ALuint> buffer;  // keeps the samples in memory while `source` exists, even if the clip is destroyed

  Playing(Ref<AudioClip> c, float volume) : clip(c), volume(volume) {}
  Playing(Playing&& p) noexcept { *this = std::move(p); }
  Playing& operator=(Playing&& p) noexcept {
    std::swap(source, p.source);
    std::swap(buffer, p.buffer);
    clip = p.clip, volume = p.volume, loop = p.loop, isPaused = p.isPaused, isStartPending = p.isStartPending;
    pitch = p.pitch, since = p.since, before = p.before;
    return *this;
  }
  ~Playing() {
    if (!source || !isOpen) return;
    alSourcef(source, AL_GAIN, 0);
    muted.push_back({source, std::move(buffer), Time::realNow});
  }

  double position() const {
    double length = clip ? double(clip->length) : 0;
    double at = before + (isPaused || isStartPending ? 0 : (Time::realNow - since) * double(pitch));
    if (!loop || length <= 0) return std::clamp(at, 0., length);
    return at - std::floor(at / length) * length;
  }
  bool hasEnded() const { return !clip || (!loop && position() >= double(clip->length)); }
  void rebase(double at) { before = at, since = Time::realNow; }
  void change(float newPitch, bool newLoop) {
    if (newPitch == pitch && newLoop == loop) return;
    rebase(position());
    pitch = newPitch, loop = newLoop;
  }
  void hold(bool held) {
    if (held == isPaused) return;
    rebase(position());
    isPaused = held;
    if (source && isOpen) held ? alSourcePause(source) : alSourcePlay(source);
  }
  void seek(double at) {
    rebase(at);
    if (source && isOpen) alSourcef(source, AL_SEC_OFFSET, float(position()));
  }
  // Called every frame. Starts the sound once its samples are loaded, unless it is paused.
  void start(const AudioSource& s) {
    if (!isStartPending || isPaused) return;
    clip->read();
    if (!clip->isReady()) return;
    rebase(position());
    isStartPending = false;
    buffer = clip->buffer();
    if (!buffer) return;
    alGenSources(1, &source);
    if (!source) return;  // too many sounds are playing
    alSourcei(source, AL_BUFFER, ALint(*buffer));
    if (before > 0) alSourcef(source, AL_SEC_OFFSET, float(before));
    apply(s);
    alSourcePlay(source);
  }
  void apply(const AudioSource& s) {
    if (!source || !isOpen) return;
    bool hasPlace = s.spatialBlend > 0;
    alSourcef(source, AL_GAIN, s.mute ? 0 : std::max(0.f, s.volume * volume * AudioListener::volume));
    alSourcef(source, AL_PITCH, std::max(0.01f, pitch));
    alSourcei(source, AL_LOOPING, loop);
    alSourcei(source, AL_SOURCE_SPATIALIZE_SOFT, hasPlace);
    if (!hasPlace) return;
    Vec3 at = lerp(ear, s.object().position(), s.spatialBlend);
    alSource3f(source, AL_POSITION, at.x, at.y, -at.z);  // OpenAL's coordinates are right-handed
    alSourcef(source, AL_REFERENCE_DISTANCE, s.minDistance);
    alSourcef(source, AL_MAX_DISTANCE, s.maxDistance);
  }
};

struct AudioSource::Playback {
  std::vector<Playing> main;   // the current clip, which may be paused; empty if there is none
  std::vector<Playing> shots;  // one-shot sounds
  bool isPaused = false;
  bool isStarted = false;      // whether `onStart` has been called
  bool isScenePaused = false;  // whether the sounds are paused with the scene (see `World::setScenePaused`)
};

static std::vector<Ref<AudioSource>> enabled;
static bool isProgramPaused = false;  // whether the program is paused, for example during a phone call

AudioSource::AudioSource() : playback_(std::make_unique<Playback>()) {}
AudioSource::~AudioSource() = default;

void AudioSource::play() {
  playback_->main.clear();
  playback_->isPaused = false;
  if (!clip || !isLive()) return;
  begin(playback_->main.emplace_back(clip, 1.f), loop);
}
bool AudioSource::isStarting(const Ref<AudioClip>& c) {
  auto isStartingClip = [&](const Playing& p) { return p.clip == c && p.position() == 0; };
  return std::ranges::any_of(
      enabled, [&](auto& source) { return std::ranges::any_of(source->playback_->shots, isStartingClip); });
}
void AudioSource::playOneShot(Ref<AudioClip> c, float shotVolume) {
  if (!c || !isLive() || isStarting(c)) return;
  begin(playback_->shots.emplace_back(c, shotVolume), false);
}
void AudioSource::begin(Playing& p, bool loops) {
  p.change(pitch, loops);
  updatePauseState();
  p.start(*this);
}
void AudioSource::stop() {
  playback_->main.clear();
  playback_->shots.clear();
  playback_->isPaused = false;
}
void AudioSource::updatePauseState() {
  bool isEverythingPaused = isProgramPaused || playback_->isScenePaused;
  for (auto& p : playback_->main) p.hold(isEverythingPaused || playback_->isPaused);
  for (auto& p : playback_->shots) p.hold(isEverythingPaused);
}
void AudioSource::pause() {
  playback_->isPaused = true;
  updatePauseState();
}
void AudioSource::resume() {
  playback_->isPaused = false;
  updatePauseState();
}
void AudioSource::onProgramPause(bool paused) {
  isProgramPaused = paused;
  updatePauseState();
}
static const bool isRegistered = [] {
  world.addStageCallback(World::Begin, deleteMutedSources);
  world.addStageCallback(World::Begin, AudioSource::syncPauseWithScene);
  return true;
}();
void AudioSource::syncPauseWithScene() {
  for (auto& source : enabled)
    if (bool isScenePaused = world.isPaused(source->object());
        isScenePaused != std::exchange(source->playback_->isScenePaused, isScenePaused))
      source->updatePauseState();
}
bool AudioSource::isPlaying() const {
  return !playback_->isPaused && !playback_->main.empty() && !playback_->main[0].hasEnded();
}
float AudioSource::time() const { return playback_->main.empty() ? 0 : float(playback_->main[0].position()); }
void AudioSource::setTime(float t) {
  if (!playback_->main.empty()) playback_->main[0].seek(double(t));
}

void AudioSource::onStart() {
  playback_->isStarted = true;
  if (playOnStart && !isPlaying()) play();
}
void AudioSource::onEnable() {
  enabled.push_back(this);
  if (playback_->isStarted && playOnStart) play();
}
void AudioSource::onDisable() {
  std::erase(enabled, Ref(this));
  stop();
}
void AudioSource::onLateFrame() {
  for (auto* list : {&playback_->main, &playback_->shots}) {
    if (list->empty()) continue;
    std::erase_if(*list, [](const Playing& p) { return p.hasEnded(); });
    for (auto& p : *list) {
      p.start(*this);
      p.change(pitch, list == &playback_->main && loop);
      p.apply(*this);
    }
  }
}

}  // namespace engine
