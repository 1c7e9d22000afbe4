// Tests when cutscenes show their effects and when they end.
#include "engine/data/Templates.h"
#include "engine/motion/Animator.h"
#include "game/run/level/LevelCGCtrl.h"
#include "tests/game/common/Fixture.h"

namespace game {
namespace {

struct Scene final : LevelCGCtrl {
  using LevelCGCtrl::CreateNextParticle;
};

TEST_F(Game, CutsceneEndsAfterLastState) {
  auto scene = make<LevelCGCtrl>();
  scene->mainAnim = scene->object().add<Animator>();
  scene->mainAnim->graph = StateGraph::read(R"(<StateGraph><layer name="Base">
    <state name="Show"> <way to="Bow" exit="1"/> </state> <state name="Bow" tag="End"/> </layer></StateGraph>)");
  auto part = SceneObject::create("Part");
  part->setActive(false);
  scene->objects = {nullptr, part};
  int ends = 0;
  scene->Play([&] { ++ends; });
  EXPECT_TRUE(part->isActive());
  for (int i = 0; i < 19; ++i) world.frame(0.1);
  EXPECT_EQ(ends, 0);
  for (int i = 0; i < 10; ++i) world.frame(0.1);
  EXPECT_EQ(ends, 1);
}

TEST_F(Game, CutsceneCreatesOneEffectPerFrameInOrder) {
  auto place = SceneObject::create("Place");
  place->setPosition({1, 2, 3});
  auto effect = readTree(R"(<object name="Effect"/>)", "an effect");
  std::vector<LevelCGCtrl::VRNParticleConfig> steps{{effect, place, 0.5f, true}, {effect, place, 0.5f, false}};
  int next = 0;
  EXPECT_TRUE(Scene::CreateNextParticle(steps, next, 0.5f));
  EXPECT_EQ(next, 0);
  EXPECT_TRUE(Scene::CreateNextParticle(steps, next, 0.6f));
  EXPECT_EQ(next, 1);
  ASSERT_EQ(place->childCount(), 1);
  EXPECT_EQ(place->child(0)->position(), place->position());
  EXPECT_TRUE(Scene::CreateNextParticle(steps, next, 0.6f));
  EXPECT_FALSE(Scene::CreateNextParticle(steps, next, 0.6f));
  EXPECT_EQ(place->childCount(), 1);
}

}  // namespace
}  // namespace game
