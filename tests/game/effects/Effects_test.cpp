/*
 * Lets simple effect scripts run for given times and checks when objects vanish, appear, grow,
 * scroll or turn. Tests add a script to the fixture's object, set its fields and advance the world
 * with `play()`; a reference that has become false shows that the object was destroyed. Time
 * counts for some scripts only while the game is running, so the constructor sets that state and
 * the destructor resets it together with the world.
 */
#include <gtest/gtest.h>

#include "engine/core/Random.h"
#include "engine/motion/Animator.h"
#include "engine/picture/Renderer.h"
#include "game/effects/CaiHongController.h"
#include "game/effects/Lifetimes.h"
#include "game/effects/ParticleSizes.h"
#include "game/effects/Poses.h"
#include "game/effects/Surfaces.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/run/movement/Master.h"

namespace game {

struct Effects : testing::Test {
  Ref<SceneObject> object = SceneObject::create("Effect");
  Effects() { Master::SetState(GameState::Running); }
  ~Effects() override {
    world.clear();
    world.frame(0);
    Master::SetState(GameState::None);
  }
  // Rounds to whole frames: 0.9 s at 15 frames per second become 14 frames, or 0.93 s. Limits in
  // the tests need room for this.
  static void play(double seconds, int rate = 60) {
    for (int i = 0; i < std::lround(seconds * rate); ++i) world.frame(1.0 / rate);
  }
};

TEST_F(Effects, EndAfterLifetime) {
  auto lifetime = object->add<DestroyObject>();
  lifetime->DisableTime = 2;
  // Ties the lifetime to the running game, so the 5 s of pause below don't count.
  lifetime->isGame = true;
  play(1);
  Master::SetState(GameState::Pause);
  play(5);
  EXPECT_TRUE(object);
  Master::SetState(GameState::Running);
  object->setActive(false);  // reusing it from a pool restarts its lifetime
  object->setActive(true);
  // Without the restart the object would have lived 2.5 s by now, more than its 2 s.
  play(1.5);
  EXPECT_TRUE(object);
  play(0.6);
  EXPECT_FALSE(object);

  object = SceneObject::create("Flash");
  object->add<EffectScript>();
  // The default lifetime lies between the two checks at 1.4 s and 1.6 s.
  play(1.4);
  EXPECT_TRUE(object);
  play(0.2);
  EXPECT_FALSE(object);
}

TEST_F(Effects, AppearAfterDelayEachTime) {
  auto panel = SceneObject::create("Panel");
  object->setParent(panel);
  // Hides the object at once, although it was active before.
  object->add<Delay>();
  for (int rate : {15, 144}) {
    EXPECT_FALSE(object->isActive());
    play(0.9, rate);
    EXPECT_FALSE(object->isActive());
    play(0.2, rate);
    EXPECT_TRUE(object->isActive());
    // Hiding it after it has appeared must last: the delay doesn't begin again by itself.
    object->setActive(false);
    play(2, rate);
    EXPECT_FALSE(object->isActive());
    // Begins a new delay, so the next round finds the object hidden again.
    object->setActive(true);
  }
  object->setActive(true);  // activating it again during the delay shows it at once
  play(1.5);
  EXPECT_TRUE(object->isActive());

  panel->setActive(false);
  panel->setActive(true);
  EXPECT_FALSE(object->isActive());
  panel->setActive(false);  // deactivated again during the delay
  // Longer than the delay, but the time doesn't count while the panel is inactive. The full delay
  // runs again after the panel's return.
  play(2);
  panel->setActive(true);
  EXPECT_FALSE(object->isActive());
  play(1.1);
  EXPECT_TRUE(object->isActive());
}

TEST_F(Effects, ParticlesScaleWithMonster) {
  auto monster = SceneObject::create("Monster"), model = SceneObject::create("Model", monster);
  monster->setActive(false);  // so that `MonsterControl` doesn't start
  monster->add<MonsterControl>()->monsterTrans = model;
  monster->get<MonsterControl>()->setEnabled(false);
  // 0 means that no original scale is known, and the particles stay as they are. With 1, a model
  // scale of 2 doubles size and lifetime: 2 becomes 4 and 3 becomes 6.
  for (float authored : {0.f, 1.f}) {
    auto effect = SceneObject::create("Smoke");
    effect->setActive(false);
    effect->setParent(model);
    auto particles = effect->add<ParticleSystem>();
    particles->startSize = {1, 2};
    particles->startLifetime = {3, 3};
    auto follow = effect->add<ParticleFixScale>();
    follow->oriScaleValue = authored;
    follow->FollowScale = model;
    // Outside the model's hierarchy the effect no longer inherits its scale, so the change must
    // come through `FollowScale`.
    effect->setParent(nullptr);
    effect->setActive(true);
    model->setLocalScale({1, 1, 1});
    play(0.1);
    EXPECT_EQ(particles->startSize.high, 2);
    model->setLocalScale({2, 2, 2});
    play(0.1);
    EXPECT_EQ(particles->startSize.high, authored > 0 ? 4 : 2);
    EXPECT_EQ(particles->startLifetime.low, authored > 0 ? 6 : 3);
    EXPECT_TRUE(effect->isActive());
  }
}

TEST_F(Effects, RainbowAppearsAfterEachActivation) {
  object->setActive(false);
  auto rainbow = SceneObject::create("Rainbow", object);
  object->add<CaiHongController>()->caiHongObj = rainbow;
  Random::seed(3);
  for (int i = 0; i < 3; ++i) {
    object->setActive(true);
    // The delay is random. The rainbow must still be hidden after 9.9 s and must be visible after
    // 15.1 s, whatever was drawn.
    play(9.9);
    EXPECT_FALSE(rainbow->isActive());
    play(5.2);
    EXPECT_TRUE(rainbow->isActive());
    if (i == 1) play(15.1);  // in the other rounds, the object is deactivated while the rainbow is visible
    object->setActive(false);
  }
}

TEST_F(Effects, SurfacesScrollAndFade) {
  auto shown = object->add<MeshRenderer>();
  // Kept to show that the script changes a material of its own: others may use this one too.
  auto shared = shown->material = Material::create("Particles/Blend");
  auto flow = object->add<CadrelMaterial>();
  flow->UVSpeed = {1, 0};
  flow->life = 1;
  play(0.5);
  EXPECT_FLOAT_EQ(shown->material->getColour("_TintColor").a, 0.5f);
  // Speed 1 for 0.5 s gives 0.5; the tolerance is slightly more than one frame of 1/60 s.
  EXPECT_NEAR(shown->material->offset.x, 0.5f, 0.02f);
  EXPECT_EQ(shared->offset.x, 0);  // the shared material doesn't change
  // 1.1 s in total, which exceeds `life`, so the object is gone.
  play(0.6);
  EXPECT_FALSE(object);
}

TEST_F(Effects, RotationKeepsInitialOrientation) {
  object->setLocalEulerAngles({0, 0, 30});
  auto turning = object->add<SimpleRotation>();
  turning->velocity = 2;
  turning->rotationVector = {0, 45, 0};
  turning->mantainOriginalRotation = true;
  play(0.5, 15);
  // Velocity 2 times 45 gives 90 degrees per second. The angle follows the global time, not the
  // time since the script started.
  Quat turned = Quat::fromEuler({0, float(std::fmod(Time::now * 90, 360)), 0});
  // The order matters: the turn is applied within the initial tilt of 30 degrees.
  EXPECT_EQ(object->localRotation(), Quat::fromEuler({0, 0, 30}) * turned);
}

}  // namespace game
