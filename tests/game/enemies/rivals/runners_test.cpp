// Tests the chasers behind the hero and a rival who watches for obstacles.
#include "engine/core/Random.h"
#include "game/camera/CameraEffects.h"
#include "game/camera/CameraParameterRecorder.h"
#include "game/common/gamedata/GameDataManager.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/enemies/rivals/FollowNPCControl.h"
#include "game/enemies/rivals/NPCControl.h"
#include "game/enemies/rivals/NPCRoadChecker.h"
#include "game/obstacles/contact/ObstacleAIComponent.h"
#include "game/run/movement/CharacterEvents.h"
#include "game/run/player/Healthy.h"
#include "tests/game/run/movement/Track.h"

namespace game {
namespace {

struct Runners : Track {
  Runners() {
    GameDataManager::Initialize();
    addPiece({straight(0, 600)});
    addPlayer({0, 0.02f, 10});
    player->currentSpeed = running->speed = 30;
  }
};

TEST_F(Runners, ChasersComeCloserOnEvent) {
  auto chaser = addRival<FollowNPCControl>({0, 0.02f, 2});
  chaser->accDistance = -12;
  auto trigger = SceneObject::create("Closer")->add<DecreaseNPCDistance>();
  auto touch = player->object().get<Collider>();
  trigger->onTriggerEnter(touch);
  trigger->onTriggerEnter(touch);
  GameEventDispatcher::dispatcherEvent(player, DecreaseNPCDistanceEvent(5));
  EXPECT_EQ(chaser->targetDistance, 15);
  trigger->setEnabled(false);
  trigger->setEnabled(true);
  trigger->onTriggerEnter(touch);
  EXPECT_EQ(chaser->targetDistance, 25);
  CharacterAccEvent rush(true);
  GameEventDispatcher::dispatcherEvent(player, rush);  // ignored, because the event doesn't name the player
  EXPECT_EQ(chaser->targetDistance, 25);
  rush.characterCtrl = player;
  GameEventDispatcher::dispatcherEvent(player, rush);
  EXPECT_EQ(chaser->targetDistance, -12);
  rush.isAcc = false;
  GameEventDispatcher::dispatcherEvent(player, rush);
  EXPECT_EQ(chaser->targetDistance, 0);
}

TEST_F(Runners, ChaserFallsBackAfterHurtingHero) {
  character->healthy = player->object().add<Healthy>();
  int& left = character->healthy->healthyValue;
  left = 35;
  auto chaser = addRival<FollowNPCControl>({0, 0.02f, 5});
  chaser->distanceCurve.keys = {{0, -5}};
  chaser->distanceChangeSpeed = chaser->adjustSpeed = 4;
  auto horns = chaser->object().add<SphereCollider>();
  horns->isTrigger = true;
  horns->radius = 1;
  for (int expected : {25, 15}) {
    GameEventDispatcher::dispatcherEvent(player, DecreaseNPCDistanceEvent(6));
    play(2);
    EXPECT_EQ(left, expected);
    EXPECT_NEAR(chaser->object().position().z, at().z - 5, 1);
  }
}

TEST_F(Runners, ChaserKeepsItsDistanceDuringLongFrames) {
  auto chaser = addRival<FollowNPCControl>(at() - Vec3{0, 0, 5});
  chaser->distanceCurve.keys = {{0, -5}};
  chaser->adjustSpeed = 4;
  for (float length : {1 / 60.f, 0.2f, 1 / 60.f, 1 / 15.f}) {
    world.frame(double(length));
    EXPECT_NEAR(chaser->object().position().z, at().z - 5, 0.1f);
  }
}

TEST_F(Runners, ChaseEndsWithCurveDeathOrLevel) {
  auto chase = [&](std::vector<Curve::Key> curve) {
    auto chaser = addRival<FollowNPCControl>(at() - Vec3{0, 0, 5});
    chaser->distanceCurve.keys = curve;
    return Ref(&chaser->object());
  };
  auto endless = chase({{0, -5}}), brief = chase({{0, -5}, {0.5f, -9}});
  Master::GameState = GameState::Pause;
  play(1);
  EXPECT_TRUE(endless && brief) << "no time passes during a pause";
  Master::GameState = GameState::Running;
  play(1);
  EXPECT_TRUE(endless && !brief);
  Master::GameState = GameState::Die;
  play(0.1f);
  EXPECT_FALSE(endless);
  Master::GameState = GameState::Running;
  endless = chase({{0, -5}});
  Master::GameState = GameState::LevelComplete;
  play(0.1f);
  EXPECT_FALSE(endless);
}

TEST_F(Runners, RivalDoesntAffectPlayersEffects) {
  auto effects = SceneObject::create("Effects")->add<CameraEffects>();
  auto rival = addRival({0, 0.02f, 20});
  CharacterState* ways[] = {rival->running.get(), rival->splineRun.get(), running.get()};
  auto recorder = SceneObject::create("Pad")->add<CameraParameterRecorder>();
  for (auto* way : ways) {
    if (!way) continue;
    way->StartAcc(1, recorder, true);
    EXPECT_EQ(effects->openEffect, way == running.get());
  }
  play(0.05f, 60, [&] { return rival->running->StopAcc(), move(rival), false; });
  EXPECT_TRUE(effects->openEffect) << "the rival ended the player's speed lines";
}

struct Watcher : Runners {
  Ref<NPCControl> rival = addRival<NPCControl>({0, 0.02f, 30});
  Ref<NPCRoadChecker> eyes = rival->object().add<NPCRoadChecker>();
  Watcher() {
    rival->Init();
    rival->setEnabled(false);  // the tests update the rival themselves
    rival->running->speed = 20;
  }
  Ref<SceneObject> put(Vec3 place, AIType type) {
    auto o = SceneObject::create("Barrier");
    o->layer = Layer::Obstacle;
    o->setPosition(rival->object().position() + place);
    o->add<BoxCollider>()->isTrigger = true;
    auto obstacle = o->add<ObstacleComponent>();
    obstacle->aiComponent = o->add<ObstacleAIComponent>();
    obstacle->aiComponent->aiType = type;
    obstacle->aiComponent->right = true;
    return o;
  }
  int lane() const { return rival->character->trackId; }
};

TEST_F(Watcher, DodgesFourOfFiveObstaclesInHisLane) {
  Random::seed(7);
  int dodged = 0;
  for (int i = 0; i < 1000; ++i) {
    auto barrier = put({0, 0.5f, 8}, AIType::普通);
    for (int frame = 0; frame < 5; ++frame) eyes->checkRoadObstacle();  // the rival decides only once whether to dodge
    dodged += lane() == 1;
    rival->character->trackId = 0;
    eyes->isMoving = false;
    destroyNow(barrier);
  }
  EXPECT_NEAR(dodged, 810, 40);
}

TEST_F(Watcher, TakesPropsAndIgnoresObstaclesInOtherLanes) {
  eyes->AIFindPropProbably = 100;
  auto barrier = put({3, 0.5f, 8}, AIType::普通);
  eyes->checkRoadObstacle();
  EXPECT_EQ(lane(), 0);
  EXPECT_FALSE(eyes->roadObsInfo[2].roadObjInfo);
  destroyNow(barrier);
  put({-3, 0.5f, 8}, AIType::道具);
  eyes->checkRoadObstacle();
  EXPECT_EQ(lane(), -1);
}

TEST_F(Watcher, IsCaughtOnlyOnceByPassingHero) {
  rival->UpdateLate();
  EXPECT_FALSE(rival->IsCatch());
  player->object().setPosition({0, 0.02f, 31});
  GameDataManager::setVal(G_DataType::Kill_NPC, 0);
  rival->UpdateLate();
  EXPECT_TRUE(rival->IsCatch());
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Kill_NPC), 1);
  GameDataManager::setVal(G_DataType::Kill_NPC, 5);
  rival->UpdateLate();
  EXPECT_EQ(GameDataManager::getVali(G_DataType::Kill_NPC), 5);
}

}  // namespace
}  // namespace game
