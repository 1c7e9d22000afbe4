// Tests what happens when a runner touches something.
#include "game/combat/shots/Bullet.h"
#include "game/enemies/bosses/brute/BossBrumaxStoneCtrl.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "game/run/movement/CharacterEvents.h"
#include "tests/game/run/movement/Track.h"

namespace game {

struct Contact : Track {
  std::vector<float> hurts;
  int deaths = 0;
  Contact() {
    GameEventDispatcher::addListener(CharacterGetHurtEvent::Name, {this, &Contact::noteHurt});
    GameEventDispatcher::addListener(MonsterDieEvent::name, {this, &Contact::noteDeath});
    addPiece({straight(0, 100)});
    addPlayer();
  }
  ~Contact() override {
    GameEventDispatcher::removeListener(CharacterGetHurtEvent::Name, {this, &Contact::noteHurt});
    GameEventDispatcher::removeListener(MonsterDieEvent::name, {this, &Contact::noteDeath});
  }
  void noteHurt(Ref<Object>, const GameEvent& e) {
    hurts.push_back(static_cast<const CharacterGetHurtEvent&>(e).damage);
  }
  void noteDeath(Ref<Object>, const GameEvent&) { ++deaths; }

  static Ref<Collider> thing(std::string tag, Ref<SceneObject> parent = nullptr) {
    auto o = SceneObject::create("thing", parent);
    o->tag = tag;
    o->setPosition({50, 0, 0});
    return o->add<SphereCollider>();
  }
};

TEST_F(Contact, ObstaclesActAccordingToType) {
  using enum TriggerType;
  struct Case {
    TriggerType type;
    bool isJump, isRoll, isRollLoop, acts;
  };
  for (Case c : {Case{普通, true, true, true, true},
                 {上跳, false, true, false, true},
                 {上跳, true, false, false, false},
                 {下滑, true, false, false, true},
                 {下滑, false, true, false, false},
                 {下滑, false, false, true, false},
                 {TriggerType(3), false, false, false, false}}) {
    auto obstacle = SceneObject::create("Obstacle")->add<ObstacleComponent>();
    obstacle->triggerType = c.type;
    obstacle->triggerResult = TriggerResult::生成物体;
    obstacle->staticsticsType = StatisticsType::怪物;
    character->isJump = c.isJump;
    character->isRoll = c.isRoll;
    character->isRollLoop = c.isRollLoop;
    deaths = 0;
    player->onTriggerEnter(thing("Obstacle", &obstacle->object()));
    EXPECT_EQ(deaths, int(c.acts)) << int(c.type) << c.isJump << c.isRoll << c.isRollLoop;
  }
}

TEST_F(Contact, RideKnocksObstacleAwayOnce) {
  auto obstacle = SceneObject::create("Obstacle")->add<ObstacleComponent>();
  obstacle->staticsticsType = StatisticsType::怪物;
  obstacle->triggerResult = TriggerResult::生成物体;
  auto body = thing("Obstacle_Interective", &obstacle->object());
  character->isRide = true;
  player->onTriggerEnter(body);
  EXPECT_TRUE(obstacle->CheckHitFly());
  player->onTriggerEnter(body);
  EXPECT_EQ(deaths, 0) << "the obstacle reports its death at the end of its flight";
}

TEST_F(Contact, BombsAndMonstersHurt) {
  player->onTriggerEnter(thing("Bomb"));
  auto monster = SceneObject::create("Monster")->add<MonsterControl>();
  monster->attackforce = 7;
  auto body = thing("", &monster->object());
  player->onTriggerEnter(body);  // the body isn't on a layer that hurts the hero
  body->object().layer = Layer::Monster;
  player->onTriggerEnter(body);
  monster->curHealth = 0;
  player->onTriggerEnter(body);  // a killed monster that is still falling over doesn't hurt
  monster->curHealth = 3;
  monster->isBoss = true;
  player->onTriggerEnter(body);
  auto stray = thing("");
  stray->object().layer = Layer::Monster;
  player->onTriggerEnter(stray);
  stray->object().add<Bullet>();
  player->onTriggerEnter(stray);  // shots deal their damage themselves
  auto stone = thing("");
  stone->object().layer = Layer::Monster;
  stone->object().add<BossBrumaxStoneCtrl>();
  player->onTriggerEnter(stone);  // so do thrown stones
  EXPECT_EQ(hurts, (std::vector<float>{1, 7, 1}));
}

TEST_F(Contact, FindsObstacleAfterComponentWasReplaced) {
  auto body = thing("Obstacle");
  Ref<SceneObject> touched = &body->object();
  EXPECT_FALSE(player->GetObstacleComponentUpwards(touched));
  auto first = touched->add<ObstacleComponent>();
  EXPECT_EQ(player->GetObstacleComponentUpwards(touched), first);
  destroyNow(first);
  auto second = touched->add<ObstacleComponent>();
  EXPECT_EQ(player->GetObstacleComponentUpwards(touched), second);
}

}  // namespace game
