#include "engine/data/Settings.h"

#include <signal.h>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>

#include "Support.h"

namespace {
using namespace engine;

TEST(Settings, TypedValuesOutliveTheProgram) {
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

TEST(Settings, ATableOfAnotherShapeTakesNoWriteAway) {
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

TEST(Settings, ADamagedFileIsPutAside) {
  TemporaryFolder folder;
  Files::write(folder.path + "/settings.db", std::string(5000, 'x'));
  Errors errors;
  Settings::open(folder.path);
  EXPECT_EQ(errors.lines.size(), 1u);
  Settings::setInt("a", 1);
  Settings::close();
  EXPECT_TRUE(Files::exists(folder.path + "/settings.db.damaged"));
  Settings::open(folder.path);
  EXPECT_EQ(Settings::getInt("a"), 1);
  Settings::close();
}

TEST(Settings, WhatAFullDiskRefusesIsWrittenLater) {
  TemporaryFolder folder;
  Settings::open(folder.path);
  Errors errors;
  rlimit before;
  getrlimit(RLIMIT_FSIZE, &before);
  auto heard = signal(SIGXFSZ, SIG_IGN);
  rlimit none{0, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &none);
  Settings::setInt("coins", 5);
  Settings::flush();
  EXPECT_EQ(errors.lines.size(), 1u);
  setrlimit(RLIMIT_FSIZE, &before);
  signal(SIGXFSZ, heard);
  Settings::close();
  Settings::open(folder.path);
  EXPECT_EQ(Settings::getInt("coins"), 5);
  Settings::close();
}

// A process makes 10,000 writes, ten a flush that belong together, and is killed on the way.
TEST(Settings, WhatWasFlushedOutlivesAKill) {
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
