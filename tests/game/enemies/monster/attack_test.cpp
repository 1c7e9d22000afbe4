// Tests the attack action of behaviour graphs, and by how much monsters' shots miss.
#include "engine/core/Random.h"
#include "engine/motion/ClipPlayer.h"
#include "game/combat/shots/Bullet.h"
#include "game/enemies/monster/MonsterShot.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "tests/game/enemies/monster/Monsters.h"

namespace game {
namespace {

// Adds up the damage that reaches it through the OnHurt message, so that a test can tell who was
// hit.
struct Target final : Component {
  COMPONENT(Target, Component, OnHurt)
  float taken = 0;
  void OnHurt(float damage) { taken += damage; }
};
REGISTER(Target)

struct Attacks : Monsters {
  // Static because `note` is a plain function without access to the fixture. It outlives each
  // test, so the constructor empties it.
  static inline std::vector<float> hurts;
  Attacks() {
    hurts.clear();
    GameEventDispatcher::addListener(CharacterGetHurtEvent::Name, note);
  }
  ~Attacks() override { GameEventDispatcher::removeListener(CharacterGetHurtEvent::Name, note); }
  static void note(Ref<Object>, const GameEvent& e) {
    hurts.push_back(static_cast<const CharacterGetHurtEvent&>(e).damage);
  }

  static inline Ref<Clip> clip;
  // Builds a monster whose graph attacks in 打. The state 一轮 counts finished rounds in 轮 and goes
  // back to 打, while 全完 counts the end of the whole attack in 完. `parameters` is pasted into the
  // AttackLogic element, which is how a test names these states as events.
  Ref<MonsterControl> addAttacker(const std::string& parameters, Ref<SceneObject> target = nullptr) {
    auto life =
        graph(R"(<variable name="目标" kind="Object"/> <variable name="轮" kind="Int"/> <variable name="完" kind="Int"/>
      <state name="打"> <AttackLogic gameObject="Model" targetObject="$目标" attackAnimName="Blow" )" +
              parameters + R"(/> </state>
      <state name="一轮" then="打"> <Add variable="$轮"/> </state> <state name="全完"> <Add variable="$完"/> </state>)");
    auto monster = add({0, 0, 10}, {life}, [](MonsterControl& m) {
      clip = Ref<Clip>(new Clip);
      clip->name = "Blow";
      clip->length = 2;
      m.monsterTrans->add<ClipPlayer>()->clips = {clip};
    });
    monster->Init(nullptr, target, 0);
    monster->monsterTrans->setActive(true);
    return monster;
  }
};

// The hit falls between 0.55 and 0.7 s of the 2 s clip, and a round ends at 1.8 s. At 1.9 s one
// round is counted, at 2.65 s the second hit has landed, and at 3.95 s the last round has raised
// only AfterAllAttackEvent, so 轮 stays at 1.
TEST_F(Attacks, HitsOncePerRoundOfClip) {
  auto monster = addAttacker(R"(damage="2" attackTimes="2" AfterAttackEvent="一轮" AfterAllAttackEvent="全完")");
  play(0.55f);
  EXPECT_TRUE(hurts.empty());
  play(0.15f);
  EXPECT_EQ(hurts, std::vector<float>{2});
  play(1.2f);  // each round of the attack ends at 90% of the clip
  EXPECT_EQ(value<int>(monster, "轮"), 1);
  play(0.75f);
  EXPECT_EQ(hurts.size(), 2u);
  play(1.3f);
  EXPECT_EQ(value<int>(monster, "轮"), 1);
  EXPECT_EQ(value<int>(monster, "完"), 1);
}

// The moment of the hit passes within the first second. The shield holds the hit back instead of
// cancelling it, so it lands within 0.1 s of the shield's end.
TEST_F(Attacks, ShieldDelaysHitUntilItEnds) {
  addAttacker("");
  player->attackCtrl->isShield = true;
  player->attackCtrl->shiledTime = -100;
  play(1);
  EXPECT_TRUE(hurts.empty());
  player->attackCtrl->isShield = false;
  play(0.1f);
  EXPECT_EQ(hurts.size(), 1u);
}

// The attack aims at the child "Body", but the component that takes the damage sits on its parent.
TEST_F(Attacks, DamageIsSentToParentsOfTarget) {
  auto ally = SceneObject::create("Ally");
  auto taker = ally->add<Target>();
  addAttacker(R"(damage="3")", SceneObject::create("Body", ally));
  play(1);
  EXPECT_EQ(taker->taken, 3);
  EXPECT_TRUE(hurts.empty());
}

TEST_F(Attacks, ShotHitsOrMissesSideways) {
  auto muzzle = SceneObject::create("Muzzle"), target = SceneObject::create("Target");
  muzzle->setPosition({0, 1, 20});
  MonsterShot shot;
  shot.muzzle = muzzle, shot.target = target;
  // Runs twice, with hit rates of 1 and 0.
  for (shot.hitRate = 1; shot.hitRate >= 0; --shot.hitRate)
    for (int i = 0; i < 100; ++i) {
      float off = std::abs(shot.chooseMissOffset());
      EXPECT_TRUE(shot.hitRate == 1 ? off == 0 : off >= 4 && off <= 6) << off;
    }
  EXPECT_FALSE(shot.create({}));  // there is no bullet template
}

TEST_F(Attacks, MissedShotFliesPastHero) {
  auto muzzle = SceneObject::create("Muzzle"), spit = SceneObject::create("Spit");
  spit->setActive(false);
  spit->add<Bullet>();
  // `last` keeps the bullet's place from before each frame, because the bullet may be gone after
  // the frame in which it hits.
  Vec3 place = player->object().position(), last;
  muzzle->setPosition(place + Vec3{0, 1, 30});
  for (bool isHit : {true, false}) {
    MonsterShot shot{.bulletPrefab = spit, .muzzle = muzzle, .target = &player->object(), .hitRate = float(isHit)};
    // A fresh copy for each shot, so that an offset from one can't carry over to the next.
    Vec3 aim = place;
    auto bullet = shot.create(aim);
    shot.addMissOffset(*bullet, aim, shot.chooseMissOffset());
    bullet->Init(aim, 0, nullptr);
    for (int i = 0; i < 150 && bullet && bullet->object().isActive(); ++i) {
      last = bullet->object().position();
      world.frame(1 / 60.);
    }
    EXPECT_EQ(distance(last, place) < 1, isHit) << last.x;
    // The first shot hits and adds the only entry; the second must leave the count at 1.
    EXPECT_EQ(hurts.size(), 1u);
  }
}

}  // namespace
}  // namespace game
