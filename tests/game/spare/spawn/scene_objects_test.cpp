/*
 * Tests saving and reloading the objects of a level, and objects that exist only at certain
 * quality levels. Saved objects are rebuilt from template files by name, while their position and
 * active state come from the saved data.
 */
#include "engine/platform/Device.h"
#include "game/spare/spawn/EnableByQualityLevel.h"
#include "game/spare/spawn/SceneObjectManager.h"
#include "tests/game/spawn/pieces/Segments.h"

namespace game {

TEST(SceneObjects, AreRestoredAsSaved) {
  RoadFiles files;
  for (std::string name : {"Crate", "Barrel"})
    Files::write(files.folder + "/Scenes/Objects/" + name + ".xml", "<object name=\"" + name + "\"/>");
  auto manager = SceneObject::create("Level")->add<SceneObjectManager>();
  auto root = manager->sceneObjRoot = SceneObject::create("Objects");
  for (auto name : {"Crate", "Barrel", "Lost", "Crate"}) SceneObject::create(name, root);
  root->child(1)->setActive(false);
  root->child(3)->setLocalPosition({1, 2, 3});
  manager->SaveLevelObjectsInfo();
  auto old = root->child(0);
  manager->LoadObjects();
  world.frame(0.02);
  EXPECT_FALSE(old);
  // The entry without a template is skipped, so the second crate moves from index 3 to index 2.
  ASSERT_EQ(root->childCount(), 3);  // "Lost" has no template
  EXPECT_FALSE(root->child(1)->isSelfActive());
  EXPECT_EQ(root->child(2)->name, "Crate");
  EXPECT_EQ(root->child(2)->localPosition(), (Vec3{1, 2, 3}));
  world.clear();
}

TEST(SceneObjects, DependOnQualityLevel) {
  auto object = SceneObject::create("Grass");
  object->add<EnableByQualityLevel>()->enableLevels = {true, false, true};
  // The level is an index into the list. Level 3 lies past its end and counts as disabled.
  for (auto [level, stays] : {std::pair{0, true}, {1, false}, {2, true}, {1, false}, {3, false}}) {
    // The quality is looked at on activation, so the object is switched off and on for each level.
    object->setActive(false);
    Device::quality = level;
    object->setActive(true);
    EXPECT_EQ(object->isActive(), stays) << level;
  }
  Device::quality = 0;
  world.clear();
}

}  // namespace game
