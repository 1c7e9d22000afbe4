/*
 * Sets up a Brumax boss at z 20 and plays it in two stages: first it must settle near its normal
 * distance from the hero, then it must choose the configured attack.
 */
#include "game/spare/enemies/BossBrumax002Ctrl.h"
#include "tests/game/run/player/Hero.h"

namespace game {

TEST_F(Hero, SecondBruteKeepsDistanceAndAttacks) {
  auto o = SceneObject::create("Brute");
  // Stays inactive until model, health and attack lists are set, so they are in place when the
  // boss is switched on.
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
  // Requests an attack at each check until the boss leaves 移动; the only configured entry, "2",
  // must become AttackID 2.
  play(12, 60, [&] {
    boss->CheckAttackPrepare();
    return boss->stats != BossBrumaxStats::移动;
  });
  EXPECT_EQ(boss->AttackID, 2);
}

}  // namespace game
