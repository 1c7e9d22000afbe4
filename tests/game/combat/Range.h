// Fixture for shooting tests: a hero with a camera behind him, object pools, and targets that record the damage they
// take.
#pragma once
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Camera.h"
#include "game/combat/shots/Bullet.h"
#include "game/spawn/pool/SpawnManager.h"
#include "tests/game/run/player/Hero.h"

namespace game {

// Both kinds of damage go into one list, so a test sees the hits in the order in which they
// arrived.
struct RangeTarget final : Component {
  COMPONENT(RangeTarget, Component, OnBulletHurt, OnHurt, OnSlow)
  std::vector<float> hits;
  float slowed = 0;
  void OnBulletHurt(float damage) { hits.push_back(damage); }
  void OnHurt(float damage) { hits.push_back(damage); }
  void OnSlow(SlowInfo slow) { slowed = slow.slowPercent; }
};

struct Range : Hero {
  // The listener is a static function without access to a fixture, so the list is static too and
  // has to be emptied for each test.
  static inline std::vector<float> hurts;  // damage taken by the hero
  Ref<SpawnManager> pools = SceneObject::create("Pools")->add<SpawnManager>();

  Range() {
    hurts.clear();
    GameEventDispatcher::addListener(CharacterGetHurtEvent::Name, noteHurt);
    // The hero stands still, so distances to targets don't change during a test.
    player->currentSpeed = running->speed = 0;
    auto eyes = SceneObject::create("Eyes");
    eyes->tag = "MainCamera";
    eyes->setPosition(player->object().position() + Vec3{0, 2, -5});
    eyes->add<Camera>();
  }
  ~Range() override {
    // The listener and any pressed keys would otherwise outlast the fixture and affect the next
    // test.
    GameEventDispatcher::removeListener(CharacterGetHurtEvent::Name, noteHurt);
    Input::releaseAll();
  }
  static void noteHurt(Ref<Object>, const GameEvent& e) {
    hurts.push_back(static_cast<const CharacterGetHurtEvent&>(e).damage);
  }
  static void run(float seconds, int rate = 60) {
    for (int i = 0; i < int(seconds * float(rate) + 0.5f); ++i) world.frame(1. / rate);
  }

  static Ref<RangeTarget> addTarget(Vec3 place) {
    auto o = SceneObject::create("Target");
    o->layer = Layer::Monster;
    o->setPosition(place);
    o->add<BoxCollider>()->isTrigger = true;
    return o->add<RangeTarget>();
  }
  // Creates a template for bullets; `set` configures it.
  static Ref<SceneObject> shot(const std::string& name, void (*set)(Bullet&) = {}) {
    auto o = SceneObject::create(name);
    // The template itself must stay inactive; only the copies from the pool fly.
    o->setActive(false);
    auto bullet = o->add<Bullet>();
    // Equal limits leave no room for chance, so a hit does a known damage. `set` runs afterwards
    // and can override this.
    bullet->damageRangeLow = bullet->damageRangeHigh = 1;
    if (set) set(*bullet);
    return o;
  }
  Ref<Bullet> take(Ref<SceneObject> prefab, Vec3 from, Vec3 aim) {
    auto made = pools->GetSpawnObjectByPrefab(prefab, false);
    made->setPosition(from);
    // The bullet is placed before it is aimed, because the direction depends on its position, and
    // activated last, so that it starts from its final pose.
    made->lookAt(aim);
    made->setActive(true);
    return made->get<Bullet>();
  }
};

}  // namespace game
