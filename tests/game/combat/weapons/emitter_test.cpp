#include "game/combat/weapons/BulletEmitter.h"
#include "game/combat/weapons/MechPreViewController.h"
#include "game/common/gamedata/GameEventDispatcher.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/progression/equipment/BulletLevelPropertyConfig.h"
#include "tests/game/combat/Range.h"

namespace game {
namespace {

struct Weapon : Range {
  Ref<BulletEmitter> gun;
  Ref<SceneObject> line = shot("Line", [](Bullet& b) { b.speed = 10, b.range = 1000; });
  Ref<SceneObject> other = shot("Other", [](Bullet& b) { b.speed = 10, b.range = 1000; });
  Ref<SceneObject> body, muzzle;
  std::shared_ptr<BulletLevelPropertyConfig> row = std::make_shared<BulletLevelPropertyConfig>();
  static inline int wakes = 0;

  Weapon() {
    player->isShootMode = true;
    model->object().setActive(false);  // the hero's own weapon must not fire
    body = SceneObject::create("Body");
    muzzle = SceneObject::create("Muzzle", body);
    muzzle->setPosition({0, 1, 2});
    auto hand = SceneObject::create("Hand", body);
    hand->setActive(false);
    gun = hand->add<BulletEmitter>();
    gun->type = BulletEmitterType::水平旋转弹幕;
    gun->shooterType = ShooterType::主角;
    gun->emitterConfigs.resize(3);
    gun->emitterConfigs[0].firePoints = {muzzle};
    gun->emitterConfigs[0].bulletPrefabs = {line};
    hand->setActive(true);
    row->bulletNumber = 3, row->shootRate = 0.1f, row->cdTime = row->minCdTime = 0.5f;
    row->bulletOffsets = "5,-5";
    gun->UseTempBullet(row, line, true);
    GameEventDispatcher::addListener(MonsterAwakeEvent::name, countWake);
    wakes = 0;
  }
  ~Weapon() override { GameEventDispatcher::removeListener(MonsterAwakeEvent::name, countWake); }
  static void countWake(Ref<Object>, const GameEvent&) { ++wakes; }
  static void touch(TouchPhase phase) { Input::touch(1, phase, Camera::main()->pixelRect().centre()); }
  static std::vector<Ref<Bullet>> flying(std::string_view name) {
    auto all = world.findAll<Bullet>();
    std::erase_if(all, [&](auto& bullet) { return bullet->object().name != name; });
    return all;
  }
};

TEST_F(Weapon, BurstsFollowTheirConfig) {
  gun->ResetFireWave();
  touch(TouchPhase::Began);
  run(0.05f);
  EXPECT_EQ(flying("Line").size(), 1u);
  run(0.4f);
  auto burst = flying("Line");
  ASSERT_EQ(burst.size(), 3u);
  auto yaw = [](Ref<Bullet> bullet) { return bullet->object().eulerAngles().y; };
  EXPECT_NEAR(std::abs(deltaAngle(yaw(burst[0]), yaw(burst[1]))), 10, 1);
  run(0.25f);
  EXPECT_EQ(flying("Line").size(), 3u) << "must not fire between two bursts";
  run(0.4f);
  EXPECT_GT(flying("Line").size(), 3u);
  EXPECT_EQ(wakes, 1);
}

TEST_F(Weapon, BurstTimingIsIndependentOfFrameRate) {
  row->bulletNumber = 10, row->shootRate = 0.03f;
  gun->UseTempBullet(row, line, true);
  for (int rate : {15, 144}) {
    SCOPED_TRACE(rate);
    touch(TouchPhase::Began);
    run(0.4f, rate);
    EXPECT_EQ(flying("Line").size(), 10u);
    touch(TouchPhase::Ended);
    run(1, rate);
    for (auto& bullet : flying("Line")) bullet->OnBulletEnter();
  }
}

TEST_F(Weapon, PausesBetweenBurstsAreIndependentOfFrameRate) {
  row->bulletNumber = 3, row->shootRate = 0.06f, row->cdTime = row->minCdTime = 0.3f;
  gun->UseTempBullet(row, line, true);
  for (int rate : {10, 15, 60, 144}) {
    touch(TouchPhase::Began);
    run(4.8f, rate);
    EXPECT_NEAR(double(flying("Line").size()), 30, 3) << rate << " frames a second";
    touch(TouchPhase::Ended);
    run(1, rate);
    for (auto& bullet : flying("Line")) bullet->OnBulletEnter();
  }
}

TEST_F(Weapon, PauseEndsBurstWithoutCooldown) {
  touch(TouchPhase::Began);
  run(0.05f);
  RunKeeper::hold(player);
  run(1);
  EXPECT_EQ(flying("Line").size(), 1u);
  RunKeeper::release(player);
  run(0.05f);
  EXPECT_EQ(flying("Line").size(), 2u);
}

TEST_F(Weapon, HidingOwnerDuringBurstLeavesWeaponReady) {
  touch(TouchPhase::Began);
  run(0.05f);
  body->setActive(false);
  run(0.2f);
  body->setActive(true);
  run(0.05f);
  EXPECT_EQ(flying("Line").size(), 2u);
}

TEST_F(Weapon, TemporaryLevelWeaponIsRemovedAfterUse) {
  gun->traPrefab = line;
  gun->UseTempBullet(row, other, true);
  body->setActive(false);  // as if a cutscene had hidden the hero
  body->setActive(true);
  touch(TouchPhase::Began);
  run(0.05f);
  EXPECT_EQ(flying("Other").size(), 1u);
  gun->UseTempBullet(nullptr, nullptr, false);
  EXPECT_NE(gun->roleBulletProCfg, row);
  run(0.1f);
  EXPECT_GT(flying("Line").size(), 0u);
}

TEST_F(Weapon, SecondaryWeaponFiresWhileTouchIsHeld) {
  gun->emitterConfigs[2].firePoints = {muzzle};
  gun->emitterConfigs[2].bulletPrefabs = {other};
  gun->emitterConfigs[2].showRates = {5};
  gun->emitterConfigs[2].damages = {7};
  run(1);
  EXPECT_EQ(flying("Other").size(), 0u);
  touch(TouchPhase::Began);
  run(1);
  EXPECT_NEAR(double(flying("Other").size()), 5, 1);
  for (auto& bullet : flying("Other")) EXPECT_EQ(bullet->damage, 7);
}

TEST_F(Weapon, SecondaryWeaponOfEveryMechHitsItsTarget) {
  gun->setEnabled(false);
  auto finger = Camera::main()->pixelRect().centre();
  for (int mech = 1; mech <= 7; ++mech) {
    auto target = addTarget(Camera::main()->screenPointToRay({finger.x, finger.y, 0}).at(25));
    auto shown = spawn("Mechs/Mech" + std::to_string(mech), player->object().position(), Quat());
    auto weapon = shown->getInChildren<BulletEmitter>(true);
    weapon->mechProCfg->bulletNumber = 0;  // only the secondary weapon fires
    touch(TouchPhase::Began);
    run(3);
    touch(TouchPhase::Ended);
    float own = weapon->emitterConfigs[2].bulletDamage();
    EXPECT_GT(std::ranges::count(target->hits, own), 1) << mech;
    destroyNow(shown);
    destroyNow(Ref<SceneObject>(&target->object()));
  }
}

TEST_F(Weapon, ShotsOfRunningMechNeverFallBehindOrTurnBack) {
  gun->setEnabled(false);
  runAt(30);
  auto& hero = player->object();
  Camera::main()->object().setParent(&hero);
  for (int mech = 1; mech <= 7; ++mech)
    for (bool isAtTheRoad : {false, true}) {
      SCOPED_TRACE(
          testing::Message() << mech
                             << (isAtTheRoad ? ", aiming at the road" : ", aiming at a target that the mech passes"));
      auto target = addTarget(hero.position() + Vec3{3, 1, 15});
      auto shown = spawn("Mechs/Mech" + std::to_string(mech), hero.position(), Quat());
      shown->setParent(&hero);
      auto weapon = shown->getInChildren<BulletEmitter>(true);
      weapon->mechProCfg->bulletNumber = 0;  // only the secondary weapon fires
      Vec3 aim = isAtTheRoad ? hero.position() + Vec3{0, 0, 10} : target->object().position();
      Vec3 finger = Camera::main()->worldToScreen(aim);
      Input::touch(1, TouchPhase::Began, {finger.x, finger.y});
      float behind = 0, turned = 0;
      int seen = 0;
      for (int frame = 0; frame < 45; ++frame) {
        run(1 / 60.f);
        for (auto& bullet : world.findAll<Bullet>()) {
          if (bullet->isCopyFlash) continue;
          ++seen;
          behind = std::max(behind, hero.position().z - bullet->object().position().z);
          turned = std::max(turned, angle(bullet->object().forward(), hero.forward()));
        }
      }
      EXPECT_GT(seen, 0);
      EXPECT_LT(behind, 1);
      EXPECT_LT(turned, 60);
      touch(TouchPhase::Ended);
      GameEventDispatcher::dispatcherEvent(nullptr, ClearBulletEvent());
      run(0.05f);
      destroyNow(shown);
      destroyNow(Ref<SceneObject>(&target->object()));
    }
}

TEST_F(Weapon, FreeBarrageHurtsWithRayInsteadOfBullets) {
  gun->type = BulletEmitterType::自由方向弹幕;
  row->bulletDamage = 5;
  gun->UseTempBullet(row, line, true);
  auto finger = Camera::main()->pixelRect().centre();
  auto target = addTarget(Camera::main()->screenPointToRay({finger.x, finger.y, 0}).at(20));
  touch(TouchPhase::Began);
  run(0.05f);
  ASSERT_EQ(target->hits.size(), 1u);
  EXPECT_GE(target->hits[0], 5 * gun->damageRangeLow);
  EXPECT_LE(target->hits[0], 5 * gun->damageRangeHigh);
  for (auto& bullet : flying("Line")) EXPECT_TRUE(bullet->isNoDamage);
  touch(TouchPhase::Ended);
  run(0.05f);
  EXPECT_FALSE(muzzle->isActive());
}

TEST_F(Weapon, DoubleDamageAppliesToEveryKindOfShot) {
  row->bulletDamage = 5, row->bulletBombDamage = 1;
  gun->UseTempBullet(row, line, true);
  gun->damageRangeLow = gun->damageRangeHigh = 1;
  gun->emitterConfigs[2].bulletPrefabs = {other};
  gun->emitterConfigs[2].firePoints = {muzzle};
  gun->emitterConfigs[2].damages = {4};
  auto finger = Camera::main()->pixelRect().centre();
  auto target = addTarget(Camera::main()->screenPointToRay({finger.x, finger.y, 0}).at(20));
  for (float power : {1.f, 2.f}) {
    character->isShootDoubleDamage = power == 2;
    gun->type = BulletEmitterType::水平旋转弹幕;
    auto shot = gun->CreateBullet(0, false);
    EXPECT_EQ(shot->damage, 5 * power);
    EXPECT_EQ(shot->bulletBombDamage, power);
    gun->CreateOtherBullets(2, false);
    EXPECT_EQ(flying("Other").back()->damage, 4 * power);
    gun->type = BulletEmitterType::自由方向弹幕;
    gun->DoScreenRayHurt();
    EXPECT_EQ(target->hits.back(), 5 * power);
    for (auto& bullet : world.findAll<Bullet>()) bullet->OnBulletEnter();  // returns them to their pools
  }
}

TEST_F(Weapon, LevelAndSecondaryWeaponsHaveTheirOwnDamage) {
  auto tables = SceneObject::create("Tables")->add<RoleBulletPropertyManager>();
  auto& level = (tables->bulletProConfigs = {{}})[0];
  level.roleId = GameDataManager::getCurrentRoleIndex() + 1;
  level.level = 1;
  level.bulletDamage = 3;
  row->bulletDamage = 5, row->bulletBombDamage = 1;
  gun->emitterConfigs[2].bulletPrefabs = {other};
  gun->emitterConfigs[2].firePoints = {muzzle};
  gun->emitterConfigs[2].damages = {4};
  gun->UseTempBullet(row, line, true);
  auto shot = gun->CreateBullet(0, false);
  EXPECT_EQ(shot->damage, 5);
  EXPECT_EQ(shot->bulletBombDamage, 1);
  gun->CreateOtherBullets(2, false);
  EXPECT_EQ(flying("Other").back()->damage, 4);
  gun->UseTempBullet(nullptr, nullptr, false);
  EXPECT_EQ(gun->CreateBullet(0, false)->damage, 3);
}

TEST_F(Weapon, ShotsHiddenWithMuzzleAreReused) {
  gun->type = BulletEmitterType::自由方向弹幕;
  for (auto kind : {BulletType::直线, BulletType::直线销毁}) {
    auto bolt = shot("Bolt" + std::to_string(int(kind)), [](Bullet& b) { b.moveBacPer = 1; });
    bolt->get<Bullet>()->type = kind;
    gun->UseTempBullet(row, bolt, true);
    for (int tap = 0; tap < 10; ++tap) {
      touch(TouchPhase::Began);
      run(0.05f);
      touch(TouchPhase::Ended);
      run(1);
    }
    EXPECT_LE(muzzle->childCount() + pools->idleCount(bolt->name), 3) << "must not need more shots than a burst has";
  }
}

TEST_F(Weapon, LevelBeyondConfigUsesLastEntry) {
  BulletEmitterConfig config;
  config.firePoints = {muzzle, SceneObject::create("Second")};
  config.fireParticles = {line};
  config.Init(2);
  EXPECT_FALSE(muzzle->isSelfActive());
  EXPECT_FALSE(config.fireParticle());
  config.Init(9);
  EXPECT_EQ(config.firePoint()->name, "Second");
  EXPECT_TRUE(config.firePoint()->isActive());
  config.Upgrade(1);
  EXPECT_EQ(config.curLevel, 9);
}

TEST_F(Weapon, MechPreviewShowsOneOrTwoMechs) {
  auto shot = SceneObject::create("Shot");
  shot->add<Bullet>();
  auto stage = spawn("Showroom/MechStage")->get<MechPreViewController>();
  play(0.1f);
  EXPECT_FALSE(shot);
  auto mechs = [](Ref<SceneObject> container) { return container->getAllInChildren<PlayerModelController>().size(); };
  stage->ShowMechPreView(4, 1);
  EXPECT_FALSE(stage->MechContainerCenter->isActive() || stage->MechContainerLeft->isActive());
  stage->ShowMechPreView(2, 1);
  EXPECT_EQ(mechs(stage->MechContainerLeft) + mechs(stage->MechContainerRight), 2u);
  stage->ShowMechPreView(3, 1);
  EXPECT_EQ(mechs(stage->MechContainerCenter), 1u);
  EXPECT_EQ(mechs(stage->MechContainerLeft), 0u);
}

TEST_F(Weapon, SparksAreDestroyedWithWeapon) {
  line->get<Bullet>()->exploreEffect = SceneObject::create("Spark");
  gun->type = BulletEmitterType::自由方向弹幕;
  ASSERT_TRUE(gun->CreateBullet(0, false));
  ASSERT_TRUE(world.findIncludingInactive("Spark(Clone)"));
  destroy(body);
  run(0.1f);
  EXPECT_FALSE(world.findIncludingInactive("Spark(Clone)"));
}

TEST_F(Weapon, MechPreviewUsesItsOwnPool) {
  auto stage = SceneObject::create("Stage")->add<MechPreViewController>();
  player->isShootMode = false;
  Master::GameState = GameState::Pause;
  gun->UseTempBullet(nullptr, nullptr, false);
  gun->StartMechPreView(1, 2);
  EXPECT_EQ(gun->level, 6);
  run(3);
  auto& idle = stage->objectDicPool["Line"];
  ASSERT_FALSE(idle.empty());
  EXPECT_EQ(pools->idleCount("Line"), 0);
  auto first = idle.front();
  stage->AddObjectToPool(first);
  EXPECT_EQ(std::ranges::count(idle, first), 1);
  EXPECT_EQ(stage->GetSpawnObjectByPrefab(line), first);
}

}  // namespace
}  // namespace game
