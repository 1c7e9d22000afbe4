// Tests the game's own actions for behaviour graphs.
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "engine/sound/AudioSource.h"
#include "game/camera/CameraFollow.h"
#include "game/enemies/monster/MonsterIdleMoveComponent.h"
#include "game/obstacles/movement/MonsterMovePathConfig.h"
#include "game/obstacles/movement/MoveObstacleAttribute.h"
#include "tests/game/enemies/monster/Monsters.h"

namespace game {
namespace {

// Puts a single action into a graph of its own, so the name of the current state tells which event
// the action has sent, or that it hasn't sent one yet.
struct GraphActions : Monsters {
  // Runs the action in the initial state of a new BehaviourGraph. The action's events lead to the states "甲" and "乙".
  static Ref<Behaviour> run(const std::string& action, const std::string& variables = {}) {
    // No frame runs in here, so tests can still set variables and add components before the action
    // starts.
    auto o = SceneObject::create("Owner");
    auto behaviour = o->add<Behaviour>();
    behaviour->graph = BehaviourGraph::read("<BehaviourGraph>" + variables + "<state name=\"始\">" + action +
                                            "</state> <state name=\"甲\"/> <state name=\"乙\"/></BehaviourGraph>");
    // Also catches an action that the reader didn't turn into a step, which would otherwise look
    // like one that never finishes.
    EXPECT_TRUE(behaviour->graph && behaviour->graph->states[0]->steps.size() == 1) << action;
    return behaviour;
  }
};

TEST_F(GraphActions, CompareNumbers) {
  const std::string variables = R"(<variable name="血量" value="3"/>)";
  // A part consists of two numbers or variable names, a tolerance and a comparison; all parts must
  // hold. In the first row 1 and 1.05 count as equal because they differ by less than 0.1, but 3
  // isn't less than 2, so the result is false.
  for (auto [parts, goes] :
       std::vector<std::pair<const char*, const char*>>{{"1 1.05 0.1 equal; 3 2 0 lessThan", "乙"},
                                                        {"1 1.05 0.1 equal", "甲"},
                                                        {"血量 3 0 greaterequal; 2 血量 0 lessThan", "甲"},
                                                        {"血量 3 0 greaterThan", "乙"}}) {
    auto graph =
        run(std::string("<FloatsCompare compareParts=\"") + parts + R"(" trueEvent="甲" falseEvent="乙"/>)", variables);
    play(0.05f);
    EXPECT_EQ(graph->stateName(), goes) << parts;
  }
}

TEST_F(GraphActions, CreateFewerThanMaximumCopies) {
  auto original = SceneObject::create("Spark");
  std::set<size_t> counts;
  // Enough repetitions to see each possible count, since the number is drawn at random.
  for (int i = 0; i < 40; ++i) {
    // The maximum is exclusive: 1 to 3 creates one or two copies.
    auto graph = run(R"(<CreateObjects gameObject="$物" createMinCount="1" createMaxCount="3"/>)",
                     R"(<variable name="物" kind="Object"/>)");
    graph->setValue("物", original);
    // Taken after the graph's owner was created, so the difference consists of the copies alone.
    size_t before = world.roots().size();
    play(0.02f);
    counts.insert(world.roots().size() - before);
  }
  EXPECT_EQ(counts, (std::set<size_t>{1, 2}));
}

TEST_F(GraphActions, DetectNearbyTarget) {
  auto target = SceneObject::create("Target");
  target->setPosition({0, 0, 11});
  auto graph = run(R"(<DistanceCheck targetObject="$目标" isCheckRoad="true" distance="10" inDistanceEvent="甲"/>)",
                   R"(<variable name="目标" kind="Object"/>)");
  graph->setValue("目标", target);
  play(0.1f);
  EXPECT_EQ(graph->stateName(), "始");
  // The action keeps checking: at 11 it stayed in its state, and at 9, within the distance of 10,
  // it sends its event.
  target->setPosition({0, 0, 9});
  play(0.1f);
  EXPECT_EQ(graph->stateName(), "甲");
}

TEST_F(GraphActions, SoundSendsEventWhenFinished) {
  auto graph = run(R"(<AudioRandomPlay oneShotClip="Audios/foe/awake" finishedEvent="甲"/>)");
  // Added after `run()` but before the first frame, in time for the action to find it.
  graph->object().add<AudioSource>();
  float length = AudioClip::load("Audios/foe/awake")->length;
  // Relative to the real length of the sound, so the checks stay 0.1 s before and after its end
  // even if the sound is replaced.
  play(length - 0.1f);
  EXPECT_EQ(graph->stateName(), "始");
  play(0.2f);
  EXPECT_EQ(graph->stateName(), "甲");
}

TEST_F(GraphActions, SlowDownPartOfClip) {
  auto graph = run(
      R"(<PlayAnimationWithSlowMotion animName="Show" playMode="StopAll" UseSlowMotion="true" slowStart="0.5" slowEnd="0.7" slowSpeed="0.2"
                      finishEvent="甲"/>)");
  auto& owner = graph->object();
  auto clip = Ref<Clip>(new Clip);
  clip->name = "Show";
  clip->length = 2;
  owner.add<ClipPlayer>()->add(clip);
  auto clock = SceneObject::create("Clock", &owner)->add<LocalClock>();
  // `slowStart` and `slowEnd` are fractions of the clip: 0.5 and 0.7 of 2 s are 1 s and 1.4 s. The
  // checks follow at 0.55 s, 1.05 s and 1.55 s, so before, within and after the slow part.
  play(0.55f);
  EXPECT_EQ(clock->scale, 1);
  play(0.5f);
  EXPECT_NEAR(clock->scale, 0.2f, 0.05f);
  play(0.5f);
  EXPECT_EQ(clock->scale, 1);
  // 2.35 s in total, which is past the end of the clip.
  play(0.8f);
  EXPECT_EQ(graph->stateName(), "甲");

  auto broken = run(
      R"(<PlayAnimationWithSlowMotion animName="Show" UseSlowMotion="true" slowStart="0.5" slowEnd="0.7" slowSpeed="0.2"/>)");
  broken->object().add<ClipPlayer>()->add(clip);
  clock = SceneObject::create("Clock", &broken->object())->add<LocalClock>();
  play(1);
  broken->stop();  // ending the action restores the speed
  play(0.1f);
  EXPECT_EQ(clock->scale, 1);
}

TEST_F(GraphActions, MoveMonstersAlongGivenPath) {
  auto path = SceneObject::create("Path")->add<MonsterMovePathConfig>();
  path->type = ObstacleMoveType::两点移动;
  path->moveObstacleAttribute = std::make_shared<MoveObstacleAttribute>();
  path->moveObstacleAttribute->PointB = {0, 0, 5};
  // A loop would have no end, and the event is sent at the end.
  path->moveObstacleAttribute->isLoop = false;
  auto graph = run(R"(<MonsterMoveAction movePath="$路" speedToward="2" moveFinishEvent="甲"/>)",
                   R"(<variable name="路" kind="Object"/>)");
  graph->setValue("路", path);
  // The graph's owner itself is moved here, as the action names no other object.
  play(0.5f);
  EXPECT_NEAR(graph->object().position().z, 3, 0.2f);
  play(0.5f);
  EXPECT_NEAR(graph->object().position().z, 5, 0.01f);
  EXPECT_EQ(graph->stateName(), "甲");

  auto mover = SceneObject::create("Mover")->add<MonsterIdleMoveComponent>();
  mover->copyPath(*path);
  // This action moves the object given here and not the graph's owner, so the position is checked
  // on `mover`.
  mover->movableTrans = &mover->object();
  auto idle = run(R"(<MonsterIdleMoveAction movePath="$路" needRest="true" moveFinishEvent="乙"/>)",
                  R"(<variable name="路" kind="Object"/>)");
  // Takes the component with its own copy of the path, where the first action took the path
  // itself.
  idle->setValue("路", mover);
  play(1);
  EXPECT_NEAR(mover->object().position().z, 3, 0.2f);
  play(1);
  EXPECT_EQ(idle->stateName(), "乙");
}

TEST_F(GraphActions, CameraMovesToTargetAndBack) {
  spawn("Camera/Rig");
  // Lets the rig start, so that `Instance` and the main camera exist.
  play(0.1f);
  auto rig = CameraFollow::Instance;
  ASSERT_TRUE(rig && Camera::main());
  auto& eye = Camera::main()->object();
  auto target = SceneObject::create("Target");
  target->setPosition({0, 50, 0});
  auto graph = run(
      R"(<MainCameraMoveAndRot targetObj="$目标" moveTime="1" GoBackAfterFinish="true" waitTime="0.5" moveBackTime="0.5" finishEvent="甲"/>)",
      R"(<variable name="目标" kind="Object"/>)");
  graph->setValue("目标", target);
  float start = eye.position().y;
  // If the pause counted, the movement of 1 s would already be over at the next check.
  Master::GameState = GameState::Pause;  // the pause delays the movement
  play(1);
  Master::GameState = GameState::Running;
  // From here the action takes 1 s to the target, waits 0.5 s and takes 0.5 s back. The checks
  // come at 0.55 s, about halfway, at 1.25 s, during the wait, and at 2.25 s, after the return.
  play(0.55f);
  // The rig is switched off meanwhile, so that following the hero doesn't compete with this
  // movement for the camera.
  EXPECT_FALSE(rig->Enable);
  EXPECT_NEAR(eye.position().y, (start + 50) / 2, 3);
  play(0.7f);
  EXPECT_NEAR(eye.position().y, 50, 0.1f);
  play(1);
  EXPECT_TRUE(rig->Enable);
  EXPECT_EQ(graph->stateName(), "甲");

  float before = rig->targetparam.distance;
  // With a wait of 9 s the distance can't return by itself during the test, so its return must
  // come from `stop()` and `needBackOnExit`.
  auto change =
      run(R"(<CameraChange distance="21" needBack="true" waitTime="9" needBackOnExit="true" backAniSpeed="2"/>)");
  play(0.1f);
  EXPECT_EQ(rig->targetparam.distance, 21);
  change->stop();
  EXPECT_EQ(rig->targetparam.distance, before);
  // The way back uses `backAniSpeed`.
  EXPECT_EQ(rig->aniSpeed, 2);
}

}  // namespace
}  // namespace game
