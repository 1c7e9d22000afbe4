#include "game/enemies/waves/SimpleCreateMonster.h"
#include "game/obstacles/scripts/ObstacleTrigger.h"
#include "game/obstacles/scripts/OtherAniEvent.h"
#include "tests/game/enemies/waves/Fight.h"

namespace game {

struct Waves : Fight {
  Ref<MonsterGeneratorManager> waves;
  DataRecords<MonsterGeneratorConfigInfoData> records;

  Waves() {
    auto trigger = SceneObject::create("Trigger");
    trigger->setPosition({0, 0, 30});
    SceneObject::create("Left", trigger)->setLocalPosition({-2, 0, 0});
    waves = trigger->add<MonsterGeneratorManager>();
  }
  int ends = 0;
  void count(Ref<Object>, const GameEvent&) { ++ends; }
  MonsterGeneratorInfoData& addWave(int monsterID, int num, float interval = 0.5f) {
    auto wave = records.emplace_back(std::make_shared<MonsterGeneratorConfigInfoData>());
    wave->interval = interval;
    auto spawner = wave->generators.emplace_back(std::make_shared<MonsterGeneratorInfoData>());
    spawner->createPointName = "Left";
    spawner->MonsterID = monsterID;
    spawner->maxNum = num;
    spawner->duration = 1;
    spawner->health = 7;
    return *spawner;
  }
};

TEST_F(Waves, FollowEachOtherAndEnd) {
  addWave(1, 3);
  addWave(2, 2);  // monster 2 has no prefab, so the wave must end by itself
  addWave(3, 1);
  waves->DeSerialize(records);
  waves->finishDelyTime = 2;
  std::vector<int> ended;
  std::vector<float> finished;
  bool mayGoOn = false;
  waves->Init([&](float delay) { finished.push_back(delay); },
              [&](int wave) {
                if (mayGoOn) ended.push_back(wave);
                return mayGoOn;
              });
  EXPECT_EQ(waves->GetMonsterTotalNum(), 6);

  play(3);
  ASSERT_EQ(monsters().size(), 3u);
  EXPECT_EQ(monsters()[0]->object().position(), Vec3(-2, 0, 30));
  EXPECT_EQ(monsters()[0]->curHealth, 7);
  EXPECT_EQ(monsters()[0]->targetTrans, &player->object());
  monsters()[0]->RecycleAsset();
  monsters()[0]->RecycleAsset();
  play(1);
  EXPECT_EQ(waves->waveID, 0);
  killAll();
  play(1);
  EXPECT_EQ(waves->waveID, 0);  // the callback returns false, so the next wave has to wait
  mayGoOn = true;
  play(3);
  EXPECT_EQ(waves->waveID, 2);
  EXPECT_TRUE(Game::hasLogged("SpawnManager上2号怪物为空！！！"));
  EXPECT_FALSE(waves->hasFinished());
  killAll();
  play(1);
  EXPECT_EQ(ended, (std::vector{1, 2, 3}));
  EXPECT_EQ(finished, std::vector{2.f});
  EXPECT_TRUE(waves->hasFinished());

  waves->Init(nullptr, nullptr);  // restarts from the first wave
  play(1);
  EXPECT_EQ(monsters().size(), 1u);
}

TEST_F(Waves, KeepTheirIntervals) {
  auto& spawner = addWave(1, 3, 1);
  spawner.createTime = 1;
  spawner.duration = 2;
  waves->DeSerialize(records);
  waves->Init(nullptr, nullptr);
  std::vector<float> times;
  for (float t = 0; t < 8; t += 1 / 50.f) {
    if (t > 3 && t < 3.99f) {
      Master::GameState = GameState::Pause;  // the timers stop during the pause
    } else {
      Master::GameState = GameState::Running;
    }
    world.frame(1 / 50.);
    while (times.size() < monsters().size()) times.push_back(t);
  }
  ASSERT_EQ(times.size(), 3u);
  EXPECT_NEAR(times[0], 2, 0.1f);
  EXPECT_NEAR(times[1], 5, 0.1f);
  EXPECT_NEAR(times[2], 7, 0.1f);
}

TEST_F(Waves, ResetReusedMonsters) {
  auto& spawner = addWave(1, 1, 0);
  spawner.monsterScale = 0;
  waves->DeSerialize(records);
  auto used = pools->GetSpawnObject(SpawnType::怪物, 1)->get<MonsterControl>();
  used->object().setLocalScale({3, 3, 3});  // as if a layout had used it before
  used->isNeedAwake = true;
  used->hurtDistance = 5;
  used->Init();
  used->RecycleAsset();
  waves->Init(nullptr, nullptr);
  play(0.5f);
  ASSERT_EQ(monsters(), std::vector{used});
  EXPECT_FALSE(used->isNeedAwake);
  EXPECT_EQ(used->hurtDistance, 1000);
  EXPECT_EQ(used->object().scale(), Vec3::one);
  EXPECT_EQ(used->object().position(), Vec3(-2, 0, 30));
  used->RacycleAssetOutWave();
  play(0.5f);
  EXPECT_TRUE(waves->hasFinished());
}

TEST_F(Waves, EmptyWavesFinishImmediately) {
  int finished = 0;
  auto finish = [&](float) { ++finished; };
  waves->Init(finish, nullptr);
  EXPECT_EQ(finished, 1);
  addWave(1, 1);
  records[0]->isBossFight = true;  // if the first wave is a boss fight, it creates no monsters
  waves->DeSerialize(records);
  waves->Init(finish, nullptr);
  play(0.1f);
  EXPECT_EQ(finished, 2);
  EXPECT_TRUE(monsters().empty());
}

TEST_F(Waves, SerializationKeepsValues) {
  auto& spawner = addWave(3, 4, 5);
  spawner.speed = 6;
  spawner.showEffectSize = 2;
  spawner.dropType = 2;
  records[0]->useFirstView = true;
  waves->DeSerialize(records);
  DataRecords<MonsterGeneratorConfigInfoData> written;
  waves->Serialize(written);
  ASSERT_EQ(written.size(), 1u);
  EXPECT_EQ(written[0]->interval, 5);
  EXPECT_TRUE(written[0]->useFirstView);
  auto& info = *written[0]->generators.at(0);
  EXPECT_EQ(info.createPointName, "Left");
  EXPECT_EQ(info.MonsterID, 3);
  EXPECT_EQ(info.maxNum, 4);
  EXPECT_EQ(info.speed, 6);
  EXPECT_EQ(info.showEffectSize, 2);
  EXPECT_EQ(info.dropType, 2);
}

TEST_F(Waves, EndOnlyOnceWhenEndedEarly) {
  auto info = std::make_shared<ObstacleTriggerInfo>();
  info->useMonsterGeneratorManager = true;
  addWave(1, 2);
  for (auto& spawner : records[0]->generators) spawner->createPointName = "";
  info->mgCfgs = records;
  auto after = info->afterDefenseEcfgs.emplace_back(std::make_shared<ExecuteConfig>());
  after->executeType = ExecuteType::发送其他动画事件;
  auto trigger = SceneObject::create("Script")->add<ObstacleTrigger>();
  trigger->DeSerialize(info);
  trigger->Init();
  GameEventDispatcher::addListener(OtherAniEvent::Name, {this, &Waves::count});
  ExecuteConfig step;
  step.executeType = ExecuteType::复杂出怪;
  trigger->Execute(step);
  play(1.5f);
  EXPECT_FALSE(monsters().empty());
  step.executeType = ExecuteType::结束复杂生怪;
  trigger->Execute(step);
  killAll();
  play(3);
  EXPECT_TRUE(monsters().empty());
  EXPECT_EQ(ends, 1);
  GameEventDispatcher::removeListener(OtherAniEvent::Name, {this, &Waves::count});
}

TEST_F(Waves, SimpleSpawnersCreateMonstersAndObstacles) {
  auto barrel = readTree("<object name='Barrel'><ObstacleComponent obstacleID='1'/></object>", "Barrel");
  pools->prefabs = {barrel};
  auto simple = waves->object().add<SimpleCreateMonster>();
  DataRecords<SimpleMonsterGeneratorInfoData> infos;
  auto add = [&](bool isMonster, int id) {
    auto info = infos.emplace_back(std::make_shared<SimpleMonsterGeneratorInfoData>());
    info->createPointName = "Left";
    info->isMonster = isMonster;
    info->isObstacle = true;
    info->MonsterID = info->ObstacleID = id;
    info->monsterScale = 2;
    info->maxNum = 1;
  };
  add(true, 1);
  add(false, 1);
  add(true, 9);
  simple->DeSerialize(infos);
  simple->Init();
  play(1);
  EXPECT_TRUE(monsters().empty());
  simple->StartUpdate();
  world.frame(1 / 60.);
  EXPECT_TRUE(monsters().empty());
  world.frame(1 / 60.);
  ASSERT_EQ(monsters().size(), 1u);  // the monster is created even though its spawn point has no path
  EXPECT_EQ(monsters()[0]->object().scale(), Vec3(2, 2, 2));
  ASSERT_TRUE(simple->generators[1].obstacleCom);
  EXPECT_TRUE(simple->generators[1].obstacleCom->object().isActive());
  EXPECT_TRUE(Game::hasLogged("少年，怪物预制体没有挂啊啊！！"));
  play(5);
  EXPECT_EQ(monsters().size(), 1u);
  destroyNow(simple);
  EXPECT_EQ(pools->idleCount("Barrel"), 1) << "the spawner must return its obstacles to the pool";
  destroyNow(barrel);
}

}  // namespace game
