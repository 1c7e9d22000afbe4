#include <sndfile.h>

#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/data/Files.h"
#include "engine/sound/AudioSource.h"

namespace engine {

REGISTER(AudioClip)

static bool readSamples(AudioClip& clip, const std::string& file) {
  constexpr sf_count_t most = 10 * 60 * 48000;  // frames: ten minutes
  SF_INFO info{};
  SNDFILE* sound = sf_open(file.c_str(), SFM_READ, &info);
  if (!sound) return Log::error(file + ": " + sf_strerror(nullptr)), false;
  bool fits = info.channels >= 1 && info.channels <= 2 && info.samplerate > 0 && info.frames > 0 && info.frames <= most;
  if (fits) {
    std::vector<float> samples(size_t(info.frames) * size_t(info.channels));
    auto got = std::max<sf_count_t>(sf_readf_float(sound, samples.data(), info.frames), 0);
    samples.resize(size_t(got) * size_t(info.channels));
    for (float s : samples) clip.samples.push_back(int16_t(clamp(s, -1, 1) * 32767));
    clip.channels = info.channels;
    clip.rate = info.samplerate;
    clip.length = float(double(got) / info.samplerate);
  } else {
    Log::error(file + ": has to be mono or stereo, and up to ten minutes long");
  }
  sf_close(sound);
  return fits && !clip.samples.empty();
}

Ref<AudioClip> AudioClip::load(std::string_view path) {
  static std::unordered_map<std::string, Ref<AudioClip>> loaded;
  auto& known = loaded[std::string(path)];
  if (known) return known;
  for (auto* ending : {".wav", ".ogg", ".flac"}) {
    std::string file = Resources::file(std::string(path) + ending);
    if (file.empty()) continue;
    auto* clip = new AudioClip;
    clip->name = path.substr(path.rfind('/') + 1);
    if (readSamples(*clip, file)) return known = clip;
    delete clip;
    break;
  }
  return nullptr;
}

}  // namespace engine
