/*
 * Puts the hero above a tilted box, plays one frame and checks in the box's own coordinates that
 * his shadow lies just above the surface and is tilted like it.
 */
#include "engine/physics/Collider.h"
#include "game/run/player/DropShadow.h"
#include "tests/game/run/player/Hero.h"

namespace game {

TEST_F(Hero, ShadowLiesFlatOnSlopes) {
  auto shadow = player->object().getInChildren<DropShadow>(true);
  auto ramp = SceneObject::create("Ramp");
  ramp->layer = Layer::Ground;
  ramp->add<BoxCollider>()->size = {20, 1, 40};
  ramp->setPosition(player->object().position() + Vec3::up * 2);
  ramp->setRotation(Quat::fromEuler(-20, 0, 0));
  player->object().setPosition(ramp->position() + Vec3::up * 3);
  // Keeps the player's control from moving him during the frame.
  player->setEnabled(false);
  world.frame(1 / 60.);
  Vec3 place = ramp->toLocal(shadow->object().position());
  EXPECT_NEAR(place.y, 0.5f + shadow->height, 1e-3f);
  EXPECT_LT(angle(shadow->object().up(), ramp->up()), 0.1f);
}

}  // namespace game
