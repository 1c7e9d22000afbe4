// Tests monsters that are obstacles: sleeping, waking up, damage and death.
#include "engine/motion/ClipPlayer.h"
#include "game/enemies/monster/MonsterObstacleControl.h"
#include "game/obstacles/contact/ObstacleComponent.h"
#include "tests/game/enemies/monster/Monsters.h"

namespace game {
namespace {

struct ObstacleMonsters : Monsters {
  // Builds an imp that begins in 发呆. The object stays inactive until the graph, the model and
  // useDazeState are in place, because they must be there when it starts.
  static Ref<MonsterObstacleControl> addSleeper(float z) {
    auto o = SceneObject::create("Imp");
    o->setActive(false);
    o->setPosition({0, 0, z});
    o->add<Behaviour>()->graph = counting();
    o->add<ObstacleComponent>();
    auto imp = o->add<MonsterObstacleControl>();
    imp->monsterTrans = SceneObject::create("Model", o);
    imp->monsterTrans->add<ClipPlayer>();
    imp->useDazeState = true;
    o->setActive(true);
    return imp;
  }
  // Fires from a weapon at the origin, so an imp's z is also its distance.
  static void shoot() { GameEventDispatcher::dispatcherEvent(SceneObject::create("Weapon"), MonsterAwakeEvent()); }
};

TEST_F(ObstacleMonsters, WakeUpWhenShotIsFired) {
  // The reach is 150 and includes its limit, so 151 is just too far. The third imp is in reach of
  // both shots but dies before a frame runs, so it must stay in 发呆.
  auto far = addSleeper(151), near = addSleeper(150), killed = addSleeper(20);
  EXPECT_EQ(near->mostate, MonsterObstacleState::发呆);
  shoot();
  EXPECT_FALSE(far->isAwaked);
  EXPECT_TRUE(near->aiFSM->value<bool>("被惊醒"));
  killed->OnBulletHurt(9);
  shoot();
  play(1.6f);
  EXPECT_EQ(near->mostate, MonsterObstacleState::向玩家移动);
  EXPECT_EQ(killed->mostate, MonsterObstacleState::发呆);
  near->Init();  // the monster is reused
  EXPECT_EQ(near->mostate, MonsterObstacleState::发呆);
  // The flag exists both in the component and in the graph, and both have to be cleared.
  EXPECT_FALSE(near->isAwaked || near->aiFSM->value<bool>("被惊醒"));
}

TEST_F(ObstacleMonsters, ImpIsStartledOnlyOnce) {
  // A shot is fired in frame `shotAt`. By frame 180, the imp has already been startled by the hero.
  for (int shotAt : {0, 1, 2, 180}) {
    auto imp = spawn("障碍物/跑酷/Imp", at() + Vec3{0, 0, 40}, Quat())->get<MonsterObstacleControl>();
    int startles = 0;
    bool wasStartled = false;
    for (int frame = 0; frame < 360; ++frame) {
      if (frame == shotAt) shoot();
      world.frame(1 / 60.);
      bool isStartled = imp->mostate == MonsterObstacleState::惊讶;
      // Counts only the frame in which the state begins, so one long startle counts once.
      startles += isStartled && !wasStartled;
      wasStartled = isStartled;
    }
    EXPECT_EQ(startles, 1) << shotAt;
    // Removed at once, so that this imp doesn't share the scene with the next.
    destroyNow(Ref(&imp->object()));
  }
}

// Both messages go to the object, where the control takes off the health and the graph counts the
// hits. Health stops at 0.
TEST_F(ObstacleMonsters, HitsReachTheGraph) {
  auto imp = addSleeper(20);
  imp->object().send("OnBulletHurt", 1.f);
  imp->object().send("OnHurt", 5.f);
  EXPECT_EQ(imp->curHealth, 0);
  EXPECT_EQ(imp->aiFSM->value<float>("血量"), 0);
  play(0.1f);
  EXPECT_EQ(imp->aiFSM->value<int>("次数"), 2);
}

TEST_F(ObstacleMonsters, SlowMotionEndsWithDeathClip) {
  // Normal speed must return after a very short clip as well as after a long one.
  for (float clipLength : {0.05f, 1.f}) {
    auto imp = addSleeper(20);
    imp->DieTimeScale = 0.3f;
    auto clip = Ref<Clip>(new Clip);
    clip->name = "Die";
    clip->length = clipLength;
    imp->dieAnis = {clip};
    imp->CheckDie();  // has no effect while the imp is alive
    EXPECT_EQ(deaths, 0);
    imp->curHealth = 0;
    imp->CheckDie();
    // A second check must not report the death again.
    imp->CheckDie();
    // Also resets the count for the second clip.
    EXPECT_EQ(std::exchange(deaths, 0), 1);
    play(0.03f);
    EXPECT_FLOAT_EQ(Time::scale, 0.3f);
    play(1);
    EXPECT_EQ(Time::scale, 1) << clipLength;
    play(3);
    EXPECT_FALSE(imp);
  }
}

}  // namespace
}  // namespace game
