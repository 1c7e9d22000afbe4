// Command-line tool that creates, prints and checks road files.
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
    "roadpack pack ROAD.xml ROAD.bytes     creates a road file from its description\n"
    "roadpack text ROAD.bytes              prints the description of a road file\n"
    "roadpack base64 ROAD                  prints either kind of file in the format of a template's `encodedData`\n"
    "roadpack check FILE...                checks descriptions and road files\n"
    "roadpack fuzz COUNT SEED FILE...      reads damaged copies, and fails if that takes too much memory\n";

static std::string readFile(const std::string& path) {
  auto bytes = Files::read(path);
  if (!bytes) throw DataError("the file can't be read");
  return *bytes;
}
// Turns the null result for a later version into an exception, so callers can use the record
// without a check.
static std::shared_ptr<IDataSerializable> unpack(std::string_view bytes) {
  auto road = DataSerializer::Deserialize(bytes, SegmentFactory::Instance());
  if (!road) throw DataError("the file was written by a later version");
  return road;
}

// Rejects infinite numbers, NaN, and positions that are too far away for any road.
struct NumberCheck : DataFieldVisitor {
  void OnValue(std::string_view key, Type& t, void* field, bool*) override {
    constexpr float farthest = 100000;
    // The comparison is negated on purpose: every comparison with NaN is false, so `abs > most`
    // would let NaN pass.
    auto check = [&](const float* numbers, size_t count, float most) {
      for (size_t i = 0; i < count; ++i)
        if (!(std::abs(numbers[i]) <= most))
          throw DataError("invalid '" + std::string(dataFieldName(key)) + "': " + engine::toString(numbers[i]));
    };
    // Treats the list as one run of floats, so it suits only element types that consist of nothing
    // else. Two Vec3 of three floats each are checked as six numbers. An empty list has no list[0]
    // to start from.
    auto checkAll = [&](auto& list, float most) {
      if (!list.empty())
        check(&reinterpret_cast<const float&>(list[0]), list.size() * sizeof(list[0]) / sizeof(float), most);
    };
    // As a limit, the largest float rejects just infinity and NaN. Plain floats may be anything
    // else, while vectors and rotations must stay within `farthest`.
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
    // Visits nested records with the same checker, so the limits hold at every depth.
    if (auto rows = field.get())
      for (auto& row : *rows)
        for (auto& record : row)
          if (record) DataSerializer::Visit(*record, *this);
  }
};

static std::string pack(std::string_view text) {
  auto road = readRecordText(text, SegmentFactory::Instance());
  NumberCheck numbers;
  // Checks the numbers before any bytes exist, so a bad one is reported with the name of its
  // field.
  DataSerializer::Visit(*road, numbers);
  auto bytes = DataSerializer::Serialize(*road, SegmentFactory::Instance());
  if (bytes.empty()) throw DataError("too many different texts");
  unpack(bytes);  // throws if the file is too large for the game
  return bytes;
}
static std::string print(std::string_view bytes) {
  return writeRecordText(*unpack(bytes), SegmentFactory::Instance(), "road");
}
// Reads a road file or a description. Returns the bytes of the road file.
static std::string readRoad(const std::string& path) {
  // The ending alone decides: a file that doesn't end in ".xml" is returned as it is, without
  // being unpacked here.
  auto bytes = readFile(path);
  return path.ends_with(".xml") ? pack(bytes) : bytes;
}

// ---- Checks --------------------------------------------------------------------------------------

static void checkRoad(SegmentSequence& road) {
  // Later tracks may be empty, but the first one needs at least one chunk.
  if (road.chunks.empty() || road.chunks[0].empty()) throw DataError("the first track has no chunks");
  NumberCheck numbers;
  DataSerializer::Visit(road, numbers);
  for (size_t track = 0; track < road.chunks.size(); ++track)
    for (size_t i = 0; i < road.chunks[track].size(); ++i) {
      auto& chunk = *road.chunks[track][i];
      auto where = "track " + std::to_string(track) + ", chunk " + std::to_string(i) + ": ";
      // Comes first because the following checks access the waypoints.
      if (!chunk.CanBeInitialized()) throw DataError(where + "fewer than two waypoints");
      if (!(chunk.FirstWaypoint().position == Vec3())) throw DataError(where + "the first waypoint must be at 0 0 0");
      for (auto& w : *chunk.waypoints) {
        // Four zeros have a squared length of 0 and describe no direction at all.
        if (dot(w.rotation, w.rotation) == 0) throw DataError(where + "a waypoint has no rotation");
        // The comparisons are strict. With a half width of 4, floor points at -3 and 3 pass, but a
        // left point at -4 fails because it lies on the edge.
        bool isOrdered =
            -w.halfWidth < w.leftSegment.x && w.leftSegment.x < w.rightSegment.x && w.rightSegment.x < w.halfWidth;
        if (!isOrdered) throw DataError(where + "the points of the floor must be ordered from left to right");
      }
      // Runs the interpolation itself, since waypoints can pass all checks above and still yield
      // no road.
      chunk.Init(8, false);
      if (chunk.interpolatedWaypoints.empty()) throw DataError(where + "the waypoints don't form a road");
    }
}
static void check(const std::string& path) {
  auto bytes = readRoad(path);
  auto record = unpack(bytes);
  auto road = std::dynamic_pointer_cast<SegmentSequence>(record);
  if (!road) throw DataError("the road isn't a sequence of chunks");
  checkRoad(*road);
  // By now checkRoad has called Init on the chunks, so this also fails if that changed anything
  // that is stored.
  if (DataSerializer::Serialize(*road, SegmentFactory::Instance()) != bytes)
    throw DataError("the file changes when it is read and written again");
  // Goes through the XML and back. This finds values that the description loses or rounds, even if
  // the binary format keeps them.
  if (pack(print(bytes)) != bytes) throw DataError("the file changes when it is created from its own description");
}

// ---- Damaged files -------------------------------------------------------------------------------

static void damage(std::string& bytes, std::mt19937& random) {
  auto place = [&] { return random() % bytes.size(); };
  // Makes one to eight changes. `place` divides by the size, so the loop must end as soon as a cut
  // leaves no bytes.
  for (int n = 1 + random() % 8; n > 0 && !bytes.empty(); --n) {
    switch (random() % 5) {
      case 0: bytes[place()] ^= char(1 << random() % 8); break;
      case 1: bytes[place()] = char(random()); break;
      // The new size is below the old one, so this removes at least one byte and possibly all.
      case 2: bytes.resize(place()); break;
      case 3: bytes.insert(place(), bytes.substr(place(), random() % 64)); break;
      case 4:  // a huge or negative number, which may be the length of a list
        for (size_t i = place(), end = std::min(i + 4, bytes.size()); i < end; ++i)
          bytes[i] = random() % 2 ? '\xff' : '\x7f';
    }
  }
}
// The peak never falls, so the difference of two calls shows only growth beyond the earlier peak,
// even if the memory has been freed since.
static long mostMemory() {  // peak memory usage in kilobytes
  rusage use;
  getrusage(RUSAGE_SELF, &use);
  return use.ru_maxrss;
}
static int fuzz(long count, unsigned seed, const std::vector<std::string>& paths) {
  std::vector<std::string> good;
  for (auto& path : paths) {
    good.push_back(readRoad(path));
    unpack(good.back());  // fills the memory pools before memory is measured
  }
  Log::setMinPrintedLevel(LogLevel(3));  // hide the thousands of warnings about damaged data
  std::mt19937 random(seed);
  long before = mostMemory(), errors = 0;
  for (long i = 0; i < count; ++i) {
    auto& whole = good[random() % good.size()];
    // Damages a copy; the intact bytes are needed again for later rounds and for the comparison
    // below.
    auto bytes = whole;
    damage(bytes, random);
    try {
      // Calls Deserialize directly, because damage can turn a file into one of a later version;
      // the null result for it isn't counted as rejected. Exceptions other than DataError aren't
      // caught here and end the run.
      DataSerializer::Deserialize(bytes, SegmentFactory::Instance());
    } catch (const DataError&) { ++errors; }
    // In rounds 0, 100, 200 and so on, an intact file must still survive reading and writing,
    // which shows whether damaged data left something behind in shared state.
    if (i % 100 == 0 && DataSerializer::Serialize(*unpack(whole), SegmentFactory::Instance()) != whole)
      throw DataError("an intact file is read differently after a damaged one");
  }
  // Whole megabytes, rounded down: growth of 66559 KB counts as 64 and passes, 66560 KB counts as
  // 65 and fails.
  long grown = (mostMemory() - before) / 1024;
  std::printf("%ld files read, %ld rejected, peak memory usage grew by %ld MB\n", count, errors, grown);
#ifndef __SANITIZE_ADDRESS__  // the address sanitizer keeps freed memory for a while
  if (grown > 64) throw DataError("reading damaged files takes too much memory");
#endif
  return 0;
}

// Catches the error of each file, so that one bad file doesn't keep the others from being checked.
static bool passes(const std::string& path) {
  try {
    check(path);
    return true;
  } catch (const std::exception& e) {
    std::fprintf(stderr, "%s: %s\n", path.c_str(), e.what());
    return false;
  }
}

// Returns the exit code: 0 for success, 1 for failure, 2 for wrong usage.
static int run(const std::vector<std::string>& arguments) {
  auto count = arguments.size();
  auto command = count ? arguments[0] : "";
  if (command == "pack" && count == 3) return !Files::write(arguments[2], pack(readFile(arguments[1])));
  if (command == "text" && count == 2) return std::fputs(print(readFile(arguments[1])).c_str(), stdout) < 0;
  if (command == "base64" && count == 2) return std::puts(engine::toBase64(readRoad(arguments[1])).c_str()) < 0;
  // Needs at least one file, because fuzz picks its files modulo their number.
  if (command == "fuzz" && count > 3)
    return fuzz(std::atol(arguments[1].c_str()), std::atoi(arguments[2].c_str()),
                {arguments.begin() + 3, arguments.end()});
  // A known command with the wrong number of arguments also ends up here and gets the usage text.
  if (command != "check" || count < 2) return std::fputs(usage, stderr), 2;
  // Compares the files that passed with the files given: if two of three pass, 2 < 3 makes the
  // exit code 1.
  return std::count_if(arguments.begin() + 1, arguments.end(), passes) < std::ptrdiff_t(count) - 1;
}

// Errors of all commands but `check` arrive here as exceptions; `check` reports its own for each
// file.
int main(int count, char** words) {
  try {
    return run({words + 1, words + count});
  } catch (const std::exception& e) {
    std::fprintf(stderr, "%s: %s\n", count > 2 ? words[2] : "roadpack", e.what());
    return 1;
  }
}
