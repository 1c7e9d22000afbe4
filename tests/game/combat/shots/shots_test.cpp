#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "tests/game/combat/Range.h"

namespace game {
REGISTER(RangeTarget)
namespace {

using Shots = Range;

TEST_F(Shots, MonsterShotHurtsOnceOnArrival) {
  auto spit = shot("Spit");
  Vec3 from = player->object().position() + Vec3{3, 1, 20}, aim = player->object().position() + Vec3{0, 1, 0};
  using enum BulletType;
  for (auto type : {直线, 抛物线, 曲折移动, 水平曲线, 曲线})
    for (int rate : {15, 60, 144})
      for (bool isShielded : {false, true}) {
        SCOPED_TRACE(testing::Message() << int(type) << " at " << rate << (isShielded ? ", shield" : ""));
        hurts.clear();
        player->attackCtrl->isShield = isShielded;
        player->attackCtrl->shiledTime = -1000;
        auto bullet = take(spit, from, aim);
        bullet->type = type;
        bullet->owner = BulletOwner::怪物;
        bullet->speed = type == 曲线 ? 1.f : 25.f;
        bullet->range = distance(from, aim);
        bullet->damage = 4;
        bullet->DartWaitTime = 0.1f;
        bullet->Init(aim, 0, nullptr);
        run(3, rate);
        EXPECT_EQ(hurts, isShielded ? std::vector<float>() : std::vector<float>{4});
        EXPECT_EQ(pools->idleCount("Spit"), 1);
      }
  player->attackCtrl->isShield = false;
}

TEST_F(Shots, MissedShotDoesntHurt) {
  auto spit = shot("Spit");
  for (auto type : {BulletType::直线, BulletType::水平曲线}) {
    auto bullet = take(spit, {0, 1, 30}, {0, 1, 0});
    bullet->type = type;
    bullet->owner = BulletOwner::怪物;
    bullet->speed = 30, bullet->range = 30;
    bullet->secondMoveDir = {1, 0, 0}, bullet->secondDirDistance = 5;
    bullet->Init({0, 1, 0}, 0, nullptr);
    run(0.97f);
    EXPECT_NEAR(bullet->object().position().x, type == BulletType::水平曲线 ? 5 : 0, 0.6);
    run(0.2f);
    EXPECT_FALSE(bullet->object().isActive());
  }
  EXPECT_TRUE(hurts.empty());
}

TEST_F(Shots, HitUsesShootersLevelProperties) {
  auto line = shot("Line");
  BulletLevelPropertyConfig level;
  level.bulletDamage = 3, level.slowTime = 1, level.slowPercent = 30;
  struct Case {
    float crit, pass, damage;
  };
  for (int rate : {15, 60})  // even at 60 fps, a bullet moves farther per frame than the target is deep
    for (auto [crit, pass, damage] : {Case{0, 0, 3}, Case{100, 0, 6}, Case{0, 100, 3}}) {
      auto target = addTarget({0, 1, 20});
      level.critChance = crit, level.passChance = pass;
      auto bullet = take(line, {0, 1, 1}, {0, 1, 20});
      bullet->speed = 200, bullet->range = 100;
      bullet->Init({0, 1, 20}, 0, nullptr);
      bullet->SetAddAttri(level);
      bullet->damageRangeLow = bullet->damageRangeHigh = 1;
      run(0.2f, rate);
      EXPECT_EQ(bullet->object().isActive(), pass > 0);
      EXPECT_TRUE(pass ? target->hits.size() > 0 : target->hits.size() == 1) << target->hits.size();
      for (float hit : target->hits) EXPECT_EQ(hit, damage);
      EXPECT_EQ(target->slowed, 70);
      run(0.5f);
      EXPECT_EQ(pools->idleCount("Line"), 1);
      destroyNow(Ref(&target->object()));
    }
}

TEST_F(Shots, PooledShotIsResetBeforeReuse) {
  auto riser = shot("Riser", [](Bullet& b) { b.type = BulletType::升高再直线, b.speed = 40, b.FlyWaitTime = 0; });
  for (int i = 0; i < 2; ++i) {
    auto bullet = take(riser, {0, 1, 5}, {0, 1, 40});
    bullet->Init({0, 1, 40}, 0, nullptr);
    run(0.5f);
    EXPECT_GT(bullet->object().position().y, 2) << "the shot didn't rise on use " << i;
    run(0.5f);
    bullet->ForceClearBullet();
    run(0.1f);
    EXPECT_EQ(pools->idleCount("Riser"), 1);
  }
  auto homing = shot("Homing", [](Bullet& b) { b.type = BulletType::跟踪导弹, b.speed = 20; });
  auto first = take(homing, {0, 1, 5}, {0, 1, 40});
  first->SetTarget(&addTarget({0, 1, 12})->object());
  first->Init({0, 1, 12}, 0, nullptr);
  run(1);
  auto second = take(homing, {0, 1, 5}, {0, 1, 40});
  EXPECT_EQ(first, second);
  EXPECT_FALSE(second->target);
  EXPECT_EQ(second->speed, 20) << "must not keep the speed that the missile had reached before";
}

TEST_F(Shots, MissileAndTheShotItHitsReturnToTheirPools) {
  auto homing = shot("Homing", [](Bullet& b) { b.type = BulletType::跟踪导弹; });
  auto target = addTarget({0, 1, 6.5f});
  auto other = take(shot("Mine"), {0, 1, 6}, {0, 1, 0});
  other->object().add<SphereCollider>()->radius = 0.5f;
  other->startWaitTime = 100;
  auto missile = take(homing, {0, 1, 4.6f}, {0, 1, 40});
  missile->SetTarget(&target->object());
  missile->Init({0, 1, 6}, 0, nullptr);
  run(0.1f);
  EXPECT_TRUE(target->hits.empty());
  EXPECT_TRUE(missile && other) << "must be returned to their pools, not destroyed";
  EXPECT_EQ(pools->idleCount("Homing") + pools->idleCount("Mine"), 2);
}

TEST_F(Shots, LightningJumpsToNextTarget) {
  auto chain = shot("Chain", [](Bullet& b) { b.type = BulletType::闪电链, b.FlashHitNum = 2, b.range = 40; });
  chain->get<Bullet>()->FlashBulletPrefab = chain;
  std::vector<Ref<RangeTarget>> targets{addTarget({0, 1, 12}), addTarget({5, 1, 12})};
  for (int time = 1; time <= 2; ++time) {  // the second time, the shots are reused from the pool
    take(chain, {0, 1, 1}, {0, 1, 12})->Init({0, 1, 12}, 0, nullptr);
    run(1);
    EXPECT_EQ(targets[0]->hits.size(), size_t(2 * time));
    EXPECT_EQ(targets[1]->hits.size(), size_t(time));
    EXPECT_EQ(pools->idleCount("Chain"), 3);
  }
}

TEST_F(Shots, LeaveShieldOfHeroWhoIsCircledByTarget) {
  auto target = addTarget({0, 1, 12});
  target->object().setParent(&player->object());
  character->isShield = true;
  auto chain = shot("Chain", [](Bullet& b) { b.type = BulletType::闪电链, b.range = 40; });
  take(chain, {0, 1, 1}, {0, 1, 12})->Init({0, 1, 12}, 0, nullptr);
  run(1);
  EXPECT_FALSE(target->hits.empty());
  EXPECT_TRUE(character->isShield);
}

TEST_F(Shots, PauseWithTheRunAndAreClearedByEvent) {
  auto line = shot("Line");
  auto bullet = take(line, {0, 1, 1}, {0, 1, 20});
  bullet->Init({0, 1, 20}, 0, nullptr);
  RunKeeper::hold(player);
  Vec3 place = bullet->object().position();
  run(0.3f);
  EXPECT_EQ(bullet->object().position(), place);
  RunKeeper::release(player);
  GameEventDispatcher::dispatcherEvent(nullptr, ClearBulletEvent());
  run(0.05f);
  EXPECT_EQ(pools->idleCount("Line"), 1);
}

}  // namespace
}  // namespace game
