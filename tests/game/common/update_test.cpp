/*
 * Runs the config update manager against a local file server and checks which content the game
 * then reads. A typical test publishes a list with `offer()`, puts files on the server, calls
 * `run()` as one program start, and then compares table contents, reload callbacks and request
 * counts. Stored files survive from one `run()` to the next within a test, so a second call
 * behaves like a restart. The request counts aren't reset either, so an expected count covers all
 * starts of the test so far.
 */
#include "game/common/config/ConfigUpdateManager.h"
#include "game/common/config/FileUtil.h"
#include "tests/game/common/FileServer.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct ConfigUpdate : Game {
  FileServer server;
  // Names of the tables whose reload callback ran, joined in call order: "ab" means "a", then "b".
  // `run()` clears it, so afterwards it tells what was reloaded during that start.
  std::string reloaded;
  // Also part of the list's file name. The tests spell out "updateConfig12", so those strings must
  // change together with this number.
  static constexpr int version = 12;

  void SetUp() override {
    Game::SetUp();
    GameDataManager::setVal(G_DataType::CONFIG_VERSION, version);
    GameDataManager::setVal(G_DataType::GAME_APP_ID, 7);
    for (std::string table : {"a", "b", "c"}) {
      writeContent("data/" + table + ".xml", text("built in"));
      UpdateInfo info;
      // The callback makes these three tables replaceable while the program runs. A table loaded
      // without one, such as "fixed" in a later test, gets its new content at the next start.
      FileUtil::loadConfig(table, info, [this](const std::string& name) { reloaded += name; });
    }
  }
  static std::string text(const std::string& url) { return "<UpdateInfo><url>" + url + "</url></UpdateInfo>"; }
  static std::string tableNow(const std::string& name) {
    UpdateInfo info;
    FileUtil::loadConfig(name, info);
    return info.url;
  }
  // The address ends with the table's name, so `server.put(name, ...)` provides exactly the file
  // that this item requests.
  UpdateItem item(int id, const std::string& name, int itemVersion = 1, ConfigType type = ConfigType::XML) {
    return {name, id, server.address + name, itemVersion, 0, 0, type};
  }
  // A group has its own number and the ids of its items: {{1, {1, 2}}} ties items 1 and 2
  // together. The path contains the app id 7 and the version 12 from `SetUp()`, so a list for
  // other values would need another path.
  void offer(std::vector<UpdateItem> items, std::vector<UpdeteGroup> groups = {}) {
    UpdateInfo list{"", version, std::move(items), std::move(groups)};
    server.put("r3d/7/updateConfig12.xml", writeXmlOf(list));
  }
  // Goes through a file because the game's own writer produces the XML. The file is overwritten by
  // the next call.
  std::string writeXmlOf(const UpdateInfo& list) {
    FileUtil::writeConfigToPath(folder + "/list.xml", list, false);
    return *Files::read(folder + "/list.xml");
  }
  Ref<ConfigUpdateManager> run() {  // simulates a program start and waits for all requests to finish
    // Removes the previous manager and all other objects but leaves the files on disk, as the end
    // of a program would.
    for (auto& o : world.roots()) destroyNow(o);
    reloaded.clear();
    // Must be set before `Initialize()`, which starts the requests. Together with the app id and
    // the list's name it gives the path used in `offer()`.
    ConfigUpdateManager::UPDATE_FIEL_URL_ROOT = server.address + "r3d/";
    auto manager = make<ConfigUpdateManager>();
    manager->Initialize();
    // Ends after about 40 frames in a row without a new request. Each takes at least 5 ms of real
    // time, so the server has about 0.2 s to answer; a slower answer would end the wait too early.
    for (int quiet = 0, before = 0; quiet < 40; ++quiet) {
      world.frame(0.01);
      ::usleep(5000);
      // `exchange` stores the new count and returns the previous one, so a request since the last
      // frame restarts the countdown.
      if (int now = server.requests; now != std::exchange(before, now)) quiet = 0;
    }
    return manager;
  }
  int asked(const std::string& path) { return server.asked(path); }
};

TEST_F(ConfigUpdate, AppliesFilesOfGroupTogether) {
  // "c" belongs to no group, so it is applied even though the group of "a" and "b" is incomplete
  // in the first run.
  offer({item(1, "a"), item(2, "b"), item(3, "c")}, {{1, {1, 2}}});
  server.put("b", text("new b"));
  server.put("c", text("new c"));
  run();  // "a" doesn't exist on the server
  EXPECT_EQ(tableNow("a") + ", " + tableNow("b") + ", " + tableNow("c"), "built in, built in, new c");
  EXPECT_EQ(reloaded, "c");

  server.put("a", text("new a"));
  auto manager = run();
  EXPECT_EQ(tableNow("a") + ", " + tableNow("b"), "new a, new b");
  EXPECT_EQ(reloaded, "ab");
  EXPECT_EQ(asked("b"), 1);  // "b" had already been downloaded
  // The second start uses the list stored by the first one.
  EXPECT_EQ(asked("r3d/7/updateConfig12.xml"), 1);
  EXPECT_EQ(manager->getCurVersion("_c_v_k_"), version);

  run();
  EXPECT_EQ(reloaded, "");
  // "a" was requested twice, once in vain and once with success; "b" and "c" once each. The third
  // start adds nothing.
  EXPECT_EQ(asked("a") + asked("b") + asked("c"), 4);
}

TEST_F(ConfigUpdate, InitializesOnlyOnce) {
  offer({item(1, "a"), item(2, "b")}, {{1, {1, 2}}});
  server.put("a", text("new a"));
  server.put("b", text("new b"));
  auto manager = run();
  manager->Initialize();
  // Gives requests from a wrongly repeated initialization time to reach the server before they are
  // counted.
  for (int i = 0; i < 20; ++i) world.frame(0.01), ::usleep(5000);
  EXPECT_EQ(manager->defaultFileName, "updateConfig12");
  // One request for the list and one for each of the two tables.
  EXPECT_EQ(server.requests, 3);
  run();
  EXPECT_EQ(server.requests, 3) << "nothing must be downloaded again after a restart";
}

TEST_F(ConfigUpdate, IsCompletedOnNextStartAfterKill) {
  offer({item(1, "a"), item(2, "b")}, {{1, {1, 2}}});
  server.put("a", text("new a"));
  server.put("b", text("new b"));
  run();
  auto file = [](const char* name) { return PathConfig::getFilePath(ConfigType::XML, name, true); };
  // as if the program had been killed after replacing "a" but before replacing "b"
  Files::move(file("b"), PathConfig::getTmpFilePath(ConfigType::XML, "b"));
  clearWorld();
  reloaded.clear();
  // Without `Initialize()`: creating the manager must be enough to finish the interrupted
  // replacement.
  make<ConfigUpdateManager>();
  EXPECT_EQ(tableNow("a") + ", " + tableNow("b"), "new a, new b")
      << "must be completed before any request to the server";
  EXPECT_EQ(reloaded, "b") << "services may have loaded the old table already";
}

TEST_F(ConfigUpdate, WaitsForRestartIfTableCantBeReloaded) {
  writeContent("data/fixed.xml", text("built in"));
  // More than a check: this loads "fixed" without a callback, so from here on the running program
  // holds a table that can't be reloaded. "a" must then wait too, because it is in the same group.
  EXPECT_EQ(tableNow("fixed"), "built in");
  offer({item(1, "a"), item(2, "fixed")}, {{1, {1, 2}}});
  server.put("a", text("new a"));
  server.put("fixed", text("new"));
  run();
  EXPECT_EQ(tableNow("a") + ", " + tableNow("fixed"), "built in, built in");
  EXPECT_EQ(reloaded, "");
  // At this start nobody has loaded "fixed" yet, so the files downloaded before can be applied.
  // The three requests counted below all come from the first start.
  run();
  EXPECT_EQ(tableNow("a") + ", " + tableNow("fixed"), "new a, new");
  EXPECT_EQ(server.requests, 3);
}

TEST_F(ConfigUpdate, RejectsGroupWithEmptyOrDamagedTable) {
  std::vector<UpdateItem> rows;
  // The built-in table has one row, so a download without rows would lose data.
  writeContent("data/rows.xml", "<ArrayOfUpdateItem><UpdateItem/></ArrayOfUpdateItem>");
  // The first text is well-formed but has no rows, the second isn't a complete XML document.
  for (std::string bad : {"<ArrayOfUpdateItem></ArrayOfUpdateItem>", "<html>"}) {
    // Drops the list and tables stored by the previous round, so that this round downloads them
    // again.
    std::filesystem::remove_all(Files::dataFolder + "/XML");
    // With a callback "rows" could be replaced at once. An unchanged "a" is therefore due to the
    // bad content and not to waiting for a restart.
    FileUtil::loadConfig("rows", rows, [](const std::string&) {});
    offer({item(1, "a"), item(2, "rows")}, {{1, {1, 2}}});
    server.put("a", text("new a"));
    server.put("rows", bad);
    run();
    EXPECT_EQ(tableNow("a"), "built in") << bad;
  }
}

TEST_F(ConfigUpdate, RequiresHttpsIfServerUsesIt) {
  UpdateInfo list{"", version, {item(1, "a")}, {}};
  // Stores the list directly, so the outcome depends on the download of "a" alone and not on
  // fetching a list.
  FileUtil::writeConfigToFile("updateConfig12", list, true);
  server.put("a", text("new a"));
  // Upper case, so the check of the scheme must not depend on case.
  Settings::setText("config_server", "HTTPS://127.0.0.1:1/r3d/");
  run();
  EXPECT_EQ(asked("a"), 0);
  Settings::remove("config_server");  // the test's own server doesn't use HTTPS
  run();
  EXPECT_EQ(tableNow("a"), "new a");
}

TEST_F(ConfigUpdate, KeepsOldFileUntilNewOneIsApplied) {
  offer({item(1, "a")});
  server.put("a", text("first"));
  run();
  EXPECT_EQ(tableNow("a"), "first");
  UpdateInfo stored;
  FileUtil::loadConfig("updateConfig12", stored);
  // Raises "a" to version 2 and ties it to a new table "b". The new "a" is downloaded in the next
  // run, but it must stay aside while "b" can't be fetched.
  stored.items[0].version = 2;
  stored.items.push_back(item(2, "b"));
  stored.groups = {{1, {1, 2}}};
  FileUtil::writeConfigToFile("updateConfig12", stored, true);
  server.put("a", text("second"));
  run();  // "b" doesn't exist on the server
  EXPECT_EQ(asked("a"), 2);
  EXPECT_EQ(tableNow("a"), "first");
  server.put("b", text("b"));
  run();
  EXPECT_EQ(tableNow("a"), "second");
}

TEST_F(ConfigUpdate, RejectsPathsOutsideItsFolders) {
  Files::write(folder + "/data/victim.xml", "precious");
  Files::write(folder + "/victim.xml", "precious");
  auto plain = item(4, "settings.db", 1, ConfigType::NONE);
  UpdateItem bad[] = {item(1, "../victim"), item(2, "../../victim"), item(3, ""), plain};
  for (auto& b : bad) {
    // All four items share one address, so a single count of requests for "evil" covers them.
    b.url = server.address + "evil";
    // Lower than the offered version 1, so the items look outdated and can't be skipped merely for
    // being up to date.
    b.localVer = -1;
  }
  server.put("evil", text("evil"));
  server.put("c", text("new c"));
  offer({bad[0], bad[1], bad[2], bad[3], item(5, "c")});
  // First the list comes from the server, then the same items come from a stored list; both ways
  // must reject them.
  run();
  // a stored list that has been tampered with
  UpdateInfo stored{"", version, {bad[0], bad[1], bad[2], bad[3], item(5, "c")}, {}};
  FileUtil::writeConfigToFile("updateConfig12", stored, false);
  run();
  EXPECT_EQ(asked("evil"), 0);
  EXPECT_EQ(Files::read(folder + "/data/victim.xml"), "precious");
  EXPECT_EQ(Files::read(folder + "/victim.xml"), "precious");
  // An item of type NONE names this file, and it must still be there. The valid item "c" in the
  // same list is applied all the same.
  EXPECT_TRUE(Files::exists(folder + "/data/settings.db"));
  EXPECT_EQ(tableNow("c"), "new c");
}

TEST_F(ConfigUpdate, StoresOtherFileTypesUnchanged) {
  // The lengths are needed because both strings contain a zero byte: without them they would end
  // after 4 and 3 bytes.
  std::string image("\x89PNG\0\1\2", 7), bundle("vkb\0\xff", 5);
  offer({item(1, "icon", 1, ConfigType::IMAGE), item(2, "pet", 1, ConfigType::PREFAB),
         item(3, "notes.txt", 1, ConfigType::TEXT)});
  server.put("icon", image);
  server.put("pet", bundle);
  server.put("notes.txt", "hello");
  run();
  // Another start must neither change the files nor download them again, hence three requests in
  // total.
  run();
  EXPECT_EQ(Files::read(PathConfig::getFilePath(ConfigType::IMAGE, "icon", true)), image);
  EXPECT_EQ(Files::read(PathConfig::getFilePath(ConfigType::PREFAB, "pet", true)), bundle);
  EXPECT_EQ(Files::read(PathConfig::getFilePath(ConfigType::TEXT, "notes.txt", true)), "hello");
  EXPECT_EQ(asked("icon") + asked("pet") + asked("notes.txt"), 3);
}

TEST_F(ConfigUpdate, UsesBuiltInFileIfNewer) {
  offer({item(1, "a", 2), item(2, "b", 2), item(3, "c", 2)}, {{1, {1, 2, 3}}});
  for (std::string table : {"a", "b", "c"}) server.put(table, text("new " + table));
  run();
  EXPECT_EQ(tableNow("a"), "new a");
  // Compared with the downloaded version 2, "a" is equal, "b" is newer and "c" is older. The
  // built-in file wins on a tie, so "a" and "b" switch back while "c" keeps its download, although
  // all three were in one group.
  UpdateInfo builtIn{"", version, {item(1, "a", 2), item(2, "b", 3), item(3, "c", 1)}, {}};
  writeContent("data/updateConfig12.xml", writeXmlOf(builtIn));
  clearWorld();
  reloaded.clear();
  make<ConfigUpdateManager>();
  EXPECT_EQ(reloaded, "ab");
  std::string now = tableNow("a") + ", " + tableNow("b") + ", " + tableNow("c");
  EXPECT_EQ(now, "built in, built in, new c") << "must be chosen before any request to the server";
  run();
  // The switch back to built-in files must not cause new downloads.
  EXPECT_EQ(asked("a") + asked("b") + asked("c"), 3);
}

TEST_F(ConfigUpdate, DownloadsAgainAfterSwitchingLists) {
  server.put("a", text("first"));
  offer({item(1, "a")});
  run();
  server.put("r3d/7/updateConfig13.xml", writeXmlOf({"", 13, {item(1, "a", 2)}, {}}));
  // The version of "a" goes from 1 to 2 and back to 1, so a download must follow even when the
  // number falls. The text on the server changes each time and shows which download is in use.
  for (int list : {13, version}) {
    GameDataManager::setVal(G_DataType::CONFIG_VERSION, list);
    server.put("a", text(std::to_string(list)));
    run();
    EXPECT_EQ(tableNow("a"), std::to_string(list));
  }
}

TEST_F(ConfigUpdate, KeepsOldTablesWithoutServer) {
  // No list has been put on the server, so its request fails and the version stays 0.
  auto manager = run();
  EXPECT_EQ(asked("r3d/7/updateConfig12.xml"), 1);
  EXPECT_EQ(tableNow("a"), "built in");
  EXPECT_EQ(manager->getCurVersion("_c_v_k_"), 0);
  // An answer that isn't a list must be treated like no answer.
  server.put("r3d/7/updateConfig12.xml", "<html>");
  run();
  EXPECT_EQ(tableNow("a"), "built in");
}

}  // namespace game
