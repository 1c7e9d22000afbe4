/*
 * Checks the order in which a map sequence hands out road pieces. Tests fill lists of entries,
 * each list with a scene ID, and `play` draws pieces until the sequence ends or a limit is
 * reached. A group entry expands into several pieces, so the sequence remembers its place both in
 * the list and within the group. That state lasts between calls, which is why tests reset it
 * before playing again.
 */
#include <gtest/gtest.h>

#include "game/road/maps/MapRandom.h"

namespace game {

struct MapSequence : testing::Test {
  Ref<MapRandom> maps = SceneObject::create("Maps")->add<MapRandom>();
  ~MapSequence() override { world.clear(); }

  static MapContent entry(MapType type, int mapID, std::string info = {}) {
    MapContent c(type, mapID, 1, 4, 1, 1);
    c.info = std::move(info);
    return c;
  }
  std::vector<std::pair<int, int>> play(int most) {  // returns the map and layout IDs of the next road pieces
    std::vector<std::pair<int, int>> played;
    // The limit lets tests stop in the middle of a group and keeps the loop finite if the sequence
    // never returns null.
    while (most-- > 0) {
      auto next = maps->GetNextMapContent();
      if (!next) break;
      played.emplace_back(next->mapID, next->obstacleID);
    }
    return played;
  }
  using Played = std::vector<std::pair<int, int>>;
};

TEST_F(MapSequence, PlaysGroupsToTheirEndAndStops) {
  maps->mapContentArrList = {{{entry(MapType::打组, 1), entry(MapType::指定, 7)}, 2}};
  EXPECT_EQ(play(10), (Played{{1, 16}, {1, 17}, {7, 1}}));
  EXPECT_FALSE(maps->GetNextMapContent());

  maps->ResetMapRandom();
  maps->mapContentArrList[0].mapContents[0] = entry(MapType::随机组, 1);
  maps->mapPackage = {{"1_16,1_17", ""}, {"2_1,2_2,2_3", ""}};
  // The package is drawn at random, so several rounds are played. Either package may come up, but
  // its pieces must stay together, in order, and be followed by map 7.
  for (int i = 0; i < 20; ++i) {
    maps->ResetMapRandom();
    Played played = play(10);
    EXPECT_TRUE(played == (Played{{1, 16}, {1, 17}, {7, 1}}) || played == (Played{{2, 1}, {2, 2}, {2, 3}, {7, 1}}));
  }
}

TEST_F(MapSequence, UnfinishedGroupDoesntAffectNextOne) {
  maps->mapPackage = {{"1_1,1_2,1_3", ""}, {"2_1,2_2", ""}};
  maps->mapPackageIDsArr = {{"1", ""}};
  for (auto half : {entry(MapType::打组, 1), entry(MapType::随机组, 1)}) {
    maps->mapContentArrList = {{{half, entry(MapType::打组, 2), entry(MapType::指定, 7)}, 1}};
    maps->ResetMapRandom();
    // Group 1 has three pieces, so two draws leave it unfinished. Its leftover piece or its
    // position must not carry over into group 2.
    play(2);
    auto next = maps->GotoNewSceneAndMap(1, 2);
    ASSERT_TRUE(next);
    EXPECT_EQ(next->obstacleID, 1);
    EXPECT_EQ(play(5), (Played{{2, 2}, {7, 1}}));
    maps->ResetMapRandom();
    play(2);
    // Skipping moves on by one entry, not one piece: it lands on the first piece of group 2
    // instead of 1_3.
    next = maps->SkipMap(1);
    ASSERT_TRUE(next);
    EXPECT_EQ(next->obstacleID, 1);
  }
}

TEST_F(MapSequence, LoopsThroughSceneLists) {
  maps->mapContentArrList = {{{entry(MapType::指定, 1)}, 3}, {{}, 4}, {{entry(MapType::分叉路, 2, "0,1")}, 5}};
  maps->useLoop = true;
  // Variables in one declaration are initialized from left to right, so the three draws happen in
  // this order. The empty list of scene 4 is passed over.
  auto first = maps->GetNextMapContent(), fork = maps->GetNextMapContent(), again = maps->GetNextMapContent();
  EXPECT_EQ(first->sceneID, 3);
  EXPECT_EQ(first->speeds, (std::vector<float>{4, 0}));
  EXPECT_EQ(fork->type, MapType::分叉路);
  // A fork takes its layout from the first number in `info`, 0, and not from the entry's own 1.
  EXPECT_EQ(fork->obstacleID, 0);
  EXPECT_EQ(fork->info, "0,1");
  EXPECT_EQ(again->mapID, 1);
  EXPECT_EQ(maps->SceneID, 1);
  EXPECT_EQ(maps->SceneMapId, 1);

  // Scenes and maps are counted from 1, so map 0 gives nothing. Scene 3 means the third list,
  // whose scene ID is 5.
  EXPECT_FALSE(maps->GotoNewSceneAndMap(1, 0));
  EXPECT_EQ(maps->GotoNewSceneAndMap(3, 1)->sceneID, 5);
  maps->mapContentArrList = {{{}, 3}, {{}, 4}};  // the search must end even if all lists are empty
  maps->ResetMapRandom();
  EXPECT_FALSE(maps->GetNextMapContent());
}

TEST_F(MapSequence, SkipsEntriesWithUnknownIds) {
  maps->mapContentArrList = {{{entry(MapType::打组, 9), entry(MapType::随机, 0), entry(MapType::指定, 7)}, 2}};
  EXPECT_EQ(play(10), (Played{{7, 1}}));
}

TEST_F(MapSequence, CountsMapsToPreload) {
  auto other = SceneObject::create("Fork")->add<MapRandom>();
  maps->mapContentArrList = {
      {{entry(MapType::指定, 7), entry(MapType::指定, 7), entry(MapType::指定, 7), entry(MapType::指定, 7),
        entry(MapType::指定, 8), entry(MapType::指定, 9), entry(MapType::指定, 8), entry(MapType::分叉路, 1, "1,5")},
       2}};
  // `other` ends with a fork that leads back to `maps`
  other->mapContentArrList = {{{entry(MapType::打组, 1), entry(MapType::分叉路, 1, "0")}, 6}};
  std::map<int, MapRandom::MapDiction> found;
  maps->GetAllMapID(found, {{0, maps}, {1, other}});
  // Results are grouped by scene ID, then map ID. Map 7 comes four times in a row but counts as 3.
  // Map 8 comes twice with map 9 in between and counts as 1, so separate uses don't add up.
  EXPECT_EQ(found[2][7].num, 3);
  EXPECT_EQ(found[2][8].num, 1);
  EXPECT_EQ(found[6][1].num, 2);
  EXPECT_EQ(maps->GetRoadCount(1), 8);
}

TEST_F(MapSequence, ParsesShortNotation) {
  EXPECT_EQ(MapContent("A:3_15:12.5").obstacleID, 15);
  EXPECT_EQ(MapContent("A:3_15:12.5").speed, 12.5f);
  EXPECT_EQ(MapContent("Z:2:9").type, MapType::打组);
  EXPECT_EQ(MapContent("Boss:30").speed, 30);
  MapLib lib("5_2,5_2_7_3,x", "");
  // The malformed `x` still counts as an entry. Indexes start at 0, so entry 1 is 5_2_7_3 and its
  // decoration is the third number.
  EXPECT_EQ(lib.Count(), 3);
  EXPECT_EQ(lib.GetDecorationID(1), 7);
}

}  // namespace game
