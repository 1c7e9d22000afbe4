/*
 * Checks how MusicManager finds clips in its text table and when it plays the background music.
 * Most tests write a small table and two clips before they create the manager, the last one uses
 * the game's own table.
 */
#include "engine/sound/AudioSource.h"
#include "game/ui/framework/MusicManager.h"
#include "tests/game/common/Fixture.h"

namespace game {

struct Music : Game {
  Ref<MusicManager> start(std::string table) {
    for (auto* clip : {"a", "b"})
      writeContent("Audios/" + std::string(clip) + ".wav", *Files::read(content + "/Audios/coin.wav"));
    writeContent("Audios/MusicData.txt", table);
    return make<MusicManager>();
  }
};

TEST_F(Music, FindsClipsByKey) {
  // Only `|` separates clips, so "one" has the single clip a and ignores the second colon. An
  // index past the end gives the last clip: 7 gives b. The table also has both kinds of line ends
  // and an empty line, which must not disturb the other keys.
  auto music = start("one:a:b\r\ngroup:a|b\n\nempty:\nblank:|b\n");
  auto a = AudioClip::load("Audios/a"), b = AudioClip::load("Audios/b");
  EXPECT_EQ(music->getAudioClip("one", 5), a);
  EXPECT_EQ(music->getAudioClip("group", 1), b);
  EXPECT_EQ(music->getAudioClip("group", 7), b);
  // An empty name before the `|` is a deliberate silence and isn't logged, unlike a key without
  // any clips.
  EXPECT_FALSE(music->getAudioClip("blank", 0));
  EXPECT_FALSE(hasLogged("MusicData key:"));
  EXPECT_FALSE(music->getAudioClip("empty", 0));
  EXPECT_TRUE(hasLogged("MusicData key:empty index:0"));
}

TEST_F(Music, PlaysTheRunsMusicUnlessSwitchedOff) {
  MusicManager::PlayOneShotGame("one", true, 0);  // without a manager
  auto music = start("游戏内背景音乐:a\n");
  music->isMusic = false;
  music->PlayBGM1();
  EXPECT_FALSE(music->audioGame->isPlaying());
  music->isMusic = true;
  music->PlayBGM1();
  EXPECT_TRUE(music->audioGame->isPlaying());
  EXPECT_EQ(music->audioGame->volume, 0.3f);
  // A single sound must not stop the music that is already playing.
  MusicManager::PlayOneShotGame("游戏内背景音乐", false, 0);
  EXPECT_TRUE(music->audioGame->isPlaying());
}

// Every key that the game plays has a sound.
TEST_F(Music, ComesWithItsTable) {
  Files::contentFolder = content;
  auto music = make<MusicManager>();
  for (std::string key : {"游戏内背景音乐", "受伤音效", "人物跑酷中击打怪物音", "上跳音效", "机甲兵死亡音效",
                          "教学左滑", "教学下滑", "复活音效", "死亡音效", "胜利音效", "失败音效", "超级炸弹音效",
                          "武器技能音效组", "耀晶杖技能音效组", "宠物技能音效组"})
    EXPECT_TRUE(music->getAudioClip(key, 0)) << key;
}

}  // namespace game
