/*
 * Checks that monsters who gather before the hero keep apart and stop at their attack distance.
 * Some tests give plain copies of a template to MonsterPosFixManager, which moves them through a
 * callback; others spawn whole walkers and flyers, whose own graphs bring them into position.
 * Places are given out while frames run, so a test has to play some time between adding or
 * removing a monster and checking where it stands.
 */
#include "engine/behaviour/Behaviour.h"
#include "game/enemies/monster/MonsterPosFixManager.h"
#include "tests/game/enemies/waves/Fight.h"

namespace game {

struct Placement : Fight {
  Ref<MonsterPosFixManager> places;
  Ref<Camera> camera = addCamera({0, 6, -10});
  Vec3 hero;

  Placement() {
    places = SceneObject::create("Places")->add<MonsterPosFixManager>();
    world.frame(1 / 60.);
    // Read after the first frame, and used as the origin for all the places in the tests.
    hero = model->trans->position();
  }
  // Adds a monster at a place relative to the hero, with an attack distance of 8, and registers it
  // with the manager.
  Ref<MonsterControl> add(Vec3 at, bool isFly = false) {
    auto monster = world.copy(monsterTemplate, hero + at, Quat())->get<MonsterControl>();
    monster->targetTrans = &player->object();
    monster->attackDis = 8;
    monster->isFly = isFly;
    places->AddMonsterPosFixInfo(monster, [monster](Vec3 place) { monster->object().setPosition(place); });
    return monster;
  }
  Ref<MonsterControl> addFlyer(Vec3 at) {
    auto flyer = spawn("怪物/射击/正视角/Flyer", hero + at, Quat())->get<MonsterControl>();
    flyer->attackforce = 0;
    flyer->towardSpeed = 8;
    flyer->Init();
    return flyer;
  }
  static float between(Ref<MonsterControl> a, Ref<MonsterControl> b) {
    return distance(a->object().position(), b->object().position());
  }
  bool isSeen(Ref<MonsterControl> monster) const {
    Vec3 seen = camera->worldToScreen(monster->object().position());
    Rect screen = camera->pixelRect();
    // Points behind the camera also get screen coordinates, so the depth has to be checked too.
    return seen.z > 0 && seen.x >= 0 && seen.x <= screen.width && seen.y >= 0 && seen.y <= screen.height;
  }
};

TEST_F(Placement, SeparatesMonstersInOneSpot) {
  std::vector<Ref<MonsterControl>> all;
  // The last two of the five fly. The first is already at the attack distance and must keep its
  // place while the others make room.
  for (int i = 0; i < 5; ++i) all.push_back(add({0, 0, 8}, i >= 3));
  play(2);
  EXPECT_EQ(all[0]->object().position(), hero + Vec3(0, 0, 8));
  for (auto& one : all) {
    EXPECT_TRUE(isSeen(one));
    for (auto& other : all) EXPECT_TRUE(one == other || between(one, other) >= 1.99f);
  }
}

TEST_F(Placement, FlyersStaySeparatedAfterHits) {
  runAt(0);
  Master::gameMode = GameMode::Defense;
  std::vector<Ref<MonsterControl>> flyers;
  for (int i = 0; i < 3; ++i) {
    flyers.push_back(addFlyer({0, 3, 25}));
    for (int hit = 0; hit < 2; ++hit) {  // the flyer is hit as it appears and again on its way to the hero
      play(0.5f);
      flyers.back()->OnBulletHurt(0.5f);
    }
  }
  play(3);
  for (size_t i = 0; i < flyers.size(); ++i)
    EXPECT_GT(distance(flyers[i]->monsterTrans->position(), flyers[(i + 1) % 3]->monsterTrans->position()), 1.8f) << i;
}

TEST_F(Placement, MonsterHitOnLastStepsFindsItsOwnPlace) {
  runAt(0);
  Master::gameMode = GameMode::Defense;
  for (float moment : {0.05f, 0.15f, 0.25f}) {  // seconds after the second walker reaches the first
    std::vector<Ref<MonsterControl>> walkers;
    for (int i = 0; i < 2; ++i) {
      walkers.push_back(spawn("怪物/射击/正视角/Walker", hero + Vec3{0, 0, 20}, Quat())->get<MonsterControl>());
      walkers.back()->attackforce = 0;
      walkers.back()->towardSpeed = 7;
      walkers.back()->Init();
      // Only the first walker gets time to arrive before the second one sets out.
      play(i ? 0 : 5);
    }
    auto gap = [&] { return distance(walkers[0]->monsterTrans->position(), walkers[1]->monsterTrans->position()); };
    // Plays until the second walker has almost run into the first, for 10 seconds at most.
    play(10, 60, [&] { return gap() < 0.5f; });
    ASSERT_LT(gap(), 0.5f);
    play(moment);
    walkers[1]->OnBulletHurt(0.05f);
    play(3);
    EXPECT_GT(gap(), 1.4f) << moment;
    // Clears the scene, so that the next moment is tried with two new walkers.
    for (auto& walker : walkers) destroyNow(Ref(&walker->object()));
  }
}

TEST_F(Placement, FlyerStaysAheadOfRunningHero) {
  runAt(20);
  auto flyer = addFlyer({0, 3, 45});
  play(5);
  EXPECT_NEAR(flyer->monsterTrans->position().z - at().z, flyer->attackDis, 2);
  EXPECT_NE(flyer->get<Behaviour>()->stateName(), "就位") << "the flyer never gets to shoot";
}

TEST_F(Placement, ClosesGapWhenMonsterLeaves) {
  auto first = add({0, 0, 5}), second = add({0, 0, 20});
  world.frame(1 / 60.);
  // the first monster was already close enough, so it stays where it is
  EXPECT_NEAR(distance(first->object().position(), hero), 5, 0.1f);
  EXPECT_NEAR(distance(second->object().position(), hero), 8, 0.1f);
  first->object().setActive(false);  // disappears without removing itself from the list
  world.frame(1 / 60.);
  EXPECT_EQ(places->monsterPosFixInfoList.size(), 1u);
  auto third = add({0, 0, 8});
  // With both earlier monsters gone, the place straight ahead is free, and the third one gets it
  // exactly.
  places->RemoveMonsterPosFixInfo(second);
  world.frame(1 / 60.);
  EXPECT_EQ(third->object().position(), hero + Vec3(0, 0, 8));
}

TEST_F(Placement, WidensRingIfNoPlaceIsFree) {
  places->accuracy = 0;  // 0 is treated as 1
  auto giant = add({0, 0, 8}), other = add({0, 0, 8});
  // Two ordinary monsters keep 2 apart, but with a size of 9 the giant needs 10. The ring at 8 has
  // no such place, so the other monster's attack distance has to grow.
  giant->modelSize = 9;
  play(0.1f);
  EXPECT_GT(places->monsterPosFixInfoList[1].curAttackDistance, 8);
  play(2);
  EXPECT_GE(between(giant, other), 9.99f);
}

}  // namespace game
