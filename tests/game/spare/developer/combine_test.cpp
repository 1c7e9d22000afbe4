/*
 * Checks that CombineMapRandom merges several MapRandom plans into one on its own object. The
 * libraries and packages are joined in order, so the IDs that point into them must be shifted by
 * the number of entries from earlier plans.
 */
#include <gtest/gtest.h>

#include "game/road/maps/MapRandom.h"
#include "game/spare/developer/CombineMapRandom.h"

namespace game {

TEST(CombineMapRandom, EntriesKeepTheirLibrariesAndPackages) {
  auto tool = SceneObject::create("Tool")->add<CombineMapRandom>();
  // With no plans to merge, no MapRandom may be added.
  tool->Combine();
  EXPECT_FALSE(tool->get<MapRandom>());
  for (int i = 0; i < 2; ++i) {
    auto plan = SceneObject::create("Plan")->add<MapRandom>();
    plan->mapLib.assign(i == 0 ? 3 : 2, {"1_1", "L" + std::to_string(i)});
    plan->mapPackage.assign(1, {"1_2", "P" + std::to_string(i)});
    MapContentArr scene;
    scene.SceneID = i + 1;
    for (auto type : {MapType::指定, MapType::随机, MapType::打组})
      scene.mapContents.emplace_back(type, 2, 4, 25.f, 7, 8);
    plan->mapContentArrList = {scene};
    tool->mapRandoms.push_back(plan);
  }
  // Running it twice must neither duplicate entries nor shift the IDs again.
  for (int i = 0; i < 2; ++i) tool->Combine();
  auto& merged = *tool->get<MapRandom>();
  EXPECT_EQ(merged.mapLib.size(), 5u);
  EXPECT_EQ(merged.mapPackage[1].info, "P1");
  ASSERT_EQ(merged.mapContentArrList.size(), 2u);
  auto& second = merged.mapContentArrList[1];
  EXPECT_EQ(second.SceneID, 2);
  // All three had ID 2. The first type keeps it, the second skips the first plan's 3 libraries
  // (5), and the third skips its single package (3).
  for (auto [i, id] : {std::pair{0, 2}, {1, 5}, {2, 3}}) EXPECT_EQ(second.mapContents[size_t(i)].mapID, id);
  EXPECT_EQ(second.mapContents[0].decorationID, 1);
  EXPECT_EQ(second.mapContents[0].pathID, 1);
  EXPECT_EQ(second.mapContents[0].obstacleID, 4);
  world.clear();
  world.frame(0);
}

}  // namespace game
