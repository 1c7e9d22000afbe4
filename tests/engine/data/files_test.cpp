#include "Support.h"
#include "engine/data/Base64.h"

namespace {
using namespace engine;

TEST(Files, WritingReplacesTheWholeFileAndLeavesNoTemporaryFiles) {
  TemporaryFolder folder;
  std::string path = folder.path + "/new/deep/file.txt", bytes("a\0b\n", 4);
  ASSERT_TRUE(Files::write(path, "long old text"));
  ASSERT_TRUE(Files::write(path, bytes));
  EXPECT_EQ(Files::read(path), bytes);
  EXPECT_EQ(Files::list(folder.path + "/new/deep"), std::vector<std::string>{"file.txt"});
  ASSERT_TRUE(Files::write(path + "2", "other"));
  ASSERT_TRUE(Files::move(path, path + "2"));
  EXPECT_FALSE(Files::exists(path));
  EXPECT_EQ(Files::read(path + "2"), bytes);
  EXPECT_TRUE(Files::remove(path + "2"));
  EXPECT_FALSE(Files::read(path + "2"));
}

TEST(Files, FailuresAreReportedAndKeepTheOldFile) {
  TemporaryFolder folder;
  Errors errors;
  std::filesystem::create_directories(folder.path + "/taken/full");
  EXPECT_FALSE(Files::write(folder.path + "/taken", "x"));  // there is a folder with this name
  ASSERT_TRUE(Files::write(folder.path + "/plain", "x"));
  EXPECT_FALSE(Files::write(folder.path + "/plain/below", "y"));  // the parent is a file
  EXPECT_FALSE(Files::move(folder.path + "/missing", folder.path + "/plain"));
  EXPECT_EQ(errors.lines.size(), 3u);
  EXPECT_EQ(Files::read(folder.path + "/plain"), "x");
  EXPECT_EQ(Files::list(folder.path), std::vector<std::string>{"plain"});
  EXPECT_FALSE(Files::read(folder.path));
}

TEST(Files, WritingDoesntFollowLinks) {
  TemporaryFolder folder;
  std::string precious = folder.path + "/precious", path = folder.path + "/file";
  ASSERT_TRUE(Files::write(precious, "old"));
  std::filesystem::create_symlink(precious, path + ".~new");
  EXPECT_TRUE(Files::write(path, "x"));
  EXPECT_TRUE(Files::append(path, "y"));
  EXPECT_EQ(Files::read(path), "xy");
  std::filesystem::create_symlink(precious, folder.path + "/log");
  EXPECT_FALSE(Files::append(folder.path + "/log", "y"));
  EXPECT_EQ(Files::read(precious), "old");
}

TEST(Resources, NamesNeverLeaveTheContent) {
  TemporaryFolder folder;
  std::string before = std::exchange(Files::contentFolder, folder.path + "/content");
  Files::write(folder.path + "/secret.txt", "secret");
  Files::write(folder.path + "/content/data/items.txt", "items");
  Files::write(folder.path + "/content/data/road.bytes", "road");
  EXPECT_EQ(Resources::text("data/items"), "items");
  EXPECT_EQ(Resources::bytes("data/items.txt"), "items");
  EXPECT_EQ(Resources::file("data/road"), folder.path + "/content/data/road.bytes");
  EXPECT_EQ(Resources::list("data"), (std::vector<std::string>{"data/items", "data/road"}));
  for (auto path : {"../secret", "data/../../secret", "", "data//items", "data", "/data/items"}) {
    EXPECT_FALSE(Resources::text(path)) << path;
    EXPECT_EQ(Resources::file(path), "") << path;
  }
  for (auto name : {"", ".", "..", "a/b", "a\\b"}) EXPECT_FALSE(Files::isSafeName(name)) << name;
  EXPECT_FALSE(Files::isSafeName(std::string_view("a\0b", 3)));
  EXPECT_TRUE(Files::isSafeName("金币..xml"));
  Files::contentFolder = before;
}

TEST(Base64, EncodesAndDecodes) {
  const std::pair<std::string, std::string> cases[] = {
      {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {std::string("\0\xff\xfe", 3), "AP/+"}};
  for (auto& [bytes, text] : cases) {
    EXPECT_EQ(toBase64(bytes), text);
    EXPECT_EQ(fromBase64(text), bytes);
  }
  EXPECT_EQ(fromBase64("Zm9v\r\n Zg=="), "foof");
  for (auto text : {"Z", "Zg", "Zg=", "Z===", "Zg==Zg==", "=Zg=", "Zm9*", "Zg=v", "===="})
    EXPECT_FALSE(fromBase64(text)) << text;
}

TEST(ADataFolder, CanBeUsedByOnlyOneGame) {
  TemporaryFolder folder;
  Files::dataFolder = folder.path + "/new";
  EXPECT_TRUE(Files::lockDataFolder(true));
  EXPECT_FALSE(Files::lockDataFolder(false));
  Files::unlockDataFolder();
  EXPECT_TRUE(Files::lockDataFolder(false));
  Files::dataFolder = "/dev/null";
  EXPECT_TRUE(Files::lockDataFolder(true)) << "must succeed, because there are no files to protect";
  Files::dataFolder = "data";
}

}  // namespace
