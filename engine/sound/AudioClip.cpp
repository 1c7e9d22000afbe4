#include <AL/al.h>
#include <sndfile.h>

#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/data/Background.h"
#include "engine/data/Files.h"
#include "engine/sound/AudioSource.h"

namespace engine {

REGISTER(AudioClip)

static bool readHeader(AudioClip& clip, const std::string& file) {
  constexpr sf_count_t most = 10 * 60 * 48000;  // samples per channel; ten minutes at 48 kHz
  SF_INFO info{};
  SNDFILE* sound = sf_open(file.c_str(), SFM_READ, &info);
  if (!sound) return Log::error(file + ": " + sf_strerror(nullptr)), false;
  sf_close(sound);
  bool fits = info.channels >= 1 && info.channels <= 2 && info.samplerate > 0 && info.frames > 0 && info.frames <= most;
  if (!fits) return Log::error(file + ": only mono and stereo sounds of up to ten minutes are supported"), false;
  clip.channels = info.channels;
  clip.rate = info.samplerate;
  clip.length = float(double(info.frames) / info.samplerate);
  return true;
}
static std::vector<int16_t> readSamples(const std::string& file) {  // called on another thread
  std::vector<int16_t> samples;
  SF_INFO info{};
  SNDFILE* sound = sf_open(file.c_str(), SFM_READ, &info);
  if (!sound) return samples;
  sf_command(sound, SFC_SET_CLIPPING, nullptr, SF_TRUE);
  samples.resize(size_t(info.frames) * size_t(info.channels));
  auto got = std::max<sf_count_t>(sf_readf_short(sound, samples.data(), info.frames), 0);
  samples.resize(size_t(got) * size_t(info.channels));
  sf_close(sound);
  return samples;
}
static std::shared_ptr<uint32_t> makeBuffer(const std::vector<int16_t>& samples, int channels, int rate) {
  auto* buffer = new uint32_t(0);
  alGenBuffers(1, buffer);
  alBufferData(*buffer, channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
               ALsizei(samples.size() * sizeof(int16_t)), rate);
  return {buffer, [](uint32_t* b) {
            if (AudioListener::hasDevice()) alDeleteBuffers(1, b);
            delete b;
          }};
}

Ref<AudioClip> AudioClip::load(std::string_view path) {
  static std::unordered_map<std::string, Ref<AudioClip>> loaded;
  auto& known = loaded[std::string(path)];
  for (auto* ending : {".wav", ".ogg", ".flac"}) {
    if (known) break;
    std::string file = Resources::file(std::string(path) + ending);
    if (file.empty()) continue;
    auto* clip = new AudioClip;
    clip->name = path.substr(path.rfind('/') + 1);
    clip->file_ = file;
    if (readHeader(*clip, file))
      known = clip;
    else
      return delete clip, nullptr;
  }
  if (known) known->read();
  return known;
}
bool AudioClip::isReady() const {
  return !AudioListener::hasDevice() || hasFailed_ || !currentBuffer_.expired() || file_.empty() ||
         (pendingBuffer_.valid() && Background::isDone(pendingBuffer_));
}
void AudioClip::read() {
  if (!AudioListener::hasDevice() || file_.empty() || hasFailed_ || pendingBuffer_.valid() || !currentBuffer_.expired())
    return;
  pendingBuffer_ = Background::start([file = file_, channels = channels, rate = rate]() -> Buffer {
    auto samples = readSamples(file);
    return samples.empty() ? nullptr : makeBuffer(samples, channels, rate);
  });
}
AudioClip::Buffer AudioClip::buffer() {
  constexpr float music = 20;  // seconds; clips of at least this length are treated as music
  if (auto b = currentBuffer_.lock()) return b;
  Buffer b = pendingBuffer_.valid() ? pendingBuffer_.get()
             : samples.empty()      ? nullptr
                                    : makeBuffer(samples, channels, rate);
  hasFailed_ = !b;
  currentBuffer_ = b;
  if (length < music) buffer_ = b;
  return b;
}

}  // namespace engine
