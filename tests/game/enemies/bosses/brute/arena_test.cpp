// The whole encounter, on a road that ends behind the hero.
#include "game/combat/shots/Bullet.h"
#include "game/enemies/bosses/brute/BossBrumax002Ctrl.h"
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
  EXPECT_NEAR(distance(boss->object().position(), at()), boss->NormalDistance, 3);  // it follows

  auto shot = SceneObject::create("Shot", player->trans)->add<Bullet>();  // it comes along with both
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

TEST_F(Hero, IsLedByTheSecondBruteWhichAttacksWhenAsked) {
  auto o = SceneObject::create("Brute");
  o->setActive(false);
  o->setPosition({0, 0.02f, 20});
  auto capsule = o->add<CapsuleMover>();
  capsule->center = {0, 1, 0};
  auto flags = o->add<Character>();
  o->add<Running>();
  flags->playerCtrl = o->add<CharacterControl>();
  o->add<BossBrumaxAttackPointCtrl>();
  auto boss = o->add<BossBrumax002Ctrl>();
  boss->bossModel = spawn("怪物/Brumax/Figure", o);
  boss->Health = 10;
  boss->adjustSpeed = 1;
  boss->HealthPercent = {0};
  boss->AttackConfigs = {"2"};
  o->setActive(true);
  play(12);
  EXPECT_EQ(boss->stats, BossBrumaxStats::移动);
  EXPECT_NEAR(boss->object().position().z - at().z, boss->NormalDistance, 3);
  play(12, 60, [&] {
    boss->CheckAttackPrepare();
    return boss->stats != BossBrumaxStats::移动;
  });
  EXPECT_EQ(boss->AttackID, 2);
}

}  // namespace
}  // namespace game
