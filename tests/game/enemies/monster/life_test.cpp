// Tests how monsters start, wake up, move and die.
#include "engine/picture/Camera.h"
#include "game/enemies/monster/BaseMonsterGenerator.h"
#include "game/enemies/monster/MonsterFieldInfo.h"
#include "game/enemies/monster/MonsterIdleMoveComponent.h"
#include "game/enemies/monster/MonsterMovePathController.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/spawn/pool/SpawnManager.h"
#include "game/ui/bridge/BossReports.h"
#include "tests/game/enemies/monster/Monsters.h"

namespace game {
namespace {

using MonsterLife = Monsters;

// The second graph doesn't declare 血量, so the monster must leave it out there and reading it gives
// 0. A second Init with a spawner then replaces the monster's own health, attack and speed with
// 40, 3 and 6, and the hero with the given target.
TEST_F(MonsterLife, PassesValuesToGraphsThatDeclareThem) {
  auto other = graph(R"(<variable name="次数" kind="Int"/> <state name="活着"/>)");
  auto monster = add({0, 0, 20}, {counting(), other}, [](MonsterControl& m) { m.health = 5, m.attackforce = 2; });
  EXPECT_EQ(value<float>(monster, "血量"), 5);
  EXPECT_EQ(value<float>(monster, "攻击力"), 2);
  EXPECT_EQ(value<Ref<SceneObject>>(monster, "目标"), &player->object());
  EXPECT_EQ(value<float>(monster, "血量", 1), 0);
  BaseMonsterGenerator spawner{40, 3, 6};
  auto target = SceneObject::create("Ally");
  monster->Init(&spawner, target, 0);
  EXPECT_EQ(value<float>(monster, "血量"), 40);
  EXPECT_EQ(monster->curHealth, 40);
  EXPECT_EQ(value<float>(monster, "攻击力"), 3);
  EXPECT_EQ(value<Ref<SceneObject>>(monster, "目标"), target);
  EXPECT_EQ(monster->movespeed, 6);
}

TEST_F(MonsterLife, GraphsStartWithMonsterAndPauseWithItsClock) {
  auto monster = add({0, 0, 20}, {counting(), counting()},
                     [](MonsterControl& m) { m.object().getAll<Behaviour>()[1]->setEnabled(false); });
  play(0.1f);
  EXPECT_TRUE(monster->aiFSMs[0].aiFSM->isEnabled());
  EXPECT_FALSE(monster->aiFSMs[1].aiFSM->isEnabled());  // a disabled behaviour graph doesn't start with the monster
  // The pause of the game alone doesn't stop the graphs; they follow the clock named "Monster".
  Master::GameState = GameState::Pause;
  play(0.1f);
  EXPECT_FALSE(monster->aiFSMs[0].aiFSM->paused);
  GlobalClock::of("Monster")->paused = true;
  play(0.05f);
  EXPECT_TRUE(monster->aiFSMs[0].aiFSM->paused);
  GlobalClock::of("Monster")->paused = false;
  play(0.05f);
  EXPECT_FALSE(monster->aiFSMs[0].aiFSM->paused);

  // The clock resumes while the monster is out of use, so nothing tells its graph at that moment.
  // The next life must not begin with the graph still paused.
  GlobalClock::of("Monster")->paused = true;
  play(0.05f);
  monster->RecycleAsset();  // the monster is reused after the pause
  GlobalClock::of("Monster")->paused = false;
  monster->object().setActive(true);
  monster->Init();
  play(0.05f);
  EXPECT_FALSE(monster->aiFSMs[0].aiFSM->paused);
}

TEST_F(MonsterLife, ShotWakesMonsterWithinDistanceForAllItsLives) {
  // Half a unit beyond the reach of 150. At exactly 150, the second shot does wake the monster.
  auto monster = add({0, 0, 150.5f}, {counting()});
  auto shooter = SceneObject::create("Weapon");
  monster->isNeedAwake = true;  // layouts set this after the monster has been enabled
  monster->Init();
  GameEventDispatcher::dispatcherEvent(shooter, MonsterAwakeEvent());
  EXPECT_FALSE(monster->isAwaked);
  monster->object().setPosition({0, 0, 150});
  GameEventDispatcher::dispatcherEvent(shooter, MonsterAwakeEvent());
  EXPECT_TRUE(monster->isAwaked);
  EXPECT_TRUE(value<bool>(monster, "被惊醒"));
  // Once woken, the monster stays awake when it is initialised for another life.
  monster->Init();
  EXPECT_TRUE(monster->isAwaked);
}

TEST_F(MonsterLife, SleepingMonsterIgnoresHeroUntilShot) {
  auto walker = spawn("怪物/射击/正视角/Walker", Vec3{0, 0, 20}, Quat())->get<MonsterControl>();
  walker->isNeedAwake = true;
  walker->Init();
  // The hero is only 20 away for two seconds, and still the monster sleeps on.
  play(2);
  auto life = walker->aiFSMs[0].aiFSM;
  EXPECT_EQ(life->stateName(), "睡着");
  GameEventDispatcher::dispatcherEvent(&player->object(), MonsterAwakeEvent());
  play(1.5f);
  EXPECT_EQ(life->stateName(), "追赶");
}

// Init and RecycleAsset are each called twice per life, but the monster must be registered once
// and its death counted once. RecycleAsset only deactivates the object, so the same one can be
// activated again for the next life.
TEST_F(MonsterLife, EachDeathCountsOnce) {
  SceneObject::create("Pools")->add<SpawnManager>();
  auto monster = add({0, 0, 20}, {counting()});
  GameDataManager::setVal(G_DataType::Tmp_Data1, 0);
  for (int life = 1; life <= 3; ++life) {
    monster->object().setActive(true);
    // Marks the monster as part of a wave in each life, because only such monsters count towards
    // monsterRemovedNum.
    monster->SetWaveBorn();
    monster->Init();
    monster->Init();
    EXPECT_EQ(registry->monsters.size(), 1u);
    monster->RecycleAsset();
    monster->RecycleAsset();
    EXPECT_EQ(deaths, life);
    EXPECT_EQ(registry->monsterRemovedNum, life);
    EXPECT_EQ(registry->monsterKilledNum, life);
    EXPECT_TRUE(registry->monsters.empty());
    EXPECT_FALSE(monster->object().isActive());
  }
  monster->object().setActive(true);
  monster->SetWaveBorn();
  monster->Init();
  // RecycleAsset right after GiveUp must not count the monster a second time or turn it into a
  // kill.
  monster->GiveUp();  // counts as removed from its wave, but not as killed
  monster->RecycleAsset();
  EXPECT_EQ(registry->monsterRemovedNum, 4);
  EXPECT_EQ(deaths, 3);
  EXPECT_FALSE(monster->object().isActive());
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Tmp_Data1), 3);
}

TEST_F(MonsterLife, OnlyBossesCountAsBossKills) {
  GameDataManager::setVal(G_DataType::Kill_NPC_Batter, 0);
  add({0, 0, 20}, {counting()})->RecycleAsset();
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Kill_NPC_Batter), 0);
  add({0, 0, 20}, {counting()}, [](MonsterControl& m) { m.isBoss = true; })->RecycleAsset();
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Kill_NPC_Batter), 1);
}

// Each step calls the move twice within one frame, but the monster may only advance once. Moving
// twice would double its speed and show in the result.
TEST_F(MonsterLife, MovesWithHeroOnlyOncePerFrame) {
  auto monster = add({2, 1, 30}, {counting()}, [](MonsterControl& m) { m.towardSpeed = 10; });
  auto place = [&] { return monster->monsterTrans->position(); };
  auto step = [&](auto move) {  // returns the monster's speed relative to the hero
    world.frame(0.1);
    // Set after the frame, so that the frame can't change the speed before the monster uses it.
    player->characterState->speed = 20;
    float before = place().z;
    move();
    move();
    return (place().z - before) / Time::delta - player->GetCurrentSpeed();
  };
  world.frame(0.1);
  EXPECT_NEAR(monster->GetRoadDistanceWithPlayer(), 30 - player->object().position().z, 0.5f);
  monster->monsterTrans->setPosition({2, 1, 40});
  // The monster was moved within the same frame, so the distance must not come from a value kept
  // since the last call.
  EXPECT_NEAR(monster->GetRoadDistanceWithPlayer(), 40 - player->object().position().z, 0.5f);
  // Running forward keeps pace with the hero, so the relative speed is 0.
  EXPECT_NEAR(step([&] { monster->RunForward(false); }), 0, 0.01f);
  // Here the monster runs towards the hero at the hero's speed plus its own 10. With a hero at 20,
  // it moves at -30, which is -50 relative to him.
  EXPECT_NEAR(step([&] { monster->RunAfter(true); }), -2 * player->GetCurrentSpeed() - 10, 0.01f);
  EXPECT_NEAR(place().x, 2, 0.01f);  // the monster stays in its lane in both directions
  EXPECT_NEAR(place().y, 1, 0.01f);
  // In this mode the monster stands still, so it only seems to fall back at the hero's speed.
  Master::gameMode = GameMode::Defense;
  EXPECT_EQ(step([&] { monster->RunForward(false); }), -player->GetCurrentSpeed());
  Master::gameMode = GameMode::NormalRun;
  monster->object().setPosition({40, 0, 30});  // the monster isn't on the road
  // Init is called again at the new place. Away from the road, RunForward doesn't move the monster
  // at all.
  monster->Init();
  EXPECT_EQ(step([&] { monster->RunForward(false); }), -player->GetCurrentSpeed());
}

TEST_F(MonsterLife, FieldInfoRestoresMonster) {
  auto monster = add({1, 2, 3}, {}, [](MonsterControl& m) {
    m.idleMoveComponent = m.object().add<MonsterIdleMoveComponent>();
    m.idleMoveComponent->type = ObstacleMoveType::两点移动;
    m.health = 7, m.attackDis = 12, m.isNeedAwake = true, m.dropItemId = 4;
  });
  auto info = MonsterFieldInfo::CreateMonsterFieldInfo(*monster);
  // The copy has no MonsterIdleMoveComponent, and restoring must cope with that. The movement type
  // is therefore checked on the original.
  auto copy = add({}, {});
  info->SetMonsterFileInfo(*copy);
  EXPECT_EQ(copy->object().position(), Vec3(1, 2, 3));
  EXPECT_EQ(copy->health, 7);
  EXPECT_EQ(copy->attackDis, 12);
  EXPECT_TRUE(copy->isNeedAwake);
  EXPECT_EQ(copy->dropItemId, 4);
  info->SetMonsterFileInfo(*monster);
  EXPECT_EQ(monster->idleMoveComponent->type, ObstacleMoveType::两点移动);
}

TEST_F(MonsterLife, PathsAreChosenByWeight) {
  auto o = SceneObject::create("Place");
  // Inactive until its list is filled. With an empty list, there is no path to return.
  o->setActive(false);
  auto chooser = o->add<MonsterMovePathController>();
  EXPECT_FALSE(chooser->GetMovePath());
  for (float weight : {1.f, 3.f})
    chooser->PathConfigList.push_back({SceneObject::create("Path")->add<MonsterMovePathConfig>(), weight});
  o->setActive(true);
  int second = 0;
  for (int i = 0; i < 2000; ++i) second += chooser->GetMovePath() == chooser->PathConfigList[1].mPathCfg;
  // The second path has 3 of 4 parts of the weight, so 1500 of 2000 choices are expected. The
  // standard deviation is about 19, which makes a chance failure at 100 very unlikely.
  EXPECT_NEAR(second, 1500, 100);
}

TEST_F(MonsterLife, SpawnersPathLastsForOneLife) {
  SceneObject::create("Pools")->add<SpawnManager>();
  auto path = SceneObject::create("Path")->add<MonsterMovePathConfig>();
  path->type = ObstacleMoveType::两点移动;
  path->moveObstacleAttribute = std::make_shared<MoveObstacleAttribute>();
  auto monster = add({}, {graph(R"(<variable name="移动路径" kind="Object"/> <state name="活着"/>)")});
  BaseMonsterGenerator spawner{5, 1, 12};
  for (int life = 0; life < 2; ++life) {  // the second time, the new path replaces the first one
    // The path has to be set before Init, which hands it to the graph. The monster gets a copy,
    // with the spawner's speed of 12, so the spawner's own path can serve other monsters.
    monster->SetMoveConfig(*path, spawner);
    monster->Init(&spawner, nullptr, 0);
    auto given = as<MonsterMovePathConfig>(value<Ref<Object>>(monster, "移动路径"));
    ASSERT_TRUE(given && given != path);
    EXPECT_EQ(given->moveObstacleAttribute->Speed, 12);
  }
  // The next life starts without SetMoveConfig, so neither the graph's variable nor the child
  // "Path" may be left from the last one. The frames in between let the old path disappear.
  monster->RecycleAsset();
  play(0.05f);
  monster->object().setActive(true);
  monster->Init();
  EXPECT_FALSE(value<Ref<Object>>(monster, "移动路径"));
  EXPECT_FALSE(monster->object().find("Path"));
}

// ---- The registry -----------------------------------------------------------------------------------
TEST_F(MonsterLife, OnlyMonstersCountTowardsLevelGoal) {
  // Static because the listener has to be a plain function pointer, so the lambda can't capture
  // anything.
  static std::vector<bool> kills;
  kills.clear();
  auto listener =
      +[](Ref<Object>, const GameEvent& e) { kills.push_back(static_cast<const KillMosterEvent&>(e).isShoot); };
  GameEventDispatcher::addListener(KillMosterEvent::Evt_Tag, listener);
  GameDataManager::setVal(G_DataType::Kill_NPC, 0);
  auto level = SceneObject::create("Level")->add<LevelModelManager>();
  level->type = LevelType::KillSpecialEnemy;
  // Only monsters with the ID 7 count towards this level's goal.
  level->targetIDDic[7] = true;
  auto run = SceneObject::create("Run")->add<GameControl>();
  run->setEnabled(false);  // so that it doesn't prepare a level
  run->isLevelMode = true;
  auto kill = [&](int id) {
    auto monster = add({}, {});
    monster->monsterID = id;
    monster->RecycleAsset();
  };
  kill(7);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Kill_NPC), 1);
  // a death event without a monster doesn't count towards the level's goal
  GameEventDispatcher::dispatcherEvent(nullptr, MonsterDieEvent(Ref<ObstacleComponent>()));
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Kill_NPC), 1);
  EXPECT_EQ(kills, std::vector<bool>{true});
  // The registry does count both events as kills, including the one without a monster.
  EXPECT_EQ(registry->monsterKilledNum, 2);
  GameEventDispatcher::removeListener(KillMosterEvent::Evt_Tag, listener);
}

TEST_F(MonsterLife, RemainingMonstersDieWhenLevelIsWon) {
  auto monster = add({0, 0, 5}, {counting()});
  SceneObject::create("Level")->add<LevelModelManager>()->OnLevelEnd(false);
  EXPECT_EQ(monster->curHealth, 0);
}

// The camera is at the origin and looks along z. The monsters at -10 and -5 are removed, but only
// the one born in a wave counts as removed, and neither counts as a death.
TEST_F(MonsterLife, MonstersBehindCameraAreRemovedAndCounted) {
  auto eye = SceneObject::create("Eye");
  eye->tag = "MainCamera";
  eye->add<Camera>();
  add({0, 0, -10}, {});
  auto too = add({1, 0, -5}, {}), ahead = add({0, 0, 10}, {}), aside = add({9, 0, 1}, {});
  too->SetWaveBorn();
  registry->ClearMonsterBehindRole(0);
  EXPECT_EQ(registry->monsters, (std::vector<Ref<MonsterControl>>{ahead, aside}));
  EXPECT_EQ(registry->monsterRemovedNum, 1);
  EXPECT_EQ(deaths, 0);
  // The larger argument also takes the monster that is 9 to the side and only 1 ahead, but not the
  // one straight in front.
  registry->ClearMonsterBehindRole(30);
  EXPECT_EQ(registry->monsters, std::vector<Ref<MonsterControl>>{ahead});
}

TEST_F(MonsterLife, AwardsAreDroppedByChance) {
  auto award = SceneObject::create("Award");
  // Returns how many awards 1000 calls leave behind, counted as new objects at the root of the
  // scene. A rate of 2 is above 1, so each call drops an award as soon as there is a template.
  auto left = [&](float rate) {
    registry->awardRate = rate;
    size_t before = world.roots().size();
    for (int i = 0; i < 1000; ++i) registry->CreateAward({});
    return int(world.roots().size() - before);
  };
  EXPECT_EQ(left(2), 0);  // there are no award templates
  registry->awards = {award};
  EXPECT_EQ(left(2), 1000);
  EXPECT_NEAR(left(0.1f), 99, 40);
  // Taken before the last award is dropped, while the awards from both runs still lie at the
  // origin.
  size_t before = world.roots().size();
  // The hero has since run round a bend.
  player->object().setPosition({0, 0, 200});
  player->object().setRotation(Quat::fromEuler({0, 90, 0}));
  registry->awardRate = 2;
  registry->CreateAward({0, 0, 210});
  auto newest = world.roots().back();
  EXPECT_NEAR(newest->forward().x, 1, 0.01f);  // the award faces the same way as the hero
  EXPECT_NEAR(newest->position().y, 1, 0.01f);
  // The hero is now far beyond the awards at the origin, so more than 1000 of them must disappear
  // within a few frames.
  play(0.05f);
  EXPECT_LT(world.roots().size(), before - 1000);
}

TEST_F(MonsterLife, AwardsAreDroppedOnReachableLanes) {
  registry->awards = {SceneObject::create("Award")};
  registry->awardRate = 2;
  // Drops an award at this sideways position and returns its lane, from -1 on the left to 1 on the
  // right. Positions between lanes go to the nearest one, so 0.6 ends up in the middle.
  auto laneOf = [&](float x) {
    registry->CreateAward({x, 0, 50});
    return world.roots().back()->position().x / player->roadWidth;
  };
  EXPECT_NEAR(laneOf(-5), -1, 0.01f);  // beyond the leftmost lane
  EXPECT_NEAR(laneOf(0.6f), 0, 0.01f);
  EXPECT_NEAR(laneOf(7), 1, 0.01f);
  player->isShootMode = true;  // in shooting mode, the hero can't change lanes
  // The award comes to the hero's own lane, however far to the left the monster died.
  character->trackId = 1;
  EXPECT_NEAR(laneOf(-5), 1, 0.01f);
}

}  // namespace
}  // namespace game
