// Tests level scripts: when their steps are executed, what the steps do, and that they clean up after themselves.
#include <filesystem>

#include "engine/core/Text.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/picture/Camera.h"
#include "game/camera/CameraFollow.h"
#include "game/combat/shots/Bullet.h"
#include "game/common/log/VelkarLog.h"
#include "game/enemies/monster/MonsterControl.h"
#include "game/enemies/monster/MonsterEvents.h"
#include "game/enemies/monster/MonsterManager.h"
#include "game/enemies/waves/MonsterGeneratorManager.h"
#include "game/obstacles/movement/BaseMovePathInfo.h"
#include "game/obstacles/movement/BaseObstacleMoveAttribute.h"
#include "game/obstacles/movement/ObstacleMoveComponent.h"
#include "game/obstacles/scripts/ObstacleTrigger.h"
#include "game/obstacles/scripts/OtherAniEvent.h"
#include "game/obstacles/triggers/RoadChooser.h"
#include "game/road/model/Segment.h"
#include "game/run/level/DravoUIGameInterface.h"
#include "game/run/level/RunKeeper.h"
#include "game/run/skills/PlayerAttackCtrl.h"
#include "game/run/skills/SkillManager.h"
#include "game/screens/run/GuidUI.h"
#include "game/ui/bridge/KVUIInterface.h"
#include "tests/game/run/player/Hero.h"

namespace game {

using enum ObstacleExecuteType;

// Holds what a level script needs: a record, the trigger built from it, the monsters and the
// camera rig. Tests fill in `info` first and then call `enter`, which builds a new trigger from
// it, so one test can run several scripts in turn. The trigger is 20 units along z.
struct Script : Hero {
  std::shared_ptr<ObstacleTriggerInfo> info = std::make_shared<ObstacleTriggerInfo>();
  Ref<ObstacleTrigger> trigger;
  Ref<CameraFollow> rig;

  Script() {
    GlobalClock::of("Monster");
    SceneObject::create("Monsters")->add<MonsterManager>();
    rig = spawn("Camera/Rig")->get<CameraFollow>();
    info->localRotation = {};
    info->localScale = Vec3::one;
    info->localPosition = {0, 0, 20};
  }
  // The time scale is static, so a test that stops during slow motion would otherwise slow down
  // the next one.
  ~Script() override { Time::scale = 1; }

  static std::shared_ptr<ExecuteConfig> step(float time, ObstacleExecuteType type) {
    auto made = std::make_shared<ExecuteConfig>();
    made->startTime = time;
    made->executeType = type;
    return made;
  }
  // The returned step is the one in the record, so changes made through it before `build` or
  // `enter` reach the trigger.
  std::shared_ptr<ExecuteConfigInfoData> add(float time, ObstacleExecuteType type) {
    return info->ecfgs.emplace_back(step(time, type));
  }
  void build() {
    trigger = spawn("障碍物/跑酷/Moment")->get<ObstacleTrigger>();
    trigger->DeSerialize(info);
    trigger->Init();
  }
  // Reports the contact directly, so that the script starts at a known moment and not when the
  // hero happens to arrive.
  void enter() {
    build();
    trigger->onTriggerEnter(player->object().get<Collider>());
  }
  // Replaces all steps of the level script with a single one.
  ExecuteConfigInfoData& alone(ObstacleExecuteType type) {
    info->ecfgs.clear();
    // The step belongs to the list, which the next call clears. Don't use the returned reference
    // after that.
    return *add(0, type);
  }
  std::string running(float seconds) {  // plays for `seconds` and returns the game mode
    play(seconds);
    return toString(Master::gameMode);
  }
};

// ---- Timing -----------------------------------------------------------------------------------------
TEST_F(Script, StepsAreExecutedOnTime) {
  // Two steps share the same time, and both must be executed, not just one of them.
  for (float time : {1.f, 1.f, 3.f}) add(time, 发送人物动画事件)->aniType = AnimatorEventType::HitEnemy;
  enter();
  trigger->onTriggerEnter(player->object().get<Collider>());  // a second contact has no effect
  auto hits = [&] { return count(AnimatorEventType::HitEnemy); };
  play(0.9f);
  EXPECT_EQ(hits(), 0);
  Time::scale = 0.1f;  // slow motion doesn't delay the script steps
  play(0.15f);
  EXPECT_EQ(hits(), 2);
  Time::scale = 1;
  // The five seconds of the hold don't count. The script stands at 1.05 s, so the step at 3 s is
  // still due after another 1.85 s, at 2.9 s, and executed by 3.1 s.
  RunKeeper::hold(player);
  play(5);
  EXPECT_EQ(hits(), 2);
  RunKeeper::release(player);
  play(1.85f);
  EXPECT_EQ(hits(), 2);
  play(0.2f);
  EXPECT_EQ(hits(), 3);
}

TEST_F(Script, IsTriggeredOnlyByPlayer) {
  add(0, 射击不检测无UV路段);
  build();
  auto rival = addRival();
  // The rival also has a collider and is a runner, but the trigger must tell him from the hero.
  trigger->onTriggerEnter(rival->object().get<Collider>());
  EXPECT_FALSE(player->ShootDontCheckNoUV);
  play(1.5f);  // the hero runs through the trigger
  EXPECT_TRUE(player->ShootDontCheckNoUV && trigger->isTriggered);
}

TEST_F(Script, EachWaveHasItsOwnFollowUpSteps) {
  info->useMonsterGeneratorManager = true;
  // Wave 2 sends HitEnemy and other waves send HighJump, so the counters show whose steps were
  // executed.
  auto after = [&](int wave, float time) {
    auto one = info->afterWaveDefenseEcfgs.emplace_back(step(time, 发送人物动画事件));
    one->WaveID = wave;
    one->aniType = wave == 2 ? AnimatorEventType::HitEnemy : AnimatorEventType::HighJump;
  };
  // The steps of wave 2 are neither adjacent nor in order of time. They must be found by WaveID
  // and timed one by one from the end of the wave.
  after(2, 1), after(3, 0), after(2, 0);
  info->afterDefenseEcfgs.push_back(step(0, 射击不检测无UV路段));
  add(5, 人物反向);  // isn't executed, because the waves end earlier
  enter();
  EXPECT_EQ(running(0.1f), "Defense");
  EXPECT_TRUE(trigger->AfterWaveFinish(2));
  EXPECT_EQ(count(AnimatorEventType::HitEnemy), 1);
  // Wave 3 is reported while the second step of wave 2 is still due. The call returns false, and
  // the HighJump step isn't executed, now or later.
  EXPECT_FALSE(trigger->AfterWaveFinish(3));
  play(1.1f);
  EXPECT_EQ(count(AnimatorEventType::HitEnemy), 2);
  // Wave 1 has no steps of its own, and the call still returns true.
  EXPECT_TRUE(trigger->AfterWaveFinish(1));
  EXPECT_EQ(count(AnimatorEventType::HighJump), 0);
  // Ends the defense after 2 s, while the steps in afterDefenseEcfgs that start at 0 are executed
  // at once.
  trigger->AfterMonsterGenFinish(2);
  EXPECT_TRUE(player->ShootDontCheckNoUV);
  EXPECT_EQ(running(1.9f), "Defense");
  EXPECT_EQ(running(0.2f), "NormalRun");
  // More than 6 s have passed since the contact, so the step at 5 s would have been executed by
  // now if it hadn't been dropped.
  play(3);
  EXPECT_EQ(count(AnimatorEventType::人物反向), 0);
}

TEST_F(Script, ComponentsMatchRecord) {
  info->useRoadChooser = true;
  info->camPathNames = {"nowhere"};
  build();
  EXPECT_TRUE(trigger->roadChooser);
  trigger->cameraShowPathes.clear();
  info->useRoadChooser = false;
  // Reading a changed record into the same trigger must also remove components that are no longer
  // wanted.
  trigger->DeSerialize(info);
  EXPECT_FALSE(trigger->object().get<RoadChooser>());
  // Path IDs count from 1, so this is "nowhere", the first name in the list.
  alone(启动摄像机展示).pathID = 1;
  enter();  // the path doesn't exist
  // The rig is disabled during a flight. If a missing path disabled it too, nothing would enable
  // it again.
  EXPECT_TRUE(rig->Enable);
}

// ---- Stops ------------------------------------------------------------------------------------------
TEST_F(Script, StopEndsAfterTimeOrWithTargets) {
  alone(人物停止).durationTime = 1;
  enter();
  EXPECT_EQ(running(0.9f), "Defense");
  EXPECT_EQ(running(0.2f), "NormalRun");

  auto& hunt = alone(停下来消灭特定怪物);
  hunt.TargetNum = 2;
  hunt.TargetIDs = " 7, x,7,3";  // invalid IDs are ignored
  enter();
  // Only sends the event of a death, which is what the script listens to. The monster needs no
  // health or fight for that.
  auto die = [&](int id) {
    auto monster = SceneObject::create("Monster")->add<MonsterControl>();
    monster->monsterID = id;
    GameEventDispatcher::dispatcherEvent(monster, MonsterDieEvent(monster));
  };
  die(5);
  EXPECT_EQ(running(0.1f), "Defense");
  die(7);  // monster ID 7 is listed twice, so the kill counts twice
  EXPECT_EQ(running(0.1f), "NormalRun");
  Master::SetGameMode(GameMode::Fly);
  // The hunt is over, so another matching kill must not switch the game mode back to NormalRun.
  die(7);
  EXPECT_EQ(running(0), "Fly");
}

TEST_F(Script, ShotsDisappearWhenFightEnds) {
  auto& hunt = alone(停下来消灭特定怪物);
  hunt.TargetNum = 1;
  hunt.TargetIDs = "7";
  enter();
  // The order matters: monster 5 isn't a target and leaves the fight running, while monster 7 ends
  // it.
  for (int died : {5, 7}) {
    spawn("Skills/Shots/Shell")->get<Bullet>()->Init(at(), 0, nullptr);
    play(0.5f);
    // Measured while the shell is still on its way. It must hit the hero during the next 3 s if
    // the fight goes on, and must not if the fight has ended.
    float before = health->healthyValue;
    auto monster = SceneObject::create("Monster")->add<MonsterControl>();
    monster->monsterID = died;
    GameEventDispatcher::dispatcherEvent(monster, MonsterDieEvent(monster));
    play(3);
    EXPECT_EQ(health->healthyValue < before, died == 5);
  }
}

TEST_F(Script, HeroKeepsFacingForwardWhenReversing) {
  for (auto turn : {反向跑, 正向跑}) {
    alone(turn);
    enter();
    // The direction is checked in each frame, because a short swing to the side would be over by
    // the end. A value of 0.999 allows about 2.5 degrees.
    for (int i = 0; i < 20; ++i) {
      play(1 / 60.f);
      EXPECT_GT(player->object().forward().z, 0.999f);
    }
    EXPECT_EQ(character->isRunBack, turn == 反向跑);
  }
}

TEST_F(Script, StopWorksInMidAirAndHeroRunsAgain) {
  alone(人物停止).durationTime = 2;
  player->HandleSwipe(SwipeDir::Up);
  play(0.2f);
  // If the hero weren't in the air here, the landing below would prove nothing.
  ASSERT_GT(at().y, 1);
  enter();
  play(1);
  EXPECT_NEAR(at().y, 0, 0.1f);  // the hero has landed
  EXPECT_EQ(state(), "Idle");
  health->healthyValue = 1;
  hurt(5);
  // The stop must set the game mode even though the hero can't run yet. Otherwise he would still
  // be standing after his resurrection.
  EXPECT_EQ(running(2), "NormalRun");  // the stop ends while he is dead
  player->Resurrection();
  play(1);
  EXPECT_TRUE(state().starts_with("Run")) << state();
}

// ---- Slow motion ------------------------------------------------------------------------------------
TEST_F(Script, SlowMotionReturnsToNormalSpeed) {
  auto& slow = alone(慢镜头);
  slow.timeScale = 0.2f;
  // The two seconds are real time. If they were slowed down as well, they would last 10 s.
  slow.timeScaleTime = 2;
  for (float rate : {15.f, 60.f, 144.f}) {
    enter();
    play(0.6f, rate);
    EXPECT_FLOAT_EQ(Time::scale, 0.2f);
    EXPECT_FALSE(Master::canPause);
    play(1.3f, rate);
    EXPECT_FLOAT_EQ(Time::scale, 0.2f);
    // 2.25 s after the start, the speed is rising gradually from 0.2 to 1. It arrives there before
    // 2.85 s.
    play(0.35f, rate);
    EXPECT_TRUE(Time::scale > 0.2f && Time::scale < 1);
    play(0.6f, rate);
    EXPECT_EQ(Time::scale, 1);
    EXPECT_TRUE(Master::canPause);
  }
}

TEST_F(Script, SlowMotionNeverStopsTime) {
  alone(慢镜头).timeScale = 0;  // the default if the level's file doesn't contain this field
  enter();
  play(1);
  // A scale of exactly 0 would stop everything that depends on scaled time, so the script uses a
  // small positive one instead.
  EXPECT_GT(Time::scale, 0.05f);
  RunKeeper::hold(player);
  play(5);
  EXPECT_EQ(Time::scale, 1);  // time runs at normal speed while `hold` pauses the run
  RunKeeper::release(player);
  EXPECT_LT(Time::scale, 0.2f);  // the slow motion has been paused as well
  play(2);
  EXPECT_EQ(Time::scale, 1);
}

TEST_F(Script, InterruptedStepsAreCleanedUp) {
  auto path = std::make_shared<BaseMovePathInfo>();
  path->createPointName = "View";
  path->localCreatePos = {0, 12, 0};
  path->MoveType = int(ObstacleMoveType::两点移动);
  path->PointA = {0, 12, 0}, path->PointB = {0, 12, 30};
  info->movePathInfoDatas = {path};
  info->camPathNames = {"View"};
  info->useRoadChooser = true;
  // Each way of interrupting a step is tried with each type of step that holds on to something:
  // the time scale, the camera, the pause or the game mode.
  struct Cut {
    const char* name;
    std::function<void()> cut;
    bool isEnd;
  } cuts[] = {{"its road piece is removed", [&] { destroy(Ref<SceneObject>(&trigger->object())); }, false},
              {"the level ends", [] { Master::SetState(GameState::LevelComplete); }, true}};
  for (auto type : {慢镜头, 启动摄像机展示, 人物停止, 分叉路选择, 停下来消灭特定怪物})
    for (auto& [name, cut, isEnd] : cuts) {
      SCOPED_TRACE(toString(type) + ", " + name);
      // The previous pass may have ended the level, so the game is started again before each one.
      Master::SetState(GameState::Start);
      Master::SetState(GameState::Running);
      Master::SetGameMode(GameMode::NormalRun);
      auto& only = alone(type);
      only.pathID = 1;
      // The step can't end by itself within the 2.7 s played here, so whatever is restored is
      // restored by the interruption.
      only.durationTime = 100;
      enter();
      play(0.7f);
      cut();
      play(2);
      EXPECT_EQ(Time::scale, 1);
      EXPECT_TRUE(Master::canPause);
      EXPECT_TRUE(rig->Enable);
      // After the end of the level the game mode isn't expected to return to running.
      if (!isEnd) { EXPECT_EQ(toString(Master::gameMode), "NormalRun"); }
      // When the level ends, the trigger is still there and has to go before the next pass. In the
      // other case it has already been destroyed.
      if (trigger) destroyNow(Ref<SceneObject>(&trigger->object()));
    }
}

// ---- The camera -------------------------------------------------------------------------------------
TEST_F(Script, CameraFollowsPathAndReturns) {
  auto path = std::make_shared<BaseMovePathInfo>();
  path->createPointName = "View";
  path->localCreatePos = {0, 6, -15};
  path->MoveType = int(ObstacleMoveType::两点移动);
  path->pointB = path->PointB = {0, 0, 6};
  path->PointA = {};
  path->Speed = 6;
  info->movePathInfoDatas = {path};
  info->camPathNames = {"View"};
  alone(启动摄像机展示).pathID = 1;
  for (float rate : {10.f, 60.f, 144.f}) {
    // Lets the rig settle behind the hero first, because its position is compared after the
    // flight.
    play(0.5f);
    Vec3 home = rig->tr->position();
    enter();
    EXPECT_FALSE(rig->Enable);
    Vec3 hero = at();
    // Stops as soon as the rig is enabled again. The 20 s are only a limit for flights that don't
    // end.
    play(20, rate, [&] { return rig->Enable; });
    EXPECT_TRUE(rig->Enable);
    EXPECT_LT(distance(rig->tr->position(), home), 2);
    EXPECT_LT(distance(at(), hero), 0.1f);  // the hero waits
    // The hero isn't released together with the camera: the mode is still PassCGing half a second
    // later and has changed by 1.2 s.
    EXPECT_EQ(running(0.5f), "PassCGing");
    EXPECT_EQ(running(0.7f), "NormalRun");
    // The movement that carried the rig must be gone, or it would compete with CameraFollow.
    EXPECT_FALSE(rig->tr->get<ObstacleMoveComponent>());
    destroyNow(Ref<SceneObject>(&trigger->object()));
  }
  path->MoveType = int(ObstacleMoveType::向目标移动);  // a movement of this type never ends, so it isn't started
  enter();
  EXPECT_TRUE(rig->Enable);
  EXPECT_EQ(running(0), "NormalRun");
}

// Plays all camera flights that follow the hero. Leave out any that are meant to show something else.
TEST_F(Script, HeroStaysInPictureDuringFlights) {
  constexpr float narrowPhone = 9 / 20.f;
  SceneObject& camera = rig->cam->object();
  auto skills = SceneObject::create("Skills")->add<SkillManager>();
  rig->target = world.find("Player(Clone)/cameraTarget");
  runAt(5);
  int flights = 0;
  auto fly = [&](std::shared_ptr<BaseMovePathInfoData> path) {
    info->movePathInfoDatas = {path};
    // The path is listed under its own name, so path ID 1 finds it whatever it is called.
    info->camPathNames = {path->createPointName};
    alone(启动摄像机展示).pathID = 1;
    play(1);
    enter();
    EXPECT_TRUE(rig->cameraSplineEvt);
    ++flights;
    play(5, 60, [&] {
      // Aims at a point one unit above the hero's position, not at his feet.
      Vec3 seen = rig->cam->worldToViewport(at() + Vec3::up);
      EXPECT_GT(seen.z, 0);
      // Converts the sideways offset to a share of the width of a narrow phone, whatever the shape
      // of the test picture. At 16:9, x = 0.55 gives 0.05 * 1.78 / 0.45 = 0.198, which is just
      // within the limit.
      EXPECT_NEAR((seen.x - 0.5f) * rig->cam->aspect() / narrowPhone, 0, 0.2f);
      EXPECT_NEAR(seen.y, 0.4f, 0.1f);
      EXPECT_NEAR(camera.right().y, 0, 0.02f);  // the horizon is level
      // Returning true ends the playing early, once the flight is over.
      return !rig->cameraSplineEvt;
    });
    EXPECT_FALSE(rig->cameraSplineEvt);
  };
  for (auto& file : std::filesystem::directory_iterator(Files::contentFolder + "/roads")) {
    SCOPED_TRACE(file.path().stem().string());
    for (auto& layout : loadSegment(file.path().stem())->GetObstacles())
      for (auto& moment : layout->obstacleTriggerInfoList)
        for (auto& path : moment->movePathInfoDatas)
          if (path->MoveType == int(ObstacleMoveType::主相机曲线移动) && path->isLocal) fly(path);
  }
  // Without this, the test would pass even if no file contained such a flight.
  EXPECT_GT(flights, 0);

  // Flies the last path once more, because `info` still contains it, and interrupts it with a
  // skill of the hero.
  enter();
  play(0.5f);
  EXPECT_NE(camera.localPosition(), Vec3::zero);
  skills->isPlayerSkilling = true;
  play(0.1f);
  EXPECT_FALSE(rig->cameraSplineEvt);
  // The camera must return to the rig at once, or its offset from the flight would remain during
  // normal following.
  EXPECT_EQ(camera.localPosition(), Vec3::zero);
}

// ---- Steps that depend on earlier ones --------------------------------------------------------------
TEST_F(Script, FreeShootingUndoesTurns) {
  std::vector<std::pair<int, float>> turns;
  // The listener is a plain function and can't capture anything, so it reaches the list through
  // this static pointer.
  static std::vector<std::pair<int, float>>* heard;
  heard = &turns;
  // The plus sign turns the lambda into a function pointer. The same pointer is needed to remove
  // the listener, which has to happen before `turns` goes out of scope.
  auto note = +[](Ref<Object>, const GameEvent& e) {
    auto& event = static_cast<const AnimatorEvent&>(e);
    if (event.eventType == AnimatorEventType::Up轴转向) heard->emplace_back(event.param, event.secondParam);
  };
  GameEventDispatcher::addListener(AnimatorEvent::Name, note);
  for (int angle : {30, 45}) {
    auto turn = add(0, 发送人物动画事件);
    turn->aniType = AnimatorEventType::Up轴转向;
    turn->aniparam = angle;
    turn->aniSecondParam = 8;
  }
  add(0, 切换到自由射击);
  enter();
  GameEventDispatcher::removeListener(AnimatorEvent::Name, note);
  // Switching to free shooting sends one more turn, which cancels the sum of the earlier ones:
  // -(30 + 45) = -75.
  EXPECT_EQ(turns, (std::vector<std::pair<int, float>>{{30, 8}, {45, 8}, {-75, 8}}));
}

TEST_F(Script, SkippedOfferAlsoSkipsNextCameraChange) {
  player->CallAllVrnPrefab = SceneObject::create("Show");
  info->useChangeCameraAttri = true;
  for (float height : {3.f, 7.f}) {
    auto camera = info->changeCameraData.emplace_back(std::make_shared<ChangeCameraAttriInfo>());
    camera->configName = "high";
    camera->height = height;
  }
  // The offer isn't shown, and the camera change right after it is skipped along with it. The
  // height therefore stays the same until the second change at 1 s.
  add(0, 展示大礼包);
  add(0, 镜头切换)->cameraName = "high";
  add(1, 镜头切换)->cameraName = "high";
  float before = rig->targetparam.height;
  enter();
  EXPECT_EQ(rig->targetparam.height, before);
  play(1.1f);
  EXPECT_EQ(rig->targetparam.height, 7);  // both sets of parameters are named "high", and the last one is used
  // An offer that isn't shown must not leave the game paused.
  EXPECT_EQ(Master::GameState, GameState::Running);
}

TEST_F(Script, ShootingTutorialShowsEachStepOnce) {
  auto guide = SceneObject::create("Guide")->add<GuidUI>();
  guide->WeaponBtn = SceneObject::create("Button");
  // The settings are stored outside the test, so the entry is removed before and after. Otherwise
  // an earlier run could make the tutorial count as already shown.
  Settings::remove("TutorialStep_3");
  alone(射击新手引导).shootTutorialStep = ShootTutorialStep::使用武器技能;
  enter();
  EXPECT_EQ(guide->tutorialType, UITutorialType::Skill);
  EXPECT_EQ(guide->curObject, guide->WeaponBtn);
  destroyNow(Ref<SceneObject>(&trigger->object()));  // as if its road piece had been removed
  // The tutorial must be saved as done even though the trigger that started it no longer exists.
  guide->EndTowerTutorial();
  EXPECT_EQ(Settings::getInt("TutorialStep_3"), 1);
  enter();
  // The saved entry keeps the second trigger from showing the same step again.
  EXPECT_FALSE(guide->curObject);
  Settings::remove("TutorialStep_3");
}

TEST_F(Script, SkillIsTaughtWhenItCanBeUsed) {
  auto guide = SceneObject::create("Guide")->add<GuidUI>();
  guide->SkillBtn = SceneObject::create("Button");
  auto skills = SceneObject::create("Skills")->add<SkillManager>();
  skills->canUseSkill = true;
  auto screens = SceneObject::create("Screens")->add<KVUIInterface>();
  screens->SetUIInterface(std::make_shared<DravoUIGameInterface>());
  Settings::remove("TutorialStep_2");
  alone(射击新手引导).shootTutorialStep = ShootTutorialStep::使用耀晶杖技能;
  // The step is due while another skill is running, so it has to wait instead of being shown or
  // dropped.
  skills->isPetSkilling = true;
  enter();
  play(1);
  EXPECT_FALSE(guide->curObject);
  // Set before the other obstacle to the tutorial is cleared, so that there is no frame in which
  // the skill could be taught too early.
  character->isAutoMove = true;  // an obstacle carries the hero in the meantime
  skills->isPetSkilling = false;
  play(0.1f);
  EXPECT_FALSE(guide->curObject);
  character->isAutoMove = false;
  play(0.1f);
  EXPECT_EQ(guide->curObject, guide->SkillBtn);
  guide->EndTowerTutorial();
  Settings::remove("TutorialStep_2");
}

// ---- Events for scenery -----------------------------------------------------------------------------
TEST_F(Script, EventsReachNearbySceneryWithMatchingId) {
  auto scenery = [](int id, float away) {
    auto top = spawn("障碍物/跑酷/BouncePad", Vec3{0, 0, 20 + away}, Quat())->getInChildren<ClipPlayer>();
    // Stops a clip that may play from the start, so that only the event can make isPlaying true.
    top->stop();
    auto receiver = top->object().add<OtherAniEventReceiver>();
    receiver->AniObjID = id;
    receiver->ani = top;
    return top;
  };
  // Three objects share the ID at different distances from the trigger, and the fourth is near but
  // has another ID.
  auto near = scenery(4, 10), also = scenery(4, 40), far = scenery(4, 60), other = scenery(5, 10);
  auto& event = alone(发送其他动画事件);
  event.ID = 4;
  event.aniname = "Spring";
  // The number isn't a radius: with 100, the object 60 units away still doesn't play. Half of it
  // fits both checks, as 15 reaches only the object at 10, and 50 also reaches the one at 40.
  event.aniSecondParam = 30;
  enter();
  EXPECT_TRUE(near->isPlaying() && !also->isPlaying() && !other->isPlaying());
  event.aniSecondParam = 100;
  enter();
  EXPECT_TRUE(also->isPlaying() && !far->isPlaying());
}

}  // namespace game
