// Tests the whole fight against the brute boss (BossBrumaxCtrl), in which the hero runs backwards.
#include "game/combat/shots/Bullet.h"
#include "game/enemies/bosses/brute/BossBrumaxCtrl.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "tests/game/run/player/Hero.h"

namespace game {
namespace {

TEST_F(Hero, FightsTheBruteRunningBackwards) {
  player->object().setPosition({0, 0.02f, 300});
  spawn("怪物/Brumax/Arena", Vec3{0, 0, 360}, Quat());
  play(2, 60, [] { return Master::gameMode == GameMode::Defense; });
  auto boss = world.findFirst<BossBrumaxCtrl>();
  ASSERT_TRUE(boss);
  EXPECT_EQ(boss->stats, BossBrumaxStats::出场);
  EXPECT_TRUE(player->isShootMode);
  play(5, 60, [&] { return road->isReverse; });
  EXPECT_TRUE(character->isRunBack);
  float start = at().z;
  play(3);
  EXPECT_LT(at().z, start - 30);
  EXPECT_GT(at().z, 0);
  EXPECT_NEAR(distance(boss->object().position(), at()), boss->NormalDistance, 3);  // the boss follows the hero

  auto shot = SceneObject::create("Shot", player->trans)->add<Bullet>();  // moves along with the hero, as the boss does
  shot->damageRangeLow = shot->damageRangeHigh = 1;
  shot->object().setPosition(at() + Vec3{0, 1, 1});
  shot->object().lookAt(boss->object().position() + Vec3::up * 3);
  shot->Init(boss->object().position() + Vec3::up * 3, 0, nullptr);
  play(0.5f);
  EXPECT_EQ(boss->health, boss->Health - 1);

  boss->OnHurt(1e6f);
  play(10, 60, [&] { return !boss; });
  play(0.1f);
  EXPECT_FALSE(road->isReverse || character->isRunBack || player->isShootMode);
  start = at().z;
  play(0.5f);
  EXPECT_GT(at().z, start + 5);
}

}  // namespace
}  // namespace game
