// Fixture with a hero on a straight road, and functions that create monsters and behaviour graphs.
#pragma once
#include "engine/behaviour/Behaviour.h"
#include "engine/motion/Clocks.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/enemies/monster/MonsterManager.h"
#include "tests/game/run/player/Hero.h"

namespace game {

struct Monsters : Hero {
  Ref<MonsterManager> registry = SceneObject::create("Registry")->add<MonsterManager>();
  static inline int deaths = 0;

  Monsters() {
    GameEventDispatcher::addListener(MonsterDieEvent::name, countDeath);
    deaths = 0;
    player->currentSpeed = running->speed = 0;
  }
  ~Monsters() override { GameEventDispatcher::removeListener(MonsterDieEvent::name, countDeath); }
  static void countDeath(Ref<Object>, const GameEvent&) { ++deaths; }

  static Ref<BehaviourGraph> graph(const std::string& rest) {
    auto read = BehaviourGraph::read("<BehaviourGraph clock=\"Monster\">" + rest + "</BehaviourGraph>");
    EXPECT_TRUE(read);
    return read;
  }
  // Returns a graph that counts hits and interrupted attacks in its variables.
  static Ref<BehaviourGraph> counting() {
    return graph(R"(
      <variable name="血量"/> <variable name="攻击力"/> <variable name="次数" kind="Int"/> <variable name="打断" kind="Int"/>
      <variable name="目标" kind="Object"/> <variable name="被惊醒" kind="Bool"/>
      <on event="受伤" to="挨打"/> <on event="攻击被打断" to="打断"/>
      <state name="活着"/>
      <state name="挨打" then="活着"> <Add variable="$次数" amount="1"/> </state>
      <state name="打断" then="活着"> <Add variable="$打断" amount="1"/> </state>)");
  }
  static Ref<MonsterControl> add(Vec3 at, std::vector<Ref<BehaviourGraph>> graphs, void (*set)(MonsterControl&) = {}) {
    auto o = SceneObject::create("Imp");
    o->setActive(false);
    o->setPosition(at);
    for (auto& g : graphs) o->add<Behaviour>()->graph = g;
    auto monster = o->add<MonsterControl>();
    monster->monsterTrans = SceneObject::create("Model", o);
    if (set) set(*monster);
    o->setActive(true);
    monster->Init();
    return monster;
  }
  template <class T> static T value(Ref<MonsterControl> m, HashedName name, size_t i = 0) {
    return m->aiFSMs.at(i).aiFSM->template value<T>(name);
  }
};

}  // namespace game
