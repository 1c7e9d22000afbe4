/*
 * Checks props, the pet's cleaners and animated scaling with the hero fixture. Each test triggers
 * an action directly, and those that take time advance the world with `play` to look at the state
 * before and after a step is due.
 */
#include "game/combat/ModelScaler.h"
#include "game/combat/PetModelController.h"
#include "game/combat/Pickups.h"
#include "tests/game/run/player/Hero.h"

namespace game {

using Combat = Hero;

TEST_F(Combat, APropActsOnce) {
  auto magnet = spawn("Spawns/MagnetProp")->get<PropSpawn>();
  magnet->GetProp(player);
  EXPECT_TRUE(character->isMagnet);
  EXPECT_FALSE(magnet->object().isActive());
  // The flag is cleared so that a second effect of the same prop would be noticed.
  character->isMagnet = false;
  magnet->GetProp(player);
  EXPECT_FALSE(character->isMagnet);
  magnet->object().setActive(true);  // as the pools do
  magnet->GetProp(player);
  EXPECT_TRUE(character->isMagnet);
}

TEST_F(Combat, ThePetSendsItsCleanersWhileTheRunGoesOn) {
  auto pet = SceneObject::create("Pet")->add<PetModelController>();
  bool isOver = false;
  auto use = [&](int count) {
    isOver = false;
    pet->PlayPetSkillAni(count, 0.5f, 1, [&] { isOver = true; });
  };
  auto sent = [] {
    auto all = world.roots();
    return std::count_if(all.begin(), all.end(), [](auto& o) { return o->name == "Cleaner(Clone)"; });
  };
  use(3);
  EXPECT_TRUE(isOver);  // it has none to send
  pet->CleanObstaclePrefab = SceneObject::create("Cleaner");
  // The first cleaner leaves at once and the second 0.5 s later. Time spent in the pause below
  // doesn't count.
  use(2);
  EXPECT_EQ(sent(), 1);
  Master::GameState = GameState::Pause;
  play(1);
  EXPECT_EQ(sent(), 1);
  Master::GameState = GameState::Running;
  play(0.6f);
  EXPECT_EQ(sent(), 2);
  EXPECT_FALSE(isOver);
  play(0.5f);
  EXPECT_TRUE(isOver);
}

TEST_F(Combat, AModelGrowsAlongItsCurve) {
  auto thing = SceneObject::create("Model");
  auto curve = Curve::linear(0, 0, 2, 1);
  ModelScaler::instance().ScaleMode(thing, {5, 5, 5}, &curve);
  play(1);
  // The curve rises from 0 to 1 in 2 s, so after 1 s the scale is 1 + (5 - 1) * 0.5 = 3.
  EXPECT_NEAR(thing->localScale().x, 3, 0.2f);
  ModelScaler::instance().ScaleMode(thing, {1, 1, 1});  // takes over from there
  play(1.1f);
  EXPECT_EQ(thing->localScale(), Vec3::one);
  play(1);
  EXPECT_EQ(thing->localScale(), Vec3::one);
}

}  // namespace game
