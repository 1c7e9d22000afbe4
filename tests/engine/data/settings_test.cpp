#include "engine/data/Settings.h"

#include <signal.h>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <map>

#include "Support.h"
#include "engine/data/SettingsRows.h"
#include "tests/SimpleDisk.h"

namespace {
using namespace engine;

TEST(Settings, TypedValuesSurviveARestart) {
  TemporaryFolder folder;
  Settings::open(folder.path);
  std::string id = Settings::installationId();
  Settings::setInt("coins", -5);
  Settings::setFloat("volume", 0.1f);
  Settings::setText("名", std::string("a\0b", 3));
  Settings::setInt("gone", 1);
  Settings::flush();
  Settings::remove("gone");
  Settings::close();
  EXPECT_FALSE(Settings::has("coins"));

  Settings::open(folder.path);
  EXPECT_EQ(Settings::keys(), (std::vector<std::string>{"coins", "volume", "名"}));
  EXPECT_EQ(Settings::getInt("coins"), -5);
  EXPECT_EQ(Settings::getFloat("volume"), 0.1f);
  EXPECT_EQ(Settings::getText("名"), std::string("a\0b", 3));
  EXPECT_EQ(Settings::getText("coins", "other"), "other");
  EXPECT_EQ(Settings::getInt("volume", 3), 3);
  Settings::clear();
  Settings::setInt("coins", 2);
  Settings::close();

  Settings::open(folder.path);
  EXPECT_EQ(Settings::keys(), std::vector<std::string>{"coins"});
  EXPECT_EQ(Settings::installationId(), id);
  EXPECT_EQ(id.size(), 32u);
  Settings::close();
  TemporaryFolder other;
  std::filesystem::remove_all(other.path);
  Settings::open(other.path);
  EXPECT_NE(Settings::installationId(), id);
  Settings::close();
}

static void runSql(const std::string& path, const char* text) {
  sqlite3* file = nullptr;
  ASSERT_EQ(sqlite3_open(path.c_str(), &file), SQLITE_OK);
  EXPECT_EQ(sqlite3_exec(file, text, nullptr, nullptr, nullptr), SQLITE_OK);
  sqlite3_close(file);
}

TEST(Settings, WritesSurviveATableWithOtherColumns) {
  for (auto [shape, isReadable] : {std::pair{"(name TEXT, number INT)", false},
                                   {"(key TEXT, value)", true},
                                   {"(key TEXT PRIMARY KEY, value, owner TEXT NOT NULL DEFAULT 'x')", true},
                                   {"(key TEXT PRIMARY KEY, value INT CHECK (value < 5))", true}}) {
    SCOPED_TRACE(shape);
    TemporaryFolder folder;
    std::string path = folder.path + "/settings.db";
    runSql(path, ("CREATE TABLE settings " + std::string(shape)).c_str());
    runSql(path, isReadable ? "INSERT INTO settings (key, value) VALUES ('coins', 3)"
                            : "INSERT INTO settings VALUES ('coins', 3)");
    Errors errors;
    for (int expected : {isReadable ? 3 : 0, 7, 8}) {
      Settings::open(folder.path);
      EXPECT_EQ(Settings::getInt("coins"), expected);
      Settings::setInt("coins", expected < 7 ? 7 : 8);
      Settings::close();
    }
    EXPECT_EQ(errors.lines.size(), 1u);
  }
}

TEST(Settings, ADamagedFileIsMovedAside) {
  TemporaryFolder folder;
  Files::write(folder.path + "/settings.db", std::string(5000, 'x'));
  Errors errors;
  Settings::open(folder.path);
  EXPECT_EQ(errors.lines.size(), 1u);
  Settings::setInt("a", 1);
  Settings::close();
  std::string path = folder.path + "/settings.db";
  EXPECT_TRUE(Files::exists(path + ".damaged"));
  Files::move(path, path + ".new");  // as if the program had been killed before it renamed the new file
  Files::write(path, "xyz");
  Settings::open(folder.path);
  EXPECT_EQ(Settings::getInt("a"), 1);
  Settings::close();
}

// Fills many pages of the database with strings of various lengths and some numbers. The numbers and the last third of
// the strings are only in the write-ahead log.
static std::map<std::string, std::string> fill(const std::string& folder) {
  std::map<std::string, std::string> all;
  Settings::open(folder);
  for (int i = 0; i < 300; ++i) {
    std::string key = "key" + std::to_string(i * 7919 % 1000);
    Settings::setText(key, all[key] = std::string(size_t(i % 50 ? i : 9000), char('a' + i % 26)));
    if (i == 200) Settings::flush();
  }
  for (int i : {0, 1, -5, 300, -70000, INT32_MAX}) Settings::setInt("whole" + std::to_string(i), i);
  Settings::setFloat("real", 0.1f);
  Settings::flush();
  return all;
}
static int missing(const std::map<std::string, std::string>& all) {
  int count = 0;
  for (auto& [key, text] : all) count += Settings::getText(key) != text;
  for (int i : {0, 1, -5, 300, -70000, INT32_MAX}) count += Settings::getInt("whole" + std::to_string(i), 7) != i;
  return count + (Settings::getFloat("real") != 0.1f);
}

TEST(Settings, ADamagedPageLosesOnlyItsOwnRows) {
  TemporaryFolder folder;
  std::string copy = folder.path + "/copy";
  auto all = fill(folder.path);
  std::string path = copy + "/settings.db", log = Files::read(folder.path + "/settings.db-wal").value_or("");
  ASSERT_GT(log.size(), 4096u);
  for (bool isClosed : {false, true}) {  // after a crash, and after a normal exit
    if (isClosed) Settings::open(folder.path), Settings::close(), log.clear();
    std::string whole = Files::read(folder.path + "/settings.db").value_or("");
    Errors errors;
    int lost = 0;
    for (size_t at = 0; at < whole.size(); at += 4096) {
      SCOPED_TRACE(at);
      std::string damaged = whole;
      damaged.replace(at, 300, 300, char(0xff));
      Files::write(path, damaged);
      log.empty() ? void(Files::remove(path + "-wal")) : void(Files::write(path + "-wal", log));
      Files::remove(path + "-shm");
      Settings::open(copy);
      int now = missing(all);
      EXPECT_LT(now, 60);
      EXPECT_TRUE(at > 0 || now == 0) << "no value may depend on the first page";
      lost += now;
      Settings::setInt("later", 1);
      Settings::close();
      Settings::open(copy);
      EXPECT_EQ(missing(all), now);
      EXPECT_EQ(Settings::getInt("later"), 1);
      Settings::close();
    }
    // `lost` also counts the 7 numbers, and counts each of the 6 long strings once for each of its 3 pages.
    constexpr int besides = 7 + 6 * 2;
    EXPECT_LE(lost, int(all.size()) + besides) << "every page must contain different values";
  }
}

TEST(Settings, SurviveTheLossOfAnEarlierLog) {
  TemporaryFolder folder;
  Settings::open(folder.path);
  for (int coins : {1, 2}) {
    Settings::setInt("coins", coins);
    Settings::flush();
  }
  Settings::mergeLog();
  EXPECT_EQ(recoverRows(Files::read(folder.path + "/settings.db").value_or(""), "")["coins"], SettingsValue(2));
  Settings::close();
}

TEST(Settings, SurviveTheLossOfTheirFolder) {
  for (int i = 0; i < 4; ++i) {
    SCOPED_TRACE(i);
    bool hasAnother = i % 2;  // if true, an earlier copy of the folder is restored while the game runs
    if (i == 2) refuseLocks();
    if (IsSkipped()) return;
    TemporaryFolder folder;
    std::string data = folder.path + "/data", copy = folder.path + "/copy";
    Settings::open(data);
    for (int coins : {1, 2, 3, 4}) {
      Settings::setInt("coins" + std::to_string(coins), coins);
      EXPECT_TRUE(Settings::flush());
      if (coins == 2) std::filesystem::copy(data, copy);
      if (coins == 3) std::filesystem::remove_all(data);
      if (coins == 3 && hasAnother) std::filesystem::rename(copy, data);
    }
    Settings::open(data);
    EXPECT_EQ(Settings::keys().size(), 4u);
    Settings::close();
  }
}

TEST(Settings, CanBeReadWhileTheFileIsLocked) {
  TemporaryFolder folder;
  auto all = fill(folder.path);
  Settings::close();
  sqlite3* other = nullptr;
  ASSERT_EQ(sqlite3_open((folder.path + "/settings.db").c_str(), &other), SQLITE_OK);
  for (auto* text : {"PRAGMA locking_mode = EXCLUSIVE", "BEGIN IMMEDIATE"})
    ASSERT_EQ(sqlite3_exec(other, text, nullptr, nullptr, nullptr), SQLITE_OK);
  Errors errors;
  Settings::open(folder.path);
  EXPECT_EQ(missing(all), 0);
  Settings::setInt("whole1", 8);
  EXPECT_FALSE(Settings::flush());
  EXPECT_TRUE(Settings::hasFlushFailed());
  sqlite3_close(other);
  EXPECT_TRUE(Settings::flush());
  EXPECT_FALSE(Settings::hasFlushFailed());
  Settings::open(folder.path);
  EXPECT_EQ(Settings::getInt("whole1"), 8);
  Settings::setInt("whole1", 1);
  EXPECT_EQ(missing(all), 0);
  Settings::close();
}

struct SimpleDisks : testing::TestWithParam<void (*)()> {};
INSTANTIATE_TEST_SUITE_P(Without, SimpleDisks, testing::Values(refuseLocks, refuseSharedMemory));

TEST_P(SimpleDisks, KeepOldAndNewValues) {
  TemporaryFolder folder;
  std::string data = folder.path + "/data", crashed = folder.path + "/crashed";
  auto all = fill(data);
  std::filesystem::copy(data, crashed);  // includes the write-ahead log, as if the program had been killed
  Settings::close();
  GetParam()();
  if (IsSkipped()) return;
  for (auto& from : {data, crashed}) {
    SCOPED_TRACE(from);
    Errors errors;
    Settings::open(from);
    EXPECT_EQ(missing(all), 0);
    for (int coins : {1, 2}) {
      Settings::setInt("coins", coins);
      EXPECT_TRUE(Settings::flush());
    }
    std::string copy = from + " again";
    std::filesystem::copy(from, copy);
    Settings::open(copy);
    EXPECT_EQ(Settings::getInt("coins"), 2);
    EXPECT_EQ(missing(all), 0);
    Settings::close();
    EXPECT_EQ(errors.lines, std::vector<std::string>());
  }
}

TEST(Settings, UnreadableValuesAreNotOverwritten) {
  TemporaryFolder folder;
  Settings::open(folder.path);
  Settings::setInt("coins", 5000);
  Settings::close();
  Errors errors;
  rlimit before;
  getrlimit(RLIMIT_NOFILE, &before);
  rlimit none{0, before.rlim_max};
  setrlimit(RLIMIT_NOFILE, &none);
  Settings::open(folder.path);
  setrlimit(RLIMIT_NOFILE, &before);
  EXPECT_FALSE(Settings::has("coins"));
  Settings::setInt("coins", 10);
  EXPECT_FALSE(Settings::flush()) << "must fail, so that players don't pay for something that can't be saved";
  Settings::open(folder.path);
  EXPECT_EQ(Settings::getInt("coins"), 5000);
  Settings::close();
}

TEST(Settings, WritingIsRetriedAfterTheDiskWasFull) {
  TemporaryFolder folder;
  Settings::open(folder.path);
  Settings::setInt("coins", 4);
  EXPECT_TRUE(Settings::flush());
  Errors errors;
  rlimit before;
  getrlimit(RLIMIT_FSIZE, &before);
  auto heard = signal(SIGXFSZ, SIG_IGN);
  rlimit none{0, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &none);
  Settings::setInt("coins", 5);
  EXPECT_FALSE(Settings::flush());
  EXPECT_EQ(errors.lines.size(), 1u);
  setrlimit(RLIMIT_FSIZE, &before);
  signal(SIGXFSZ, heard);
  Settings::close();
  Settings::open(folder.path);
  EXPECT_EQ(Settings::getInt("coins"), 5);
  Settings::close();
}

// A process writes 10,000 values in groups of ten and flushes after each group. It is killed before it finishes.
TEST(Settings, FlushedValuesSurviveAKilledProcess) {
  constexpr int flushes = 1000, together = 10;
  for (int killAfter : {1, 400}) {
    TemporaryFolder folder;
    int flushed[2];
    ASSERT_EQ(pipe(flushed), 0);
    pid_t child = fork();
    if (!child) {
      Settings::open(folder.path);
      for (int i = 1; i <= flushes; ++i) {
        for (int k = 0; k < together; ++k)
          Settings::setText("key" + std::to_string(k), std::string(size_t(1 + i % 3000), char('a' + i % 26)));
        Settings::flush();
        if (write(flushed[1], &i, sizeof i) != sizeof i) _exit(1);
      }
      pause();
    }
    close(flushed[1]);
    int last = 0, next;
    while (last < killAfter && read(flushed[0], &next, sizeof next) == sizeof next) last = next;
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    while (read(flushed[0], &next, sizeof next) == sizeof next) last = next;
    close(flushed[0]);

    Settings::open(folder.path);
    std::string first = Settings::getText("key0");
    int count = int(first.size()) - 1;
    EXPECT_GE(last, killAfter);
    EXPECT_LT(last, flushes);
    EXPECT_TRUE(count == last || count == last + 1) << count << " after " << last;
    EXPECT_EQ(first, std::string(size_t(1 + count), char('a' + count % 26)));
    for (int k = 1; k < together; ++k) EXPECT_EQ(Settings::getText("key" + std::to_string(k)), first);
    Settings::close();
  }
}

}  // namespace
