#include "engine/motion/Clip.h"

#include <algorithm>
#include <map>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "engine/data/Xml.h"

namespace engine {

REGISTER(Clip)

struct ClipFile {  // the file format
  struct Track {
    RECORD(Track, (place, "attribute"), (x, "attribute"), (y, "attribute"), (z, "attribute"), (w, "attribute"))
    std::string place, x, y, z, w;
  };
  struct Event {
    RECORD(Event, (time, "attribute"), (call, "attribute"), (argument, "attribute"))
    float time = 0;
    std::string call, argument;
  };
  struct Clip {
    RECORD(Clip, (length, "attribute"), (wrap, "attribute"), (tracks, "flat", "item=track"),
           (events, "flat", "item=event"))
    float length = 0;
    WrapMode wrap = WrapMode::Default;
    std::vector<Track> tracks;
    std::vector<Event> events;
  };
};
REGISTER(ClipFile::Track)
REGISTER(ClipFile::Event)
REGISTER(ClipFile::Clip)

static bool readCurve(Curve& curve, std::string_view text) {
  std::vector<int> smooth;
  while (!text.empty()) {
    auto end = std::min(text.find(';'), text.size());
    std::vector<float> n;
    if (!readText(n, text.substr(0, end))) return false;
    text.remove_prefix(std::min(end + 1, text.size()));
    if (n.empty()) continue;
    if (n.size() != 2 && n.size() != 4) return false;
    if (!curve.keys.empty() && n[0] < curve.keys.back().time) return false;
    if (n.size() == 2) smooth.push_back(int(curve.keys.size()));
    n.resize(4);
    curve.keys.push_back({n[0], n[1], n[2], n[3]});
  }
  for (int key : smooth) curve.smooth(key);
  return true;
}

static void take(Clip& clip, const ClipFile::Clip& file, const std::string& path) {
  clip.wrap = file.wrap;
  float end = 0;
  for (auto& t : file.tracks) {
    Clip::Track track{t.place, {}};
    const std::string* texts[] = {&t.x, &t.y, &t.z, &t.w};
    for (size_t i = 0; i < 4; ++i) {
      if (!readCurve(track.parts[i], *texts[i]))
        Log::error(path + ", " + t.place + ": '" + *texts[i] +
                   "' is not a list of keys \"time value; …\" sorted by time");
      end = std::max(end, track.parts[i].duration());
    }
    clip.tracks.push_back(std::move(track));
  }
  for (auto& e : file.events) {
    TextReader reader;
    // Leaves the target of the call null, because any object may play the clip.
    reader.reference = [](auto&, auto&, auto) { return true; };
    Binding call;
    if (!reader.read(*typeOf<Binding>(), &call, ":" + e.call)) Log::error(path + ", " + e.call + ": " + reader.problem);
    if (!e.argument.empty()) call.arguments.push_back(e.argument);
    clip.events.push_back({e.time, std::move(call)});
    end = std::max(end, e.time);
  }
  std::ranges::stable_sort(clip.events, {}, &Clip::Event::time);
  clip.length = file.length > 0 ? file.length : end;
}

Ref<Clip> Clip::create(std::string name) {
  auto* c = new Clip;
  c->name = std::move(name);
  return c;
}

Ref<Clip> Clip::load(std::string_view path) {
  static std::map<std::string, Ref<Clip>, std::less<>> loaded;
  if (auto i = loaded.find(path); i != loaded.end() && i->second) return i->second;
  std::string file(path);
  auto text = Resources::text(path);
  ClipFile::Clip stored;
  if (!text) Log::error("clip '" + file + "' not found");
  if (!text || !readXmlStrictly(stored, *text, file)) return nullptr;
  Ref<Clip> clip = create(file.substr(file.rfind('/') + 1));
  take(*clip, stored, file);
  return loaded[file] = clip;
}

}  // namespace engine
