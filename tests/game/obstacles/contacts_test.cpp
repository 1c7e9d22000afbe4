// What an obstacle does to the runner who touches it.
#include "engine/physics/Collider.h"
#include "game/enemies/MonsterEvents.h"
#include "game/obstacles/ObstacleComponent.h"
#include "game/obstacles/RoadTriggers.h"
#include "game/run/movement/CharacterEvents.h"
#include "tests/game/run/movement/Track.h"

namespace game {

struct Touch : Track {
  std::string heard;
  Vec3 bounceTarget;
  Ref<ObstacleComponent> obstacle;

  Touch() {
    for (auto* tag : tags) GameEventDispatcher::addListener(tag, {this, &Touch::hear});
    addPiece({straight(0, 200)});
    addPlayer();
    obstacle = SceneObject::create("Obstacle")->add<ObstacleComponent>();
    obstacle->obstacleTrans = SceneObject::create("Model", &obstacle->object());
  }
  ~Touch() override {
    for (auto* tag : tags) GameEventDispatcher::removeListener(tag, {this, &Touch::hear});
  }
  static constexpr const char* tags[] = {CharacterAccEvent::Name, CharacterAccHitEvent::Name,
                                         CharacterBounceEvent::Name, MonsterDieEvent::name};
  void hear(Ref<Object>, const GameEvent& event) {
    heard += std::string(event._TAG) + " ";
    if (event._TAG == CharacterBounceEvent::Name) bounceTarget = static_cast<const CharacterBounceEvent&>(event).target;
  }
};

TEST_F(Touch, AStripServesRivalsAgainAndThePlayerOnce) {
  obstacle->triggerResult = TriggerResult::加速;
  auto figure = SceneObject::create("Rival");
  figure->add<Character>();
  figure->add<Running>();
  auto rival = figure->add<CharacterControl>();
  rival->Init();
  obstacle->GetObstacle(rival);
  obstacle->GetObstacle(rival);
  obstacle->GetObstacle(player);
  obstacle->GetObstacle(player);
  EXPECT_EQ(heard, "CHARACTER_ACC_EVT CHARACTER_ACC_EVT CHARACTER_ACC_EVT ");
}

TEST_F(Touch, APadThrowsTheRunnerToItsTarget) {
  obstacle->triggerResult = TriggerResult::弹跳;
  obstacle->triggerData.bounceStart = &obstacle->object();
  obstacle->triggerData.bounceTarget = SceneObject::create("Target");
  obstacle->triggerData.bounceTarget->setPosition({0, 4, 60});
  obstacle->GetObstacle(player);
  EXPECT_EQ(heard, "CHARACTER_BOUNCE_EVT ");
  EXPECT_EQ(bounceTarget, (Vec3{0, 4, 60}));
  EXPECT_FALSE(character->isCanShift);
}

TEST_F(Touch, AnAttackIsNotStartedTwice) {
  obstacle->triggerResult = TriggerResult::加速攻击;
  character->isAcc = true;
  obstacle->GetObstacle(player);
  EXPECT_EQ(heard, "");
  character->isAcc = false;
  obstacle->GetObstacle(player);
  EXPECT_EQ(heard, "CHARACTER_HIT_ACC_EVT ");
}

TEST_F(Touch, WhatIsPushedFliesAsideAndIsGone) {
  obstacle->triggerResult = TriggerResult::碰撞击飞;
  obstacle->triggerData.flyTime = 0.5f;
  obstacle->GetObstacle(player);
  play(0.4f);
  Vec3 place = obstacle->obstacleTrans->position();
  EXPECT_GT(place.x, 0.5f);
  EXPECT_GT(place.y, 3);
  EXPECT_GT(place.z, 5);
  play(0.2f);
  EXPECT_FALSE(obstacle->object().isActive());
  obstacle->object().setActive(true);  // as the pools do
  EXPECT_FALSE(obstacle->isTriggered);
  EXPECT_EQ(obstacle->obstacleTrans->localPosition(), Vec3());
}

TEST_F(Touch, ARidingHeroKnocksMonstersOffTheRoad) {
  obstacle->staticsticsType = StatisticsType::怪物;
  obstacle->OnHitFly();
  play(1);
  EXPECT_NEAR(obstacle->object().position().z, 200, 10);
  EXPECT_EQ(heard, "");
  play(1.1f);
  EXPECT_EQ(heard, "MONSTER_DIE_EVENT ");
  EXPECT_FALSE(obstacle->object().isActive());
}

TEST_F(Touch, SomethingAppearsAfterAWhile) {
  obstacle->triggerResult = TriggerResult::生成物体;
  obstacle->triggerData.newPrefab = SceneObject::create("Box");
  obstacle->triggerData.delyTime = 0.5f;
  obstacle->GetObstacle(player);
  play(0.4f);
  EXPECT_FALSE(world.find("Box(Clone)"));
  play(0.2f);
  EXPECT_TRUE(world.find("Box(Clone)"));
}

TEST_F(Touch, ARoadTriggerChangesTheLane) {
  auto trigger = SceneObject::create("Change")->add<RoadChangeTrigger>();
  trigger->swipeDir = SwipeDir::Left;
  auto other = SceneObject::create("Sword")->add<SphereCollider>();
  other->object().tag = "Player";
  trigger->onTriggerEnter(other);
  EXPECT_EQ(character->trackId, 0);
  other->object().name = "Player";
  trigger->onTriggerEnter(other);
  EXPECT_EQ(character->trackId, -1);
}

}  // namespace game
