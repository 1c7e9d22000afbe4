/*
 * Runs effect components over simulated time and checks their visible state at chosen moments.
 * Objects are usually set up while inactive and then activated, because activation starts an
 * effect. Several tests do this twice to make sure that an effect begins afresh and keeps nothing
 * from its first run.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/motion/Clip.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Renderer.h"
#include "game/spare/effects/AutoHideTool.h"
#include "game/spare/effects/Clips.h"
#include "game/spare/effects/DrawingOrder.h"
#include "game/spare/effects/ParticleScaleAni.h"

namespace game {

struct SpareEffects : testing::Test {
  Ref<SceneObject> object = SceneObject::create("Effect");
  ~SpareEffects() override {
    world.clear();
    // Gives the world a frame to finish the removal before the next test.
    world.frame(0);
  }
  static void play(double seconds, int rate = 60) {
    // Rounds to the nearest frame, since the product may come out slightly below a whole number.
    for (int i = 0; i < std::lround(seconds * rate); ++i) world.frame(1.0 / rate);
  }
};

TEST_F(SpareEffects, HideAutomatically) {
  object->add<AutoHideTool>();
  for (int i = 0; i < 2; ++i) {
    play(0.4);
    EXPECT_TRUE(object->isActive());
    play(0.2);
    EXPECT_FALSE(object->isActive());
    // Activation restarts the delay, which lies between 0.4 and 0.6 seconds.
    object->setActive(true);
  }
}

TEST_F(SpareEffects, ParticlesGrowAndShrink) {
  auto particles = object->add<ParticleSystem>();
  particles->startSize = {2, 2};
  auto host = SceneObject::create("Pulse");
  host->setActive(false);
  auto pulse = host->add<ParticleScaleAni>();
  pulse->parTrans = object;
  pulse->endSize = 2;
  pulse->duration = 0.5f;
  for (int i = 0; i < 2; ++i) {  // the particles start at the same size both times
    host->setActive(true);
    // The size goes from 2 to 2 * 2 = 4 in half a second and back in another half, so it is 3
    // halfway each time.
    for (float size : {3.f, 4.f, 3.f}) {
      play(0.25, 100);
      EXPECT_NEAR(particles->startSize.low, size, 0.1f);
    }
    // Passes the full second of the pulse, after which the host switches itself off.
    play(0.3);
    EXPECT_FALSE(host->isActive());
  }
  // A duration of zero must finish in the first frame and not divide by zero.
  pulse->duration = 0;
  host->setActive(true);
  world.frame(0);
  EXPECT_FALSE(host->isActive());
}

TEST_F(SpareEffects, ClipsPlayOneAfterAnother) {
  object->setActive(false);
  auto player = object->add<ClipPlayer>();
  // Otherwise the player could start a clip by itself, and the order wouldn't be tested.
  player->playsAutomatically = false;
  for (auto* name : {"A", "B"}) {
    auto clip = Clip::create(name);
    clip->length = 0.5f;
    player->clips.push_back(clip);
  }
  auto [a, b] = std::pair{player->clips[0], player->clips[1]};
  auto order = object->add<AnimationOrderPlay>();
  order->anim = player, order->animClips = {a, b};
  object->setActive(true);
  play(0.4);
  EXPECT_TRUE(player->isPlaying("A"));
  play(0.4);
  EXPECT_TRUE(player->isPlaying("B"));
  // 1.3 seconds have passed and both clips together last 1, so the component has nothing left to
  // do.
  play(0.5);
  EXPECT_FALSE(order->isEnabled());
  destroyNow(a), destroyNow(b);
}

TEST_F(SpareEffects, AirShipIsArmedAfterEntrance) {
  auto gun = SceneObject::create("Gun", object), muzzle = SceneObject::create("Muzzle", object);
  auto shown = gun->add<MeshRenderer>();
  auto ship = object->add<AirShipCtrl>();
  // An empty weapon slot must be skipped.
  ship->weapons = {gun, nullptr}, ship->firePoints = {muzzle};
  // The second round checks that reactivation shows the gun and disarms the ship again.
  for (int round = 0; round < 2; ++round) {
    object->setActive(false);
    object->setActive(true);
    EXPECT_TRUE(shown->isEnabled());
    EXPECT_FALSE(muzzle->isActive());
    // Ends the entrance: the gun's renderer goes off and the fire point becomes active.
    object->send("OnStartAnimOver");
    EXPECT_FALSE(shown->isEnabled());
    EXPECT_TRUE(muzzle->isActive());
  }
}

TEST_F(SpareEffects, SurfacesKeepRenderOrder) {
  auto shared = object->add<MeshRenderer>()->material = Material::create("Particles/Blend");
  auto above = SceneObject::create("Above", object)->add<MeshRenderer>();
  above->material = shared;
  above->object().add<RenderBeyondParent>();
  play(0.1);
  EXPECT_EQ(above->material->renderQueue, 3100);  // the queue of the parent's shader plus 100
  auto setter = above->object().add<RenderQueueSetter>();
  // The explicit queue must win and not be set back to 3100 by the component added earlier.
  setter->renderQueue = 3200;
  play(0.1);
  EXPECT_EQ(above->material->renderQueue, 3200);
}

}  // namespace game
