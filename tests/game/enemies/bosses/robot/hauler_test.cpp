// Tests the hauler boss (BossCtrl) and the robot that it carries, with their templates from the game's content.
#include "engine/core/Random.h"
#include "game/enemies/bosses/BossAttackPointCtrl.h"
#include "game/enemies/bosses/robot/BossCtrl.h"
#include "game/enemies/bosses/robot/BossManager.h"
#include "game/enemies/bosses/robot/ChildRobotCtrl.h"
#include "game/enemies/bosses/robot/RobotBossCtrl.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/run/level/LevelModelManager.h"
#include "game/spawn/pool/SpawnManager.h"
#include "tests/game/run/player/Hero.h"

namespace game {

struct RobotRoad : Hero {
  Ref<BossManager> manager;
  Ref<BossCtrl> boss;

  RobotRoad() {
    for (int i = 1; i < 10; ++i) addPiece({straight(float(i) * 400, float(i + 1) * 400)});
    spawn("Spawns/SpawnManager");
    auto level = SceneObject::create("Level");
    level->add<LevelModelManager>();
    level->add<MonsterManager>();
    manager = level->add<BossManager>();
    player->object().name = "Player";
    GameDataManager::setVal(G_DataType::Kill_NPC, 0);
  }
  void play(float seconds, int rate = 60) {
    for (int i = 0; i < int(seconds * float(rate)); ++i) world.frame(1. / rate);
  }
  void meet() {
    boss = manager->CreateBoss(1)->get<BossCtrl>();
    boss->object().setPosition({0, 0, player->object().position().z + 50});
  }
  int laneOf(Ref<SceneObject> thing) const { return int(std::lround(thing->position().x / boss->roadWidth)); }
};

TEST_F(RobotRoad, FirstPhaseThrowsOneMineAndTwoCoins) {
  character->healthy = nullptr;
  meet();
  int throws = 0;
  for (size_t known = 0; boss->upTime < 7;) {
    character->trackId = throws % 3 - 1;
    int lane = -character->trackId;
    world.frame(1 / 60.);
    if (boss->coinList.size() == known) continue;
    known = boss->coinList.size();
    ++throws;
    ASSERT_EQ(known, size_t(throws) * 2);
    std::multiset<int> lanes{laneOf(boss->bombList.back()), laneOf(boss->coinList[known - 1]),
                             laneOf(boss->coinList[known - 2])};
    EXPECT_EQ(lanes, (std::multiset<int>{-1, 0, 1}));
    EXPECT_EQ(laneOf(boss->bombList.back()), lane);
  }
  EXPECT_GE(throws, 3);
}

TEST_F(RobotRoad, KeepsDistanceAtAnyFrameRate) {
  for (int rate : {15, 60, 144}) {
    SCOPED_TRACE(rate);
    meet();
    boss->Phase1Disance = 30;
    play(12, rate);
    EXPECT_NEAR(boss->object().position().z - player->object().position().z, 31, 1.5f);
    destroyNow(Ref(&boss->object()));
  }
}

TEST_F(RobotRoad, AppearsAfterEnoughKillsAndEndsWithRobot) {
  auto gate = SceneObject::create("Gate");
  gate->setPosition({0, 0, 80});
  auto spawner = gate->add<BossSpawn>();
  spawner->ID = 1;
  spawner->bornAfterMonsterKilledNum = 3;
  spawner->onEnable();
  play(0.5f);
  EXPECT_FALSE(manager->activeBoss);
  MonsterManager::Instance->monsterKilledNum = 4;  // skips 3, the number of kills that the boss waits for
  play(1.1f);
  ASSERT_TRUE(manager->activeBoss);
  EXPECT_EQ(road->groundType, GroundType::Boss);
  EXPECT_FALSE(manager->CreateBoss(1)) << "only one boss may exist at a time";

  boss = manager->activeBoss->get<BossCtrl>();
  boss->Active();
  boss->upTime = boss->Phase1Duration;
  play(3.5f);
  ASSERT_EQ(boss->state, BossState::Phase2);
  auto robot = boss->robot->get<RobotBossCtrl>();
  EXPECT_EQ(robot->Health, boss->Phase2health);

  // A bomb that the hero runs into flies back and takes the robot's last health point.
  robot->Health = 1;
  auto bomb =
      spawn("怪物/Hauler/ChildBomb", player->object().position() + Vec3{0, 0, 15}, Quat())->get<ChildRobotCtrl>();
  bomb->robotBossCtrl = robot;
  bomb->EnableMove(0, false);
  float hearts = health->healthyValue;
  for (int i = 0; i < 600 && !bomb->fly2Boss; ++i) {
    bomb->object().setPosition(player->object().position() + Vec3{0, 0, 0.5f});
    world.frame(1 / 60.);
  }
  EXPECT_EQ(health->healthyValue, hearts);
  while (robot->state != RobotBossState::Die && bomb) world.frame(1 / 60.);
  robot->AttackMissle();
  auto missile = robot->thrown.back();
  play(0.1f);
  EXPECT_FALSE(missile) << "must disappear, or it would be in the hero's way";
  play(1.9f);
  EXPECT_FALSE(bomb);
  EXPECT_EQ(robot->state, RobotBossState::Die);
  int killed = GameDataManager::getVali(G_DataType::Kill_NPC);
  int shownKills = GameDataManager::getVali(G_DataType::Tmp_Data1);
  player->EnableInput = false;
  play(2);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Kill_NPC), killed + 1);
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Tmp_Data1), shownKills + 1);
  EXPECT_EQ(road->groundType, GroundType::Normal);
  EXPECT_TRUE(player->EnableInput);
  play(3.5f);
  EXPECT_FALSE(boss);
}

TEST_F(RobotRoad, RocketHitsRunningHeroAndMissesJumpingOne) {
  meet();
  boss->Phase2MinCD = boss->Phase2MaxCD = 1000;  // the robot throws only when the test tells it to
  boss->Active();
  boss->upTime = boss->Phase1Duration;
  auto robot = boss->robot->get<RobotBossCtrl>();
  play(6);
  constexpr float jumpTime = 0.7f;  // seconds between the throw and the hero's jump
  for (float speed : {27.f, 30.f})
    for (int rate : {15, 60, 144})
      for (bool jumps : {false, true}) {
        SCOPED_TRACE(testing::Message() << speed << " at " << rate << (jumps ? ", jumps" : ""));
        runAt(speed);
        float hearts = health->healthyValue = 9;
        robot->AttackMissle();
        robot->thrown.back()->get<ChildRobotCtrl>()->EnableMove(0, false);  // the missile comes along the hero's lane
        play(jumpTime, rate);
        if (jumps) running->Jump();
        play(2, rate);
        EXPECT_EQ(health->healthyValue, jumps ? hearts : hearts - 1);
      }
}

TEST_F(RobotRoad, RunContinuesIfBossDisappears) {
  meet();
  road->groundType = GroundType::Boss;
  destroyNow(Ref(&boss->object()));
  EXPECT_EQ(road->groundType, GroundType::Normal);
  EXPECT_TRUE(manager->CreateBoss(1));
}

TEST_F(RobotRoad, AttackFollowsIfPlayerDoesntTap) {
  meet();
  boss->deck->setActive(true);
  auto robot = boss->robot->get<RobotBossCtrl>();
  robot->Init(boss);
  robot->state = RobotBossState::MoveToPlayer;
  play(1);
  EXPECT_LT(Time::scale, 0.5f);
  robot->enemyNum = 1;
  robot->EnterWaitTapState();
  play(2);
  EXPECT_EQ(robot->state, RobotBossState::WaitTap);
  play(1.5f);  // the player has 3 real seconds to tap, despite the slow motion
  EXPECT_EQ(robot->state, RobotBossState::Attack);
  EXPECT_EQ(Time::scale, 1);
}

TEST(BossAttackPoints, CycleThroughTheirSets) {
  auto points = SceneObject::create("Points")->add<BossAttackPointCtrl>();
  points->AttackPointTRs.resize(3);
  points->AttackPointIDs = {"2,3", "", "1, 9"};
  points->onEnable();
  std::vector<int> walk;
  for (int attack : {1, 1, 1, 2, 3, 3, 7, 0}) walk.push_back(points->GetTransIDByAttackID(attack));
  EXPECT_EQ(walk, (std::vector<int>{2, 3, 3, 0, 1, 9, 0, 0}));
  EXPECT_TRUE(points->GetAttackPointDataByAttackID(3).trans.empty()) << "must be empty, because there is no ninth set";
  destroyNow(Ref(&points->object()));
}

}  // namespace game
