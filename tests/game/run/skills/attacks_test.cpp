// Tests lasers, the hero's bombs and strikes, and objects that clear the road.
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "game/enemies/defence/Defense.h"
#include "game/enemies/monster/MonsterObstacleControl.h"
#include "game/spawn/pieces/BuildPathSelect.h"
#include "game/ui/bridge/DataController.h"
#include "tests/game/run/skills/Skills.h"

namespace game {

struct Cleaners : Skills {
  Ref<CleanObstacleItem> send(int index, float duration, const std::function<void(CleanObstacleItem&)>& set = nullptr) {
    auto cleaner = spawn("Skills/Cleaner", at(), Quat())->get<CleanObstacleItem>();
    if (set) set(*cleaner);
    cleaner->Init(index, duration);
    return cleaner;
  }
};

TEST_F(Cleaners, RunAheadAndRemoveObstacles) {
  auto obstacle = addObstacle({2, 1, 30}), stuck = addObstacle({-2, 1, 30});
  stuck->cannotBeHitFly = true;
  auto monster = addMonster({0, 1, 35});
  auto cleaner = send(4, 2);  // the cleaner with index 4 starts 9 units ahead and looks like a ring
  EXPECT_FALSE(cleaner->isDirect);
  EXPECT_NEAR(cleaner->object().position().z, 10, 0.1f);
  EXPECT_FALSE(cleaner->object().find("Ball")->isActive());
  EXPECT_TRUE(cleaner->object().find("Ring")->isActive());
  Master::GameState = GameState::Pause;
  play(1);
  EXPECT_NEAR(cleaner->object().position().z, 10, 0.1f);
  Master::GameState = GameState::Running;
  play(1.9f);
  ASSERT_TRUE(cleaner);
  EXPECT_NEAR(cleaner->object().position().z, 10 + 1.9f * 20, 1);
  EXPECT_NEAR(cleaner->object().position().y, at().y, 0.1f);
  EXPECT_FALSE(obstacle->object().isActive());
  EXPECT_TRUE(stuck->object().isActive());
  EXPECT_LE(monster->curHealth, 0);
  play(0.2f);
  EXPECT_FALSE(cleaner);
}

TEST_F(Cleaners, MoveStraightIfModelIsTurnedOrThereIsNoRoad) {
  model->object().setLocalEulerAngles({0, 90, 0});
  auto turned = send(0, 2);
  EXPECT_TRUE(turned->isDirect);
  EXPECT_EQ(turned->moveDir, Vec3::right);
  model->object().setLocalEulerAngles({});
  player->object().setPosition({0, 0, -200});
  auto lost = send(1, 2);
  EXPECT_TRUE(lost->isDirect);
  EXPECT_NEAR(lost->object().position().z, -195, 0.1f);
}

TEST_F(Cleaners, FollowRoadDuringJumpsAndHeroDuringFlights) {
  float from = 1000;  // beyond the fixture's own road
  road->curGround = road->endGround = nullptr;
  auto piece = addPiece({straight(from, from + 200)}, false);
  block({-5, -1, from}, {5, 0, from + 20}, &piece->object());
  block({-5, -1, from + 45}, {5, 0, from + 200}, &piece->object());
  for (bool isFlying : {false, true})
    for (float z : {10.f, 30.f}) {  // above the floor and above a pit
      SCOPED_TRACE((isFlying ? "flight " : "jump ") + std::to_string(z));
      float height = isFlying ? 9.f : 2.f;
      player->ResetPosition({0, height, from + z});
      character->isFly = isFlying;
      CleanObstacleItem::Send(buffs->CleanObstaclePrefab, 0, 1);
      auto cleaner = world.findFirst<CleanObstacleItem>();
      ASSERT_TRUE(cleaner);
      EXPECT_FALSE(cleaner->isDirect);
      for (int frame = 0; frame < 2; ++frame) {
        EXPECT_NEAR(cleaner->object().position().y, isFlying ? height : 0, 0.1f) << frame;
        world.frame(1 / 60.);
      }
      destroyNow(Ref<SceneObject>(&cleaner->object()));
    }
}

TEST_F(Cleaners, GetPathIdReadsNamesOfParents) {
  auto cleaner = send(0, 2);
  // `names`: the names of the objects from the root down to the one with the collider
  auto path = [&](std::vector<const char*> names, int select = 0) {
    Ref<SceneObject> o;
    for (auto name : names) o = SceneObject::create(name, o);
    if (select) o->add<BuildPathSelect>()->pathId = select;
    return cleaner->GetPathId(o->add<BoxCollider>(), {});
  };
  EXPECT_EQ(path({"track2", "Models", "Surface"}), 2);
  EXPECT_EQ(path({"track2", "Surface"}), 1);
  EXPECT_EQ(path({"Surface"}), 1);
  EXPECT_EQ(path({"track3", "track2", "Sides", "RoadShoulder_L"}), 3);
  EXPECT_EQ(path({"track2", "Models", "Surface"}, 4), 4);
}

TEST_F(Cleaners, HitOnlyMonstersInShootMode) {
  player->isShootMode = true;
  auto obstacle = addObstacle({0, 1, 20});
  auto monster = addMonster({0, 1, 22});
  send(0, 2);
  play(1.5f);
  EXPECT_TRUE(obstacle->object().isActive());
  EXPECT_LE(monster->curHealth, 0);
}

TEST_F(Cleaners, SeveralWithCameraStopHeroOnlyOnce) {
  player->changeCurGround = false;
  player->currentSpeed = 17;
  auto follow = [](CleanObstacleItem& c) {
    c.useCameraFollow = true;
    c.followCamera = SceneObject::create("View", &c.object())->add<Camera>();
    c.cameraStopTime = 0.5f;
  };
  auto followToItsEnd = [&](CleanObstacleItem& c) {
    follow(c);
    c.cameraStopTime = 0;
  };
  auto first = send(0, 1, follow), second = send(1, 3, followToItsEnd);
  EXPECT_EQ(player->currentSpeed, 0);
  play(0.8f);
  EXPECT_FALSE(first->followCamera->isEnabled());
  EXPECT_EQ(player->currentSpeed, 0);
  auto blasts = copiesOf("Blast").size();
  EXPECT_EQ(blasts, 1u);  // one blast, not one per frame
  destroyNow(Ref<SceneObject>(&second->object()));
  EXPECT_EQ(player->currentSpeed, 17);
  EXPECT_FALSE(character->isInvicinble);
}

// ---- The hero's attacks --------------------------------------------------------------------------------
struct Hits : Component {  // records the hits that the object receives
  COMPONENT(Hits, Component, OnBulletHurt, OnSpecialHurt, OnFrozen)
  std::vector<std::pair<int, float>> told;  // frame and value
  void OnBulletHurt(float v) { told.emplace_back(Time::frames, v); }
  void OnSpecialHurt(float v) { told.emplace_back(Time::frames, v); }
  void OnFrozen(float v) { told.emplace_back(Time::frames, v); }
};
REGISTER(Hits)

struct Attacks : Skills {
  Ref<Hits> hits = SceneObject::create("Hits")->add<Hits>();
  void surround(int count) {
    for (int i = 0; i < count; ++i) addObstacle({float(i) - 1, 1, 4}, &hits->object());
    play(1 / 60.f);
  }
};

TEST_F(Attacks, SweepsHitTargetsOneAfterTheOther) {
  surround(3);
  attacks->ClearAroundMonster(6);
  EXPECT_EQ(hits->told.size(), 1u);
  play(0.2f);
  ASSERT_EQ(hits->told.size(), 3u);
  EXPECT_EQ(hits->told[2].first - hits->told[0].first, 2);
  EXPECT_EQ(hits->told[0].second, 100000);
  hits->told.clear();
  attacks->ClearAroundMonster(6);
  world.frame(0.1);
  EXPECT_EQ(hits->told.size(), 3u) << "a sweep must not take longer on a slow device";
  hits->told.clear();
  GameDataManager::setVal(G_DataType::Role_Id, 150);  // there are no effects for this hero
  attacks->UseRoleSkill(50);
  attacks->UseFrozenBomb();
  play(0.2f);
  ASSERT_EQ(hits->told.size(), 6u);
  EXPECT_EQ(hits->told[0].second, 50);
  EXPECT_EQ(hits->told[1].second, 5);
  EXPECT_GT(health->time, 1.5f);
  hits->told.clear();
  attacks->UseSuperBomb();  // works even without a camera
  play(0.45f);
  EXPECT_TRUE(hits->told.empty());
  play(0.2f);
  EXPECT_EQ(hits->told.size(), 3u);
}

TEST_F(Attacks, HeroStrikesOncePerObstacle) {
  int strikes = 0;
  struct Listener {
    int& n;
    void count(Ref<Object>, const GameEvent&) { ++n; }
  } listener{strikes};
  GameEventDispatcher::addListener(CharacterHitEvent::Name, {&listener, &Listener::count});
  addObstacle({0, 0.5f, 4.5f});  // the hero can't knock this one away, so he doesn't strike it
  auto first = addObstacle({0, 0.5f, 4}), second = addObstacle({0, 0.5f, 3});
  first->triggerResult = second->triggerResult = TriggerResult::碰撞击飞;
  first->object().setActive(false);
  second->object().setActive(false);
  play(0.1f);
  EXPECT_EQ(strikes, 0);
  first->object().setActive(true);
  play(0.2f);
  EXPECT_EQ(strikes, 1);
  EXPECT_TRUE(attacks->AttackAnimID == 1 || attacks->AttackAnimID == 2);
  second->object().setActive(true);
  character->isRide = true;
  play(0.1f);
  EXPECT_EQ(strikes, 1);
  character->isRide = false;
  play(0.1f);
  EXPECT_EQ(strikes, 2);
  GameEventDispatcher::removeListener(CharacterHitEvent::Name, {&listener, &Listener::count});
}

TEST_F(Attacks, SuperShieldTimeStopsDuringRoll) {
  attacks->shieldDuration = 0.5f;
  attacks->UseSuperShield();
  EXPECT_TRUE(attacks->shieldObject->isActive());
  character->isRollLoop = character->isRoll = true;
  for (int i = 0; i < 60; ++i) attacks->onLateFrame();
  EXPECT_EQ(attacks->shiledTime, 0);
  character->isRollLoop = character->isRoll = false;
  play(0.6f);
  EXPECT_FALSE(attacks->isShield);
  EXPECT_FALSE(attacks->shieldObject->isActive());
}

TEST_F(Attacks, MissilesStartAboveTarget) {
  attacks->UseMissileWithWorldPos({3, 50, 9});
  ASSERT_EQ(copiesOf("Missile").size(), 1u);
  EXPECT_EQ(copiesOf("Missile")[0]->position(), (Vec3{3, 20, 9}));
  auto camera = addCamera({0, 10, 20});
  camera->object().setEulerAngles({90, 0, 0});
  play(0.05f);
  Vec2 centre = camera->pixelRect().centre();
  attacks->UseMissile({centre.x, centre.y, 0});
  ASSERT_EQ(copiesOf("Missile").size(), 2u);
  EXPECT_NEAR(copiesOf("Missile")[1]->position().y, 20, 0.1f);
  camera->object().setEulerAngles({-90, 0, 0});
  attacks->UseMissile({centre.x, centre.y, 0});
  EXPECT_EQ(copiesOf("Missile").size(), 2u);
}

TEST_F(Attacks, ArrowKeysAttackOnTvBox) {
  DataController::IsIPTV = true;
  std::vector<Ref<MonsterControl>> bosses = {addMonster({0, 1, 50}), addMonster({0, 1, 52})};
  for (auto& boss : bosses) {
    boss->isBoss = boss->bossCanBeHurt = true;
    boss->health = 9;
    boss->Init();
  }
  attacks->IptvClearRange = 1;
  Input::key(Key::Down, true);  // also makes the hero roll
  play(0.5f);
  for (auto& boss : bosses) EXPECT_EQ(boss->curHealth, 9) << "the hero can't attack while he rolls";
  character->isRoll = false;
  play(3 / 60.f);
  Input::key(Key::Down, false);
  play(0.1f);
  DataController::IsIPTV = false;
  for (auto& boss : bosses) EXPECT_EQ(boss->curHealth, 0);
}

TEST_F(Attacks, ArrowKeysHurtBossesEquallyAtAnyFrameRate) {
  DataController::IsIPTV = true;
  auto boss = addMonster({0, 1, 50});
  boss->isBoss = boss->bossCanBeHurt = true;
  boss->health = 1000;
  attacks->IptvClearRange = 1;
  for (int rate : {10, 60, 144}) {
    boss->Init();
    Input::key(Key::Up, true);
    for (int i = 0; i < rate; ++i) world.frame(1. / rate);
    Input::key(Key::Up, false);
    play(0.1f);
    EXPECT_NEAR(boss->curHealth, 820, 0.1f) << rate << " frames a second";
  }
  DataController::IsIPTV = false;
}

TEST_F(Attacks, BlastKillsImps) {
  auto imp = spawn("障碍物/跑酷/Imp", Vec3{0, 0, 60}, Quat())->get<MonsterObstacleControl>();
  attacks->ClearAroundMonster(70);
  play(0.1f);
  EXPECT_FALSE(imp && imp->curHealth > 0);
}

TEST_F(Attacks, StartBattleEntersDefenceMode) {
  player->currentSpeed = 20;
  skills->canUseSkill = Master::canPause = false;
  animations->animator->object().send("StartBattle");  // sent by an animation clip of the model
  EXPECT_EQ(Master::gameMode, GameMode::Defense);
  EXPECT_EQ(player->currentSpeed, 0);
  EXPECT_TRUE(attacks->isEnableWeapon && skills->canUseSkill && Master::canPause);
}

// ---- Lasers --------------------------------------------------------------------------------------------
struct Beams : Skills {
  static Ref<LaserControl> fire() { return spawn("Skills/Laser")->get<LaserControl>(); }
};

TEST_F(Beams, LaserGrowsAndDisappears) {
  auto laser = fire();
  laser->init(5);
  EXPECT_EQ(laser->object().localScale().z, 0);
  play(0.5f);
  EXPECT_NEAR(laser->object().localScale().z, 0.25f, 0.02f);
  play(1);
  EXPECT_FLOAT_EQ(laser->object().localScale().z, 0.5f);
  play(0.6f);
  EXPECT_FALSE(laser);
}

TEST_F(Beams, LaserSweepsAcrossTargets) {
  std::vector<Ref<SceneObject>> targets;
  for (float x : {-4.f, 0.f, 4.f})
    targets.push_back(SceneObject::create("Target")), targets.back()->setPosition({x, 0, 20});
  auto laser = fire();
  EXPECT_FLOAT_EQ(laser->init(targets), 1);
  play(0.1f);
  EXPECT_NEAR(laser->object().forward().x, -4 / std::sqrt(416.f), 0.01f);
  EXPECT_GT(laser->object().localScale().z, 1.9f);
  destroyNow(targets[1]);  // the laser continues to the remaining targets
  play(0.8f);
  EXPECT_NEAR(laser->object().forward().x, 4 / std::sqrt(416.f), 0.02f);
  play(0.3f);
  EXPECT_FALSE(laser);
  EXPECT_EQ(fire()->init(std::vector<Ref<SceneObject>>{}), 0);
}

}  // namespace game
