#include "game/common/settings/MD5Code.h"
#include "game/common/settings/PlayerUtils.h"
#include "tests/game/common/Fixture.h"

namespace game {

using StoredSettings = Game;

TEST(Scrambler, RestoresAnyTextFromPrintableCharacters) {
  struct {
    std::string text;
    size_t length;
  } cases[] = {
      {"", 0}, {"a", 2}, {"ab", 3}, {"abc", 4}, {"abcd", 6}, {"金币 500", 14}, {std::string("\0\xff\0", 3), 4}};
  for (auto& c : cases) {
    std::string code = MD5Code::Encode(c.text);
    EXPECT_EQ(code.size(), c.length) << c.text;
    EXPECT_EQ(MD5Code::Decode(code), c.text);
    for (char x : code) EXPECT_TRUE(x > ' ' && x < 127);
  }
}

TEST_F(StoredSettings, StoreTypedValuesUnderScrambledKeys) {
  PlayerUtils::Save("count", 7);
  PlayerUtils::Save("speed", 0.1f);
  PlayerUtils::Save("name", "猎人");
  PlayerUtils::Save("empty", "");
  EXPECT_EQ(PlayerUtils::GetInt("count", 0), 7);
  EXPECT_EQ(PlayerUtils::GetFloat("speed", 0), 0.1f);
  EXPECT_EQ(PlayerUtils::GetString("name", ""), "猎人");
  EXPECT_EQ(PlayerUtils::GetString("empty", "other"), "");
  EXPECT_TRUE(PlayerUtils::HasKey("empty"));
  EXPECT_EQ(PlayerUtils::GetInt("empty", 4), 4);
  EXPECT_EQ(PlayerUtils::GetInt("name", 4), 4);
  EXPECT_EQ(PlayerUtils::GetInt("absent", 5), 5);
  EXPECT_EQ(PlayerUtils::GetString("absent", "文字"), "文字");
  EXPECT_FALSE(Settings::has("count"));
}

TEST_F(StoredSettings, RemainReadableAfterClear) {
  auto restart = [&] {
    Settings::close();
    PlayerUtils::imei.clear();
    Settings::open(Files::dataFolder);
  };
  // a new installation, and one whose settings contain a different installation ID
  for (const char* before : {"", "an id of old"}) {
    restart();
    if (*before) Settings::setText("imei", before);
    PlayerUtils::Save("coins", 5);
    std::string id = PlayerUtils::imei;
    Settings::clear();  // must not change the installation ID, which is part of every settings key
    PlayerUtils::Save("coins", 7);
    restart();
    EXPECT_EQ(PlayerUtils::GetInt("coins", 0), 7);
    EXPECT_EQ(PlayerUtils::imei, id);
    EXPECT_EQ(Settings::getText("imei"), id);
  }
}

}  // namespace game
