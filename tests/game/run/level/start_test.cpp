// Tests how a level starts, and that leaving it doesn't affect the next run.
#include "engine/data/Settings.h"
#include "engine/picture/Camera.h"
#include "engine/platform/Device.h"
#include "game/camera/CameraFollow.h"
#include "game/common/gamedata/DynamicData.h"
#include "game/progression/levels/ModelLevelManager.h"
#include "game/run/level/DeadTrigger.h"
#include "game/run/level/DravoUIGameInterface.h"
#include "game/run/level/GameControl.h"
#include "game/run/level/LevelModelManager.h"
#include "game/run/level/QualityManager.h"
#include "game/run/level/StartCGCtrl.h"
#include "game/run/level/StartEffects.h"
#include "game/run/level/TutorialManager.h"
#include "game/run/movement/CharacterState.h"
#include "game/run/skills/SkillManager.h"
#include "game/spawn/pieces/AssetManager.h"
#include "game/ui/bridge/CommonDefine.h"
#include "game/ui/framework/PanelNames.h"
#include "game/ui/framework/UIManager.h"
#include "tests/game/run/player/Hero.h"
#include "tests/game/spawn/pieces/Segments.h"

namespace game {

struct LevelStart : testing::Test {
  LevelStart() {
    Settings::remove("IsTutorial");
    CharacterState::speedMultiplier = 1;  // a new process starts with a lower value, which slows the hero down
  }
  ~LevelStart() override {
    world.clear();
    Settings::remove("IsTutorial");
    Master::GameState = GameState::None;
  }
  static void enter(bool withOpening = true) {  // creates the objects of the game scene
    world.clear();
    SceneObject::create("Screens")->add<UIManager>();
    auto levels = SceneObject::create("Levels")->add<ModelLevelManager>();
    levels->Initialize();
    levels->curLevelID = 1;
    SceneObject::create("Assets")->add<AssetManager>();
    spawn("Road/FirstGround", SceneObject::create("Grounds"));
    for (auto part : {"Road/TrackMaterials", "Road/GroundManager", "Spawns/SpawnManager", "Skills/SkillManager",
                      "Players/Player", "Camera/Rig", "Level/Run"})
      spawn(part);
    if (withOpening) spawn("Level/Opening");
  }
  static float play(float seconds, const std::function<bool()>& isOver = [] { return false; }) {
    return Track::play(seconds, 60, isOver);
  }
  static bool isRunning() { return Master::IsGameRun(); }
  static float z() { return PlayerControl::Instance()->object().position().z; }
};

TEST_F(LevelStart, EachStepWaitsForPreviousOne) {
  struct Step {
    std::string line;
    float percent;
    bool hasRoad, hasHero, hasTutorial;
  };
  std::vector<Step> steps;
  int id = Log::addListener([&](LogLevel, std::string_view line) {
    for (auto name : {"LoadSceneAsset Start", "[OnAssetLoaded]", "[OnSpawnLoaded]"})
      if (line.find(name) != line.npos)
        steps.push_back({name, AssetManager::Instance()->loadPercent, bool(GroundManager::Instance()->curGround),
                         bool(ShipsControl::instance->playerObj),
                         bool(UIManager::instance->GetPanel(PanelNames::TutorialPanel()))});
  });
  enter();
  world.frame(1 / 60.);
  EXPECT_EQ(Master::GameState, GameState::Start);
  play(20, [] { return bool(ShipsControl::instance->playerObj); });
  Log::removeListener(id);
  ASSERT_EQ(steps.size(), 3u);
  EXPECT_EQ(steps[0].line, "LoadSceneAsset Start");
  EXPECT_EQ(steps[1].line, "[OnAssetLoaded]");
  EXPECT_EQ(steps[2].line, "[OnSpawnLoaded]");
  EXPECT_FLOAT_EQ(steps[1].percent, 0.6f);
  EXPECT_GT(steps[2].percent, 0.9f);
  for (auto& s : steps) {
    EXPECT_TRUE(s.hasTutorial) << s.line;
    EXPECT_FALSE(s.hasRoad || s.hasHero) << s.line;
  }
  EXPECT_TRUE(GroundManager::Instance()->curGround);

  // During the opening, the hero first stands still and then runs while the camera is still moving into place.
  EXPECT_NEAR(play(10, isRunning), 1 + 3, 0.1f);
  EXPECT_EQ(Master::gameMode, GameMode::NormalRun);
  EXPECT_NEAR(z(), 0, 0.1f);
  EXPECT_FALSE(SkillManager::instance->canUseSkill);
  EXPECT_EQ(Camera::main(), StartCGCtrl::Instance->startCamera);
  EXPECT_LT(play(6, [] { return SkillManager::instance->canUseSkill; }), 5.1f);
  play(0.05f);
  EXPECT_FALSE(StartCGCtrl::Instance->startCamera);
  EXPECT_EQ(Camera::main(), CameraFollow::Instance->cam);
  EXPECT_GT(z(), 10);
}

TEST_F(LevelStart, LeavingDoesntAffectNextRun) {
  DravoUIGameInterface screens;
  for (int i = 0; i < 3; ++i) {
    SCOPED_TRACE(i);
    enter(false);
    EXPECT_EQ(Time::scale, 1);
    CommonDefine::FreeResurrectionGiftInaGameCount = 2;  // left over from the previous run
    EXPECT_LT(play(20, isRunning), 20);
    EXPECT_EQ(int(CommonDefine::FreeResurrectionGiftInaGameCount), 0);
    EXPECT_FALSE(GlobalClock::of("Root")->paused);
    float from = z();
    double before = GlobalClock::of("Monster")->time();
    play(1);
    EXPECT_GT(z(), from + 5);
    EXPECT_NEAR(GlobalClock::of("Monster")->time() - before, 1, 0.01);
    // The player pauses during a tutorial prompt and then leaves the run.
    TutorialManager::Instance()->ShowTutorial(Gesture::Left, nullptr);
    play(1);
    EXPECT_LT(Time::scale, 0.5f);
    EXPECT_TRUE(screens.PauseGame());
    EXPECT_EQ(GlobalClock::of("Monster")->timeScale(), 0);
  }
}

TEST_F(LevelStart, StartRoadsAndScenesAreChosenByNumber) {
  auto opening = SceneObject::create("Opening");
  opening->setActive(false);
  auto start = opening->add<StartCGCtrl>();
  for (int i = 0; i < 3; ++i) {
    start->startScene.push_back(SceneObject::create("Scene"));
    start->startRoads.push_back(SceneObject::create("Road"));
  }
  auto shown = [](const std::vector<Ref<SceneObject>>& all) {
    std::string text;
    for (auto& o : all) text += o->isSelfActive() ? '1' : '0';
    return text;
  };
  opening->setActive(true);
  EXPECT_EQ(shown(start->startRoads), "000");
  for (int id : {0, 1, 4}) start->SetStartScene(id);
  EXPECT_EQ(shown(start->startScene), "111");
  start->SetStartScene(3);
  EXPECT_EQ(shown(start->startScene), "001");
  for (int id : {0, 4, 2, 2, -1}) start->CreateStartRoadModel(id);
  EXPECT_EQ(shown(start->startRoads), "010");
  EXPECT_EQ(start->startRoads[1]->childCount(), 1);
}

TEST_F(LevelStart, FallSlowsTimeDownAndThenSpeedsItUp) {
  auto fall = SceneObject::create("Fall")->add<StartFalloff>();
  fall->onTriggerEnter(nullptr);
  float least = 1;
  for (int i = 0; i < 600; ++i) world.frame(0.005), least = std::min(least, Time::scale);
  EXPECT_NEAR(least, 0.5f, 0.001f);
  EXPECT_NEAR(Time::scale, 0.5f + 2.55f, 0.001f);
  for (int i = 0; i < 5; ++i) fall->onTriggerEnter(nullptr);  // later contacts have no effect
  for (int i = 0; i < 600; ++i) world.frame(0.005);
  EXPECT_GT(Time::scale, 3);
  fall->isFalloff = false;
  fall->onTriggerEnter(nullptr);
  EXPECT_EQ(Time::scale, 1);
  for (int rate : {15, 144}) {
    fall->isFalloff = true;
    fall->onTriggerEnter(nullptr);
    double begun = Time::now;
    for (int i = 0; i < 10 * rate && Time::scale < 3; ++i) world.frame(1. / rate);
    EXPECT_NEAR(Time::now - begun, 1.26, 0.2) << rate;  // must not depend on the frame rate
    fall->isFalloff = false;
    fall->onTriggerEnter(nullptr);
  }
}

TEST_F(LevelStart, QualityDependsOnDevice) {
  struct Case {
    int memory;
    bool isDebug, isLow, isWeak;
  };
  for (Case c : {Case{512, false, false, false}, {511, false, false, true}, {100, true, true, false}}) {
    Device::graphicsMemory = c.memory;
    QualityManager::isLow = QualityManager::lowGraphicsLevel = false;
    auto quality = SceneObject::create("Quality")->add<QualityManager>();
    quality->isDebug = c.isDebug;
    world.frame(0.01);
    EXPECT_EQ(QualityManager::isLow, c.isLow);
    EXPECT_EQ(QualityManager::lowGraphicsLevel, c.isWeak);
    destroyNow(Ref<SceneObject>(&quality->object()));
  }
  EXPECT_EQ(Device::sleepTimeout, 2147483647);
  Device::graphicsMemory = 1024;
  QualityManager::isLow = QualityManager::lowGraphicsLevel = false;
}

// ---- Deadly places -------------------------------------------------------------------------------------
TEST_F(Hero, IsRevivedAtPointOfDeathTrigger) {
  auto place = [](float z, Ref<SceneObject> point) {
    auto zone = SceneObject::create("Zone");
    zone->setPosition({0, 1, z});
    zone->add<DeadTrigger>()->rescurrectPoint = point;
    auto box = zone->add<BoxCollider>();
    box->isTrigger = true;
    box->size = {10, 2, 1};
  };
  auto point = SceneObject::create("Point");
  point->setPosition({-3, 0.02f, 60});
  place(30, point);
  place(80, nullptr);
  play(5, 60, [] { return Master::GameState == GameState::Die; });
  EXPECT_NEAR(at().z, 30, 2);
  EXPECT_TRUE(character->isDieByTrigger && health->isDie);
  play(2);
  ASSERT_EQ(Master::GameState, GameState::Pause);
  player->Resurrection();
  EXPECT_EQ(at(), point->position());
  EXPECT_EQ(character->trackId, -1);

  play(5, 60, [] { return Master::GameState == GameState::Die; });
  EXPECT_NEAR(at().z, 80, 2);
  EXPECT_EQ(player->resurrectPosition, road->curGround->StartPoint()->position());
}

TEST_F(Hero, IsRevivedInFrontOfHoleAfterEachFall) {
  destroyNow(Ref<SceneObject>(&road->curGround->object().getInChildren<Collider>()->object()));
  block({-5, -1, 0}, {5, 0, 60});
  block({-5, -1, 70}, {5, 0, 200});
  auto point = SceneObject::create("Point");
  point->setPosition({0, 0.02f, 20});
  auto zone = SceneObject::create("Zone");
  zone->setPosition({0, -4, 75});
  zone->add<DeadTrigger>()->rescurrectPoint = point;
  auto box = zone->add<BoxCollider>();
  box->isTrigger = true;
  box->size = {60, 4, 45};
  player->object().name = "Player";  // the camera finds him by this name
  auto camera = spawn("Camera/Rig");
  for (bool isHit : {true, false}) {
    play(5, 60, [&] { return at().y < -0.5f; });
    if (isHit) hurt(1000);  // by a shot that was already on its way
    play(1);
    EXPECT_EQ(Master::GameState, GameState::Die);
    play(1);
    EXPECT_EQ(Master::GameState, GameState::Pause);
    EXPECT_LT(at().y, -20);  // he has fallen out of sight, because the camera hasn't followed him
    EXPECT_GT(camera->position().y, 0);
    player->Resurrection();
    EXPECT_EQ(at(), point->position());
  }
  play(1);
  EXPECT_EQ(Master::GameState, GameState::Running);
  EXPECT_NEAR(at().y, 0, 0.05f);
}

}  // namespace game
