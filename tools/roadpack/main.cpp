// Makes, prints and checks road files.
#include <sys/resource.h>

#include <algorithm>
#include <cstdio>
#include <random>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/data/Base64.h"
#include "engine/data/Files.h"
#include "game/leveldata/format/DataSerializer.h"
#include "game/road/model/Segment.h"
#include "tools/roadpack/RecordText.h"

using namespace game;

static const char usage[] =
    "roadpack pack ROAD.xml ROAD.bytes     makes a road file of its description\n"
    "roadpack text ROAD.bytes              prints a road file as a description\n"
    "roadpack base64 ROAD                  prints either of them as a template's `encodedData` holds it\n"
    "roadpack check FILE...                checks descriptions and road files\n"
    "roadpack fuzz COUNT SEED FILE...      reads damaged copies: errors are right, crashes and hunger are not\n";

static std::string readFile(const std::string& path) {
  auto bytes = Files::read(path);
  if (!bytes) throw DataError("it cannot be read");
  return *bytes;
}
static std::shared_ptr<IDataSerializable> unpack(std::string_view bytes) {
  auto road = DataSerializer::Deserialize(bytes, SegmentFactory::Instance());
  if (!road) throw DataError("it is of a later version");
  return road;
}

// No number may be infinite or none, and no place farther away than any road reaches.
struct NumberCheck : DataFieldVisitor {
  void OnValue(std::string_view key, Type& t, void* field, bool*) override {
    constexpr float farthest = 100000;
    auto check = [&](const float* numbers, size_t count, float most) {
      for (size_t i = 0; i < count; ++i)
        if (!(std::abs(numbers[i]) <= most))
          throw DataError("a '" + std::string(dataFieldName(key)) + "' is " + engine::writeText(numbers[i]));
    };
    auto checkAll = [&](auto& list, float most) {
      if (!list.empty())
        check(&reinterpret_cast<const float&>(list[0]), list.size() * sizeof(list[0]) / sizeof(float), most);
    };
    constexpr float finite = std::numeric_limits<float>::max();
    if (&t == typeOf<float>()) check(static_cast<float*>(field), 1, finite);
    if (&t == typeOf<Vec2>()) check(static_cast<float*>(field), 2, farthest);
    if (&t == typeOf<Vec3>()) check(static_cast<float*>(field), 3, farthest);
    if (&t == typeOf<Quat>()) check(static_cast<float*>(field), 4, farthest);
    if (&t == typeOf<std::vector<float>>()) checkAll(*static_cast<std::vector<float>*>(field), finite);
    if (&t == typeOf<std::vector<Vec3>>()) checkAll(*static_cast<std::vector<Vec3>*>(field), farthest);
    if (&t == typeOf<std::vector<Quat>>()) checkAll(*static_cast<std::vector<Quat>*>(field), farthest);
  }
  void OnRecords(std::string_view, const DataRecordField& field) override {
    if (auto rows = field.get())
      for (auto& row : *rows)
        for (auto& record : row)
          if (record) DataSerializer::Visit(*record, *this);
  }
};

static std::string pack(std::string_view text) {
  auto road = readRecordText(text, SegmentFactory::Instance());
  NumberCheck numbers;
  DataSerializer::Visit(*road, numbers);
  auto bytes = DataSerializer::Serialize(*road, SegmentFactory::Instance());
  if (bytes.empty()) throw DataError("it holds too many texts");
  unpack(bytes);  // the game may refuse what is too large
  return bytes;
}
static std::string print(std::string_view bytes) {
  return writeRecordText(*unpack(bytes), SegmentFactory::Instance(), "road");
}
static std::string readRoad(const std::string& path) {  // of either form, as a road file
  auto bytes = readFile(path);
  return path.ends_with(".xml") ? pack(bytes) : bytes;
}

// ---- What a road must have to be run on ----------------------------------------------------------

static void checkRoad(SegmentSequence& road) {
  if (road.chunks.empty() || road.chunks[0].empty()) throw DataError("its first track has no chunk");
  NumberCheck numbers;
  DataSerializer::Visit(road, numbers);
  for (size_t track = 0; track < road.chunks.size(); ++track)
    for (size_t i = 0; i < road.chunks[track].size(); ++i) {
      auto& chunk = *road.chunks[track][i];
      auto where = "track " + std::to_string(track) + ", chunk " + std::to_string(i) + ": ";
      if (!chunk.CanBeInitialized()) throw DataError(where + "it has fewer than two waypoints");
      if (!(chunk.FirstWaypoint().position == Vec3()))
        throw DataError(where + "its first waypoint is not at its origin");
      for (auto& w : *chunk.waypoints) {
        if (dot(w.rotation, w.rotation) == 0) throw DataError(where + "a waypoint has no rotation");
        bool isOrdered =
            -w.halfWidth < w.leftSegment.x && w.leftSegment.x < w.rightSegment.x && w.rightSegment.x < w.halfWidth;
        if (!isOrdered) throw DataError(where + "the floor's points don't go from left to right");
      }
      chunk.Init(8, false);
      if (chunk.interpolatedWaypoints.empty()) throw DataError(where + "its waypoints make no road");
    }
}
static void check(const std::string& path) {
  auto bytes = readRoad(path);
  auto record = unpack(bytes);
  auto road = std::dynamic_pointer_cast<SegmentSequence>(record);
  if (!road) throw DataError("it is no sequence of chunks");
  checkRoad(*road);
  if (DataSerializer::Serialize(*road, SegmentFactory::Instance()) != bytes)
    throw DataError("writing it again changes it");
  if (pack(print(bytes)) != bytes) throw DataError("its description makes another file");
}

// ---- Damaged files -------------------------------------------------------------------------------

static void damage(std::string& bytes, std::mt19937& random) {
  auto place = [&] { return random() % bytes.size(); };
  for (int n = 1 + random() % 8; n > 0 && !bytes.empty(); --n) {
    switch (random() % 5) {
      case 0: bytes[place()] ^= char(1 << random() % 8); break;
      case 1: bytes[place()] = char(random()); break;
      case 2: bytes.resize(place()); break;
      case 3: bytes.insert(place(), bytes.substr(place(), random() % 64)); break;
      case 4:  // a count, likely: as large as can be, or negative
        for (size_t i = place(), end = std::min(i + 4, bytes.size()); i < end; ++i)
          bytes[i] = random() % 2 ? '\xff' : '\x7f';
    }
  }
}
static long mostMemory() {  // in kilobytes
  rusage use;
  getrusage(RUSAGE_SELF, &use);
  return use.ru_maxrss;
}
static int fuzz(long count, unsigned seed, const std::vector<std::string>& paths) {
  std::vector<std::string> good;
  for (auto& path : paths) {
    good.push_back(readRoad(path));
    unpack(good.back());  // the pools are filled before memory is measured
  }
  Log::toStandardError(LogLevel(3));  // repeated keys and the like, by the thousand
  std::mt19937 random(seed);
  long before = mostMemory(), errors = 0;
  for (long i = 0; i < count; ++i) {
    auto& whole = good[random() % good.size()];
    auto bytes = whole;
    damage(bytes, random);
    try {
      DataSerializer::Deserialize(bytes, SegmentFactory::Instance());
    } catch (const DataError&) { ++errors; }
    if (i % 100 == 0 && DataSerializer::Serialize(*unpack(whole), SegmentFactory::Instance()) != whole)
      throw DataError("a good file reads otherwise after a damaged one");
  }
  long grown = (mostMemory() - before) / 1024;
  std::printf("%ld files read, %ld refused, %ld MB more at most\n", count, errors, grown);
#ifndef __SANITIZE_ADDRESS__  // which keeps what is freed
  if (grown > 64) throw DataError("damaged files take too much memory");
#endif
  return 0;
}

static bool passes(const std::string& path) {
  try {
    check(path);
    return true;
  } catch (const std::exception& e) {
    std::fprintf(stderr, "%s: %s\n", path.c_str(), e.what());
    return false;
  }
}

static int run(const std::vector<std::string>& arguments) {
  auto count = arguments.size();
  auto command = count ? arguments[0] : "";
  if (command == "pack" && count == 3) return !Files::write(arguments[2], pack(readFile(arguments[1])));
  if (command == "text" && count == 2) return std::fputs(print(readFile(arguments[1])).c_str(), stdout) < 0;
  if (command == "base64" && count == 2) return std::puts(engine::toBase64(readRoad(arguments[1])).c_str()) < 0;
  if (command == "fuzz" && count > 3)
    return fuzz(std::atol(arguments[1].c_str()), std::atoi(arguments[2].c_str()),
                {arguments.begin() + 3, arguments.end()});
  if (command != "check" || count < 2) return std::fputs(usage, stderr), 2;
  return std::count_if(arguments.begin() + 1, arguments.end(), passes) < std::ptrdiff_t(count) - 1;
}

int main(int count, char** words) {
  try {
    return run({words + 1, words + count});
  } catch (const std::exception& e) {
    std::fprintf(stderr, "%s: %s\n", count > 2 ? words[2] : "roadpack", e.what());
    return 1;
  }
}
